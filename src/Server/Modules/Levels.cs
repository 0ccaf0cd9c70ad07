using System.Text;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Entering levels, their results and rewards, sweeps and revivals.</summary>
static class Levels
{
    const int Won = 2, WorstRank = 7, NoRank = 8;
    /// <summary>Counted for each player; saved games hold the texts.</summary>
    const string Sweeps = "sweep:";
    /// <summary>Types of levels.</summary>
    const int Story = 1, GuildBoss = 13, FirstActivity = 100000, ActivityBoss = 100002, Climb = 100003, DungeonRun = 100008;

    public sealed class Record
    {
        public int status, star, count, id, sweep_count;
        public List<int> star_list = [];
    }

    public sealed class History : IRecord
    {
        static string IRecord.Name => "History";

        public List<Record> levels = [];

        /// <summary>The level being played, how many times its reward was paid for, and the revivals so far.</summary>
        public int playing, multiplier, respawns;

        /// <summary>Dungeons of the level being played whose reward was given.</summary>
        public List<int> rewarded = [];

        /// <summary>The level won last, as long as its extra prize wasn't drawn.</summary>
        public int prizeOf;

        /// <summary>The level being played is a co-op battle that was won; its reward is still to be fetched.</summary>
        public bool won;

        /// <summary>Levels of activities and bosses whose entry was granted and isn't used up.</summary>
        public HashSet<int> admitted = [];

        public Record Get(int id)
        {
            Record? record = levels.Find(level => level.id == id);
            if (record == null) levels.Add(record = new Record { id = id });
            return record;
        }
    }

    public static object List(Call call)
    {
        Tally tally = call.Player.Part<Tally>();
        foreach (Record record in call.Player.Part<History>().levels)
            record.sweep_count = tally.Get(call.World, Sweeps + record.id, Period.Day);
        return new { LEVEL_LIST = call.Player.Part<History>().levels };
    }

    /// <summary>An activity or a boss lets the player into its level.</summary>
    public static void Admit(Call call, int level) => call.Player.Part<History>().admitted.Add(level);

    /// <summary>His activity has let him in, whether or not his game came to enter the level.</summary>
    public static bool MayPlay(Player player, int level) =>
        player.Part<History>() is var history && (history.playing == level || history.admitted.Contains(level));

    /// <summary>Arguments: the level and how many times its reward is wanted.</summary>
    public static object Enter(Call call) =>
        new { USE_ITEMLIST = Enter(call, call.Tables.Get<GameData_Level>(call.Number(0)), call.Number(1)) };

    /// <summary>He goes back into a battle. His game may have been killed before it had entered.</summary>
    public static void EnterAgain(Call call, int level)
    {
        if (call.Player.Part<History>().playing != level) Enter(call, call.Tables.Get<GameData_Level>(level), 1);
    }

    static List<UsedItem> Enter(Call call, GameData_Level level, int multiplier)
    {
        History history = call.Player.Part<History>();
        int most = NeedsEntry(level)
            ? 1
            : Math.Max(1, call.Tables.Find<GameData_ClearanceLevel>(call.Player.Part<Clearance.Rank>().level)?.burnLimit ?? 1);
        if (multiplier < 1 || multiplier > most)
            throw new Refusal(Code.NotAllowed, $"level {level.ID} can be played up to {most} times over");
        CheckOpen(call, level);
        SendVictory(call);
        // A boss is one try, and so is what pays on the way. Another activity's level may be tried until it is won.
        if (level.type is GuildBoss or ActivityBoss or Climb or DungeonRun) history.admitted.Remove(level.ID);
        history.playing = level.ID;
        history.won = false;
        history.multiplier = multiplier;
        history.respawns = 0;
        history.rewarded.Clear();
        return Pay(call, level.succ_itemid, LevelGains.Cost(call, level) * multiplier);
    }

    static bool NeedsEntry(GameData_Level level) => level.type is GuildBoss or >= FirstActivity;

    static void CheckOpen(Call call, GameData_Level level)
    {
        if (NeedsEntry(level) && !call.Player.Part<History>().admitted.Contains(level.ID))
            throw new Refusal(Code.NotAllowed, $"level {level.ID} is entered through its activity");
        Activities.CheckHours(call, level.ID);
        RandomPlays.RefuseSettled(call, level.ID);
        if (level.playerLevel > call.Player.Part<Clearance.Rank>().level)
            throw new Refusal(Code.NotAllowed, $"level {level.ID} opens at rank {level.playerLevel}");
        if (level.preLevel > 0 && !HasWon(call.Player, level.preLevel))
            throw new Refusal(Code.NotAllowed, $"level {level.ID} opens after {level.preLevel}");
    }

