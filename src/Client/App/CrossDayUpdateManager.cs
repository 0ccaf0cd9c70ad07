namespace Kazro.Client.App;

/// <summary>
/// Refreshes what depends on the day, once a day, some minutes after the hour at which the server's day begins. Only in the city.
/// </summary>
public sealed class CrossDayUpdateManager : IDisposable
{
    const int MinutesOfHour = 60, HoursOfDay = 24, MillisecondsOfSecond = 1000, MillisecondsOfMinute = 60_000;
    const long LongestWait = (HoursOfDay + 1) * MinutesOfHour * MillisecondsOfMinute;

    /// <summary>What is asked for, in order. A refusal ends the chain; the next day tries anew.</summary>
    static readonly Action<Action>[] Steps =
    [
        next => Everyday.Proto_getLimitedSignInfo(false, next),
        next =>
        {
            Everyday.Proto_getMonthCardInfo(false, next);
            Everyday.Proto_getWeekCardInfo(false, null);
        },
        next => ServerRequest.Send<Proto_Task_getList>(Proto_Task_getList.GetUrl(), body =>
        {
            Singleton<TaskManager>.Get().ProtoPhrase_StepList(body.USER_TASK_LIST);
            next();
        }),
        next => Everyday.Proto_getMonthCheckInInfo(false, next),
        next => Everyday.RefreshBusinessTask(next),
        next =>
        {
            Everyday.UpdateBusinessTaskSeason();
            Everyday.InitBusinessNowDay(next);
        },
        next => Everyday.Proto_getLoginDays(false, next),
        next => ServerRequest.Send<Proto_Param_getAll>(Proto_Param_getAll.GetUrl(), body =>
        {
            Singleton<TaskManager>.Get().ProtoPhrase_ParamStr(body.BT_INFO);
            next();
        }),
        // The week's pay and the guild's wage may be due again.
        next => ServerRequest.Send<Proto_ClearanceList>(Proto_ClearanceList.GetUrl(), body =>
        {
            Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.ProtoParse_ClearanceList(body.DATA, body.LIST, false);
            UI_Guild.Proto_Guild__myGuildInfo(next, false);
        }),
        // Trials can be entered and swept again.
        next => Singleton<ActivityManager>.Get().RequestDataList(null, next),
        next => ServerRequest.Send<Proto_Level_getLevelHistory>(Proto_Level_getLevelHistory.GetUrl(), body =>
        {
            Singleton<LevelDataManager>.Get().ProtoPhrase_levelHistory(body.LEVEL_LIST);
            next();
        }),
        // Every friend may be given something again.
        next => Singleton<FriendManager>.Get().Proto_getFriendList(false, next),
        // With the old seasons, the arena would be gone from the hub when its season ends.
        next => ClientCsvCacheSystem.Proto_RefreshSeasonCsv(next, false),
    ];

    /// <summary>Server time in Unix milliseconds after which the next refresh runs; 0 when none is planned.</summary>
    long _nextUpdateTimeStamp;
    /// <summary>When the day begins that it is planned for.</summary>
    long _nextDay;

    static EveryDayTaskManager Everyday => Singleton<EveryDayTaskManager>.Get();

    /// <summary>Takes the time in Unix milliseconds that an answer carried.</summary>
    public void UpdateTime(long in_srvTimeStampMs)
    {
        if (in_srvTimeStampMs <= 0 || SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType != WorldType.City) return;
        if (_nextUpdateTimeStamp == 0)
        {
            Plan(in_srvTimeStampMs);
            return;
        }
        // It is farther off than any new day when the clock was ahead: then the day isn't the one that the game shows, either.
        if (_nextUpdateTimeStamp - in_srvTimeStampMs is >= 0 and < LongestWait) return;
        _nextUpdateTimeStamp = 0;
        doRefreshUpdate();
    }

    /// <summary>The login does so before it asks for what depends on the day: that may turn on the way to the city.</summary>
    public void Plan(long serverTime)
    {
        DateTime now = Misc.Timestamp2DateTime(serverTime / MillisecondsOfSecond);
        _nextUpdateTimeStamp = Misc.GetServerTime_tsMs() + MinutesToNewDay(now) * MillisecondsOfMinute;
        _nextDay = _nextUpdateTimeStamp - now.Second * MillisecondsOfSecond;
        // Not all players come at once.
        _nextUpdateTimeStamp += GLMisc.GetRandomInclusive(1, 3) * MillisecondsOfMinute;
    }

    /// <summary>
    /// The server refuses something. When that may be since its day has begun already, the game doesn't wait for its minutes.
    /// </summary>
    public void UpdateAfterRefusal(Proto_Base refused)
    {
        if (refused.RESULT != Code.NotAllowed || _nextUpdateTimeStamp == 0 || refused.CURRENT_TIME < _nextDay
            || SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType != WorldType.City)
        {
            return;
        }
        _nextUpdateTimeStamp = 0;
        UI_FloatText.Tell("FloatText__newDay");
        doRefreshUpdate();
    }

    static int MinutesToNewDay(DateTime now)
    {
        int hours = GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_ALL_DAY_REFRESH_TIME) - now.Hour;
        if (hours <= 0) hours += HoursOfDay;
        return hours * MinutesOfHour - now.Minute;
    }

    public void doRefreshUpdate() => Run(0);

    static void Run(int step)
    {
        if (step < Steps.Length)
        {
            Steps[step](() => Run(step + 1));
            return;
        }
        PopUpUI.Reset();
        const int AllProgrammes = 3;
        Signals.Find<Signal_UI__cityTaskButtonProg>()?.Invoke(AllProgrammes);
        LoginProcess.Proto__GeneralCallServerAfterLoginAndCrossDay(null);
        Signals.Find<Signal_Task__CheckAutoComplete>()?.Invoke();
        RefreshScreens();
    }

    /// <summary>Those that are open show how often the player did something yesterday.</summary>
    static void RefreshScreens()
    {
        UIMgr.GetUI<UI_Shop>(Name_UI.UI_Shop)?.CB_RefreshData();
        UIMgr.GetUI<UI_Activity>(Name_UI.UI_Activity)?.BeginDay();
        UIMgr.GetUI<UI_Sweep>(Name_UI.UI_Sweep)?.BeginDay();
        UIMgr.GetUI<UI_Gacha>(Name_UI.UI_Gacha)?.BeginDay();
        UI_Guild.Shown?.BeginDay();
        UIMgr.GetUI<UI_TaskDelegate>(Name_UI.UI_TaskDelegate)?.BeginDay();
        UI_Chat.Shown?.BeginDay();
    }

    public void Dispose() { }
}
