namespace Kazro.Client.Progress;

// Whole numbers by name, which stories set and read. The server keeps them.
public sealed partial class TaskManager
{
    /// <summary>A value that story scenes have set, 0 otherwise.</summary>
    public int Param_get(string in_name) => _dictParam.GetValueOrDefault(in_name);

    /// <summary>Sends a value, which counts once the server has it. Steps that lack nothing else complete at once.</summary>
    public void Param_set(string in_name, int in_value)
    {
        ServerRequest.Send<Proto_Param_set>(Proto_Param_set.GetUrl(), _ =>
        {
            _dictParam[in_name] = in_value;
            checkCanCompleteStepNotify();
        }, in_name, in_value);

        Singleton<DataHub>.Get().GetDataList(out List<GameData_BtParameter> known);
        if (!known.Exists(row => row.name == in_name)) Debug.LogError("非法BT参数提示：" + in_name);

        foreach (StepData step in _listStep.ToArray())
        {
            if (!WaitsOnlyFor(step, in_name, in_value)) continue;
            _nowWaitCompleteId ??= (step.AcquireId, step.Data.uniID);
            proto_task_completeStep(step.AcquireId, step.Data.uniID);
        }
    }

    bool WaitsOnlyFor(StepData step, string name, int value)
    {
        if (step.Data.taskType == (int)EnumTaskType.Delegate || step.Data.autoComplete != 1 || !step.Data.goal.Contains(name)
            || isStepCanComplete(step.AcquireId))
        {
            return false;
        }
        return Singleton<TaskProgressManager>.Get().GetProgresses_careNull(step.AcquireId) is { } conditions
            && conditions.TrueForAll(condition =>
            condition.IsComplete(step.AcquireId) || (condition.Trait.y == name && condition.GetGoal(step.AcquireId) == value));
    }

    /// <summary>Keeps the values: only <see cref="proto_param_clearAll"/> forgets them.</summary>
    public void Param_clearAll() { }

    public void proto_param_clearAll() =>
        ServerRequest.Send<Proto_Param_clearAll>(Proto_Param_clearAll.GetUrl(), _ => _dictParam.Clear());

    /// <summary>Replaces the named values by the server's, a JSON object of integers.</summary>
    public void ProtoPhrase_ParamStr(string? in_text)
    {
        _dictParam.Clear();
        Parser.ParseJsonStr(in_text, _dictParam);
    }
}
