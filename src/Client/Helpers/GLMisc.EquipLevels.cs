namespace Kazro.Client.Helpers;

// Levels, stars and sets of equipment.
public static partial class GLMisc
{
    /// <summary>The place of things that can't be worn.</summary>
    const int NoPosition = 6;

    /// <summary>Where a thing is worn, from 0; 6 for nowhere.</summary>
    public static int GetEquipPosition_client(long in_equipId) =>
        FirstLevel(GetItemCsvId(in_equipId))?.positionId - 1 ?? NoPosition;

    /// <summary>Whether a thing fits a place; the last two take each other's.</summary>
    public static bool IsEquipMatchPosition(long in_equipId, int in_equipPos)
    {
        int position = GetEquipPosition_client(in_equipId);
        return position == in_equipPos || (position, in_equipPos) is (4, 5) or (5, 4);
    }

    /// <summary>The same place counted from 1; 0 for nowhere.</summary>
    public static int GetEquipCsvPosition(int in_itemCsvId) => FirstLevel(in_itemCsvId)?.positionId ?? 0;

    /// <summary>The buddies that a thing is made for.</summary>
    public static List<int> GetEquipBuddyId(int in_itemCsvId) => ParseIntFromStr(FirstLevel(in_itemCsvId)?.buddyId, '|');

    public static GameData_Equip? GetEquipLevel(ProtoData_Item? in_item) =>
        in_item is null ? null : GetEquipLevel(in_item.cItemId, in_item.level);
    public static GameData_Equip? GetEquipLevel(int csvid, int in_itemLevel) =>
        _dictEquipLevel.Of(csvid)?.Find(row => row.level == in_itemLevel);
    public static GameData_EquipStar? GetEquipStar(ProtoData_Item? in_item) =>
        in_item is null ? null : GetEquipStar(in_item.cItemId, in_item.star);
    public static GameData_EquipStar? GetEquipStar(int csvid, int in_star) =>
        _dictEquipStar.Of(csvid)?.Find(row => row.star == in_star);

    public static int GetEquipMaxLevelOfStar(ProtoData_Item? in_item) =>
        in_item is null ? 1 : GetEquipMaxLevelOfStar(in_item.cItemId, in_item.star);
    public static int GetEquipMaxLevelOfStar(int in_itemId, int in_star) =>
        Math.Max(1, _dictEquipLevel.Of(in_itemId)?.FindLast(row => row.star == in_star)?.level ?? 1);

    public static int getEquip2SuitId(long in_equipId) => FirstLevel(GetItemCsvId(in_equipId))?.suit2Id ?? 0;
    public static int getEquip4SuitId(long in_equipId) => FirstLevel(GetItemCsvId(in_equipId))?.suit4Id ?? 0;

    /// <summary>The bonuses of sets of which two, or four, pieces are worn.</summary>
    public static List<GameData_EquipSuit> GetEquipSuit(IEnumerable<long> in_wearEquip, bool in_snedSuitMsg)
    {
        var suits = new List<GameData_EquipSuit>();
        foreach (var pieces in in_wearEquip.Where(uid => uid != 0)
            .GroupBy(uid => (Two: getEquip2SuitId(uid), Four: getEquip4SuitId(uid))))
        {
            Add(pieces.Key.Two, 2);
            Add(pieces.Key.Four, 4);

            void Add(int suitId, int needed)
            {
                if (pieces.Count() < needed || Row<GameData_EquipSuit>(suitId) is not { } suit || suits.Contains(suit)) return;
                suits.Add(suit);
                if (in_snedSuitMsg) Signals.Find<Signal_Equip__suitWear>()?.Invoke(needed);
            }
        }
        return suits;
    }

    /// <summary>What the next star takes: item, amount and star of each material.</summary>
    public static List<VecInt3> GetNeedsOfUpgradeStar(ProtoData_Item? in_item, bool in_includeSpec)
    {
        var needs = new List<VecInt3>();
        if (GetEquipStar(in_item) is not { } row) return needs;
        for (int i = 0; i < row.costItemId.Length; i++)
            if (row.costItemId[i] != 0) needs.Add(new VecInt3(row.costItemId[i], row.costItemNum[i], row.costItemStar[i]));
        if (in_includeSpec) needs.Add(new VecInt3(row.costSpecItemId, row.costSpecItemNum, row.costSpecItemStar));
        return needs;
    }

    /// <summary>How many levels a thing gains with so much more experience.</summary>
    public static int GetEquipCanUpgradeLevel(ProtoData_Item? in_item, int in_addExp)
    {
        if (GetEquipLevel(in_item) is not { } row) return 0;
        int gain = 0;
        for (long exp = (long)in_item!.curexp + in_addExp;
            exp >= row.levelUpExp && GetEquipLevel(in_item.cItemId, row.level + 1) is { } next; row = next)
        {
            exp -= row.levelUpExp;
            gain++;
        }
        return gain;
    }

    // The levels of a core, a gem or a force item, ascending; a single one by its number, from 1.
    public static List<GameData_EquipCoreLevel> GetLevelDataOfEquipCore(int in_coreItemCsvId) =>
        [.. _dictItemCoreLevel.Of(in_coreItemCsvId) ?? []];
    public static List<GameData_EquipGemLevel> GetLevelDataOfEquipGem(int in_gemItemCsvId) =>
        [.. _dictItemGemLevel.Of(in_gemItemCsvId) ?? []];
    public static List<GameData_EquipForceLevel> GetLevelDataOfEquipForce(int in_forceItemCsvId) =>
        [.. _dictItemForceLevel.Of(in_forceItemCsvId) ?? []];
    public static GameData_EquipCoreLevel? GetEquipCoreLevelData(int in_coreItemCsvId, int in_level) =>
        _dictItemCoreLevel.Of(in_coreItemCsvId)?.ElementAtOrDefault(in_level - 1);
    public static GameData_EquipGemLevel? GetEquipGemLevelData(int in_gemItemCsvId, int in_level) =>
        _dictItemGemLevel.Of(in_gemItemCsvId)?.ElementAtOrDefault(in_level - 1);
    public static GameData_EquipForceLevel? GetEquipForceLevelData(int in_forceItemCsvId, int in_level) =>
        _dictItemForceLevel.Of(in_forceItemCsvId)?.ElementAtOrDefault(in_level - 1);

    /// <summary>What gems of a kind can have, by attribute.</summary>
    public static List<GameData_EquipGem>? GetGemAttrByType(int in_type) => _dictEquipGem.Of(in_type);

    /// <summary>How far a core can rise before it has to be broken through again.</summary>
    public static int GetEquipCoreLevelBreakLimit(int in_coreItemCsvId, int in_level)
    {
        if (GetEquipCoreLevelData(in_coreItemCsvId, in_level) is not { } now) return in_level;
        List<GameData_EquipCoreLevel> rows = _dictItemCoreLevel.Of(in_coreItemCsvId)!;
        int limit = in_level;
        for (int i = in_level; i < rows.Count && rows[i].breakLevel == now.breakLevel; i++) limit = rows[i].level;
        return limit;
    }

    static GameData_Equip? FirstLevel(int itemCsvId) => GetEquipLevel(itemCsvId, 1);
}
