namespace Kazro.Client.Ui;

/// <summary>An achievement: how far it is, and what it gives.</summary>
public sealed class UIComponent_achieve_stepSlot : UIComponentBase
{
    public Label uiLabel_achieveTitle, uiLabel_achieveDesc, uiLabel_progress;
    public SceneObject uiObj_btnAcceptable, uiObj_completed, uiObj_nodeProg, uiObj_nodeUncompleted, uiObj_nodeCompleted;
    public UIComponent_item[] uiArrayScript_item = [];

    public StepData? Step { get; private set; }

    public override void Reset()
    {
        Step = null;
        uiLabel_achieveTitle.Text = uiLabel_achieveDesc.Text = uiLabel_progress.Text = "";
        uiObj_btnAcceptable.Active = uiObj_completed.Active = uiObj_nodeCompleted.Active = false;
        uiObj_nodeUncompleted.Active = true;
        Prizes.Show(uiArrayScript_item, "");
    }

    public void Init(StepData in_step)
    {
        Step = in_step;
        TaskData data = in_step.Data;
        TaskManager tasks = Singleton<TaskManager>.Get();
        uiLabel_achieveTitle.Text = $"{data.taskNumber} {data.name}";
        uiLabel_achieveDesc.Text = $"[000000]{data.stepIntro}[-]";
        Prizes.Show(uiArrayScript_item, data.rewardShow);
        bool isDone = tasks.GetLocalStepStatus(data.uniID) == (int)EnumTaskStepStatus.Completed;
        bool canClaim = tasks.IsLocalStepCanComplete(data.uniID);
        uiObj_completed.Active = isDone;
        uiObj_btnAcceptable.Active = canClaim;
        uiObj_nodeCompleted.Active = isDone || canClaim;
        uiObj_nodeUncompleted.Active = !isDone && !canClaim;

        VecInt2 progress = tasks.GetStepProgressNumber(in_step.AcquireId);
        uiObj_nodeProg.Active = progress is not ({ x: -1 } or { y: -1 });
        // Only what can be claimed reads 100 %.
        double percent = Math.Min(canClaim ? 100 : 99, Math.Ceiling(100.0 * progress.x / progress.y));
        uiLabel_progress.Text = $"{progress.x}/{progress.y}" + (isDone ? "" : $" ({percent}%) ");
    }

    public void CB_getReward()
    {
        if (Step is not { } step) return;
        GLMisc.PlayUIEffect("eff_UI_lingqu", uiObj_btnAcceptable.Transform, false);
        Singleton<TaskManager>.Get().AddToWaitComplete(step.AcquireId, step.Data.uniID);
    }
}
