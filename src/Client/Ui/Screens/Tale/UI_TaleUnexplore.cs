namespace Kazro.Client.Ui;

/// <summary>What people say of a tale that hasn't begun.</summary>
public sealed class UI_TaleUnexplore : UIBase
{
    public SceneObject[] uiArrObj_star;
    public Label uiLabel_notify, uiLabel_tip;
    public MoreIndicator uiScript_more;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaleUnexplore__SetContent)cmd_setContent);

    void cmd_setContent(int in_taleId)
    {
        if (Singleton<TaleManager>.Get().GetTaleSteps(in_taleId) is not [var first, ..]) return;
        uiLabel_notify.Text = first.taleNotify;
        uiLabel_tip.Text = first.taleIntro.Replace('^', '\n');
        UIComponent_tale.ShowDifficulty(uiArrObj_star, first.taleDiff);
        uiScript_more.Measure();
    }

    public void CB_clickBackground()
    {
        if (!InAnimation) closeMe();
    }
}
