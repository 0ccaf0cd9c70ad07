namespace Kazro.Client.Ui;

/// <summary>The list of task steps.</summary>
public class UICtrl_Task_stepList : Component
{
    /// <summary>Whether the step waits for no other one.</summary>
    public static bool IsStepCanShowOnUI(TaskData? in_data) => in_data is { showAfterStepComplete: <= 0 };
}
