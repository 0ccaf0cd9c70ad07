namespace Kazro.Client.Ui;

/// <summary>A task step of a programme, with the one thing that can be done about it now.</summary>
public abstract class StepRow : UIComponentBase
{
    public Label uiLabel_desc, uiLabel_progress;
    public SceneObject uiObj_complete, uiObj_btnGetReward, uiObj_btnGoto;
    /// <summary>For a step that has no link.</summary>
    [Optional] public SceneObject? uiObj_btnProcessing;
    [Optional] public UIComponent_item? uiScript_rewardItem;

    StepData? _step;

    protected static TaskManager Tasks => Singleton<TaskManager>.Get();

    public bool IsComplete() => uiObj_complete.Active;

    public override void Reset()
    {
        _step = null;
        uiObj_complete.Active = uiObj_btnGetReward.Active = uiObj_btnGoto.Active = false;
        uiObj_btnProcessing?.Active = false;
    }

    public virtual void Init(StepData in_step)
    {
        _step = in_step;
        TaskData data = in_step.Data;
        uiLabel_desc.Text = data.stepIntro;
        uiLabel_progress.Text = Tasks.GetStepProgressNumber(in_step.AcquireId) is { y: >= 0 } progress
            ? $"{progress.x}/{progress.y}"
            : "";
        if (uiScript_rewardItem is not null && Prizes.Entries(data.rewardShow) is [var first, ..])
            Prizes.Show(uiScript_rewardItem, Prizes.Of(first));
        uiObj_complete.Active = Tasks.GetLocalStepStatus(data.uniID) == (int)EnumTaskStepStatus.Completed;
        uiObj_btnGetReward.Active = Tasks.IsLocalStepCanComplete(data.uniID);
        bool isOpen = !uiObj_complete.Active && !uiObj_btnGetReward.Active;
        uiObj_btnGoto.Active = isOpen && data.gotoUI.Length > 0;
        uiObj_btnProcessing?.Active = isOpen && data.gotoUI.Length == 0;
    }

    public void CB_getReward()
    {
        if (_step is { } step) Tasks.AddToWaitComplete(step.AcquireId, step.Data.uniID);
    }

    public void CB_goto()
    {
        if (_step is { } step) HelperGotoUI.Go(step.Data.gotoUI, OpensScreen(step.Data.gotoUI));
    }

    protected virtual bool OpensScreen(string link) => true;
}
