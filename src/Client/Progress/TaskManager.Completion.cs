using System.Globalization;

namespace Kazro.Client.Progress;

// Steps are completed by the server, those of the queue one after the other.
public sealed partial class TaskManager
{
    const string _TOKEN_COMPLETE_TASK = "_TOKEN_COMPLETE_TASK";

    readonly List<(string AcquireId, int UniID)> _listWaitCompleteId = [];
    /// <summary>The completion that is under way; the queue waits for it.</summary>
    (string AcquireId, int UniID)? _nowWaitCompleteId;
    /// <summary>The batch in which that completion travels, empty without one.</summary>
    string _nowWaitCompleteToken = "";

    /// <summary>One step of the queue at most, then one notice at most.</summary>
    public void UpdateMe()
    {
        // A story can drop the batch with its requests; their answers then never come.
        if (_nowWaitCompleteToken.Length > 0
            && Singleton<GameOnlineManager>.Get().IsBatchHttpRequestSubmitted(_nowWaitCompleteToken))
        {
            EndWait();
        }
        if (_nowWaitCompleteId is null && _listWaitCompleteId.Count > 0)
        {
            (string acquireId, int uniID) = _listWaitCompleteId[0];
            _listWaitCompleteId.RemoveAt(0);
            if (isStepCanComplete(acquireId))
            {
                _nowWaitCompleteId = (acquireId, uniID);
                proto_task_completeStep(acquireId, uniID);
            }
        }
        updateStepNotify();
    }

    void EndWait()
    {
        _nowWaitCompleteId = null;
        _nowWaitCompleteToken = "";
    }

    /// <summary>Forgets the steps that wait for their completion to be sent.</summary>
    public void ClearWaitCompleteList()
    {
        _listWaitCompleteId.Clear();
        EndWait();
    }

    public void AddToWaitComplete(string in_acquireId, int in_uniId)
    {
        if (!_listWaitCompleteId.Contains((in_acquireId, in_uniId))) _listWaitCompleteId.Add((in_acquireId, in_uniId));
    }

    void checkAutoCompleteSteps()
    {
        foreach (StepData step in _listStep.ToArray())
            if (tryAutoCompleteStep(step.AcquireId, step.Data, false)) checkCanCompleteStepNotify(step.Data, step.AcquireId);
    }

    /// <summary>Whether the step can complete; it is queued when it does so by itself.</summary>
    bool tryAutoCompleteStep(string in_acquireId, TaskData in_data, bool ignoreAutoComplete)
    {
        if (!isStepCanComplete(in_acquireId)) return false;
        if (in_data.autoComplete == 1 || ignoreAutoComplete) AddToWaitComplete(in_acquireId, in_data.uniID);
        return true;
    }

    /// <param name="ignoreAutoComplete">The player claims it.</param>
    public bool TryCompleteLocalStep(int in_uniID, bool ignoreAutoComplete) =>
        Find(in_uniID) is { } step && tryAutoCompleteStep(step.AcquireId, step.Data, ignoreAutoComplete);

    /// <summary>A story says that a step is done, whatever its conditions.</summary>
    public void Proto_task_completeLocalStep(int in_uniID)
    {
        if (Find(in_uniID) is not { } step) return;
        _nowWaitCompleteId ??= (step.AcquireId, in_uniID);
        proto_task_completeStep(step.AcquireId, in_uniID);
    }

    void proto_task_completeStep(string in_acquireId, int in_uniID)
    {
        if (in_acquireId.Split('_') is not [{ Length: > 0 } number, var suffix, ..]
            || GLMisc.GetTaskDataByUniID(in_uniID) is not { } data)
        {
            if (_nowWaitCompleteId == (in_acquireId, in_uniID)) EndWait();
            return;
        }
        int acquireId = int.Parse(number, CultureInfo.InvariantCulture);
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        // Every kind joins the batch that a story has open.
        if (_nowWaitCompleteId == (in_acquireId, in_uniID)) _nowWaitCompleteToken = online.GetCurrentBatchHttpRequestToken();
        if (suffix == BUSINESSTASK_SUFFIX)
        {
            CompleteWithFollowUp(in_acquireId, data,
                token => online.ApiRequest<Proto_EveryDayBusinessTask__submitTask>(token,
                    Proto_EveryDayBusinessTask__submitTask.GetUrl(acquireId),
                    (body, text) => AfterCompletion(in_acquireId, data, body.RESULT, text, body.TASK_REWARD,
                        body.USE_ITEMLIST, body.MAIL)));
        }
        else if (data.taskType == (int)EnumTaskType.GuildTask) CompleteGuildStep(in_acquireId, acquireId, data);
        else if (data.taskType == (int)EnumTaskType.Delegate) CompleteCommission(in_acquireId, acquireId, data);
        else
        {
            CompleteWithFollowUp(in_acquireId, data,
                token => online.ApiRequest<Proto_Task_completeStep>(token, Proto_Task_completeStep.GetUrl(acquireId),
                    (body, text) => AfterCompletion(in_acquireId, data, body.RESULT, text, body.TASK_REWARD,
                        body.USE_ITEMLIST, body.MAIL)));
        }
    }

    /// <summary>
    /// The completion and what follows from it travel together. A batch that a story has open is left for the story to send.
    /// </summary>
    void CompleteWithFollowUp(string acquireId, TaskData data, Action<string> complete)
    {
        TaleManager tales = Singleton<TaleManager>.Get();
        bool endsTale = data.taskType == (int)EnumTaskType.Tale && tales.IsTaleCompleteWhileTaleStepComplete(data.stepId);
        if (endsTale)
            SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_UI, "ui/Play_ui_mainmenu_click_se_40");

        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        string token = online.GetCurrentBatchHttpRequestToken();
        bool isOwn = token.Length == 0 && (data.autoNextStepId >= 1 || endsTale);
        if (isOwn) token = online.CreateBatchHttpRequest(_TOKEN_COMPLETE_TASK);
        if (_nowWaitCompleteId == (acquireId, data.uniID)) _nowWaitCompleteToken = token;

