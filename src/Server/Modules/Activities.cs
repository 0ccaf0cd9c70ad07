using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Timed activities: their list and entry, the integral season and the world boss.</summary>
static class Activities
{
    const int WorldBoss = 2, Integral = 5;

    public sealed class SeasonScores
    {
        public Dictionary<int, int> scores = [];
    }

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

    public static object Participate(Call call)
    {
        ServerRow activity = Get(call, call.Number("actid"));
        return new { ACTIVITY_DATA = Entry(call, activity), USE_ITEMLIST = Enter(call, activity) };
    }

    static bool IsOver(Call call, ServerRow activity) => activity.Long("end_date") > 0 && call.World.Seconds > activity.Long("end_date");

    static object Entry(Call call, ServerRow activity) =>
        new { type = activity.Int("type"), level_id = activity.Int("level_id"), status = IsOver(call, activity) ? 2 : 1 };

    static List<UsedItem> Enter(Call call, ServerRow activity)
    {
        int id = activity.Int("act_id");
        Tally tally = call.Player.Part<Tally>();
        if (IsOver(call, activity) || activity.Int("level_limit") > call.Player.Part<Clearance.Rank>().level)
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
        ServerRow? activity = call.Tables.Server("Activity").Rows.Find(row => row.Int("level_id") == level);
        if (activity == null) return;
        Tasks.Count(call, won ? TaskGoal.ActivityWon : TaskGoal.ActivityLost, activity.Int("task_type"));
        if (!won || activity.Int("type") != Integral || seasonScore <= 0) return;
        Dictionary<int, int> scores = call.Player.Part<SeasonScores>().scores;
        scores[activity.Int("act_id")] = checked(scores.GetValueOrDefault(activity.Int("act_id")) + Math.Min(seasonScore, 100_000));
    }

    public static ServerRow? Season(Call call, int activity) =>
        call.Tables.Server("Season").Rows.Find(row =>
            row.Int("act_id") == activity && row.Long("begin_time") <= call.World.Milliseconds && call.World.Milliseconds <= row.Long("end_time"));

    static List<(Player Player, int Score)> SeasonRanking(Call call, int activity) =>
        [.. call.Database.FindPlayers("", 200).ConvertAll(call.Database.Player).Select(player =>
            (player, player.Part<SeasonScores>().scores.GetValueOrDefault(activity))).Where(entry => entry.Item2 > 0).OrderByDescending(entry => entry.Item2)];

    public static object SeasonInfo(Call call)
    {
        int activity = call.Number("actid");
        return new
        {
            DATA = new
            {
                seasonid = Season(call, activity)?.Int("season_id") ?? 0,
                sort = SeasonRanking(call, activity).FindIndex(entry => entry.Player.Id == call.Player.Id) + 1,
                score = call.Player.Part<SeasonScores>().scores.GetValueOrDefault(activity),
                num = call.Player.Part<Tally>().Get(call.World, "season:" + activity, Period.Forever),
            },
        };
    }

    public static object SeasonPlaces(Call call) =>
        new { LIST = SeasonRanking(call, call.Number("actid")).Take(100)
            .Select((entry, i) => new { sort = i + 1, entry.Player.Profile.name, score = entry.Score }) };

    public static object BuySeasonBonus(Call call)
    {
        int activity = call.Number("actid");
        ServerRow season = Season(call, activity) ?? throw new Refusal(Code.NotAllowed, $"activity {activity} has no season now");
        call.Player.Part<Tally>().Add(call.World, "season:" + activity, Period.Forever);
        return new { USE_ITEMLIST = Items.Take(call, (season.Int("itemid"), season.Int("itemnum"))) };
    }

    static string RoomName(int activity) => "world" + activity;

    static int BossHealth(Call call, int activity) =>
        call.Tables.Server("ActivityBoss").Rows.Find(row => row.Int("actid") == activity)?.Int("bossblood") is > 0 and int health ? health : 10_000_000;

    public static object BossInfo(Call call)
    {
        int activity = Get(call, call.Number(0)).Int("act_id");
        BossRoom? room = call.World.Battles.FindBoss(RoomName(activity));
        return new { ROOM_INFO = new { initHpStart = BossHealth(call, activity), joinNum = room?.Count ?? 0, joinMax = BossRoom.MostPlayers, countStart = 0,
            status = room?.Over == true ? "Over" : "Battle" } };
    }

    public static object EnterBoss(Call call)
    {
        ServerRow activity = Get(call, call.Number(0));
        if (activity.Int("type") != WorldBoss) throw new Refusal(Code.BadRequest, "no world boss");
        int id = activity.Int("act_id");
        List<UsedItem> used = Enter(call, activity);
        BossRoom room = call.World.Battles.OpenBoss(RoomName(id), BossHealth(call, id), call.World.Seconds + BossRoom.Seconds,
            activity.Int("level_id"), call.Player);
        return new { USE_ITEMLIST = used, ACTIVITY_DATA = Entry(call, activity), ROOM_ID = room.Name, CT = true };
    }

    public static object BossRanking(Call call) => new { ROOM_RANK = call.World.Battles.FindBoss(RoomName(call.Number(0)))?.Ranking() ?? [] };

    /// <summary>Arguments: the level and how often the player fell. Coming back at once costs an item a fall.</summary>
    public static object BossRespawnInfo(Call call)
    {
        GameData_Respawn? price = call.Tables.Find<GameData_Respawn>(call.Tables.Get<GameData_Level>(call.Number(0)).respawnId);
        return new { RESPAWN_DATA = new { cItemId = price?.itemId ?? 0, itemNum = Math.Max(1, call.Number(1)) } };
    }
}
