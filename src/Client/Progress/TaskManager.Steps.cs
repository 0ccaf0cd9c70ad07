namespace Kazro.Client.Progress;

// What the server hands out, and accepting more of it.
public sealed partial class TaskManager
{
    /// <summary>Replaces the accepted steps by the server's.</summary>
    public void ProtoPhrase_StepList(ProtoData_Task_getList[]? rows)
    {
        List<int> guildSteps = [];
        if (rows is not null)
        {
            _listStep.Clear();
            Append(rows);
            // The business steps are only away until their own list comes: what happens meanwhile counts for them.
            EndUnlisted(COMMONTASK_SUFFIX);
            afterUpdateProcessingStepList("");
            safeCheck();
            guildSteps = [.. _listStep.Where(static step => step.Data.taskType == (int)EnumTaskType.GuildTask)
                .Select(static step => step.Data.stepId).Distinct()];
        }
        HintObject_Guild__taskRefresh.UpdateTaskList(guildSteps);
    }

    /// <summary>Asks for all steps anew: the list replaces the business steps too, and those have a list of their own.</summary>
    /// <param name="done">Follows the first answer, whatever it is.</param>
    public void RefetchSteps(Action? done) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Task_getList>(Proto_Task_getList.GetUrl(), (body, text) =>
        {
            if (body.RESULT == 1)
            {
                ProtoPhrase_StepList(body.USER_TASK_LIST);
                Singleton<EveryDayTaskManager>.Get().RefreshBusinessTask(null);
            }
            else Debug.LogError("Response error: " + text);
            done?.Invoke();
        });

    /// <summary>Takes the business steps, in place of those that another answer has brought meanwhile.</summary>
    public void ProtoPhrase_AddBusinessStepList(ProtoData_Task_getList[]? rows)
    {
        if (rows is null) return;
        _listStep.RemoveAll(static step => step.Data.taskType == (int)EnumTaskType.Business);
        Append(rows);
        EndUnlisted(BUSINESSTASK_SUFFIX);
        afterUpdateProcessingStepList("");
    }

    /// <summary>Steps of the day before would go on counting, and tell of figures that today's steps haven't.</summary>
    void EndUnlisted(string suffix)
    {
        TaskProgressManager progress = Singleton<TaskProgressManager>.Get();
        foreach (string acquireId in progress.BoundSteps())
            if (IsUnlisted(acquireId)) progress.ClearCompletedTaskProgress(acquireId);
        _listStepNotify.RemoveAll(notice => notice.Type == EnumStepNotifyType.TaskUpdate && IsUnlisted(notice.AcquireId));

        bool IsUnlisted(string acquireId) =>
            acquireId.EndsWith("_" + suffix, StringComparison.Ordinal) && Find(acquireId) is null;
    }

    void Append(ProtoData_Task_getList[] rows)
    {
        foreach (ProtoData_Task_getList? row in rows)
        {
            if (row is null || Make(row) is not { } step) continue;
            _listStep.Add(step);
            if (step.Status == (int)EnumTaskStepStatus.Completed)
                Singleton<TaskProgressManager>.Get().ClearCompletedTaskProgress(step.AcquireId);
            else if (step.Status == (int)EnumTaskStepStatus.Processing) createProcessingStepProgress(step, row.cond_list);
        }
    }

    static StepData? Make(ProtoData_Task_getList row) =>
        GLMisc.GetTaskDataByStepId(row.step_id, row._flag) is { } data
            ? new StepData(data, $"{row.acquire_id}", row.status)
            : null;

    static void createProcessingStepProgress(StepData? in_step, string in_progress)
    {
        if (in_step is not null) Singleton<TaskProgressManager>.Get().CreateTaskProgress(in_step, in_progress);
    }

    // The accept that belongs to a completion can get lost; the story would end there.
    void safeCheck()
    {
        foreach (StepData step in _listStep.ToArray())
        {
            if ((EnumTaskType)step.Data.taskType is not (EnumTaskType.MainTask or EnumTaskType.Tale
                or EnumTaskType.DailyActive or EnumTaskType.Day7))
            {
                continue;
            }
            if (step.Status != (int)EnumTaskStepStatus.Completed || step.Data.autoNextStepId <= 0) continue;
            if (GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(step.Data.autoNextStepId)) == 0)
                Proto_task_acceptStep(step.Data.autoNextStepId, "", CommonFlag);
        }
    }

    /// <param name="batchToken">The batch that the request joins; empty for the current one, if any.</param>
    /// <param name="in_flag">The table of the step: "_task" or "_businessTask".</param>
    public void Proto_task_acceptStep(int in_stepId, string batchToken, string in_flag)
    {
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        string url = Proto_Task_acceptStep.GetUrl(in_stepId);
        if (batchToken.Length == 0) online.ApiRequest<Proto_Task_acceptStep>(url, Accepted);
        else online.ApiRequest<Proto_Task_acceptStep>(batchToken, url, Accepted);

        void Accepted(Proto_Task_acceptStep body, string errorOrResult)
        {
            if (body.RESULT != 1)
            {
                Debug.LogError("Response error: " + errorOrResult);
                return;
            }
            if (body.ACQUIRE_TASK is not null) body.ACQUIRE_TASK._flag = in_flag;
            ProtoParse_task_acceptStep(body.ACQUIRE_TASK);
        }
    }

    void ProtoParse_task_acceptStep(ProtoData_Task_getList? row)
    {
        StepAcceptProgress(row);
        if (row is null
            || GLMisc.GetTaskDataByStepId(row.step_id, row._flag) is not { taskType: (int)EnumTaskType.Tale } data)
        {
            return;
        }
        TaleManager tales = Singleton<TaleManager>.Get();
        if (tales.GetTaleDataOfStepID(data.stepId) is { } tale && tales.GetTaleSteps(tale.taleID)[^1].stepID == data.stepId)
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    void StepAcceptProgress(ProtoData_Task_getList? row)
    {
        if (row is not null)
        {
            protoPhrase_newAcceptStep(row);
            afterUpdateProcessingStepList(row.acquire_id + CommonFlag);
        }
        UIMgr.CmdUI<UICmd_UI_Task__RefreshList>.Send();
        if (row is null || GLMisc.GetTaskDataByStepId(row.step_id, CommonFlag) is not { } data) return;
        TryAddStepNotify(data, EnumStepNotifyType.TaskAccept, "", "");
        if (data.taskType != (int)EnumTaskType.Delegate) Signals.Find<Signal_Task__StepAccept>()?.Invoke(data.uniID);
    }

    void protoPhrase_newAcceptStep(ProtoData_Task_getList row)
    {
        if (row.status != (int)EnumTaskStepStatus.Processing) Debug.LogError($"error accept step status: {row.status}");
        if (Make(row) is not { } step) return;
        int listed = _listStep.FindIndex(old => old.AcquireId == row.acquire_id + CommonFlag);
        if (listed >= 0) _listStep[listed] = step;
        else _listStep.Add(step);
        createProcessingStepProgress(step, row.cond_list);
    }
}
