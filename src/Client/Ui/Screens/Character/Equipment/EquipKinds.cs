namespace Kazro.Client.Ui;

/// <summary>The two cores that a buddy wears.</summary>
public enum EnumCoreType { Attack = 1, Life }

/// <summary>Triangles hang on the attack core, squares on the life core.</summary>
public enum EnumGemType { Triangle = 1, Square }

/// <summary>The cores and gems in the player's bag, by their kinds.</summary>
static class EquipKinds
{
    /// <summary>The cores of a kind that fit a class, the least first.</summary>
    public static List<ProtoData_Item> Cores(int coreType, int classId) =>
        Sorted(coreType switch
        {
            (int)EnumCoreType.Attack => EnumItemType.CoreAttack,
            (int)EnumCoreType.Life => EnumItemType.CoreLife,
            _ => 0,
        }, item => GLMisc.GetEquipCoreDataOfItemCsvId(item.cItemId)?.classId == classId);

    /// <summary>The gems of a kind, the least first.</summary>
    public static List<ProtoData_Item> Gems(int gemType) =>
        Sorted(gemType switch
        {
            (int)EnumGemType.Triangle => EnumItemType.GemTriangle,
            (int)EnumGemType.Square => EnumItemType.GemSquare,
            _ => 0,
        }, static _ => true);

    /// <summary>0 for what is no gem.</summary>
    public static int GemTypeOf(ProtoData_Item? item) =>
        (EnumItemType?)item?.Csv?.itemType switch
        {
            EnumItemType.GemTriangle => (int)EnumGemType.Triangle,
            EnumItemType.GemSquare => (int)EnumGemType.Square,
            _ => 0
        };

    /// <summary>The number by which the first, second or third slot of gems is addressed.</summary>
    public static int GemPosition(int slot) => GlobalConfig.Get(slot switch
    {
        0 => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION1,
        1 => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION2,
        _ => GlobalConfigKey.GLOBAL_CONFIG_GEM_POSITION3,
    });

    /// <summary>The one before or behind an item in a list, round the ends; none in an empty list.</summary>
    public static ProtoData_Item? Neighbour(List<ProtoData_Item> list, ProtoData_Item? of, int step) =>
        list.Count == 0
            ? null
            : list[(Math.Max(0, list.FindIndex(item => item.itemId == of?.itemId)) + step + list.Count) % list.Count];

    /// <summary>The experience from each level of a core to the next.</summary>
    public static int[] CoreLevelExp(int itemCsvId) =>
        [.. GLMisc.GetLevelDataOfEquipCore(itemCsvId).Select(static row => row.exp)];

    /// <summary>The level that experience leads to, at most a cap, and what is left of it.</summary>
    public static (int Level, int Exp) Grow(int[] levelExp, int level, int exp, int cap)
    {
        for (; level < cap && exp >= levelExp[level - 1]; level++) exp -= levelExp[level - 1];
        return (level, exp);
    }

    public static string CoreTypeText(int coreType) =>
        Localization.Get(coreType == (int)EnumCoreType.Attack
            ? "UI_UI_Character_v2_equipCore__choose__acore"
            : "UI_UI_Character_v2_equipCore__choose__bcore");

    public static string GemTypeText(int gemType) =>
        Localization.Get(gemType == (int)EnumGemType.Square
            ? "UI_UI_Character_v2_equipGem__choose__bgem"
            : "UI_UI_Character_v2_equipGem__choose__agem");

    public static string LevelText(ProtoData_Item item) => Localization.Get("Code_UI__Level") + item.level;

    static List<ProtoData_Item> Sorted(EnumItemType type, Predicate<ProtoData_Item> fits)
    {
        List<ProtoData_Item> items = CharacterPage.Bag.GetItemOfType(type).FindAll(fits);
        GLMisc.SortItemOrder(items, EnumItemSort.Rare, true);
        return items;
    }
}
