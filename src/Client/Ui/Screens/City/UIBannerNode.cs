namespace Kazro.Client.Ui;

/// <summary>A picture of the city's banner strip; a press opens its event.</summary>
public sealed class UIBannerNode : Component
{
    public TextureWidget uiTexture_bg;
    public BoxCollider uiCollider;
    public Label uiLabel_name;

    CSV_business? _business;

    public void Init(CSV_business? in_business)
    {
        _business = in_business;
        if (in_business is null) return;
        UIMgr.LoadUITexture(Name_UI.UI_Banner, in_business.iconPreview, uiTexture_bg, true);
        uiLabel_name.Text = in_business.name.Split('|')[0];
    }

    public void CB_click() => UI_Banner.CallBack_gotoBusiness(_business);
}
