namespace Kazro.Client.Players;

/// <summary>A task of a type can be completed.</summary>
public sealed class HintObject_Task__Get : HintObjectLeaf
{
    public EnumTaskType _type;

    public override bool CheckState() => IsOpen(EnumSystemOpen.Task) && CanCompleteAny(_type);

    internal static bool CanCompleteAny(EnumTaskType type)
    {
        TaskManager tasks = Singleton<TaskManager>.Get();
        return tasks.GetLocalStepListOfTaskType(type, false, "")
            .Exists(step => tasks.IsLocalStepCanComplete(step.Data.uniID) && UICtrl_Task_stepList.IsStepCanShowOnUI(step.Data));
    }
}
