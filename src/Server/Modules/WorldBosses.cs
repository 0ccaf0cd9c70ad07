using Kazro.Tables;
using static Kazro.Server.BossFights;

namespace Kazro.Server;

/// <summary>
/// The boss of an activity, which all players fight. Its fight begins with the first who comes; soon after its end there is
/// another.
/// </summary>
static class WorldBosses
{
    const int WorldBoss = 2, FightSeconds = 1800;

    /// <summary>After a fight, so long nobody gets in; and then so long those who come wait together.</summary>
    const int OverSeconds = 30, ReadySeconds = 60;

    static Fight? Latest(Call call, int activity) => All(call).FindLast(fight => fight.activity == activity && fight.guild == 0);

    static long SecondsToStart(Call call, Fight? latest) =>
        latest == null
            ? 0
            : Math.Max(0, (latest.over ? latest.until + OverSeconds + ReadySeconds : latest.began) - call.World.Seconds);

    public static object Info(Call call)
    {
        int activity = Activities.Get(call, call.Number(0)).act_id;
        Fight? latest = Latest(call, activity);
        long wait = SecondsToStart(call, latest);
        return new
        {
            ROOM_INFO = new
            {
                initHpStart = Health(call, activity, 0),
                joinNum = latest is { over: false } ? RoomOf(call, latest)?.Count ?? 0 : 0,
                joinMax = BossRoom.MostPlayers,
                countStart = wait,
                joined = latest is { over: false } && latest.harm.ContainsKey(call.Player.Id),
                status = wait > ReadySeconds ? "Over" : wait > 0 ? "Ready" : "Battle"
            }
        };
    }

    /// <summary>Coming back into the same fight costs no second entry.</summary>
    public static object Enter(Call call)
    {
        ServerData_Activity activity = Activities.Get(call, call.Number(0));
        if (activity.type != WorldBoss) throw new Refusal(Code.BadRequest, "no world boss");
        int id = activity.act_id;
        int level = activity.level_id;
        Fight? fight = Latest(call, id);
        long wait = SecondsToStart(call, fight), start = call.World.Seconds + wait;
        if (wait > ReadySeconds) throw new Refusal(Code.NotAllowed, $"the boss of activity {id} is gone");
        if (fight is not { over: false })
        {
            fight = Add(call, new Fight
            {
                activity = id,
                level = level,
                health = Health(call, id, 0),
                began = start,
                until = start + FightSeconds,
            });
        }
        bool counts = !fight.harm.ContainsKey(call.Player.Id);
        List<UsedItem> used = counts ? Activities.Enter(call, activity) : [];
        Levels.Admit(call, level);
        Invite(call, fight, call.Database.Common.Part<Citizens.Register>().accounts.Values);
        return new { USE_ITEMLIST = used, ACTIVITY_DATA = Activities.Entry(call, activity), ROOM_ID = fight.Room(), CT = counts };
    }

    public static object Places(Call call) => new { ROOM_RANK = Ranking(call, Latest(call, call.Number(0))) };

    /// <summary>Arguments: the level and how often the player fell. Coming back at once costs an item a fall.</summary>
    public static object RespawnInfo(Call call)
    {
        GameData_Respawn? price = call.Tables.Find<GameData_Respawn>(call.Tables.Get<GameData_Level>(call.Number(0)).respawnId);
        return new { RESPAWN_DATA = new { cItemId = price?.itemId ?? 0, itemNum = Math.Max(1, call.Number(1)) } };
    }
}
