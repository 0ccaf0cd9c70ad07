using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Timed activities: their list and entry.</summary>
static class Activities
{
    /// <summary>Types of activities.</summary>
    public const int WorldBoss = 2, Climb = 3, Integral = 5;
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string EntriesEver = "activity:", EntriesOfWeek = "activityWeek:", EntriesOfDay = "activityDay:";

    public static object List(Call call)
    {
        Tally tally = call.Player.Part<Tally>();
        return new
        {
            ACTIVITY_LIST = call.Tables.Rows<ServerData_Activity>().Select(row => new Dictionary<string, object>(row)
            {
                ["u_total_limit"] = tally.Get(call.World, EntriesEver + row.act_id, Period.Forever),
                ["u_week_limit"] = tally.Get(call.World, EntriesOfWeek + row.act_id, Period.Week),
                ["u_day_limit"] = tally.Get(call.World, EntriesOfDay + row.act_id, Period.Day),
            }),
        };
    }

    public static ServerData_Activity Get(Call call, int id) =>
        call.Tables.Rows<ServerData_Activity>().Find(row => row.act_id == id)
        ?? throw new Refusal(Code.BadRequest, $"there is no activity {id}");

    /// <summary>How often the player has ever entered activities of a type.</summary>
    public static int Entries(Call call, int type) => call.Tables.Rows<ServerData_Activity>().Where(row => row.type == type)
        .Sum(row => call.Player.Part<Tally>().Get(call.World, EntriesEver + row.act_id, Period.Forever));

    public static object Participate(Call call)
    {
        ServerData_Activity activity = Get(call, call.Number("actid"));
        return new { ACTIVITY_DATA = Entry(call, activity), USE_ITEMLIST = Enter(call, activity) };
    }

    static bool IsOver(Call call, ServerData_Activity activity) =>
        activity.end_date > 0 && call.World.Seconds > activity.end_date;

    /// <summary>
    /// Between its dates, in its season, on one of its weekdays and within its hours; what isn't written doesn't limit it.
    /// </summary>
    static bool IsOpenNow(Call call, ServerData_Activity activity)
    {
        DateTime now = TimeZoneInfo.ConvertTime(call.World.Now, call.World.Options.Clock.LocalTimeZone).DateTime;
        TimeSpan time = new(now.Hour, now.Minute, now.Second);
        return !IsOver(call, activity) && call.World.Seconds >= activity.start_date
            && (activity.seasonid == 0 || Seasons.Of(call, activity.act_id) != null)
            && activity.week_n.Split('|').ElementAtOrDefault((int)now.DayOfWeek) is null or "" or "1"
            && (activity.daily_start_date1.Length == 0 || IsWithin(activity.daily_start_date1, activity.daily_end_date1)
                || IsWithin(activity.daily_start_date2, activity.daily_end_date2));

        bool IsWithin(string start, string end) =>
            TimeSpan.TryParse(start, out TimeSpan from) && TimeSpan.TryParse(end, out TimeSpan to) && from <= time && time <= to;
    }

    static ServerData_Activity? OfLevel(Call call, int level) =>
        call.Tables.Rows<ServerData_Activity>().Find(row => row.level_id == level);

    /// <summary>An entry that was granted can't be kept for a time at which the activity is closed.</summary>
    public static void CheckHours(Call call, int level)
    {
        if (OfLevel(call, level) is { } activity && !IsOpenNow(call, activity))
            throw new Refusal(Code.NotAllowed, $"level {level} is closed now");
    }

    public static object Entry(Call call, ServerData_Activity activity) =>
        new { activity.type, activity.level_id, status = IsOver(call, activity) ? 2 : 1 };

    public static List<UsedItem> Enter(Call call, ServerData_Activity activity)
    {
        int id = activity.act_id;
        Tally tally = call.Player.Part<Tally>();
        if (!IsOpenNow(call, activity) || activity.level_limit > call.Player.Part<Clearance.Rank>().level)
            throw new Refusal(Code.NotAllowed, $"activity {id} is closed for the player");
        if (Exceeds(activity.total_limit, tally.Add(call.World, EntriesEver + id, Period.Forever))
            || Exceeds(activity.week_limit, tally.Add(call.World, EntriesOfWeek + id, Period.Week))
            || Exceeds(activity.day_limit, tally.Add(call.World, EntriesOfDay + id, Period.Day)))
        {
            throw new Refusal(Code.LimitReached, $"activity {id} was entered enough");
        }
        Levels.Admit(call, activity.level_id);
        Tasks.Count(call, TaskGoal.ActivityEntered, activity.task_type);
        return Items.Take(call, (activity.item_id1, activity.item_num1), (activity.item_id2, activity.item_num2),
            (activity.item_id3, activity.item_num3));

        static bool Exceeds(int limit, int entries) => limit > 0 && entries > limit;
    }

    /// <summary>A level that an activity leads to has ended.</summary>
    public static void LevelEnded(Call call, int level, bool won, int seasonScore)
    {
        if (OfLevel(call, level) is not { } activity) return;
        Tasks.Count(call, won ? TaskGoal.ActivityWon : TaskGoal.ActivityLost, activity.task_type);
        if (activity.type != Integral) return;
        // A lost run earns points too, so each uses up its entry.
        call.Player.Part<Levels.History>().admitted.Remove(level);
        Seasons.Score(call, activity.act_id, seasonScore);
    }
}
