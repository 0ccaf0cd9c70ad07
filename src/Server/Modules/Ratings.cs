/*
 * Reckons a rating by adding health and attack over a player's buddies. Both values run through
 * the same method, which the Values table tells which columns and gem lines to read. That method
 * first gathers the flat points of character, level and equipment, then adds the shares from gems
 * and awakening. One entry point weights the result by the buddy's position, the other adds up the
 * strongest buddies unweighted. Number types and the points of rounding are part of the result, so
 * changing them can shift it.
 */
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// The rating of a player, step for step as his client reckons it: health and attack of the buddies on his positions.
/// </summary>
static class Ratings
{
    /// <summary>
    /// Factors count in ten-thousandths: 2,500 is a quarter.
    /// </summary>
    const float Whole = 10_000;

    /// <summary>Health or attack: its key and that of its factor among a gem's lines, and its columns.</summary>
    sealed record Value(
        int Key, int FactorKey, Func<GameData_Character, int> Own, Func<GameData_CharacterLevel, int> OfLevel,
        Func<GameData_EquipCore, (int Base, int Add)> OfCore, Func<GameData_BuddyAwaken, int> Factor);

    /// <summary>
    /// The first two numbers are matched with a gem line's attributeType: the first adds flat
    /// points, the second a factor.
    /// </summary>
    static readonly Value[] Values =
    [
        new(0, 9, row => row.hp, row => row.hp, row => (row.baseHp, row.addHp), row => row.hpFactor),
        new(1, 10, row => row.attack, row => row.attack, row => (row.baseAttack, row.addAttack), row => row.attackFactor),
    ];

    public static int Of(Player player)
    {
        // The sum stays a float until the end and loses its fraction once, not per buddy.
        float sum = 0;
        // A buddy without a position adds nothing, and one found on several counts for the first.
        foreach (Buddy buddy in player.Buddies.list)
            if (player.Buddies.positions.Find(position => position.bid == buddy.buddyid) is { } position)
            {
                // With a weight of 5,000, health 1,200 and attack 300 add 750.
                sum += player.Tables.Config(position.type == 0 ? "COMPOSITE_VALUE_MAIN" : "COMPOSITE_VALUE_SUB") / Whole
                    * Values.Sum(value => Of(player, buddy, value));
            }
        return (int)sum;
    }

    /// <summary>That of the three best buddies, whoever is on which position.</summary>
    public static int OfBestTeam(Player player) =>
        player.Buddies.list.Select(buddy => Values.Sum(value => Of(player, buddy, value)))
            .OrderDescending().Take(Teams.Seats).Sum();

    static int Of(Player player, Buddy buddy, Value value)
    {
        GameTables tables = player.Tables;
        if (tables.Find<GameData_Character>(buddy.sel_characterid) is not { } character) return 0;
        int flat = value.Own(character), gemFactor = 0;
        flat += tables.All<GameData_CharacterLevel>().Values
            .Where(row => row.characterID == character.ID && row.level == buddy.lvl).Sum(value.OfLevel);
        // Id 0 is skipped before the lookup, and an id that finds no item is dropped after it.
        foreach (Item item in Equipment.Worn(buddy).Where(id => id != 0).Select(player.Inventory.Find).OfType<Item>())
        {
            flat += tables.All<GameData_EquipCore>().Values.Where(row => row.itemId == item.cItemId).Select(value.OfCore)
                .Sum(core => Grown(core, item));
            foreach (GameData_EquipGem line in new[] { item.attr1, item.attr2, item.attr3 }.Select(tables.Find<GameData_EquipGem>)
                .OfType<GameData_EquipGem>())
            {
                if (line.attributeType == value.Key) flat += Grown((line.attBase, line.attAdd), item);
                if (line.attributeType == value.FactorKey) gemFactor += Grown((line.attBase, line.attAdd), item);
            }
        }
        int awakenFactor = tables.All<GameData_BuddyAwaken>().Values
            .Where(row => row.buddyID == buddy.buddyid && row.level == buddy.awaken).Sum(value.Factor);
        // Both shares are taken from the same flat sum, so they don't compound, and each is cut to
        // a whole number by itself: flat 15 with two factors of 5,000 gives 15 + 7 + 7 = 29, not
        // 30. The flat sum must be complete before this.
        return flat + (int)(gemFactor / Whole * flat) + (int)(awakenFactor / Whole * flat);
    }

    /// <summary>
    /// Base 100 with 5 a level is 120 at level 4. A negative growth can't push the value below its
    /// base.
    /// </summary>
    static int Grown((int Base, int Add) value, Item item) => value.Base + Math.Max(0, item.level * value.Add);
}
