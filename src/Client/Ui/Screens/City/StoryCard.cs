namespace Kazro.Client.Ui;

/// <summary>
/// Shows in the street the step of the story that no trail leads to: one that wants a stage or a screen, or waits to be claimed.
/// </summary>
public sealed class StoryCard : Component
{
    const float Interval = 0.25f;

    public SceneObject uiObj_card, uiObj_dot;
    public Label uiLabel_name, uiLabel_goal;
    /// <summary>The card of the trail, which makes room by <see cref="height"/>.</summary>
    public Transform uiTrans_below;
    public float height;

    double _nextLook;

    static TaskManager Tasks => Singleton<TaskManager>.Get();

    static StepData? Step =>
        Tasks.GetLocalStepListOfTaskType(EnumTaskType.MainTask, true, "")
            .Find(static step => step.Status == (int)EnumTaskStepStatus.Processing
                && (IsReady(step) ? step.Data.autoComplete == 0 : step.Data.pointerName.Length == 0));

    static bool IsReady(StepData step) => Tasks.IsLocalStepCanComplete(step.Data.uniID);

    protected override void Update()
    {
        if (Clock.RealTime < _nextLook) return;
        _nextLook = Clock.RealTime + Interval;
        StepData? step = Step;
        GLMisc.SetActive(uiObj_card, step is not null);
        GLMisc.SetLocalY(uiTrans_below, step is null ? 0 : -height);
        if (step is null) return;
        GLMisc.SetActive(uiObj_dot, IsReady(step));
        uiLabel_name.Text = step.Data.name;
        uiLabel_goal.Text = IsReady(step) ? Localization.Get("UI_Task__storyClaim") : step.Data.taskGoal;
    }

    public void CB_go()
    {
        if (Step is not { } step) return;
        if (IsReady(step)) Tasks.AddToWaitComplete(step.AcquireId, step.Data.uniID);
        else HelperGotoUI.Go(step.Data.gotoUI, true);
    }
}
