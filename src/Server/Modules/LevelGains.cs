using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The bonuses that a level gives the player's team now: a lower cost and more rewards. Attributes are the client's business.
/// </summary>
static class LevelGains
{
    const int Everybody = 0, ByBuddy = 1, BySkin = 2, ByCore = 3;
    const int Output = 1, Consume = 2;

    public static int Cost(Call call, GameData_Level level) =>
        Math.Max(0, level.succ_itemnum + Applying(call, level, Consume).Sum(row => row.use_change));

    public static IEnumerable<Reward> Extra(Call call, GameData_Level level) =>
        Applying(call, level, Output).SelectMany(row => Reward.Parse(row.reward_show));

    /// <summary>Of those that favour the same, only the first counts.</summary>
    static IEnumerable<ServerData_LevelEffect> Applying(Call call, GameData_Level level, int kind) =>
        call.Tables.Rows<ServerData_LevelEffect>()
            .Where(row => row.level_id == level.ID && row.effect_result == kind && IsOn(call.World, row)
                && Favours(call.Player, level, row)).OrderBy(row => row.priority).DistinctBy(row => row.effect_type);

    static bool IsOn(World world, ServerData_LevelEffect row)
    {
        if (!long.TryParse(row.start_date, out long start) || !long.TryParse(row.end_date, out long end)) return true;
        TimeSpan time = TimeZoneInfo.ConvertTime(world.Now, world.Options.Clock.LocalTimeZone).TimeOfDay;
        return start <= world.Milliseconds && world.Milliseconds <= end
            && !(TimeSpan.TryParse(row.daily_start_date1, out TimeSpan from) && time < from)
            && !(TimeSpan.TryParse(row.daily_end_date1, out TimeSpan until) && time > until);
    }

    static bool Favours(Player player, GameData_Level level, ServerData_LevelEffect row)
    {
        int subject = row.effect_type;
        string[] named = row.effect_extra_id.Split('|');
        return subject == Everybody || Teams.Members(player, level).SelectMany(IdsOf).Any(id => named.Contains($"{id}"));

        IEnumerable<int> IdsOf(Buddy buddy) => subject switch
        {
            ByBuddy => [buddy.buddyid],
            BySkin => buddy.character_list.Select(character => character.skin_id).Append(buddy.skin_id),
            ByCore => player.Part<Inventory>().items.Where(item => item.itemId == buddy.core1 || item.itemId == buddy.core2)
                .Select(item => item.cItemId),
            _ => [],
        };
    }
}
