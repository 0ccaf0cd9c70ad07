/*
 * Runs the bosses that guilds fight, on top of the fight list and helpers of BossFights. Start
 * takes an officer's request, asks Obstacle for a reason to refuse, and then has Begin add a
 * Fight; Begin itself checks nothing, so Obstacle has to come first. Enter admits a member to the
 * newest fight of a boss while it lasts, and Info and Places report on that same fight. Nothing is
 * stored here: Of, Latest and Today filter the shared list by guild, boss and day.
 */
using Kazro.Tables;
using static Kazro.Server.BossFights;

namespace Kazro.Server;

/// <summary>
/// A guild's bosses: its officers start one at a time, so many a day, and every member may go in as often as he likes.
/// </summary>
static class GuildBosses
{
    /// <summary>
    /// Searches by the bossId column, not by the table's key, and gives null for a boss without a
    /// row.
    /// </summary>
    public static GameData_GuildBoss? TermsOf(Call call, int boss) =>
        call.Tables.All<GameData_GuildBoss>().Values.FirstOrDefault(row => row.bossId == boss);

    static List<Fight> Of(Call call, Guilds.Guild guild) => All(call).FindAll(fight => fight.guild == guild.id);

    /// <summary>
    /// The last match counts as the newest, so fights must stay in the list in the order of their
    /// start.
    /// </summary>
    static Fight? Latest(Call call, Guilds.Guild guild, int boss) => Of(call, guild).FindLast(fight => fight.boss == boss);

    static List<Fight> Today(Call call, Guilds.Guild guild) => Of(call, guild).FindAll(fight => fight.day == call.World.Day);

    public static object? Start(Call call)
    {
        Guilds.Guild guild = Guilds.Led(call);
        int id = call.Number("bossId");
        if (Obstacle(call, guild, id) is { } refusal) throw refusal;
        Begin(call, guild, id);
        return null;
    }

    /// <summary>
    /// Null means that the start may go ahead. The refusal is returned, not thrown, so that
    /// BeginForMember can pass over a boss quietly.
    /// </summary>
    static Refusal? Obstacle(Call call, Guilds.Guild guild, int id)
    {
        GameData_GuildBoss? terms = TermsOf(call, id);
        List<Fight> today = Today(call, guild);
        if (guild.lvl < terms?.lvl || Of(call, guild).Exists(fight => !fight.over))
            return new Refusal(Code.NotAllowed, $"boss {id} can't be started now");
        // With a bossCount of 2 and a termsValue of 1, boss 7 can't start twice in a day, but boss
        // 8 may follow it, and then the day is used up. A guild level without a row sets no
        // bossCount limit.
        if (terms != null
            && (today.Count >= Guilds.LevelOf(call.World, guild)?.bossCount
                || today.Count(fight => fight.boss == id) >= terms.termsValue))
        {
            return new Refusal(Code.LimitReached, $"no start of boss {id} is left today");
        }
        return null;
    }

    static void Begin(Call call, Guilds.Guild guild, int id)
    {
        GameData_XBossConf conf = call.Tables.Get<GameData_XBossConf>(id);
        long now = call.World.Seconds;
        Add(call, new Fight
        {
            guild = guild.id,
            boss = id,
            level = conf.levelId,
            health = Health(call, 0, id),
            began = now,
            until = now + conf.gameTime,
        });
    }

    /// <summary>
    /// A simulated master starts each boss once a day, when a member comes to look: else that one could never fight it.
    /// </summary>
    static void BeginForMember(Call call, Guilds.Guild guild)
    {
        if (call.Database.FindPlayer(guild.Admin)?.Profile.simulated != true
            || !guild.members.Exists(member => member.user_id == call.Player.Id))
        {
            return;
        }
        // Obstacle is asked anew for each boss, so once one has begun, its unfinished fight holds
        // back the others until a later visit.
        foreach (int id in call.Tables.All<GameData_GuildBoss>().Values.Select(row => row.bossId).Order())
            if (!Today(call, guild).Exists(fight => fight.boss == id) && Obstacle(call, guild, id) is null)
                Begin(call, guild, id);
    }

    public static object Enter(Call call)
    {
        Guilds.Guild guild = Guilds.Mine(call);
        int id = call.Number("bossId");
        if (Latest(call, guild, id) is not { over: false } fight)
            throw new Refusal(Code.NotAllowed, $"boss {id} is not being fought");
        Levels.Admit(call, fight.level);
        Invite(call, fight, guild.members.Select(member => member.user_id));
        return new { DATA = new { sceneAddr = call.World.Battles.Address, sceneID = fight.Room() } };
    }

    public static object Info(Call call)
    {
        Guilds.Guild guild = Guilds.Get(call, call.Number("guildId"));
        // This comes before the answer is built, so that a fight begun by this very visit already
        // shows as "Battle".
        BeginForMember(call, guild);
        return new
        {
            DATA = call.Numbers("bossIdList").Distinct().Where(id => call.Tables.Find<GameData_XBossConf>(id) != null)
                .Select(Describe).ToList(),
        };

        // A boss never fought has no fight: it shows full health and zero times, since a null
        // difference of until and began falls back to 0.
        object Describe(int id)
        {
            Fight? fight = Latest(call, guild, id);
            int health = fight?.health ?? Health(call, 0, id);
            return new
            {
                bossID = id,
                status = fight == null ? "Closed" : fight.over ? "Over" : "Battle",
                joinNum = RoomOf(call, fight)?.Count ?? 0,
                bossHpStart = health,
                currHp = fight?.Left() ?? health,
                startCount = Today(call, guild).Count(each => each.boss == id),
                startTime = fight?.began ?? 0,
                gameTime = fight?.until - fight?.began ?? 0
            };
        }
    }

    public static object Places(Call call) => new
    {
        DATA = Ranking(call, Latest(call, Guilds.Get(call, call.Number("guildId")), call.Number("bossId"))),
    };
}