    public static bool HasWon(Player player, int level) =>
        player.Part<History>().levels.Exists(record => record.id == level && record.status == Won);

    static List<UsedItem> Pay(Call call, int item, int count)
    {
        List<UsedItem> used = Items.Take(call, (item, count));
        if (item != ItemType.Stamina) return used;
        Tasks.Count(call, TaskGoal.Stamina, add: count);
        call.Player.Part<Ranks.Feats>().staminaSpent += count;
        return used;
    }

    /// <summary>The end of a level that was entered: what it gives is worked out here, never by the client.</summary>
    public static object End(Call call)
    {
        History history = call.Player.Part<History>();
        GameData_Level level = call.Tables.Get<GameData_Level>(call.Number("levelId"));
        // The server has seen a shared boss fall, or not; and what that brings comes by mail.
        bool isBoss = level is { type: GuildBoss or ActivityBoss, gveType: 0 };
        bool won = call.Number("result") == Won && (!isBoss || BossFights.IsFelled(call, level.ID));
        int rank = Math.Clamp(call.Number("star"), 1, NoRank);
        if (history.playing != level.ID) throw new Refusal(Code.NotAllowed, $"level {level.ID} is not being played");
        history.playing = 0;
        history.won = false;
        int player = call.Player.Id;
        if (level.gveType > 0) call.Push(gate => gate.Rooms.Settle(player));
        if (won && !isBoss && call.World.LevelReportKey.Length > 0)
            Ranks.Note(call, ReadReport(call.Text("levelReport"), call.World.LevelReportKey));
        Count(call, level, won, rank);
        Activities.LevelEnded(call, level.ID, won, call.Number("seasonScore"));
        Record record = history.Get(level.ID);
        object places = LevelPlaces.Of(call, level, won);
        if (!won)
        {
            var nothing = new { exp = 0, gold = 0, starList = Array.Empty<int>() };
            return new
            {
                USE_ITEMLIST = Pay(call, level.fail_itemid, level.fail_itemnum),
                REWARD = nothing,
                RANK = places,
                LEVEL_COUNT = record.count,
            };
        }

        bool pays = !isBoss && (level.type != Story || record.status != Won);
        record.status = Won;
        record.star = rank;
        history.prizeOf = pays ? level.ID : 0;
        record.count++;
        history.admitted.Remove(level.ID);
        RandomPlays.NoteVictory(call, level.ID);
        List<int> stars = NewStars(call, level, record);
        record.star_list.AddRange(stars);
        Tasks.Count(call, TaskGoal.Stars, add: stars.Count);
        Spoils spoils = Grant(call, level, pays ? history.multiplier : 0);
        spoils.starList = stars;
        spoils.starRewardList = Items.Give(call,
            stars.SelectMany(star => Reward.Parse(call.Tables.Get<GameData_LevelStar>(star).rewardItem)));
        return new { USE_ITEMLIST = Array.Empty<UsedItem>(), REWARD = spoils, RANK = places, LEVEL_COUNT = record.count };
    }

    /// <summary>The battle server has heard that he has won.</summary>
    public static void NoteVictory(Player player, int level)
    {
        History history = player.Part<History>();
        history.won |= history.playing == level;
    }

    /// <summary>A victory that his game never told of, since it was cut off: what it brings comes by mail.</summary>
    public static void SendVictory(Call call)
    {
        History history = call.Player.Part<History>();
        if (!history.won || call.Tables.Find<GameData_Level>(history.playing) is not { } level) return;
        history.playing = 0;
        history.won = false;
        Count(call, level, true, NoRank);
        Activities.LevelEnded(call, level.ID, true, 0);
        Record record = history.Get(level.ID);
        record.star = record.status == Won ? record.star : NoRank;
        record.status = Won;
        record.count++;
        history.admitted.Remove(level.ID);
        IEnumerable<Reward> rewards = Reward.Parse(level.rewardType).Concat(LevelGains.Extra(call, level));
        if (Cards.HasMonthCard(call)) rewards = rewards.Concat(Reward.Parse(level.vipRewardType));
        Mails.Send(call, call.Player, "coop", rewards);
    }

