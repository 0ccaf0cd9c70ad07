/*
 * Builds the in-memory lookups that the class's other methods use to find configuration rows by
 * something other than their own ID. Init empties and refills these shared static collections from
 * the tables in DataHub, and the small helpers below it do the work: Index keeps one row per key,
 * Group gathers the rows that share a key. Until Init has run the collections are empty, so
 * lookups such as the rank challenges or co-op levels find nothing.
 */
namespace Kazro.Client.Helpers;

// Rows of the configuration tables by what they belong to, made at each sign-in.
public static partial class GLMisc
{
    /// <summary>
    /// Keyed by character and level together, so a lookup needs both numbers.
    /// </summary>
    static readonly Dictionary<(int Character, int Level), GameData_CharacterLevel> _dictCharLvCsv = [];
    static readonly Dictionary<int, GameData_EquipCore> _dictItemCore = [];
    static readonly Dictionary<int, GameData_EquipForce> _dictItemForce = [];
    static readonly RowGroups<GameData_EquipCoreLevel> _dictItemCoreLevel = [];
    static readonly RowGroups<GameData_EquipGemLevel> _dictItemGemLevel = [];
    static readonly RowGroups<GameData_EquipForceLevel> _dictItemForceLevel = [];
    static readonly RowGroups<GameData_EquipGem> _dictEquipGem = [];
    static readonly RowGroups<GameData_Equip> _dictEquipLevel = [];
    static readonly RowGroups<GameData_EquipStar> _dictEquipStar = [];
    static readonly RowGroups<GameData_BuddyAwaken> _dictBuddyAwaken = [];
    static readonly RowGroups<GameData_BuddyExp> _dictBuddyExp = [];
    static readonly RowGroups<GameData_SkillLevel> _dictSkillLevel = [];
    static readonly RowGroups<GameData_ClearanceChallenge> _dictClearanceChallenge = [];
    static readonly RowGroups<GameData_BusinessUI> _dictBusinessUI = [];
    static readonly RowGroups<GameData_BusinessTaskReward> _dictBusinessTaskReward = [];
    static readonly RowGroups<GameData_LongLevelReward> _dictLongLevelReward = [];
    static readonly RowGroups<GameData_LongLevelTutorial> _dictLongLevelDesign = [];
    static readonly RowGroups<GameData_Level> _dictGVELevel = [];

    public static void Init()
    {
        // AddDictItemId keeps the first unique id it meets for a table id, so ids left from an
        // earlier sign-in would win over new ones. Items must be registered after this call, or it
        // wipes them.
        ClearDictItemId();
        _dictInterval.Clear();
        _dictPortrait.Clear();
        _dictFrame.Clear();
        Index(_dictCharLvCsv, row => (row.characterID, row.level));
        Index(_dictItemCore, row => row.itemId);
        Index(_dictItemForce, row => row.itemId);
        Group(_dictItemCoreLevel, row => row.itemId, row => row.level);
        Group(_dictItemGemLevel, row => row.itemId, row => row.level);
        Group(_dictItemForceLevel, row => row.itemId, row => row.level);
        // Gems with odds below 1 are left out, so nobody finds them through this lookup.
        Group(_dictEquipGem, row => row.type, row => row.attributeType, row => row.odds >= 1);
        Group(_dictEquipLevel, row => row.itemId, row => row.level);
        Group(_dictEquipStar, row => row.itemId, row => row.star);
        Group(_dictClearanceChallenge, row => row.openLevel, row => row.ID);
        Group(_dictBusinessUI, row => row.seasonId, row => row.pos);
        Group(_dictBusinessTaskReward, row => row.seasonId, row => row.days);
        Group(_dictLongLevelReward, row => row.levelId, row => row.ID);
        Group(_dictLongLevelDesign, row => row.levelId, row => row.ID);
        // Levels whose gveType is 0 are left out, so the lookup holds only co-op levels.
        Group(_dictGVELevel, row => row.gveType, row => row.difficulty, row => row.gveType != 0);
        IndexSkins();
        IndexClasses();
        Group(_dictBuddyAwaken, row => row.buddyID, row => row.level);
        Group(_dictBuddyExp, row => row.buddyID, row => row.level);
        Group(_dictSkillLevel, row => row.skillId, row => row.skillLevel);
        IndexTasks();
        IndexTales();
    }

    // The first row of a key stays.
    static void Index<TKey, T>(Dictionary<TKey, T> index, Func<T, TKey> key) where TKey : notnull where T : class, DataBase, new()
    {
        // Without this, TryAdd would keep the rows of the previous fill.
        index.Clear();
        foreach (T row in Rows<T>()) index.TryAdd(key(row), row);
    }

    /// <summary>
    /// A null filter takes the whole table. Where only reads the shared list, so filtering leaves
    /// it unchanged.
    /// </summary>
    static void Group<T>(RowGroups<T> groups, Func<T, int> key, Func<T, int> order, Func<T, bool>? belongs = null)
        where T : class, DataBase, new() =>
        groups.Fill(belongs is null ? Rows<T>() : Rows<T>().Where(belongs), key, order);

    /// <summary>A table's rows. The list is everybody's: it isn't to be changed.</summary>
    static List<T> Rows<T>() where T : class, DataBase, new()
    {
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        return rows;
    }

    /// <summary>
    /// Null when the table has no such ID, which callers test for or pass over with a fallback.
    /// </summary>
    static T? Row<T>(int id) where T : class, DataBase, new() => Singleton<DataHub>.Get().GetData<T>(id);
}
