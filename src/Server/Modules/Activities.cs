using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Timed activities: their list and entry.</summary>
static class Activities
{
    /// <summary>Types of activities.</summary>
    public const int WorldBoss = 2, Climb = 3, Integral = 5;

    public static object List(Call call)
    {
        Tally tally = call.Player.Part<Tally>();
        return new
        {
            ACTIVITY_LIST = call.Tables.Server("Activity").Rows.Select(row =>
            {
                ServerRow activity = [];
                foreach ((string column, object value) in row) activity[column] = value;
                activity["u_total_limit"] = tally.Get(call.World, "activity:" + row.Int("act_id"), Period.Forever);
                activity["u_week_limit"] = tally.Get(call.World, "activityWeek:" + row.Int("act_id"), Period.Week);
                activity["u_day_limit"] = tally.Get(call.World, "activityDay:" + row.Int("act_id"), Period.Day);
                return activity;
            }),
        };
    }

    public static ServerRow Get(Call call, int id) =>
        call.Tables.Server("Activity").Rows.Find(row => row.Int("act_id") == id) ?? throw new Refusal(Code.BadRequest, $"there is no activity {id}");

    /// <summary>How often the player has ever entered activities of a type.</summary>
    public static int Entries(Call call, int type) => call.Tables.Server("Activity").Rows.Where(row => row.Int("type") == type)
        .Sum(row => call.Player.Part<Tally>().Get(call.World, "activity:" + row.Int("act_id"), Period.Forever));

    public static object Participate(Call call)
    {
        ServerRow activity = Get(call, call.Number("actid"));
        return new { ACTIVITY_DATA = Entry(call, activity), USE_ITEMLIST = Enter(call, activity) };
    }

    static bool IsOver(Call call, ServerRow activity) => activity.Long("end_date") > 0 && call.World.Seconds > activity.Long("end_date");

    /// <summary>Between its dates, in its season, on one of its weekdays and within its hours; what isn't written doesn't limit it.</summary>
    static bool IsOpenNow(Call call, ServerRow activity)
    {
        DateTime now = TimeZoneInfo.ConvertTime(call.World.Now, call.World.Options.Clock.LocalTimeZone).DateTime;
        TimeSpan time = new(now.Hour, now.Minute, now.Second);
        return !IsOver(call, activity) && call.World.Seconds >= activity.Long("start_date")
            && (activity.Int("seasonid") == 0 || Seasons.Of(call, activity.Int("act_id")) != null)
            && activity.Text("week_n").Split('|').ElementAtOrDefault((int)now.DayOfWeek) is null or "" or "1"
            && (activity.Text("daily_start_date1").Length == 0 || InHours(1) || InHours(2));

        bool InHours(int window) => TimeSpan.TryParse(activity.Text($"daily_start_date{window}"), out TimeSpan from)
            && TimeSpan.TryParse(activity.Text($"daily_end_date{window}"), out TimeSpan to) && from <= time && time <= to;
    }

    static ServerRow? OfLevel(Call call, int level) => call.Tables.Server("Activity").Rows.Find(row => row.Int("level_id") == level);

    /// <summary>An entry that was granted can't be kept for a time at which the activity is closed.</summary>
    public static void CheckHours(Call call, int level)
    {
        if (OfLevel(call, level) is { } activity && !IsOpenNow(call, activity)) throw new Refusal(Code.NotAllowed, $"level {level} is closed now");
    }

    public static object Entry(Call call, ServerRow activity) =>
        new { type = activity.Int("type"), level_id = activity.Int("level_id"), status = IsOver(call, activity) ? 2 : 1 };

    public static List<UsedItem> Enter(Call call, ServerRow activity)
    {
        int id = activity.Int("act_id");
        Tally tally = call.Player.Part<Tally>();
        if (!IsOpenNow(call, activity) || activity.Int("level_limit") > call.Player.Part<Clearance.Rank>().level)
            throw new Refusal(Code.NotAllowed, $"activity {id} is closed for the player");
        if (Exceeds("total_limit", tally.Add(call.World, "activity:" + id, Period.Forever))
            || Exceeds("week_limit", tally.Add(call.World, "activityWeek:" + id, Period.Week))
            || Exceeds("day_limit", tally.Add(call.World, "activityDay:" + id, Period.Day)))
            throw new Refusal(Code.LimitReached, $"activity {id} was entered enough");
        Levels.Admit(call, activity.Int("level_id"));
        Tasks.Count(call, TaskGoal.ActivityEntered, activity.Int("task_type"));
        return Items.Take(call, (activity.Int("item_id1"), activity.Int("item_num1")), (activity.Int("item_id2"), activity.Int("item_num2")),
            (activity.Int("item_id3"), activity.Int("item_num3")));

        bool Exceeds(string limit, int entries) => activity.Int(limit) > 0 && entries > activity.Int(limit);
    }

    /// <summary>A level that an activity leads to has ended.</summary>
    public static void LevelEnded(Call call, int level, bool won, int seasonScore)
    {
        if (OfLevel(call, level) is not { } activity) return;
        Tasks.Count(call, won ? TaskGoal.ActivityWon : TaskGoal.ActivityLost, activity.Int("task_type"));
        if (activity.Int("type") != Integral) return;
        // A lost run earns points too, so each uses up its entry.
        call.Player.Part<Levels.History>().admitted.Remove(level);
        Seasons.Score(call, activity.Int("act_id"), seasonScore);
    }
}
