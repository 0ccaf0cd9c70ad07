namespace Kazro.Client.Ui;

/// <summary>The draw screen's own question: what the draw costs.</summary>
public sealed class UICtrl_PopConfirm : Component
{
    const int TITLE_BG_WIDTH_INCRE = 32;

    public Label uiLabel_title, uiLabel_content1, uiLabel_content2;
    public Sprite uiSprite_titleBg, uiSprite_icon;

    public void Init()
    {
        uiLabel_title.Text = Localization.Get("Code_UI_PopConfirm__title");
        uiSprite_titleBg.Width = uiLabel_title.Width + TITLE_BG_WIDTH_INCRE;
    }

    public void RefreshItem(string content1, string content2, int in_itemId)
    {
        uiLabel_content1.Text = content1;
        if (Singleton<DataHub>.Get().GetData<GameData_Item>(in_itemId) is { } item)
            uiSprite_icon.Source = UIAtlasMgr.Item?.GetSprite(item.icon);
        uiLabel_content2.Text = content2;
    }

    public void CB_confirm()
    {
        Object.Active = false;
        UIMgr.GetUI<UI_Gacha>(Name_UI.UI_Gacha)?.Callback_gotoPageSign();
    }

    public void CB_cancel() => Object.Active = false;
}
