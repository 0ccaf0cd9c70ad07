namespace Kazro.Client.Progress;

// Short notices about steps. They wait until the screen is quiet, and those in its middle until the player is in the city.
public sealed partial class TaskManager
{
    /// <param name="IsNews">The step was still to be done when the notice was written.</param>
    /// <param name="Written">Real time.</param>
    /// <param name="AcquireId">Of the accepted step that it tells of, empty for none.</param>
    /// <param name="TellsWhatOpens">It names what the city's menu has from now on: it comes first, and never gets old.</param>
    sealed record StepNotify(TaskData Data, EnumStepNotifyType Type, string Text1, string Text2, EnumStepNotifyMethord Methord,
        bool IsNews, double Written, string AcquireId = "", bool TellsWhatOpens = false);

    const float AfterLoading = 5, AfterScreens = 1.5f, AfterNotice = 0.5f, OldNews = 180;

    static readonly HashSet<string> _screensBefore = [Name_UI.UI_BossShow, Name_UI.UI_Curtain, Name_UI.UI_Dialog,
        Name_UI.UI_Dialog_left, Name_UI.UI_Dialog_screenChoose, Name_UI.UI_FloatText, Name_UI.UI_Gacha, Name_UI.UI_ItemReward,
        Name_UI.UI_LevelQuit, Name_UI.UI_LevelResult, Name_UI.UI_Loading, Name_UI.UI_Login, Name_UI.UI_PopConfirm,
        Name_UI.UI_RewardShow, Name_UI.UI_ShowLevelName, Name_UI.UI_Tutorial, Name_UI.UI_TaleDetail,];
    static readonly HashSet<string> _noticeScreens = [Name_UI.UI_TaskCenterUpdate, Name_UI.UI_TaskSideUpdate,
        Name_UI.UI_TaskCenterUpdate_tale, Name_UI.UI_TaskSideUpdate_tale];

    readonly List<StepNotify> _listStepNotify = [];
    /// <summary>Steps in progress that couldn't complete yet when last looked at; leaving this list earns a notice.</summary>
    readonly List<string> _listCanNotCompleteAcquireId = [];
    /// <summary>Real time until which the screen is left quiet.</summary>
    double _quietUntil;

    public void TryAddStepNotify(TaskData in_data, EnumStepNotifyType in_type, string text1, string text2)
    {
        bool center = false, side = true;
        if (in_type != EnumStepNotifyType.TaskUpdate)
        {
            center = (in_type == EnumStepNotifyType.TaskAccept && in_data.taskType == (int)EnumTaskType.Tale)
                || IsWanted(in_data.centerNotify);
            side = IsWanted(in_data.sideNotify);
        }
        // Only the newest count is worth telling.
        if (in_type == EnumStepNotifyType.TaskUpdate)
            _listStepNotify.RemoveAll(older => older.Type == in_type && older.Data == in_data && older.Text1 == text1);
        if (center) Add(EnumStepNotifyMethord.Center);
        if (side) Add(EnumStepNotifyMethord.Side);

        void Add(EnumStepNotifyMethord where) =>
            _listStepNotify.Add(new StepNotify(in_data, in_type, text1, text2, where, !IsDone(in_data), Clock.RealTime,
                getLocalAcquireId(in_data.uniID)));

        bool IsWanted(string accepting_completing) =>
            accepting_completing.Split('|') is [_, _] flags && flags[(int)in_type] == "1";
    }

    /// <param name="newAcceptAcquireId">A step that has just come in: it earns its notice even when it can complete at
    /// once.</param>
    void afterUpdateProcessingStepList(string newAcceptAcquireId)
    {
        _listCanNotCompleteAcquireId.Clear();
        foreach (StepData step in _listStep)
            if (step.Status == (int)EnumTaskStepStatus.Processing
                && (step.AcquireId == newAcceptAcquireId || !isStepCanComplete(step.AcquireId)))
            {
                _listCanNotCompleteAcquireId.Add(step.AcquireId);
            }
        checkAutoCompleteSteps();
        UIMgr.CmdUI<UICmd_UI_TaskCompass__Refresh>.Send();
    }

    /// <summary>Names what the city's menu has from now on.</summary>
    void TellWhatOpens(TaskData step)
    {
        if (step.taskType == (int)EnumTaskType.Business || SystemOpenParam.SkipsTutorials) return;
        string opened = string.Join('・',
            ClientCsvCacheSystem.GetAll_systemOpen()
                .Where(row => row.type == (int)enumSystemOpenType.HideTillStepComplete && row.param == step.stepId
                    && row.desc.Length > 0).Select(static row => Localization.Get(row.desc)));
        if (opened.Length == 0) return;
        StepNotify notice = new(step, EnumStepNotifyType.TaskUpdate, Localization.Get("TaskManager_opens"), opened,
            EnumStepNotifyMethord.Side, IsNews: true, Clock.RealTime, TellsWhatOpens: true);
        // Before all others, but in turn: quiet moments may be rare.
        _listStepNotify.Insert(_listStepNotify.FindLastIndex(static other => other.TellsWhatOpens) + 1, notice);
    }

