namespace Kazro.Client.Ui;

/// <summary>A goal that is reached by buying: until then its button leads to the shop.</summary>
public sealed class UIComponent_announce_mode5 : UIComponent_announce_mode2
{
    const string ShopLink = "商店/1";

    public SceneObject uiObj_btnGoto;

    public void CB_goto() => HelperGotoUI.Go(ShopLink, true);

    protected override void ShowButtons(bool isOpen, bool isReached)
    {
        uiObj_btnGet.Active = isOpen && isReached;
        uiObj_btnGoto.Active = isOpen && !isReached;
    }
}
