using System.Text.Json;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The fights against shared bosses, from their start to their rewards. A fight is written down here each second, so that it
/// outlasts a restart; its room is only where it takes place.
/// </summary>
static class BossFights
{
    const int DefaultHealth = 1_000_000, DaysKept = 7;

    /// <summary>No fight is written down longer before it begins.</summary>
    const int LongestWait = 90;

    /// <summary>Each simulated striker does so much of the damage of the one before him.</summary>
    const double NextStriker = 0.82;

    public sealed class FightBook : IRecord
    {
        static string IRecord.Name => "FightBook";

        public List<Fight> fights = [];
    }

    /// <summary>Against the boss of an activity, or against one of a guild's.</summary>
    public sealed class Fight
    {
        public int id, activity, guild, boss, level, day, health;
        public long began, until;
        /// <summary>The damage of everybody who has come.</summary>
        public Dictionary<int, int> harm = [];
        /// <summary>It has ended, at <see cref="until"/>, and its rewards are sent.</summary>
        public bool over;

        public string Room() => "boss" + id;
        public int Left() => health - harm.Values.Sum();
        public IEnumerable<KeyValuePair<int, int>> Ranked() =>
            harm.Where(entry => entry.Value > 0).OrderByDescending(entry => entry.Value);
    }

    /// <summary>As they stand now, the oldest first.</summary>
    public static List<Fight> All(Call call)
    {
        Settle(call);
        return call.Database.Common.Part<FightBook>().fights;
    }

    /// <summary>Writes down what has happened in the rooms, and pays for the fights that have ended.</summary>
    public static void Settle(Call call)
    {
        List<Fight> fights = call.Database.Common.Part<FightBook>().fights;
        long now = call.World.Seconds;
        fights.RemoveAll(fight => fight.over && Math.Abs(fight.day - call.World.Day) > DaysKept);
        bool hasRewards = call.Tables.All<GameData_Level>().Count > 0 && call.Tables.Rows<ServerData_XbossReward>().Count > 0;
        bool hasTerms = call.Tables.All<GameData_GuildBoss>().Count > 0;
        // The clock may have been ahead once: nobody waits for what it has dated into the future.
        foreach (Fight fight in fights.Where(fight => fight.over)) fight.until = Math.Min(fight.until, now);
        foreach (Fight fight in fights.Where(fight => !fight.over))
        {
            BossRoom? room = RoomOf(call, fight);
            bool isLate = now >= fight.until || fight.began > now + LongestWait;
            if (isLate) room?.Finish();
            fight.harm = room?.Harm() ?? fight.harm;
            if (!isLate && fight.Left() > 0 || !hasRewards || fight.guild != 0 && !hasTerms) continue;
            fight.over = true;
            fight.until = Math.Min(fight.until, now);
            if (fight.guild == 0) PayWorld(call, fight);
            else PayGuild(call, fight);
        }
    }

    public static Fight Add(Call call, Fight fight)
    {
        fight.id = Numbers.Next(call);
        fight.day = call.World.Day;
        All(call).Add(fight);
        return fight;
    }

    public static int Health(Call call, int activity, int guildBoss)
    {
        int? health = activity == 0
            ? Rules(call, 0, guildBoss)?.health
            : call.Tables.Rows<ServerData_ActivityBoss>().Find(row => row.actid == activity)?.bossblood;
        return health > 0 ? health.Value : DefaultHealth;
    }

    public static BossRoom? RoomOf(Call call, Fight? fight) => fight == null ? null : call.World.Battles.FindBoss(fight.Room());

    /// <summary>Lets the player into the fight's room.</summary>
    /// <param name="others">Those of them who are simulated may strike beside him, first those who are signed in.</param>
    public static void Invite(Call call, Fight fight, IEnumerable<int> others)
    {
        fight.harm.TryAdd(call.Player.Id, 0);
        BossRoom room = call.World.Battles.OpenBoss(fight.Room(), Open);
        room.Invite(call.Player.Id, call.Player.Profile.name, Ratings.OfBestTeam(call.Player));

        BossRoom Open()
        {
            BossRoom room = new(call.World, fight.Room(), fight.Left(), fight.began, fight.until, fight.level);
            foreach ((int player, int harm) in fight.harm) room.Seat(player, NameOf(call, player), harm, 0);
            if (Rules(call, fight.activity, fight.boss) is not { } rules) return room;
            IEnumerable<int> strikers = others.Where(id => call.Database.FindPlayer(id)?.Profile.simulated == true).Shuffle()
                .OrderBy(id => call.World.Gate.Find(id) == null).Take(rules.strikers);
            foreach ((int place, int id) in strikers.Index())
            {
                room.Seat(id, NameOf(call, id), fight.harm.GetValueOrDefault(id),
                    (int)(rules.blow * Math.Pow(NextStriker, place)));
            }
            return room;
        }
    }

    public static IEnumerable<object> Ranking(Call call, Fight? fight) =>
        [.. (fight?.Ranked() ?? []).Select((entry, i) => new
        {
            userId = entry.Key,
            userName = NameOf(call, entry.Key),
            harmHp = entry.Value,
            rank = i + 1,
        })];

    /// <summary>The last boss of that level which the player went to has fallen.</summary>
    public static bool IsFelled(Call call, int level) =>
        All(call).FindLast(fight => fight.level == level && fight.harm.ContainsKey(call.Player.Id))?.Left() == 0;

    static ServerData_BossFight? Rules(Call call, int activity, int guildBoss) =>
        call.Tables.Rows<ServerData_BossFight>().Find(row => row.actid == activity && row.boss_id == guildBoss);

    static string NameOf(Call call, int player) => call.Database.FindPlayer(player)?.Profile.name ?? "";

    static void Send(Call call, int to, string occasion, IEnumerable<Reward> rewards)
    {
        if (rewards.Any() && call.Database.FindPlayer(to) is { Profile.simulated: false } player)
            Mails.Send(call, player, occasion, rewards);
    }

    static void PayWorld(Call call, Fight fight)
    {
        List<Reward> rewards = Reward.Parse(call.Tables.Find<GameData_Level>(fight.level)?.rewardType ?? "");
        foreach ((int player, _) in fight.Ranked()) Send(call, player, "worldBoss", rewards);
    }

    /// <summary>Damage and places are paid however it has ended; score and experience only for a boss that fell.</summary>
    static void PayGuild(Call call, Fight fight)
    {
        foreach ((int place, (int player, int harm)) in fight.Ranked().Index())
        {
            Send(call, player, "guildBoss", RewardsOf("damage", harm));
            Send(call, player, "guildBossRank", RewardsOf("rank", place + 1));
        }
        if (fight.Left() == 0 && GuildBosses.TermsOf(call, fight.boss) is { } terms)
            GuildWork.TakeVictory(call, fight.guild, fight.Ranked().Select(entry => entry.Key), terms);

        List<Reward> RewardsOf(string type, int value)
        {
            ServerData_XbossReward? row = call.Tables.Rows<ServerData_XbossReward>().FindLast(row =>
                row.boss_id == fight.boss && row.type == type && row.range_begin <= value && value < row.range_end);
            return row == null ? [] : JsonSerializer.Deserialize<List<Mails.MailItem>>(row.mail_itemlist, Wire.Json)!
                .ConvertAll(item => new Reward(item.item_id, item.item_num, item.star, item.level));
        }
    }
}