    void checkCanCompleteStepNotify(TaskData in_data, string in_acquireId)
    {
        if (!_listCanNotCompleteAcquireId.Remove(in_acquireId)) return;
        TryAddStepNotify(in_data, EnumStepNotifyType.TaskComplete, "", "");
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    void checkCanCompleteStepNotify()
    {
        foreach (StepData step in _listStep.ToArray())
            if (isStepCanComplete(step.AcquireId)) checkCanCompleteStepNotify(step.Data, step.AcquireId);
    }

    void updateStepNotify()
    {
        if (_listStepNotify.Count == 0 || !SceneSingleton<UIMgr>.Valid() || Clock.SinceLoad < AfterLoading) return;
        if (_listStepNotify.Find(CanBeToldHere) is not { } next) return;
        List<string> shown = UIMgr.GetUIOpenedOrPrepareOpen();
        if (UIMgr.IsOpenedUIsHasHideJoystick() || IsCityMenuOpen() || shown.Exists(_screensBefore.Contains))
            _quietUntil = Clock.RealTime + AfterScreens;
        else if (shown.Exists(_noticeScreens.Contains)) _quietUntil = Clock.RealTime + AfterNotice;
        if (Clock.RealTime < Math.Max(_quietUntil, next.Written + AfterScreens)) return;
        _listStepNotify.Remove(next);
        if (IsOutdated(next)) return;
        Show(next);
        _quietUntil = Clock.RealTime + AfterNotice;
    }

    /// <summary>In a level only what happens there: what the one before has brought is told in the city.</summary>
    static bool CanBeToldHere(StepNotify notice) => GLMisc.IsNowAtCity()
        || notice.Methord == EnumStepNotifyMethord.Side && Clock.RealTime - notice.Written < Clock.SinceLoad;

    /// <summary>The player reads of a tale already.</summary>
    public void ForgetNewTales() => _listStepNotify.RemoveAll(static notice =>
        notice is { Type: EnumStepNotifyType.TaskAccept, Data.taskType: (int)EnumTaskType.Tale });

    /// <summary>
    /// What was new when the player went into a level may be done when he comes back, and what was done from the start may be
    /// claimed. Nor does he hear of progress minutes later; but a reward that still waits is told however late.
    /// </summary>
    bool IsOutdated(StepNotify notice)
    {
        if (notice.TellsWhatOpens) return false;
        TaskData step = notice.Data;
        if (notice.Type == EnumStepNotifyType.TaskAccept)
            return step.taskType != (int)EnumTaskType.Tale && (notice.IsNews ? IsDone(step) : IsClaimed(step));
        bool isOld = Clock.RealTime - notice.Written > OldNews;
        if (step.autoComplete == 1) return isOld;  // done by itself: no more than progress
        return IsClaimed(step) || isOld && notice.Type == EnumStepNotifyType.TaskUpdate;
    }

    bool IsDone(TaskData data) => IsClaimed(data) || Find(data.uniID) is { } step && isStepCanComplete(step.AcquireId);

    bool IsClaimed(TaskData data) => Find(data.uniID)?.Status == (int)EnumTaskStepStatus.Completed;

    static bool IsCityMenuOpen() => UIMgr.GetUI<UI_City>(Name_UI.UI_City)?.IsOpenMenu() == true;

    void Show(StepNotify notice)
    {
        TaskData step = notice.Data;
        if (step.taskType == (int)EnumTaskType.Tale)
        {
            ShowOfTale(notice);
            return;
        }
        switch (notice.Type, notice.Methord)
        {
            case (var type, EnumStepNotifyMethord.Center):
                Open<UICmd_UI_TaskCenterUpdate__SetContent>(Name_UI.UI_TaskCenterUpdate)(step.uniID,
                    type == EnumStepNotifyType.TaskAccept, step.name);
                break;
            case (EnumStepNotifyType.TaskUpdate, _):
                Open<UICmd_UI_TaskSideUpdate__SetContent>(Name_UI.UI_TaskSideUpdate)(step.uniID, notice.Text1, notice.Text2);
                break;
            case (var type, _):
                string title = type == EnumStepNotifyType.TaskAccept
                    ? "Code_TaskManager__acceptTask"
                    : "Code_TaskManager__completeTask";
                Open<UICmd_UI_TaskSideUpdate__SetContent>(Name_UI.UI_TaskSideUpdate)(step.uniID,
                    Localization.Get(title), step.name);
                break;
        }
    }

    void ShowOfTale(StepNotify notice)
    {
        int step = notice.Data.stepId;
        switch (notice.Type, notice.Methord)
        {
            case (EnumStepNotifyType.TaskAccept, EnumStepNotifyMethord.Center):
                if (Singleton<TaleManager>.Get().GetTaleDataOfStepID(step) is { } tale)
                    Open<UICmd_UI_TaleDetail__SetContent>(Name_UI.UI_TaleDetail)(tale.taleID);
                break;
            case (EnumStepNotifyType.TaskUpdate, EnumStepNotifyMethord.Side):
                Open<UICmd_UI_TaskSideUpdate_tale__SetContent>(Name_UI.UI_TaskSideUpdate_tale)(step, "", notice.Text2);
                break;
        }
    }

    /// <summary>Opens a screen, and gives the command that fills it.</summary>
    static T Open<T>(string screen) where T : Delegate
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
        return UIMgr.CmdUI<T>.Send;
    }
}

/// <summary>What a notice about a step tells.</summary>
public enum EnumStepNotifyType { TaskAccept, TaskComplete, TaskUpdate }

/// <summary>Where the notice shows.</summary>
public enum EnumStepNotifyMethord { Center, Side }
