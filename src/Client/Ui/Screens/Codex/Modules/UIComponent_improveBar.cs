namespace Kazro.Client.Ui;

/// <summary>A hint with up to two ways on: to a page of the codex, and to a place in the game.</summary>
public sealed class UIComponent_improveBar : UIComponentBase
{
    const string None = "0";
    const float WidthWithTwo = 570, WidthWithOne = 737, WidthWithNone = 974;

    public Label uiLabel_title;
    public Sprite ui2DSprite_item, ui2DSprite_itemBg;
    public SceneObject uiObj_btnDetail, uiObj_btnGoto;

    string _drama = "", _gotoUI = "";

    public override void Reset() => _drama = _gotoUI = uiLabel_title.Text = "";

    /// <param name="in_item">"icon#text#page#link"; "0" for what there isn't.</param>
    public void Init(string in_item)
    {
        if (in_item.Split('#') is not [var icon, var text, var page, var link, ..]) return;
        bool hasIcon = icon is not ("" or None);
        ui2DSprite_item.Object.Active = ui2DSprite_itemBg.Object.Active = hasIcon;
        if (hasIcon) ui2DSprite_item.SpriteName = "AtlasItem/" + icon;
        else GLMisc.SetLocalX(uiLabel_title.Transform, ui2DSprite_itemBg.Transform.LocalPosition.X - ui2DSprite_itemBg.Width / 2);
        _drama = page;
        _gotoUI = Localization.Get(link);
        uiObj_btnDetail.Active = _drama != None;
        uiObj_btnGoto.Active = _gotoUI != None;
        if (!uiObj_btnGoto.Active) uiObj_btnDetail.Transform.LocalPosition = uiObj_btnGoto.Transform.LocalPosition;
        uiLabel_title.MaxWidth = (uiObj_btnDetail.Active, uiObj_btnGoto.Active) switch
        {
            (true, true) => WidthWithTwo,
            (false, false) => WidthWithNone,
            _ => WidthWithOne,
        };
        uiLabel_title.Text = text;
    }

    public void CB_detail()
    {
        if (UI_Codex.Open is not { } codex || _drama.Length == 0) return;
        string page = _drama;  // turning the page takes this row away
        codex.uiCtrl_listButtonLeft.CallBack_skipToChildBtn(page);
        codex.Callback_clickFAQ(page);
    }

    public void CB_goto() => HelperGotoUI.Go(_gotoUI, true);
}
