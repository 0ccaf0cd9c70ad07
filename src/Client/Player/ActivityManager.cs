namespace Kazro.Client.Players;

/// <summary>The timed activities that the server offers: when they are open, and how they are entered.</summary>
public sealed class ActivityManager : IDisposable
{
    const int StepEntered = 63;
    const int DaysOfWeek = 7;

    readonly Dictionary<int, ProtoData_Activity_ActivityData> _activityDict = [];

    public ActivityManager() => Signals.Subscribe<Signal_Activity__JoinTimeIncrease>(CountEntry);

    public ProtoData_Activity_ActivityData[] ActivityDataList { get; private set; } = [];

    public ProtoData_Activity_ActivityData? GetActivityData(int id) => _activityDict.GetValueOrDefault(id);

    /// <param name="refreshDataList">Gets the new list before <see cref="GetActivityData"/> knows it.</param>
    public void RequestDataList(Action<ProtoData_Activity_ActivityData[]>? refreshDataList, Action? callback) =>
        ServerRequest.Send<Proto_Activity_GetList>(Proto_Activity_GetList.GetUrl(), body =>
        {
            ActivityDataList = body.ACTIVITY_LIST ?? [];
            refreshDataList?.Invoke(ActivityDataList);
            _activityDict.Clear();
            foreach (ProtoData_Activity_ActivityData activity in ActivityDataList) _activityDict[activity.act_id] = activity;
            callback?.Invoke();
            HintObject_Activity.RefreshActivityList(body.ACTIVITY_LIST);
        });

    /// <summary>Enters an activity of the list.</summary>
    public void RequestActivity(int actID)
    {
        if (GetActivityData(actID) is not { } activity) return;
        if (activity.type == (int)ActivityType.WorldBoss)
        {
            ServerRequest.Send<Proto_Activity_WorldBoss_Enter>(Proto_Activity_WorldBoss_Enter.GetUrl(actID),
                body => Enter(activity, body.ACTIVITY_DATA, body.USE_ITEMLIST, body.CT,
                    () => Singleton<WorldBossPlayManager>.Get().SetRoomId(body.ROOM_ID)),
                // Tells why not, if he wanted back into a fight that is over by now: the next one takes an entry again.
                () => ActivityEntry.IsOpen(activity));
        }
        else
        {
            ServerRequest.Send<Proto_Activity_Participate>(Proto_Activity_Participate.GetUrl(), body =>
                Enter(activity, body.ACTIVITY_DATA, body.USE_ITEMLIST, true, null), actID);
        }
    }

    /// <summary>On this weekday, between its dates, and in one of its two daily windows.</summary>
    public bool IsValidInCurrentTime(ProtoData_Activity_ActivityData? actData)
    {
        if (actData is null || !ActivityWeekValid(actData, 0) || !ActivityDateValid(actData, 0)) return false;
        TimeSpan now = Misc.GetServerTime_dt().TimeOfDay;
        return InWindow(actData.daily_start_date1, actData.daily_end_date1)
            || InWindow(actData.daily_start_date2, actData.daily_end_date2);

        bool InWindow(string start, string end) =>
            Misc.CheckTimeSpanBetween(now, Misc.TimeString2DataTime(start).TimeOfDay, Misc.TimeString2DataTime(end).TimeOfDay);
    }

    /// <param name="in_addDay">0 for today, 1 for tomorrow.</param>
    public static bool ActivityWeekValid(ProtoData_Activity_ActivityData? in_actData, int in_addDay)
    {
        if (in_actData is null) return false;
        if (in_actData.week_n.Length == 0) return true;
        string[] days = in_actData.week_n.Split('|');
        if (days.Length >= DaysOfWeek) return days[((int)Misc.GetServerTime_dt().DayOfWeek + in_addDay) % DaysOfWeek] == "1";
        Debug.LogError("activity day of week error.");
        return false;
    }

    /// <param name="in_addDay">0 for today, 1 for tomorrow.</param>
    public static bool ActivityDateValid(ProtoData_Activity_ActivityData? in_actData, int in_addDay) =>
        in_actData is not null
        && Misc.CheckTimeBetween(Misc.GetServerTime_dt().AddDays(Math.Max(in_addDay, 0)),
            in_actData.start_date, in_actData.end_date);

    public void Dispose() => Signals.Unsubscribe<Signal_Activity__JoinTimeIncrease>(CountEntry);

    /// <summary>
    /// A sweep or "again" doesn't fetch the list anew, and the server's refusal of one entry too many is told to nobody.
    /// </summary>
    static void CountEntry(int actID, ProtoData_Activity_ActivityData activity, ProtoData_Activity_EntryData entry)
    {
        activity.u_total_limit++;
        activity.u_week_limit++;
        activity.u_day_limit++;
    }

    static void Enter(ProtoData_Activity_ActivityData activity, ProtoData_Activity_EntryData? entry, ProtoData_UseItem[]? price,
        bool increaseJoin, Action? prepare)
    {
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        Signals.Find<Signal_Net__LoadingStep>()?.Invoke(master.UserID, StepEntered);
        prepare?.Invoke();
        if (entry is not null && ObjectCache<Activity>.Get(((ActivityType)entry.type).ToString()) is { } kind)
            kind.Enter(activity.act_id, activity, entry, increaseJoin);
        else Debug.LogErrorFormat("Activity {0} has no kind {1}", activity.act_id, entry?.type);
        master.PackageSubSystem.UpdateData_numDecrease(price);
    }
}
