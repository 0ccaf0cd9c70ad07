namespace Kazro.Client.Helpers;

// Rows of the configuration tables by what they belong to, made at each sign-in.
public static partial class GLMisc
{
    static readonly Dictionary<int, GameData_EquipCore> _dictItemCore = [];
    static readonly Dictionary<int, GameData_EquipForce> _dictItemForce = [];
    static readonly Dictionary<int, List<GameData_BuddyAwaken>> _dictBuddyAwaken = [];
    static readonly Dictionary<int, List<GameData_BuddyExp>> _dictBuddyExp = [];
    static readonly Dictionary<int, List<GameData_SkillLevel>> _dictSkillLevel = [];

    static readonly Dictionary<int, List<GameData_EquipCoreLevel>> _dictItemCoreLevel = [];

    public static void Init()
    {
        ClearDictItemId();
        _dictPortrait.Clear();
        _dictFrame.Clear();
        Index(_dictItemCore, row => row.itemId);
        Index(_dictItemForce, row => row.itemId);
        Group(_dictItemCoreLevel, row => row.itemId, row => row.level);
        Group(_dictBuddyAwaken, row => row.buddyID, row => row.level);
        Group(_dictBuddyExp, row => row.buddyID, row => row.level);
        Group(_dictSkillLevel, row => row.skillId, row => row.skillLevel);
        IndexTasks();
        IndexTales();
    }

    /// <summary>The buddy's row of an awakening stage, from 1.</summary>
    public static GameData_BuddyAwaken? GetAwakenData(int in_buddyId, int in_awake) =>
        _dictBuddyAwaken.TryGetValue(in_buddyId, out List<GameData_BuddyAwaken>? rows) && in_awake >= 1 && in_awake <= rows.Count ? rows[in_awake - 1] : null;

    // The first row of a key stays.
    static void Index<T>(Dictionary<int, T> index, Func<T, int> key) where T : class, DataBase, new()
    {
        index.Clear();
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        foreach (T row in rows) index.TryAdd(key(row), row);
    }

    static void Group<T>(Dictionary<int, List<T>> groups, Func<T, int> key, Func<T, int> order) where T : class, DataBase, new()
    {
        groups.Clear();
        Singleton<DataHub>.Get().GetDataList(out List<T> rows);
        foreach (T row in rows.OrderBy(order))
        {
            if (!groups.TryGetValue(key(row), out List<T>? group)) groups.Add(key(row), group = []);
            group.Add(row);
        }
    }
}