    /// <summary>Gives a level's rewards so many times. Experience goes to the whole team.</summary>
    static Spoils Grant(Call call, GameData_Level level, int times)
    {
        List<Reward> rewards = Times(Reward.Parse(level.rewardType));
        Spoils spoils = new() { exp = Sum(ItemType.Exp), gold = Sum(ItemType.Gold) };
        foreach (Buddy buddy in Teams.Members(call.Player, level)) Buddies.AddExp(call.Tables, buddy, spoils.exp);
        Items.Give(call, [new Reward(ItemType.Gold, spoils.gold)]);
        spoils.userRewardList = Items.Give(call, rewards.Where(reward => reward.Item is not (ItemType.Exp or ItemType.Gold)));
        spoils.effectRewardList = Items.Give(call,
            Times(Reward.Parse(level.actRewardType).Concat(LevelGains.Extra(call, level))));
        if (Cards.HasMonthCard(call)) spoils.vipRewardList = Items.Give(call, Times(Reward.Parse(level.vipRewardType)));
        return spoils;

        List<Reward> Times(IEnumerable<Reward> once) =>
            times == 0 ? [] : [.. once.Select(reward => reward with { Count = reward.Count * times })];
        int Sum(int item) => rewards.Where(reward => reward.Item == item).Sum(reward => reward.Count);
    }

    /// <summary>The stars that the reported values earn, without those won before.</summary>
    static List<int> NewStars(Call call, GameData_Level level, Record record)
    {
        HashSet<string> offered = [.. level.starCondition.Split('|')];
        List<int> stars = [];
        foreach (StarValue value in call.Json<List<StarValue>>("starList"))
        {
            GameData_LevelStar? star = call.Tables.Find<GameData_LevelStar>(value.id);
            if (star == null || !offered.Contains(star.ID.ToString()) || record.star_list.Contains(star.ID)
                || stars.Contains(star.ID))
            {
                continue;
            }
            bool earned = star.op switch
            {
                ">" => value.parameter > star.parameter,
                "<" => value.parameter < star.parameter,
                "<=" => value.parameter <= star.parameter,
                "=" or "==" => value.parameter == star.parameter,
                _ => value.parameter >= star.parameter,
            };
            if (earned) stars.Add(star.ID);
        }
        return stars;
    }

    /// <summary>A report that doesn't unscramble to a JSON object was not written by the client.</summary>
    static string ReadReport(string base64, string key)
    {
        byte[] report = new byte[base64.Length];
        if (!Convert.TryFromBase64String(base64, report, out int length))
            throw new Refusal(Code.BadRequest, "an unreadable level report");
        for (int i = 0; i < length; i++) report[i] ^= (byte)key[i % key.Length];
        return Encoding.UTF8.GetString(report, 0, length) is ['{', .., '}'] text
            ? text
            : throw new Refusal(Code.BadRequest, "a level report under another key");
    }

    static void Count(Call call, GameData_Level level, bool won, int rank)
    {
        if (!won)
        {
            Tasks.Count(call, TaskGoal.LevelLost, level.ID);
            Tasks.Count(call, TaskGoal.AnyLevelLost);
            return;
        }
        Tasks.Count(call, TaskGoal.Level, level.ID);
        Tasks.Count(call, TaskGoal.Dungeon, level.dungeonId);
        Tasks.Count(call, TaskGoal.Difficulty, level.difficulty);
        Tasks.Count(call, TaskGoal.AnyLevel);
        for (int worst = rank; worst <= WorstRank; worst++) Tasks.Count(call, TaskGoal.LevelRank, worst);
    }

