namespace Kazro.Client.Progress;

/// <summary>The player's tasks and their steps.</summary>
public sealed class TaskManager : IDisposable
{
    public void UpdateMe() { }

    /// <summary>Forgets the steps that wait for their completion to be sent.</summary>
    public void ClearWaitCompleteList() { }

    /// <summary>How far a step is, as <see cref="EnumTaskStepStatus"/>.</summary>
    public int GetLocalStepStatus(int in_uniID) => 0;

    public bool IsLocalStepCanComplete(int in_uniID) => false;

    /// <summary>The player's steps in progress of a type, those that can complete first when sorted.</summary>
    public List<StepData> GetLocalStepListOfTaskType(EnumTaskType in_type, bool in_sort, string in_extMatch) => [];

    /// <summary>A value that story scenes have set, 0 otherwise.</summary>
    public int Param_get(string in_name) => 0;

    /// <summary>Ends the commissions that the server no longer lists as taken on.</summary>
    public void DelegateTask_checkAcceptListTimeOut(ProtoData_TaskDelegate__acceptedList_task[] in_deleTasks) { }

    public void Dispose() { }
}