        complete(token);
        if (data.autoNextStepId >= 1) Proto_task_acceptStep(data.autoNextStepId, token, CommonFlag);
        if (endsTale)
        {
            GameData_TaleStory last = tales.GetTaleSteps(tales.GetTaleDataOfStepID(data.stepId)!.taleID)[^1];
            Proto_taleComplete(last.stepID, token, last.taleID);
        }
        if (isOwn) online.SubmitBatchHttpRequest(token);
    }

    void AfterCompletion(string acquireId, TaskData data, int result, string text, ProtoData_Item[]? rewards,
        ProtoData_UseItem[]? used, int mail)
    {
        if (result == 1) stepUpdateProcess(acquireId, data.uniID, rewards, used, mail);
        else
        {
            Debug.LogError("Response error: " + text);
            VecInt2 progress = GetStepProgressNumber(acquireId);
            GLMisc.ReportLog($"TCF:{acquireId}|{data.stepId}|{progress.x}_{progress.y}");
        }
        if (data.taskType == (int)EnumTaskType.Tale)
        {
            UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_TaleDetail);
            UIMgr.CmdUI<UICmd_UI_TaleStory__RefreshList>.Send();
        }
        EndWait();
    }

    void CompleteGuildStep(string acquireId, int number, TaskData data) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_Task_completeGuildStep>(Proto_Task_completeGuildStep.GetUrl(), (body, text) =>
            {
                if (body.RESULT == 1)
                {
                    stepCompleteProcess(acquireId, data.uniID, body.DATA?.getItemList, body.DATA?.usedItemList, 0);
                    UIMgr.GetUI<UI_Guild>(Name_UI.UI_Guild)?.BeginInit();
                }
                else Debug.LogError("Response error: " + text);
                EndWait();
            }, number);

    void CompleteCommission(string acquireId, int number, TaskData data) =>
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_TaskDelegate__completeAccepted>(Proto_TaskDelegate__completeAccepted.GetUrl(number), (body, text) =>
            {
                if (body.RESULT == 1)
                {
                    stepCompleteProcess(acquireId, data.uniID, null, null, 0);
                    EndWait();
                    HintObject__TaskDeleRewardAccepted.Proto_getAcceptedList(null);
                    return;
                }
                Debug.LogError("Response error: " + text);
                HintObject__TaskDeleRewardAccepted.Proto_getAcceptedList(_ => RefetchSteps(EndWait), EndWait);
            });

    static void Proto_taleComplete(int lastStepId, string batchToken, int in_taleId) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_taleComplete>(batchToken,
            Net.Proto_taleComplete.GetUrl(lastStepId), (body, text) =>
        {
            if (body.RESULT == 1) Signals.Find<Signal_Task__TaleComplete>()?.Invoke(in_taleId);
            else Debug.LogError("Response error: " + text);
        });

    void stepUpdateProcess(string in_acquireId, int in_uniID, ProtoData_Item[]? in_rewards,
        ProtoData_UseItem[]? used, int mail)
    {
        stepCompleteProcess(in_acquireId, in_uniID, in_rewards, used, mail);
        UIMgr.CmdUI<UICmd_UI_Task__RefreshList>.Send();
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    /// <param name="mail">1 when rewards went to the mailbox.</param>
    void stepCompleteProcess(string in_acquireId, int in_uniID, ProtoData_Item[]? in_rewards,
        ProtoData_UseItem[]? used, int mail)
    {
        TaskData? data = GLMisc.GetTaskDataByUniID(in_uniID);
        if (data is not null && data.taskType != (int)EnumTaskType.Delegate)
            Signals.Find<Signal_Task__StepComplete>()?.Invoke(in_uniID);
        Singleton<EveryDayTaskManager>.Get().RefreshAfterStep(in_uniID);
        Singleton<TaskProgressManager>.Get().ClearCompletedTaskProgress(in_acquireId);
        foreach (StepData step in _listStep)
            if (step.AcquireId == in_acquireId) step.Status = (int)EnumTaskStepStatus.Completed;
        if (data is not null)
        {
            protoPhrase_completeStep_packageChange(data, in_rewards, used);
            TellWhatOpens(data);
        }
        afterUpdateProcessingStepList("");
        UIMgr.CmdUI<UICmd_UI_Task__StepComplete>.Send(in_acquireId);
        UIMgr.CmdUI<UICmd_UI_TaskEveryDay__refresh>.Send();
        if (mail == 1 && Singleton<MailManager>.Valid()) Singleton<MailManager>.Get().GetMailList(null);
    }

    static void protoPhrase_completeStep_packageChange(TaskData in_data, ProtoData_Item[]? in_rewards,
        ProtoData_UseItem[]? used)
    {
        PackageSystem package = Singleton<PlayerManager>.Get().Master.PackageSubSystem;
        if (in_rewards is { Length: > 0 })
        {
            if (in_data.autoComplete == 0)
            {
                UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_ItemReward);
                UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get("Code_TaskManager__taskReward"), in_rewards);
            }
            package.UpdateData_numIncrease(in_rewards);
        }
        if (used is { Length: > 0 }) package.UpdateData_numDecrease(used);
    }
}
