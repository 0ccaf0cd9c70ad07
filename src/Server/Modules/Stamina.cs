using Kazro.Tables;

namespace Kazro.Server;

/// <summary>Stamina: it returns with time up to a most that grows with the player's rank, and may be above it.</summary>
static class Stamina
{
    const int Base = 120, PerRank = 5, DefaultSeconds = 300;

    public sealed class Recovery : IRecord
    {
        static string IRecord.Name => "Recovery";

        public long since;
    }

    static int Most(Player player) => Base + PerRank * (player.Part<Clearance.Rank>().level - 1);

    static int Seconds(World world) =>
        world.Tables.Config("GLOBAL_CONFIG_STAMINA_RESTORE_TIME") is > 0 and int seconds ? seconds : DefaultSeconds;

    /// <summary>Adds what has returned since the last look.</summary>
    public static void Update(World world, Player player)
    {
        Item? stamina = player.Inventory.items.Find(item => item.cItemId == ItemType.Stamina);
        if (stamina == null) return;
        Recovery recovery = player.Part<Recovery>();
        int most = Most(player), seconds = Seconds(world);
        long now = world.Seconds;
        if (stamina.itemNum >= most || recovery.since == 0)
        {
            recovery.since = stamina.itemNum >= most ? 0 : now;
            return;
        }
        recovery.since = Math.Min(recovery.since, now);  // the clock may have been set back
        int returned = (int)Math.Min((now - recovery.since) / seconds, most - stamina.itemNum);
        stamina.itemNum += returned;
        recovery.since = stamina.itemNum >= most ? 0 : recovery.since + (long)returned * seconds;
    }

    /// <summary>A new player is well rested.</summary>
    public static void Fill(Call call, Player player) =>
        Items.Give(call, [new Reward(ItemType.Stamina, Most(player) - player.Inventory.Count(ItemType.Stamina))], player);

    public static object Check(Call call)
    {
        Player player = call.Player;
        Update(call.World, player);
        long since = player.Part<Recovery>().since;
        return new
        {
            STAMINA_DATA = new
            {
                curStamina = player.Inventory.Count(ItemType.Stamina),
                maxStamina = Most(player),
                nextTime = since == 0 ? 0 : since + Seconds(call.World)
            }
        };
    }

    /// <summary>Travelling costs what the destination asks, and more when it lies in another city.</summary>
    public static object Teleport(Call call)
    {
        GameData_Teleport to = call.Tables.Get<GameData_Teleport>(call.Number("desTeleportId"));
        GameData_World? here = WorldOf(call.Number("srcTeleportId")), there = WorldOf(to.ID);
        int cost = to.staminaCost + (here != null && there != null && here.city != there.city
            ? call.Tables.Config("GLOBAL_CONFIG_TELEPORT_CROSS_CITY_COST") : 0);
        Tasks.Count(call, TaskGoal.Stamina, add: cost);
        return new { USE_ITEMLIST = Items.Take(call, (ItemType.Stamina, cost)) };

        GameData_World? WorldOf(int teleport) =>
            call.Tables.Find<GameData_World>(call.Tables.Find<GameData_Teleport>(teleport)?.portWorldId ?? 0);
    }
}
