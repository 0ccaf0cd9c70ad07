namespace Kazro.Client.Progress;

// Tasks that other players have handed out.
public sealed partial class TaskManager
{
    public void DelegateTask_acceptNew(int in_aid, int in_stepId) =>
        StepAcceptProgress(new ProtoData_Task_getList
        {
            step_id = in_stepId,
            acquire_id = in_aid,
            status = (int)EnumTaskStepStatus.Processing,
            _flag = CommonFlag
        });

    public void DelegateTask_cancelAccepted(string in_acquireId)
    {
        if (Find(in_acquireId) is { } step)
        {
            _listStep.Remove(step);
            _listWaitCompleteId.Remove((in_acquireId, step.Data.uniID));
        }
        _listCanNotCompleteAcquireId.Remove(in_acquireId);
        Singleton<TaskProgressManager>.Get().ClearCompletedTaskProgress(in_acquireId);
    }

    /// <summary>Ends the commissions that the server no longer lists as taken on.</summary>
    public void DelegateTask_checkAcceptListTimeOut(ProtoData_TaskDelegate__acceptedList_task[]? in_deleTasks)
    {
        if (in_deleTasks is null) return;
        HashSet<string> listed =
            [.. in_deleTasks.Where(static task => task is not null).Select(static task => task.acquire_id + CommonFlag)];
        foreach (StepData step in _listStep.ToArray())
            if (step.Data.taskType == (int)EnumTaskType.Delegate && !listed.Contains(step.AcquireId))
                DelegateTask_cancelAccepted(step.AcquireId);
    }
}
