namespace Kazro.Client.Ui;

/// <summary>A place where an item comes from, with a way there.</summary>
public sealed class UIComponent_toolTip_goto : UIComponentBase
{
    public Label uiLabel_title;
    public SceneObject uiObj_btnGoto;

    string _gotoStr = "";

    public void Init(string in_desc, string in_goto)
    {
        _gotoStr = in_goto;
        uiLabel_title.Text = in_desc;
        uiObj_btnGoto.Active = in_goto.Length > 0;
        if (uiObj_btnGoto.Active) GLMisc.SetButtonEnable(uiObj_btnGoto, GLMisc.IsNowAtCity(), false);
    }

    public override void Reset() => _gotoStr = "";

    public void CB_goto()
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Tooltip_item);
        HelperGotoUI.Go(_gotoStr, true);
    }
}
