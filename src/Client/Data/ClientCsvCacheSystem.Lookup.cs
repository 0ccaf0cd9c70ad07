namespace Kazro.Client.Data;

// What the last refresh of each table left. The indexes belong to the process and survive a restart of the game.
public static partial class ClientCsvCacheSystem
{
    static readonly Dictionary<int, CSV_shop> _dictShop = [];
    static readonly Dictionary<int, CSV_signInLimit> _dictSignInLimit = [];
    static readonly Dictionary<int, CSV_systemOpen> _dictSystemOpen = [];
    static readonly Dictionary<int, CSV_DungeonGain> _dictGain = [];
    static readonly Dictionary<int, CSV_BusinessSeason> _dictBusinessSeason = [];
    static readonly Dictionary<int, CSV_MonthlyCard> _dictMonthlyCard = [];
    static readonly Dictionary<int, CSV_Passport> _dictPassport = [];
    static readonly Dictionary<int, CSV_GachaItem> _dictGachaItem = [];
    static readonly Dictionary<int, CSV_ActivityAccuReward> _dictActivityAccuReward = [];
    static readonly Dictionary<int, CSV_ActivityBoss> _dictActivityBoss = [];
    static readonly Dictionary<int, CSV_ActivitySortReward> _dictActivitySortReward = [];
    static readonly Dictionary<int, CSV_Season> _dictSeason = [];
    static readonly Dictionary<int, CSV_Rank> _dictRank = [];
    static readonly Dictionary<int, CSV_GuildBossReward> _dictGruidBossReward = [];
    static readonly Dictionary<int, List<CSV_DungeonGain>> _dictLevelDungeonGain = [];
    static readonly Dictionary<int, List<CSV_GachaDetail>> _dictGachaDetail = [];
    static readonly Dictionary<int, List<CSV_GachaStage>> _dictGachaStage = [];

    public static CSV_shop? Get_shop(int in_id) => _dictShop.GetValueOrDefault(in_id);
    public static CSV_signInLimit? Get_signInLimit(int in_id) => _dictSignInLimit.GetValueOrDefault(in_id);
    public static CSV_systemOpen? Get_systemOpen(int in_id) => _dictSystemOpen.GetValueOrDefault(in_id);
    public static CSV_DungeonGain? Get_dungeonGain(int in_id) => _dictGain.GetValueOrDefault(in_id);
    public static CSV_BusinessSeason? Get_businessSeason(int in_id) => _dictBusinessSeason.GetValueOrDefault(in_id);
    public static CSV_Passport? Get_passport(int in_id) => _dictPassport.GetValueOrDefault(in_id);
    public static CSV_GachaItem? Get_gachaItem(int in_id) => _dictGachaItem.GetValueOrDefault(in_id);

    /// <param name="in_id">The day.</param>
    public static CSV_MonthlyCard? Get_monthlyCard(int in_id) => _dictMonthlyCard.GetValueOrDefault(in_id);

    public static List<CSV_shop> GetAll_shop() => [.. _dictShop.Values];
    public static List<CSV_signInLimit> GetAll_signInLimit() => [.. _dictSignInLimit.Values];
    public static List<CSV_systemOpen> GetAll_systemOpen() => [.. _dictSystemOpen.Values];
    public static List<CSV_DungeonGain> GetAll_dungeonGain() => [.. _dictGain.Values];
    public static List<CSV_BusinessSeason> GetAll_businessSeason() => [.. _dictBusinessSeason.Values];
    public static List<CSV_MonthlyCard> GetAll_monthlyCard() => [.. _dictMonthlyCard.Values];
    public static List<CSV_Passport> GetAll_possport() => [.. _dictPassport.Values];
    public static List<CSV_GachaItem> GetAll_gachaItem() => [.. _dictGachaItem.Values];
    public static List<CSV_ActivityBoss> GetAll_activityBoss() => [.. _dictActivityBoss.Values];
    public static List<CSV_Season> GetAll_season() => [.. _dictSeason.Values];
    public static List<CSV_Rank> GetAll_rank() => [.. _dictRank.Values];
    public static List<CSV_GuildBossReward> GetAll_guildBossReward() => [.. _dictGruidBossReward.Values];
    public static List<CSV_GachaDetail> GetAll_gachaDetail() => [.. _dictGachaDetail.Values.SelectMany(rows => rows)];
    public static List<CSV_GachaStage> GetAll_gachaStage() => [.. _dictGachaStage.Values.SelectMany(rows => rows)];

    public static List<CSV_GachaItem> GetAll_gachaPoolItem(int in_poolId) =>
        [.. _dictGachaItem.Values.Where(row => row.poolId == in_poolId)];
    public static List<CSV_ActivityAccuReward> GetAll_activityAccuReward(int in_seasonid) =>
        [.. _dictActivityAccuReward.Values.Where(row => row.seasonid == in_seasonid)];
    public static List<CSV_ActivitySortReward> GetAll_activitySortReward(int in_seasonid) =>
        [.. _dictActivitySortReward.Values.Where(row => row.seasonid == in_seasonid)];

    /// <summary>The bonuses of a level in the order of their priority, or none.</summary>
    public static List<CSV_DungeonGain>? GetList_dungeonGainByLevelId(int in_levelId) =>
        _dictLevelDungeonGain.GetValueOrDefault(in_levelId);

    public static List<CSV_GachaDetail> GetAll_gachaDetailByDetailId(int in_detailId) =>
        _dictGachaDetail.GetValueOrDefault(in_detailId) ?? [];

    /// <param name="in_gachaPoolId">The large pool whose stages are wanted.</param>
    public static List<CSV_GachaStage> GetAll_gachaStageByGachaPoolId(int in_gachaPoolId) =>
        _dictGachaStage.GetValueOrDefault(in_gachaPoolId) ?? [];

    /// <summary>Fills the index with the stored rows; the first row of a key holds.</summary>
    static void Index<T>(Dictionary<int, T> index, Func<T, int> key) where T : TableDesc, new()
    {
        index.Clear();
        foreach (T row in Cache.Load<T>()) index.TryAdd(key(row), row);
    }

    /// <summary>Files rows under their keys, each list in ascending order; rows of the same rank keep theirs.</summary>
    static void Group<T>(Dictionary<int, List<T>> lists, IEnumerable<T> rows, Func<T, int> key, Func<T, int> order)
    {
        lists.Clear();
        foreach (IGrouping<int, T> group in rows.GroupBy(key)) lists.Add(group.Key, [.. group.OrderBy(order)]);
    }
}
