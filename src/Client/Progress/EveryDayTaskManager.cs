using System.Globalization;

namespace Kazro.Client.Progress;

/// <summary>
/// The player's state in the daily and seasonal programmes, as the server told it last. Requests take whether they belong
/// to the login, which a refusal then ends, and what follows them.
/// </summary>
public sealed class EveryDayTaskManager : IDisposable
{
    /// <summary>Kind of business seasons that have days and tasks.</summary>
    const int TaskSeason = 2;

    readonly Dictionary<int, List<int>> _dictBusinessTaskCompleteRewardInfo = [];
    readonly Dictionary<int, int> _dictBusinessNowDay = [];

    /// <summary>Days on which the player has signed in.</summary>
    public int NowDay { get; private set; } = 1;
    public int NowActiveScore { get; private set; }
    /// <summary>Days of the first week whose rewards were taken.</summary>
    public List<int> AllCompleteRewardInfo7day { get; private set; } = [];
    /// <summary>Scores whose chests were taken.</summary>
    public List<int> ActiveScoreRewardInfo { get; private set; } = [];
    /// <summary>Business seasons that were open at some time since the start.</summary>
    public List<int> ListOpenSeason { get; } = [];
    public ProtoData_LimitedSign[]? LimitedSignInfo { get; private set; }
    public ProtoData_SignIn_list? MonthCheckInInfo { get; private set; }
    public ProtoData_SignIn_Days[]? MonthCheckInDays { get; private set; }
    public ProtoData_MonthCard? MonthCardData { get; private set; }
    public ProtoData_WeekCard? WeekCardData { get; private set; }
    public bool IsMonthCardEnable => MonthCardData?.expired > Misc.GetServerTime_tsMs();
    public bool IsWeekCardEnable => WeekCardData?.expired > Misc.GetServerTime_tsMs();
    public bool IsBuyGrowthFund { get; set; }
    public ProtoData_SeasonPassCard__info? SeasonCardProtoData { get; private set; }
    /// <summary>Rows of the current season pass, by ascending id.</summary>
    public List<CSV_Passport> ListNowSeasonCardCsvCache { get; private set; } = [];

    public int GetSeasonCardExp => SeasonCardProtoData?.exp ?? 0;
    /// <summary>The last level whose experience the pass has reached.</summary>
    public int GetSeasonCardNowLevel =>
        SeasonCardProtoData is null ? 0 : ListNowSeasonCardCsvCache.FindLast(row => row.exp <= GetSeasonCardExp)?.level ?? 0;
    public bool IsSeasonCardBetterUpgraded => SeasonCardProtoData?.better_reward > 0;
    public List<int> GetSeasonCardRewardGot_normal => [.. SeasonCardProtoData?.reward_list ?? []];
    public List<int> GetSeasonCardRewardGot_better => [.. SeasonCardProtoData?.better_list ?? []];

    /// <summary>0 until the server has told it.</summary>
    public int GetBusinessTaskDayBySeason(int in_seasonId) => _dictBusinessNowDay.GetValueOrDefault(in_seasonId);

    public List<int> GetBusinessTaskCompleteRewardInfo(int in_seasonId) =>
        _dictBusinessTaskCompleteRewardInfo.GetValueOrDefault(in_seasonId) ?? [];

