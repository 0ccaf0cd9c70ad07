namespace Kazro.Client.Ui;

/// <summary>
/// Says in the middle of the screen that a task was accepted or completed, and goes by itself. A tap leads to the task.
/// </summary>
public sealed class UI_TaskCenterUpdate : TaskToast
{
    const int None = -1;

    public Label uiLabel_title, uiLabel_text;
    public StatePlayer uiAnimator;

    int _uniId = None;

    // It has a motion of its own.
    protected override string StartAnimation => "";
    protected override string EndAnimation => "";

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_TaskCenterUpdate__SetContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        _uniId = None;
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        uiAnimator.SetTrigger("show");
    }

    void cmd_setContent(int in_uniID, bool in_accept, string in_text)
    {
        _uniId = in_uniID;
        uiLabel_title.Text = Localization.Get(in_accept ? "Code_TaskManager__acceptTask2" : "Code_TaskManager__completeTask");
        uiLabel_text.Text = in_text;
        UISound.Play(in_accept ? "ui/Play_ui_mainmenu_click_renwujiequ" : "ui/Play_ui_mainmenu_click_se_29");
    }

    public void CB_clickDetail()
    {
        if (_uniId < 0 || !GLMisc.IsNowAtCity() || GLMisc.GetTaskDataByUniID(_uniId) is not { } step) return;
        switch ((EnumTaskType)step.taskType)
        {
            case EnumTaskType.MainTask: OpenList(Name_UI.UI_Task); break;
            case EnumTaskType.Achieve: OpenList(Name_UI.UI_Achievement); break;
            case EnumTaskType.DailyActive: OpenProgramme(UI_TaskEveryDay.PageType.Active); break;
            case EnumTaskType.Day7: OpenProgramme(UI_TaskEveryDay.PageType.SevenDay); break;
        }
    }

    void OpenList(string screen)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
        UIMgr.CmdUI<UICmd_UI_Task__CenterOnStep>.Send(_uniId);
    }

    static void OpenProgramme(UI_TaskEveryDay.PageType page)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TaskEveryDay);
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__goPage>.Send((int)page, 0);
    }
}
