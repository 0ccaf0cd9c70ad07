/*
 * Shows one guild task as a row, with its progress, rewards and one of three states: done, ready
 * to be claimed, or still to do. Init fills the row and keeps the step, which the two button
 * callbacks read; after Reset they do nothing.
 */
namespace Kazro.Client.Ui;

/// <summary>A task for the guild: how far it is, what it pays, and the way to it.</summary>
public sealed class UIComponent_guildTask : UIComponentBase
{
    public Label uiLabel_taskTitle, uiLabel_taskGoal, uiLabel_taskDesc;
    public ProgressBar uiBar_goal;
    public SceneObject uiObj_goal, uiObj_btnGetReward, uiObj_btnGoto, uiObj_complete;
    /// <summary>From the left; rewards fill them from the right.</summary>
    public UIComponent_item[] uiArrayScript_item = [];

    public StepData? Step { get; private set; }

    static TaskManager Tasks => Singleton<TaskManager>.Get();

    public override void Reset() => Step = null;

    public void Init(StepData step)
    {
        Step = step;
        TaskData task = step.Data;
        uiLabel_taskTitle.Text = task.name;
        uiLabel_taskDesc.Text = task.stepIntro;
        VecInt2 progress = Tasks.GetStepProgressNumber(step.AcquireId);
        // A goal of 0 hides the bar and also keeps the division below from dividing by zero.
        uiObj_goal.Active = progress.y > 0;
        if (progress.y > 0)
        {
            // Progress of 7 out of 5 fills the bar to 1, while the label still says 7/5.
            uiBar_goal.Value = Math.Clamp((float)progress.x / progress.y, 0, 1);
            uiLabel_taskGoal.Text = $"{progress.x}/{progress.y}";
        }
        List<List<int>> rewards = GLMisc.ParseMultiIntFromStr(task.rewardShow);
        // The first reward goes into the last cell. With 3 cells and 2 rewards the leftmost gets
        // null; rewards beyond the number of cells aren't shown.
        for (int i = 0; i < uiArrayScript_item.Length; i++)
            RewardCell.Show(uiArrayScript_item[^(i + 1)], rewards.ElementAtOrDefault(i));
        bool isDone = Tasks.GetLocalStepStatus(task.uniID) == (int)EnumTaskStepStatus.Completed;
        bool isReached = Tasks.IsLocalStepCanComplete(task.uniID);
        uiObj_complete.Active = isDone;
        uiObj_btnGetReward.Active = !isDone && isReached;
        uiObj_btnGoto.Active = !isDone && !isReached && task.gotoUI.Length > 0;
    }

    public void CB_getReward()
    {
        if (Step is not null) Tasks.AddToWaitComplete(Step.AcquireId, Step.Data.uniID);
    }

    public void CB_goto()
    {
        if (Step is not null) HelperGotoUI.Go(Step.Data.gotoUI, true);
    }
}
