using System.Globalization;

namespace Kazro.Client.Ui;

/// <summary>The player's tasks of one kind, and how many of them are done.</summary>
public sealed class UI_Task : UIBase
{
    const int None = -1;
    static readonly EnumTaskType[] _tabs = [EnumTaskType.MainTask, EnumTaskType.Day7, EnumTaskType.Achieve];

    public Label uiLabel_countAll;
    public UICtrl_Task_stepList UiScriptTaskStepList;
    public SceneObject[] uiArrObj_tabs = [];
    public SceneObject uiObj_nothing, uiObj_noMain;

    EnumTaskType _nowTaskType = EnumTaskType.Day7;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Task__CenterOnStep)cmd_centerOnStep);
        registerDelegateFunc((UICmd_UI_Task__RefreshList)cmd_refreshList);
        registerDelegateFunc((UICmd_UI_Task__StepComplete)(_ => cmd_refreshList()));
    }

    public int GetNowListNumber() => UiScriptTaskStepList.GetCompleteNumber.y;

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        CB_mainTask();
    }

    /// <summary>The achievements have the same commands, and may have claimed steps meanwhile.</summary>
    public override void BackRefreshUI()
    {
        setupDelegateCmd();
        cmd_refreshList();
    }

    public override void Term()
    {
        base.Term();
        UiScriptTaskStepList.ClearComponent();
    }

    public void CB_mainTask() => Choose(EnumTaskType.MainTask);
    public void CB_dailyTask() => Choose(EnumTaskType.Day7);
    public void CB_archieve() => Choose(EnumTaskType.Achieve);
    public void CB_close() => closeMe();

    void Choose(EnumTaskType type)
    {
        if (_nowTaskType != type) refreshTaskList(type, true);
    }

    void cmd_refreshList() => refreshTaskList(_nowTaskType, false);

    void refreshTaskList(EnumTaskType in_type, bool resetPosition)
    {
        _nowTaskType = in_type;
        for (int i = 0; i < _tabs.Length; i++) GLMisc.SetButtonEnable(uiArrObj_tabs[i], _tabs[i] != in_type, false);
        if (resetPosition) UiScriptTaskStepList.ResetPanelPosition();
        UiScriptTaskStepList.RefreshData(Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(in_type, true, ""));
        VecInt2 done = UiScriptTaskStepList.GetCompleteNumber;
        uiLabel_countAll.Text = done.y > 0 ? string.Create(CultureInfo.InvariantCulture, $"{done.x}/{done.y}") : "";
        uiObj_noMain.Active = done.y == 0 && in_type == EnumTaskType.MainTask;
        uiObj_nothing.Active = done.y == 0 && in_type != EnumTaskType.MainTask;
    }

    void cmd_centerOnStep(int in_uniID)
    {
        if (in_uniID <= None || GLMisc.GetTaskDataByUniID(in_uniID) is not { } step) return;
        if ((EnumTaskType)step.taskType is EnumTaskType.Day7 or EnumTaskType.Achieve or EnumTaskType.MainTask)
            Choose((EnumTaskType)step.taskType);
        UiScriptTaskStepList.ResetPanelPosition();
        UiScriptTaskStepList.CenterAtStep(in_uniID);
    }
}
