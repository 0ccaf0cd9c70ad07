namespace Kazro.Client.Helpers;

// What buddies wear.
public static partial class GLMisc
{
    /// <summary>Whether one of the player's buddies wears the thing.</summary>
    public static bool IsEquipWeared(Player in_player, long in_equipId)
    {
        if (in_equipId < 1) return false;
        foreach (Buddy buddy in in_player.BuddySubSystem.Collection ?? [])
            if (Array.IndexOf(buddy.EquipWear.AllWear, in_equipId) >= 0) return true;
        return false;
    }

    public static GameData_EquipCore? GetEquipCoreDataOfItemCsvId(int in_itemCsvId) => _dictItemCore.GetValueOrDefault(in_itemCsvId);
    /// <summary>The core's row of a level, from 1.</summary>
    public static GameData_EquipCoreLevel? GetEquipCoreLevelData(int in_itemCsvId, int in_level) =>
        _dictItemCoreLevel.TryGetValue(in_itemCsvId, out List<GameData_EquipCoreLevel>? rows) && in_level >= 1 && in_level <= rows.Count ? rows[in_level - 1] : null;
    public static GameData_EquipForce? GetEquipForceDataOfItemCsvId(int in_itemCsvId) => _dictItemForce.GetValueOrDefault(in_itemCsvId);

    /// <summary>What a core of the player gives, or shared zeros.</summary>
    public static CharacterAttribute GetEquipCoreAttributes(Player? in_player, long in_equipId)
    {
        if (GetItem(in_player, in_equipId) is not { } item || GetEquipCoreDataOfItemCsvId(item.cItemId) is not { } core) return CharacterAttribute.DefaultAttribute();
        var result = new CharacterAttribute();
        result.Refresh(core, item.level);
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
    public static CharacterAttribute GetEquipAttributes(Player? in_player, long in_core1, long in_core2, long in_force, ReadOnlySpan<long> in_gem)
    {
        var sum = new CharacterAttribute();
        AddEquipAttributes(sum, in_player, in_core1, in_core2, in_gem);
        return sum;
    }

    /// <summary>The same, added into a set.</summary>
    public static void AddEquipAttributes(CharacterAttribute sum, Player? in_player, long in_core1, long in_core2, ReadOnlySpan<long> in_gem)
    {
        AddCore(in_core1);
        AddCore(in_core2);
        foreach (long gem in in_gem)
            if (gem >= 1 && GetItem(in_player, gem) is { } item) AddEquipGemAttributes(sum, item);

        void AddCore(long uid)
        {
            if (uid >= 1 && GetItem(in_player, uid) is { } item && GetEquipCoreDataOfItemCsvId(item.cItemId) is { } core) sum.Sum(core, item.level);
        }
    }

    static void AddEquipGemAttributes(CharacterAttribute sum, ProtoData_Item gem)
    {
        DataHub hub = Singleton<DataHub>.Get();
        foreach (int line in (ReadOnlySpan<int>)[gem.attr1, gem.attr2, gem.attr3])
            if (line >= 1 && hub.GetData<GameData_EquipGem>(line) is { } row) sum.Sum(row, gem.level);
    }
}
