using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// What players get for coming back: login days, daily scores, check-ins, the season pass and business seasons.
/// </summary>
static class Programmes
{
    /// <summary>Task-type rows with the rewards of daily scores and of the seven-day goals.</summary>
    const int DailyRewards = 2, SevenDayRewards = 5;
    const int ItemsOfMail = 5;
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string SignedIn = "signIn", DaysSignedIn = "signIns";

    public sealed class Progress : IRecord
    {
        static string IRecord.Name => "Progress";

        public int loginDays, score, scoreEver, signIns, passExp, passSeason;
        public bool betterPass;
        /// <summary>When the pass begins anew; 0 while it has something left to give.</summary>
        public long passEnds;
        public List<int> chests = [], targets = [], passRewards = [], betterRewards = [];
        public Dictionary<int, int> seasonStarts = [];
        public Dictionary<int, List<int>> seasonRewards = [];
        public Dictionary<int, LimitedSignIn> limited = [];
    }

    public sealed class LimitedSignIn
    {
        public int count, day;
        public long last_at, created_at;
    }

    /// <summary>The player's progress, with a new day begun when there is one.</summary>
    static Progress Today(Call call)
    {
        Tasks.Refresh(call);
        return call.Player.Part<Progress>();
    }

    /// <summary>
    /// What the day before earned and nobody claimed comes by mail: its tasks, and the chests of its score with theirs.
    /// </summary>
    public static void BeginDay(Call call, List<GameData_Task> unclaimed)
    {
        Progress progress = call.Player.Part<Progress>();
        foreach (GameData_Task task in unclaimed) AddScore(call, task);
        IEnumerable<string> chests = call.Tables.All<GameData_TaskType>().Values.Where(row => row.taskType == DailyRewards
            && row.value <= progress.score && !progress.chests.Contains(row.value)).Select(row => row.rewardShow);
        Reward[] rewards = [.. unclaimed.Select(task => task.rewardShow).Concat(chests).SelectMany(Reward.Parse)
            .GroupBy(reward => reward.Item).Select(same => same.First() with { Count = same.Sum(reward => reward.Count) })];
        foreach (Reward[] some in rewards.Chunk(ItemsOfMail)) Mails.Send(call, call.Player, "unclaimed", some);
        progress.loginDays++;
        progress.score = 0;
        progress.chests.Clear();
    }

    public static int LoginDay(Call call) => Today(call).loginDays;

    public static object LoginDays(Call call) => new { DATA = new { loginDays = LoginDay(call) } };

    public static object DailyInfo(Call call)
    {
        Progress progress = Today(call);
        return new
        {
            DATA = new { daily_rewards = progress.chests, target_rewards = progress.targets, active_score = progress.score },
        };
    }

    /// <summary>The daily score also counts for the season pass.</summary>
    public static void AddScore(Call call, GameData_Task task)
    {
        if (!int.TryParse(task.ext2, out int score)) return;
        Today(call).score += score;
        Today(call).scoreEver += score;
        Pass(call).passExp += score;
    }

    public static object ClaimDaily(Call call)
    {
        int score = call.Number(0);
        return Claim(call, Today(call).chests, DailyRewards, score, Today(call).score >= score);
    }

    /// <summary>For a day of the seven-day goals whose steps are all completed.</summary>
    public static object ClaimSevenDay(Call call)
    {
        int day = call.Number(0);
        bool done = call.Tables.All<GameData_Task>().Values
            .Where(row => row.taskType == (int)Tasks.Kind.SevenDays && row.ext1 == day.ToString())
            .All(row => call.Player.Part<Tasks.Journal>().steps.Exists(step => step.step_id == row.ID && step.status == 30));
        return Claim(call, Today(call).targets, SevenDayRewards, day, done);
    }

    static object Claim(Call call, List<int> claimed, int type, int value, bool earned)
    {
        GameData_TaskType row = call.Tables.All<GameData_TaskType>().Values.FirstOrDefault(
            row => row.taskType == type && row.value == value) ?? throw new Refusal(Code.BadRequest, $"no reward for {value}");
        if (!earned || claimed.Contains(value)) throw new Refusal(Code.NotAllowed, $"the reward for {value} can't be claimed");
        claimed.Add(value);
        return new { DATA = new { ITEM_LIST = Items.Give(call, Reward.Parse(row.rewardShow)) } };
    }

    public static object SignIns(Call call)
    {
        DateTime day = DateTime.UnixEpoch.AddDays(call.World.Day);
        Tally tally = call.Player.Part<Tally>();
        return new
        {
            DATA = new
            {
                YEAR = day.Year,
                MONTH = day.Month,
                COUNT = tally.Get(call.World, DaysSignedIn, Period.Month),
                FLAG = tally.Get(call.World, SignedIn, Period.Day),
                TOTAL = Today(call).signIns
            },
            CONF_DATA = call.Tables.Rows<ServerData_SignIn>(),
        };
    }

