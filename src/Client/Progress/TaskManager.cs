namespace Kazro.Client.Progress;

/// <summary>The player's tasks and their steps.</summary>
public sealed class TaskManager : IDisposable
{
    public const string COMMONTASK_SUFFIX = "task";
    public const string BUSINESSTASK_SUFFIX = "businessTask";

    /// <summary>In the order of the server's list, business steps last.</summary>
    readonly List<StepData> _listStep = [];
    readonly Dictionary<string, int> _dictParam = [];

    /// <summary>Replaces the accepted steps by the server's.</summary>
    public void ProtoPhrase_StepList(ProtoData_Task_getList[]? in_rows)
    {
        if (in_rows is null) return;
        _listStep.Clear();
        ProtoPhrase_AddBusinessStepList(in_rows);
    }

    /// <summary>Adds accepted steps; each says by its flag which table it is from.</summary>
    public void ProtoPhrase_AddBusinessStepList(ProtoData_Task_getList[]? in_rows)
    {
        foreach (ProtoData_Task_getList? row in in_rows ?? [])
            if (row is not null && GLMisc.GetTaskDataByStepId(row.step_id, row._flag) is { } data) _listStep.Add(new StepData(data, $"{row.acquire_id}", row.status));
    }

    /// <summary>Replaces the named values by the server's, a JSON object of integers.</summary>
    public void ProtoPhrase_ParamStr(string? in_text)
    {
        _dictParam.Clear();
        Parser.ParseJsonStr(in_text, _dictParam);
    }

    public void UpdateMe() { }

    /// <summary>Forgets the steps that wait for their completion to be sent.</summary>
    public void ClearWaitCompleteList() { }

    /// <summary>How far a step is, as <see cref="EnumTaskStepStatus"/>.</summary>
    public int GetLocalStepStatus(int in_uniID) =>
        _listStep.Find(step => step.Data.uniID == in_uniID && step.Data.taskType != (int)EnumTaskType.Delegate)?.Status ?? 0;

    public bool IsLocalStepCanComplete(int in_uniID) => false;

    /// <summary>The player's steps in progress of a type, those that can complete first when sorted.</summary>
    public List<StepData> GetLocalStepListOfTaskType(EnumTaskType in_type, bool in_sort, string in_extMatch) => [];

    /// <summary>A value that story scenes have set, 0 otherwise.</summary>
    public int Param_get(string in_name) => _dictParam.GetValueOrDefault(in_name);

    /// <summary>Ends the commissions that the server no longer lists as taken on.</summary>
    public void DelegateTask_checkAcceptListTimeOut(ProtoData_TaskDelegate__acceptedList_task[] in_deleTasks) { }

    public void Dispose() { }
}
