using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The survival climb of a season. An attempt goes on from stage to stage until one is lost; each is begun, then reported.
/// </summary>
static class Survival
{
    const int Resets = 3, DailyAttempts = 10, Listed = 100;
    /// <summary>On the season's board a stage counts this much, and each second one less.</summary>
    const int StageScore = 100_000;
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string Attempts = "survival:";

    /// <summary>By activity.</summary>
    public sealed class Climbs : IRecord
    {
        static string IRecord.Name => "Climbs";

        public Dictionary<int, Climb> climbs = [];
        /// <summary>The highest stage passed, in any season.</summary>
        public int highest;
    }

    public sealed class Climb
    {
        public int season, level, cost, resets;
        /// <summary>A season that comes anew keeps its number.</summary>
        public long seasonBegins;
        public List<int> rewarded = [];
        /// <summary>An attempt has been counted, and hasn't been lost.</summary>
        public bool attempting;
        /// <summary>The stage being played, 0 between two.</summary>
        public int begun;
    }

    public static object Info(Call call)
    {
        int activity = call.Number("actId");
        Climb climb = ClimbOf(call);
        ServerData_Season? season = Season(call);
        return new
        {
            SURVIVAL = new
            {
                climb.level,
                today_count = call.Player.Part<Tally>().Get(call.World, Attempts + activity, Period.Day),
                reset_count = climb.resets,
            },
            SEASON_CONF = new
            {
                season_id = climb.season,
                desc = season?.desc ?? "",
                begin_time = season?.begin_time ?? 0,
                end_time = season?.end_time ?? 0,
                reset_max = Resets,
                daily_max = DailyAttempts,
                level_max = Top(call, climb.season),
            },
        };
    }

    public static object RewardInfo(Call call)
    {
        Climb climb = ClimbOf(call);
        return new
        {
            LEVEL = climb.level,
            REWARD_LEVEL = Rewards(call, climb.season).Select(row => row.level),
            GOT_LEVEL = climb.rewarded,
        };
    }

    public static object Enter(Call call)
    {
        int activity = call.Number("actId");
        if (Season(call) is null) throw new Refusal(Code.NotOpenNow, $"activity {activity} has no season now");
        if (!call.Player.Part<Levels.History>().admitted.Contains(Activities.Get(call, activity).level_id))
            throw new Refusal(Code.NotAllowed, "the climb is entered through its activity");
        if (call.Player.Part<Tally>().Add(call.World, Attempts + activity, Period.Day) > DailyAttempts)
            throw new Refusal(Code.LimitReached, "the climb was tried enough today");
        Climb climb = ClimbOf(call);
        climb.attempting = true;
        climb.begun = 0;
        return new { lv = climb.level };
    }

    public static object? Begin(Call call)
    {
        Climb climb = ClimbOf(call);
        if (!climb.attempting || climb.level >= Top(call, climb.season))
            throw new Refusal(Code.NotAllowed, "there is no stage to begin");
        climb.begun = climb.level + 1;
        return null;
    }

    public static object End(Call call)
    {
        Climb climb = ClimbOf(call);
        if (climb.begun == 0 || climb.begun != call.Number("batchNum"))
            throw new Refusal(Code.StageUnknown, "that stage was not begun");
        climb.begun = 0;
        climb.attempting = call.Number("result") == 1;
        if (climb.attempting)
        {
            climb.level++;
            climb.cost += Math.Clamp(call.Number("costTime"), 0, 86400);
            Climbs all = call.Player.Part<Climbs>();
            all.highest = Math.Max(all.highest, climb.level);
            Seasons.KeepBest(call, call.Number("actId"), ScoreOf(climb.level, climb.cost));
        }
        return new { LEVEL = climb.level, CURR_COST = climb.cost, USE_ITEMLIST = Array.Empty<UsedItem>() };
    }

    public static object Claim(Call call)
    {
        Climb climb = ClimbOf(call);
        int level = call.Number("level");
        GameData_SurvivalLevelReward? row = Rewards(call, climb.season).FirstOrDefault(row => row.level == level);
        if (row == null || level > climb.level || climb.rewarded.Contains(level))
            throw new Refusal(Code.NotAllowed, $"survival level {level} has nothing to claim");
        climb.rewarded.Add(level);
        return new { REWARD = Items.Give(call, Reward.Parse(row.rewardShow)) };
    }

    public static object Reset(Call call)
    {
        Climb climb = ClimbOf(call);
        GameData_SurvivalReset? price = call.Tables.All<GameData_SurvivalReset>().Values.FirstOrDefault(row =>
            row.seasonId == climb.season && row.resetCount == climb.resets + 1);
        if (price is null || climb.resets >= Resets) throw new Refusal(Code.LimitReached, "no reset left in this season");
        if (climb.level == 0) throw new Refusal(Code.NotAllowed, "there is nothing to undo");
        List<UsedItem> used = Items.Take(call, (price.itemId, price.itemNum));
        climb.resets++;
        climb.level = 0;
        climb.cost = 0;
        climb.begun = 0;
        climb.attempting = false;
        climb.rewarded.Clear();
        return new { USE_ITEMLIST = used, SURVIVAL = new { climb.level, reset_count = climb.resets } };
    }

    /// <summary>The highest climbs of this season, the faster first. Places count from 0.</summary>
    public static object Ranking(Call call) => new
    {
        RANK_LIST = Seasons.Ranking(call, call.Number("actId"))
            .Select((entry, i) => new
            {
                user_id = entry.Player,
                name = entry.Name,
                pos = i,
                lvl = entry.Score / StageScore,
                cost = StageScore - 1 - entry.Score % StageScore,
            })
            .Where(row => row.pos < Listed || row.user_id == call.Player.Id),
    };

    /// <summary>
    /// Most of a climb is made in the season's first days, and only the very best reach the top, at half a minute or so a stage.
    /// </summary>
    public static int Simulate(Call call, int season, double skill, double passed)
    {
        int stages = (int)Math.Min(Top(call, season), Top(call, season) * (0.2 + 0.8 * skill) * (0.85 + 0.25 * passed));
        return stages == 0 ? 0 : ScoreOf(stages, (int)(stages * (75 - 50 * skill)));
    }

    static int ScoreOf(int stages, int seconds) => stages * StageScore + Math.Max(0, StageScore - 1 - seconds);

    static ServerData_Season? Season(Call call) => Seasons.Of(call, call.Number("actId"));

    static Climb ClimbOf(Call call)
    {
        Dictionary<int, Climb> climbs = call.Player.Part<Climbs>().climbs;
        int activity = Activities.Get(call, call.Number("actId")).act_id;
        if (Season(call) is not { season_id: var season, begin_time: var begins }) return new Climb();  // the last one is kept
        if (climbs.TryGetValue(activity, out Climb? climb) && climb.season == season && climb.seasonBegins > begins)
            climb.seasonBegins = begins;  // the clock has been ahead: what was climbed counts now
        // The same season begins some hours later for who has travelled west.
        if (climb is null || climb.season != season || begins - climb.seasonBegins >= TimeSpan.MillisecondsPerDay)
            climbs[activity] = climb = new Climb { season = season, seasonBegins = begins };
        return climb;
    }

    static IEnumerable<GameData_SurvivalLevelReward> Rewards(Call call, int season) =>
        call.Tables.All<GameData_SurvivalLevelReward>().Values.Where(row => row.seasonId == season);

    static int Top(Call call, int season) => Rewards(call, season).Select(row => row.level).DefaultIfEmpty(0).Max();
}