    public static object SignIn(Call call)
    {
        List<ServerData_SignIn> presents = call.Tables.Rows<ServerData_SignIn>();
        if (presents.Count == 0) throw new Refusal(Code.NotOpenNow, "nobody knows the day's present");
        Tally tally = call.Player.Part<Tally>();
        if (tally.Add(call.World, SignedIn, Period.Day) > 1) throw new Refusal(Code.LimitReached, "signed in today already");
        int day = tally.Add(call.World, DaysSignedIn, Period.Month);
        Today(call).signIns++;
        Tasks.Count(call, TaskGoal.SignIn);
        ServerData_SignIn? row = presents.Find(row => row.day == day);
        return new
        {
            GET_ITEMLIST = row == null
            ? []
            : Items.Give(call, [new Reward(row.itemid, row.itemnum, row.star, row.level)])
        };
    }

    static IEnumerable<ServerData_SigninLimit> OpenLimited(Call call) =>
        call.Tables.Rows<ServerData_SigninLimit>().Where(row =>
            row.start_date <= call.World.Milliseconds && (row.end_date == 0 || call.World.Milliseconds <= row.end_date));

    /// <summary>
    /// Clients know a programme without a period by its beginning: the first second of 2000 on their own clock.
    /// </summary>
    public static List<ServerData_SigninLimit> LimitedRows(Call call) =>
        call.Tables.Rows<ServerData_SigninLimit>().ConvertAll(row =>
        {
            if (row.start_date > 0) return row;
            ServerData_SigninLimit shown = row.Copy();
            shown.start_date = call.World.MillisecondsOf(new DateTime(2000, 1, 1, 0, 0, 1));
            return shown;
        });

    public static object LimitedSignIns(Call call)
    {
        Progress progress = Today(call);
        foreach (ServerData_SigninLimit row in OpenLimited(call))
            progress.limited.TryAdd(row.id, new LimitedSignIn { created_at = call.World.Milliseconds });
        return new
        {
            DATA = progress.limited.Where(entry => OpenLimited(call).Any(row => row.id == entry.Key)).Select(entry =>
            new
            {
                id = entry.Key,
                entry.Value.count,
                entry.Value.last_at,
                entry.Value.created_at,
                flag = entry.Value.day != call.World.Day,
            })
        };
    }

    public static object SignInLimited(Call call)
    {
        int id = call.Number(0);
        ServerData_SigninLimit row = OpenLimited(call).FirstOrDefault(row => row.id == id)
            ?? throw new Refusal(Code.NotAllowed, $"limited sign-in {id} is closed");
        if (!Today(call).limited.TryGetValue(id, out LimitedSignIn? sign) || sign.day == call.World.Day
            || sign.count >= row.act_days)
        {
            throw new Refusal(Code.LimitReached, "signed in today already");
        }
        sign.day = call.World.Day;
        sign.last_at = call.World.Milliseconds;
        return new { DATA = Items.Give(call, Reward.Parse(row.reward_day(++sign.count))) };
    }

    /// <summary>
    /// The pass of the latest season that the pass table has ever had; a new season begins it anew, and so does the month after
    /// it was emptied.
    /// </summary>
    static Progress Pass(Call call)
    {
        Progress progress = Today(call);
        int season = call.Tables.Rows<ServerData_Passport>().Select(row => row.season_id).Append(progress.passSeason).Max();
        progress.passEnds = Math.Min(progress.passEnds, Tally.End(call.World, Period.Month));  // the clock may have been ahead
        if (progress.passSeason == season && (progress.passEnds == 0 || call.World.Milliseconds < progress.passEnds))
            return progress;
        progress.passSeason = season;
        progress.passExp = 0;
        progress.betterPass = false;
        progress.passEnds = 0;
        progress.passRewards.Clear();
        progress.betterRewards.Clear();
        return progress;
    }

    static List<ServerData_Passport> PassRows(Call call, Progress pass) =>
        [.. call.Tables.Rows<ServerData_Passport>().Where(row => row.season_id == pass.passSeason).OrderBy(row => row.id)];

    public static object PassInfo(Call call)
    {
        Progress pass = Pass(call);
        return new
        {
            DATA = new
            {
                season_id = pass.passSeason,
                exp = pass.passExp,
                better_reward = pass.betterPass ? 1 : 0,
                reward_list = pass.passRewards,
                better_list = pass.betterRewards
            }
        };
    }