    /// <summary>One more prize of the level won last, for those who pay for it. The others are shown as missed.</summary>
    public static object DrawPrize(Call call)
    {
        GameData_Level level = call.Tables.Get<GameData_Level>(call.Number("levelId"));
        History history = call.Player.Part<History>();
        if (history.prizeOf != level.ID) throw new Refusal(Code.NotAllowed, $"level {level.ID} has no prize left");
        history.prizeOf = 0;
        List<Reward> pool = [.. Reward.Parse(level.rewardType).Where(reward => reward.Item != ItemType.Exp)];
        List<UsedItem> used = Pay(call, level.consume_id, level.consume_num);
        List<Item> won = pool.Count == 0 ? [] : Items.Give(call, Random.Shared.GetItems([.. pool], 1));
        List<Item> missed = [.. pool.Select((reward, i) =>
            new Item { itemId = -1 - i, cItemId = reward.Item, itemNum = reward.Count, star = reward.Star, level = reward.Level })
            .Where(item => !won.Exists(prize => prize.cItemId == item.cItemId))];
        return new { LOTTERY_REWARD_LSIT = new { userRewardList = won, rewardList = won.Concat(missed) }, USE_ITEMLIST = used };
    }

    public static object Sweep(Call call)
    {
        GameData_Level level = call.Tables.Get<GameData_Level>(call.Number(0));
        Record? record = call.Player.Part<History>().levels.Find(record => record.id == level.ID);
        bool hasAllStars = record?.star_list.Count >= level.starCondition.Split('|',
            StringSplitOptions.RemoveEmptyEntries).Length;
        if (level.canSweep == 0 || record?.status != Won || !hasAllStars)
            throw new Refusal(Code.NotAllowed, $"level {level.ID} can't be swept");
        if (call.Player.Part<Tally>().Add(call.World, Sweeps + level.ID, Period.Day) > MostSweeps(level,
            call.Player.Part<Clearance.Rank>().level))
        {
            throw new Refusal(Code.LimitReached, $"level {level.ID} was swept enough today");
        }
        CheckOpen(call, level);
        call.Player.Part<History>().admitted.Remove(level.ID);
        List<UsedItem> used = Pay(call, level.succ_itemid, LevelGains.Cost(call, level));
        record.count++;
        Count(call, level, true, 1);
        Activities.LevelEnded(call, level.ID, true, 0);
        return new { DATA = new { dungeonReward = Grant(call, level, 1), useItemList = used } };
    }

    /// <summary>"lowest rank, highest rank, count", entries separated by "|".</summary>
    static int MostSweeps(GameData_Level level, int rank) =>
        TableText.Groups(level.sweepCond).FirstOrDefault(entry => entry.Length == 3 && entry[0] <= rank && rank <= entry[1])?[2]
        ?? 0;

    public static object RespawnInfo(Call call) => new
    {
        RESPAWN_DATA = new
        {
            respcount = call.Player.Part<History>().respawns,
            currespusenum = call.Player.Part<History>().respawns + 1,
        },
    };

    /// <summary>Each revival in a level costs one item more than the last; those that the player lacks are paid for.</summary>
    public static object Respawn(Call call)
    {
        History history = call.Player.Part<History>();
        GameData_Level level = call.Tables.Get<GameData_Level>(history.playing);
        if (level.canRespawn == 0 || (level.respawnNum >= 1 && history.respawns >= level.respawnNum))
            throw new Refusal(Code.NotAllowed, "no revival left");
        GameData_Respawn price = call.Tables.Get<GameData_Respawn>(level.respawnId);
        int need = ++history.respawns;
        int missing = price.buyId == 0 ? 0 : Math.Max(0, need - call.Player.Part<Inventory>().Count(price.itemId));
        return new { USE_ITEMLIST = Items.Take(call, (price.itemId, need - missing), (price.buyId, missing * price.buyNum)) };
    }

    /// <summary>What a dungeon of a group-risk run gives; each once a run.</summary>
    public static object DungeonReward(Call call)
    {
        History history = call.Player.Part<History>();
        GameData_LongLevelReward row = call.Tables.Get<GameData_LongLevelReward>(call.Number("id"));
        if (history.playing != row.levelId || history.rewarded.Contains(row.ID))
            throw new Refusal(Code.NotAllowed, $"dungeon {row.ID} has no reward now");
        history.rewarded.Add(row.ID);
        return new { GET_ITEMLIST = Items.Give(call, Reward.Parse(row.rewardShow)) };
    }

    /// <summary>What a win gave. Gold and experience are told as sums, which the client adds itself.</summary>
    sealed class Spoils
    {
        public int exp, gold;
        public List<Item> userRewardList = [], starRewardList = [], effectRewardList = [], rewardList = [], vipRewardList = [];
        public List<int> starList = [];
    }

    sealed record StarValue(int id, int parameter);
}
