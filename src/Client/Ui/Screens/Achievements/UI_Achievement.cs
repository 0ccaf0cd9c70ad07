namespace Kazro.Client.Ui;

/// <summary>The player's achievements, and how many of them he has earned.</summary>
public sealed class UI_Achievement : UIBase
{
    public Label uiLabel_countAll;
    public UICtrl_Achieve_stepList UiScriptTaskStepList;

    /// <summary>The list is built anew with the next frame, once however many ask for it.</summary>
    bool _listDirtyFlag;

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Task__CenterOnStep)centerOnStep);
        registerDelegateFunc((UICmd_UI_Task__RefreshList)(() => _listDirtyFlag = true));
        registerDelegateFunc((UICmd_UI_Task__StepComplete)(_ => _listDirtyFlag = true));
    }

    public int GetNowListNumber() => UiScriptTaskStepList.GetCompleteNumber.y;

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        refreshAchieveList();
    }

    // The task list has the same commands.
    public override void BackRefreshUI() => setupDelegateCmd();

    protected override void Update()
    {
        base.Update();
        if (_listDirtyFlag) refreshAchieveList();
    }

    public override void Term()
    {
        base.Term();
        UiScriptTaskStepList.ClearComponent();
    }

    public void CB_archieve() => refreshAchieveList();
    public void CB_close() => closeMe();
    public void CB_back() => closeMe();

    void refreshAchieveList()
    {
        _listDirtyFlag = false;
        UiScriptTaskStepList.RefreshData(Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(EnumTaskType.Achieve, true, ""));
        uiLabel_countAll.Text = UiScriptTaskStepList.GetCompleteNumber is { y: > 0 } done ? $"{done.x}/{done.y}" : "";
    }

    void centerOnStep(int in_uniID)
    {
        if (GLMisc.GetTaskDataByUniID(in_uniID) is not { } step) return;
        if (step.taskType == (int)EnumTaskType.Achieve) refreshAchieveList();
        UiScriptTaskStepList.ResetPanelPosition();
        UiScriptTaskStepList.CenterAtStep(in_uniID);
    }
}