    public static object ClaimPass(Call call)
    {
        Progress pass = Pass(call);
        List<Reward> rewards = [];
        List<ServerData_Passport> rows = PassRows(call, pass);
        foreach (ServerData_Passport row in rows.Where(row => row.exp <= pass.passExp))
        {
            if (!pass.passRewards.Contains(row.id)) rewards.AddRange(Take(pass.passRewards, row.id, row.reward));
            if (pass.betterPass && !pass.betterRewards.Contains(row.id))
                rewards.AddRange(Take(pass.betterRewards, row.id, row.better_reward));
        }
        if (rows.Count > 0 && pass.passRewards.Count == rows.Count) pass.passEnds = Tally.End(call.World, Period.Month);
        return new { DATA = Items.Give(call, rewards) };

        static List<Reward> Take(List<int> claimed, int id, string reward)
        {
            claimed.Add(id);
            return Reward.Parse(reward);
        }
    }

    public static object UpgradePass(Call call) => new { DATA = BuyPass(call, "GLOBAL_CONFIG_PASSPORT_UPGRADE_ONE") };

    public static object UpgradePassWithExp(Call call)
    {
        List<UsedItem> used = BuyPass(call, "GLOBAL_CONFIG_PASSPORT_UPGRADE_TWO");
        Progress pass = Pass(call);
        pass.passExp += call.Tables.Config("GLOBAL_CONFIG_PASSPORT_UPGRADE_EXP");
        return new { DATA = new { newExp = pass.passExp, usedItemList = used } };
    }

    static List<UsedItem> BuyPass(Call call, string price)
    {
        if (Pass(call).betterPass) throw new Refusal(Code.NotAllowed, "the better pass is owned already");
        Pass(call).betterPass = true;
        Pass(call).passEnds = 0;
        return Items.Take(call, (1, call.Tables.Config(price)));
    }

    /// <summary>Argument: the level to reach. Its missing experience has a price a point.</summary>
    public static object BuyPassLevel(Call call)
    {
        Progress pass = Pass(call);
        int level = call.Number(0);
        ServerData_Passport row = PassRows(call, pass).Find(row => row.level == level)
            ?? throw new Refusal(Code.BadRequest, $"the pass has no level {level}");
        int missing = row.exp - pass.passExp;
        List<Reward> price = Reward.Parse(row.buy_level);
        if (missing <= 0 || price.Count != 1) throw new Refusal(Code.NotAllowed, $"level {level} can't be bought");
        List<UsedItem> used = Items.Take(call, (price[0].Item, checked(price[0].Count * missing)));
        pass.passExp = row.exp;
        return new { DATA = new { newExp = pass.passExp, usedItemList = used } };
    }

    /// <summary>Business seasons with tasks that are open now, each with the player's day in it.</summary>
    public static IEnumerable<(int Season, int Day)> OpenSeasons(Call call)
    {
        Progress progress = Today(call);
        foreach (ServerData_BusinessSeason row in call.Tables.Rows<ServerData_BusinessSeason>())
        {
            if (row.season_type != 2 || !long.TryParse(row.begin_time, out long begin)
                || !long.TryParse(row.end_time, out long end))
            {
                continue;
            }
            if (call.World.Milliseconds < begin || call.World.Milliseconds >= end) continue;
            int season = row.season_id;
            // Not later than today: the clock may have been ahead.
            int start = Math.Min(progress.seasonStarts.GetValueOrDefault(season, int.MaxValue), call.World.Day);
            progress.seasonStarts[season] = start;
            yield return (season, call.World.Day - start + 1);
        }
    }

    public static object SeasonInfo(Call call)
    {
        int season = call.Number(0);
        Progress progress = Today(call);
        int day = OpenSeasons(call).FirstOrDefault(open => open.Season == season).Day;
        return new
        {
            DATA = new
            {
                season_id = season,
                days = day,
                acquired_at = progress.seasonStarts.GetValueOrDefault(season),
                reward_list = progress.seasonRewards.GetValueOrDefault(season) ?? []
            }
        };
    }

    /// <summary>Arguments: the day and the season. All steps of the day must be completed.</summary>
    public static object ClaimSeason(Call call)
    {
        int day = call.Number(0), season = call.Number(1);
        GameData_BusinessTaskReward row = call.Tables.All<GameData_BusinessTaskReward>().Values.FirstOrDefault(
            row => row.seasonId == season && row.days == day)
            ?? throw new Refusal(Code.BadRequest, $"season {season} has no reward for day {day}");
        Dictionary<int, List<int>> rewards = Today(call).seasonRewards;
        if (!rewards.TryGetValue(season, out List<int>? claimed)) rewards[season] = claimed = [];
        bool done = call.Tables.All<GameData_BusinessTask>().Values.Where(task => task.seasonId == season && task.days == day)
            .All(task => call.Player.Part<Tasks.Journal>().business.Exists(step => step.step_id == task.ID && step.status == 30));
        if (!done || claimed.Contains(day)) throw new Refusal(Code.NotAllowed, $"the reward of day {day} can't be claimed");
        claimed.Add(day);
        return new { DATA = new { ITEM_LIST = Items.Give(call, Reward.Parse(row.item)) } };
    }
}
