namespace Kazro.Client.Helpers;

// The player's items. One unique id stands for all pieces of a thing that stacks, so each is known by the other.
public static partial class GLMisc
{
    static readonly Dictionary<long, int> _dictItem64Id32 = [];
    static readonly Dictionary<int, long> _dictItem32Id64 = [];

    public static void ClearDictItemId()
    {
        _dictItem64Id32.Clear();
        _dictItem32Id64.Clear();
    }

    public static bool IsItemUidAdded(long in_itemId) => _dictItem64Id32.ContainsKey(in_itemId);

    public static void AddDictItemId(long in_uid, int in_csvId)
    {
        if (!_dictItem64Id32.TryAdd(in_uid, in_csvId) && _dictItem64Id32[in_uid] != in_csvId)
            Debug.LogError($"same uid item:{in_uid}:{_dictItem64Id32[in_uid]}{in_csvId}");
        _dictItem32Id64.TryAdd(in_csvId, in_uid);
    }

    /// <summary>The first unique id known for a table id.</summary>
    public static long GetItemUid(int in_csvId)
    {
        if (_dictItem32Id64.TryGetValue(in_csvId, out long uid)) return uid;
        if (in_csvId >= 1) Debug.LogError($"error csvid:{in_csvId}");
        return in_csvId;
    }

    /// <summary>The table id of a unique id.</summary>
    public static int GetItemCsvId(long in_id)
    {
        if (_dictItem64Id32.TryGetValue(in_id, out int csvId)) return csvId;
        if (in_id >= 1) Debug.LogError($"error uid:{in_id}");
        return (int)in_id;
    }

    public static int CsvId(ProtoData_Item in_item) => in_item.cItemId;
    public static GameData_Item? CsvData(ProtoData_Item? in_item) => in_item?.Csv;
    public static ProtoData_Item? GetItem(Player? in_player, long in_itemId) => in_player?.PackageSubSystem.GetItem(in_itemId);

    /// <summary>How many of a thing the signed-in player holds.</summary>
    public static int GetMyItemNumber(int in_csvId) =>
        Singleton<PlayerManager>.Get().Master.PackageSubSystem.GetItemNumber(in_csvId);

    /// <summary>The first of the three stamina items that the player holds, -1 without one.</summary>
    public static int GetPackageHaveStaminiaItem()
    {
        foreach (string key in (ReadOnlySpan<string>)[GlobalConfigKey.GLOBAL_CONFIG_ITEM_STAMINIA1,
            GlobalConfigKey.GLOBAL_CONFIG_ITEM_STAMINIA2,
            GlobalConfigKey.GLOBAL_CONFIG_ITEM_STAMINIA3])
        {
            if (GetMyItemNumber(GlobalConfig.Get(key)) > 0) return GlobalConfig.Get(key);
        }
        return -1;
    }

    public static bool IsItemCanTrade(int in_csvId) => Row<GameData_Trade>(in_csvId) is not null;

    /// <summary>Sorts things in place, by the key given, then by the others from level to kind, then by table id; what has no
    /// unique id goes last. Gives the weight of each thing by unique id.</summary>
    public static Dictionary<long, long> SortItemOrder(List<ProtoData_Item>? mo_itemList, EnumItemSort in_sortType, bool in_asce)
    {
        var weights = new Dictionary<long, long>();
        if (mo_itemList is null) return weights;
        EnumItemSort[] keys = [.. Enum.GetValues<EnumItemSort>().Where(key => key != in_sortType), in_sortType];
        foreach (ProtoData_Item item in mo_itemList.OfType<ProtoData_Item>())
            if (item.itemId >= 1)
                weights.TryAdd(item.itemId, keys.Reverse().Aggregate(0L, (weight, key) => weight * 1000 + ValueOf(item, key)));

        int direction = in_asce ? 1 : -1;
        ProtoData_Item[] sorted = [.. mo_itemList.OrderBy(item => item is not { itemId: >= 1 })
            .ThenBy(item => direction * weights.GetValueOrDefault(item?.itemId ?? 0)).ThenBy(item => direction * item?.cItemId)];
        mo_itemList.Clear();
        mo_itemList.AddRange(sorted);
        return weights;
    }

    static int ValueOf(ProtoData_Item item, EnumItemSort key) => key switch
    {
        EnumItemSort.Type => item.Csv?.itemSortType ?? 0,
        EnumItemSort.Rare => item.Csv?.rare ?? 0,
        EnumItemSort.Star => item.star,
        _ => item.level,
    };
}

/// <summary>What lists of things are sorted by.</summary>
public enum EnumItemSort { Type, Rare, Star, Level }