    /// <summary>The day, then all that depends on it.</summary>
    public void Proto_getLoginDays(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_User__loginDays>(in_fromLogin, Proto_User__loginDays.GetUrl(), body =>
        {
            if (body.DATA is not null) NowDay = body.DATA.loginDays;
            UpdateBusinessTaskSeason();
            InitBusinessNowDay(null);
            proto_GetFundInfo();
            proto_everyDayTask__info(in_fromLogin, in_action);
        });

    public void proto_everyDayTask__info(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_EveryDayTask__info>(in_fromLogin, Proto_EveryDayTask__info.GetUrl(), body =>
        {
            if (body.DATA is { } info)
            {
                if (info.target_rewards is not null) AllCompleteRewardInfo7day = [.. info.target_rewards];
                if (info.daily_rewards is not null) ActiveScoreRewardInfo = [.. info.daily_rewards];
                int old = in_fromLogin ? info.active_score : NowActiveScore;  // what was earned before the sign-in is no news
                NowActiveScore = info.active_score;
                Signals.Find<Signal_Task__GetNewTaskAvtivePoint>()?.Invoke(old, NowActiveScore);
            }
            UIMgr.CmdUI<UICmd_UI_TaskEveryDay__refresh>.Send();
            Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
            in_action?.Invoke();
            // The day's score raises the season pass too.
            if (!in_fromLogin)
                Proto_SeasonPassCard__info(false, static () => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke());
        });

    /// <summary>Asks for what a completed step has changed in its programme, and tells the city's buttons.</summary>
    public void RefreshAfterStep(int in_uniId)
    {
        // As those buttons number them.
        int kind = (EnumTaskType?)GLMisc.GetTaskDataByUniID(in_uniId)?.taskType switch
        {
            EnumTaskType.DailyActive => 0,
            EnumTaskType.Day7 => 1,
            EnumTaskType.Business => 2,
            _ => -1,
        };
        if (kind >= 0) Proto_getLoginDays(false, () => Signals.Find<Signal_UI__cityTaskButtonProg>()?.Invoke(kind));
    }

    public void proto_GetFundInfo() =>
        ServerRequest.Send<ProtoData_GrowthFund__getInfo>(ProtoData_GrowthFund__getInfo.GetUrl(),
            body => IsBuyGrowthFund = body.FLAG);

    /// <summary>A gift may have held a card or the growth fund: exchanges, rewards and dots go by them at once.</summary>
    public void RefreshCards()
    {
        proto_GetFundInfo();
        Proto_getWeekCardInfo(false, null);
        Proto_getMonthCardInfo(false, static () => Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke());
    }

    public void Proto_SeasonPassCard__info(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_SeasonPassCard__info>(in_fromLogin, Net.Proto_SeasonPassCard__info.GetUrl(), body =>
        {
            if (body.DATA is not null)
            {
                SeasonCardProtoData = body.DATA;
                ListNowSeasonCardCsvCache = [.. ClientCsvCacheSystem.GetAll_possport()
                    .Where(row => row.season_id == body.DATA.season_id).OrderBy(row => row.id)];
            }
            GoOn(body.DATA, in_fromLogin, in_action);
        });

    public void Proto_getLimitedSignInfo(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_LimitedSign__info>(in_fromLogin, Proto_LimitedSign__info.GetUrl(), body =>
        {
            LimitedSignInfo = body.DATA ?? LimitedSignInfo;
            GoOn(body.DATA, in_fromLogin, in_action);
        });

    public void Proto_getMonthCheckInInfo(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_SignIn_GetList>(in_fromLogin, Proto_SignIn_GetList.GetUrl(), body =>
        {
            if (body.DATA is not null)
            {
                MonthCheckInInfo = body.DATA;
                MonthCheckInDays = body.CONF_DATA;
            }
            GoOn(body.DATA, in_fromLogin, in_action);
        });

    public void Proto_getMonthCardInfo(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_MonthCard__info>(in_fromLogin, Proto_MonthCard__info.GetUrl(), body =>
        {
            if (body.DATA is not null) MonthCardData = body.DATA.monthlyCard;
            in_action?.Invoke();
        });

    public void Proto_getWeekCardInfo(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_MonthCard__info>(in_fromLogin, Proto_MonthCard__info.GetUrl(), body =>
        {
            if (body.DATA is not null) WeekCardData = body.DATA.weeklyCard;
            in_action?.Invoke();
        });

    /// <summary>Goes on whatever the answer, so that asking for several seasons always ends.</summary>
    public void Proto_EveryDayBusinessTask__rewardInfo(int in_seasonId, Action? in_action) =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_EveryDayBusinessTask__rewardInfo>(
            Net.Proto_EveryDayBusinessTask__rewardInfo.GetUrl(in_seasonId), (body, errorOrResult) =>
            {
                if (body.RESULT != 1) Debug.LogError("Response error: " + errorOrResult);
                else if (body.DATA is { } info)
                {
                    updateBusinessNowDay(info.days, info.season_id);
                    updateBusinessRewardInfo(info.reward_list, info.season_id);
                }
                in_action?.Invoke();
            });

    /// <summary>Days only go on.</summary>
    public void updateBusinessNowDay(int days, int in_seasonId) =>
        _dictBusinessNowDay[in_seasonId] = Math.Max(days, GetBusinessTaskDayBySeason(in_seasonId));

    /// <summary>The rewards that were taken.</summary>
    public void updateBusinessRewardInfo(int[]? in_list, int in_seasonId) =>
        _dictBusinessTaskCompleteRewardInfo[in_seasonId] = [.. in_list ?? []];

    /// <summary>Fetches the business task steps and adds them to the player's.</summary>
    public void RefreshBusinessTask(Action? in_action) => RefreshBusinessTask(false, in_action);

    public void RefreshBusinessTask(bool in_fromLogin, Action? in_action) =>
        ServerRequest.Send<Proto_EveryDayBusinessTask__info>(in_fromLogin, Proto_EveryDayBusinessTask__info.GetUrl(), body =>
        {
            foreach (ProtoData_Task_getList step in body.USER_TASK_LIST ?? []) step._flag = "_" + TaskManager.BUSINESSTASK_SUFFIX;
            Singleton<TaskManager>.Get().ProtoPhrase_AddBusinessStepList(body.USER_TASK_LIST);
            GoOn(body.USER_TASK_LIST, in_fromLogin, in_action);
        });

    /// <summary>Asks for the day and rewards of each open season; goes on after the last answer.</summary>
    public void InitBusinessNowDay(Action? in_action)
    {
        if (ListOpenSeason.Count == 0) in_action?.Invoke();
        for (int i = 0; i < ListOpenSeason.Count; i++)
            Proto_EveryDayBusinessTask__rewardInfo(ListOpenSeason[i], i == ListOpenSeason.Count - 1 ? in_action : null);
    }

    public void UpdateBusinessTaskSeason()
    {
        foreach (CSV_BusinessSeason season in ClientCsvCacheSystem.GetAll_businessSeason())
            if (season.seasonType == TaskSeason && !ListOpenSeason.Contains(season.ID) && checkBusinessSeasonIsOpen(season.ID))
                ListOpenSeason.Add(season.ID);
    }

    public bool checkBusinessSeasonIsOpen(int in_seasonId)
    {
        if (ClientCsvCacheSystem.Get_businessSeason(in_seasonId) is not { } season) return false;
        long now = Misc.GetServerTime_tsSec();
        return Seconds(season.beginTime) <= now && now < Seconds(season.endTime);

        static long Seconds(string milliseconds) =>
            long.TryParse(milliseconds, CultureInfo.InvariantCulture, out long time) ? time / 1000 : 0;
    }

    public void UpdateSeasonCardNewExp(int in_exp)
    {
        if (SeasonCardProtoData is not null) SeasonCardProtoData.exp = in_exp;
    }

    public void UpdateSeasonCardUpgrade()
    {
        if (SeasonCardProtoData is not null) SeasonCardProtoData.better_reward = 1;
    }

    /// <summary>All rewards up to the pass's level were taken.</summary>
    public void UpdateSeasonCardAllRewardGot()
    {
        if (SeasonCardProtoData is null) return;
        int[] taken = [.. ListNowSeasonCardCsvCache.Take(GetSeasonCardNowLevel).Select(row => row.id)];
        Array.Resize(ref taken, GetSeasonCardNowLevel);
        SeasonCardProtoData.reward_list = taken;
        if (IsSeasonCardBetterUpgraded) SeasonCardProtoData.better_list = [.. taken];
    }

    public void Dispose() { }

    // Without its data an accepted answer changes nothing. The login goes on all the same: it must not wait for ever.
    static void GoOn(object? data, bool fromLogin, Action? action)
    {
        if (data is not null || fromLogin) action?.Invoke();
    }
}
