namespace Kazro.Client.Ui;

/// <summary>The list of task steps.</summary>
public class UICtrl_Task_stepList : Component
{
    /// <summary>Whether the step waits for no other one that isn't done.</summary>
    public static bool IsStepCanShowOnUI(TaskData? in_data)
    {
        if (in_data is null or { showAfterStepComplete: <= 0 }) return in_data is not null;
        int before = GLMisc.GetCommonTaskUniIDByStepId(in_data.showAfterStepComplete);
        TaskManager tasks = Singleton<TaskManager>.Get();
        return tasks.GetLocalStepStatus(before) == (int)EnumTaskStepStatus.Completed || tasks.IsLocalStepCanComplete(before);
    }
}
