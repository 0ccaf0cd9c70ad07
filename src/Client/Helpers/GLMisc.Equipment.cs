namespace Kazro.Client.Helpers;

// What buddies wear.
public static partial class GLMisc
{
    /// <summary>Whether one of the player's buddies wears the thing.</summary>
    public static bool IsEquipWeared(Player? in_player, long in_equipId) => GetEquipWearer(in_player, in_equipId) is not null;

    /// <summary>The first of the player's buddies that wears the thing.</summary>
    public static Buddy? GetEquipWearer(Player? in_player, long in_equipId) =>
        in_equipId < 1
            ? null
            : in_player?.BuddySubSystem.Collection?.FirstOrDefault(buddy => buddy.EquipWear.AllWear.Contains(in_equipId));

    public static GameData_EquipCore? GetEquipCoreDataOfItemCsvId(int in_itemCsvId) =>
        _dictItemCore.GetValueOrDefault(in_itemCsvId);
    public static GameData_EquipForce? GetEquipForceDataOfItemCsvId(int in_itemCsvId) =>
        _dictItemForce.GetValueOrDefault(in_itemCsvId);

    // What a buddy wears.
    public static GameData_EquipCore? GetEquipCoreAttackData(Buddy buddy) =>
        GetEquipCoreDataOfItemCsvId(WornId(buddy, buddy.EquipWear.CoreAttack));
    public static GameData_EquipCore? GetEquipCoreLifeData(Buddy buddy) =>
        GetEquipCoreDataOfItemCsvId(WornId(buddy, buddy.EquipWear.CoreLife));
    public static GameData_EquipForce? GetEquipForceData(Buddy buddy) =>
        GetEquipForceDataOfItemCsvId(WornId(buddy, buddy.EquipWear.Force));

    /// <summary>What a core of the player gives, or shared zeros.</summary>
    public static CharacterAttribute GetEquipCoreAttributes(Player? in_player, long in_equipId) =>
        GetItem(in_player, in_equipId) is { } item && GetEquipCoreDataOfItemCsvId(item.cItemId) is { } core
            ? GetEquipCoreAttributes(core, item.level) : CharacterAttribute.DefaultAttribute();

    /// <summary>What a core gives at a level.</summary>
    public static CharacterAttribute GetEquipCoreAttributes(GameData_EquipCore? in_coreData, int in_level)
    {
        var result = new CharacterAttribute();
        if (in_coreData is not null) result.Refresh(in_coreData, in_level);
        return result;
    }

    /// <summary>What one line of a gem gives at a level.</summary>
    public static CharacterAttribute GetEquipGemLineAttributes(int in_gemId, int in_level)
    {
        var result = new CharacterAttribute();
        if (Row<GameData_EquipGem>(in_gemId) is { } line) result.Refresh(line, in_level);
        return result;
    }

    /// <summary>What the lines of a gem give.</summary>
    public static CharacterAttribute GetEquipGemAttributes(ProtoData_Item? in_item)
    {
        var sum = new CharacterAttribute();
        if (in_item is not null) AddEquipGemAttributes(sum, in_item);
        return sum;
    }

    /// <summary>What two cores and the gems that the player holds give; force items give nothing.</summary>
    public static CharacterAttribute GetEquipAttributes(Player? in_player, long in_core1, long in_core2,
        long in_force, ReadOnlySpan<long> in_gem)
    {
        var sum = new CharacterAttribute();
        AddEquipAttributes(sum, in_player, in_core1, in_core2, in_gem);
        return sum;
    }

    /// <summary>The same, added into a set.</summary>
    public static void AddEquipAttributes(CharacterAttribute sum, Player? in_player, long in_core1,
        long in_core2, ReadOnlySpan<long> in_gem)
    {
        AddCore(in_core1);
        AddCore(in_core2);
        foreach (long gem in in_gem)
            if (gem >= 1 && GetItem(in_player, gem) is { } item) AddEquipGemAttributes(sum, item);

        void AddCore(long uid)
        {
            if (uid >= 1 && GetItem(in_player, uid) is { } item && GetEquipCoreDataOfItemCsvId(item.cItemId) is { } core)
                sum.Sum(core, item.level);
        }
    }

    static void AddEquipGemAttributes(CharacterAttribute sum, ProtoData_Item gem)
    {
        foreach (int line in (ReadOnlySpan<int>)[gem.attr1, gem.attr2, gem.attr3])
            if (line >= 1 && Row<GameData_EquipGem>(line) is { } row) sum.Sum(row, gem.level);
    }

    static int WornId(Buddy buddy, long uid) => GetItem(buddy.OwnerPlayer, uid)?.cItemId ?? 0;
}
