using System.Globalization;
using System.Reflection;

namespace Kazro.Client.Data;

/// <summary>
/// The tables that the server owns and changes without a new client. Each is kept in the local database with its version:
/// a refresh sends the version, stores the rows that come back when the server has another one, and builds the table's index
/// anew.
/// </summary>
public static partial class ClientCsvCacheSystem
{
    public const string _NAME_CSV_SHOP = "ShopItem";
    public const string _NAME_CSV_SIGN_IN_LIMIT = "SigninLimit";
    public const string _NAME_CSV_SYSTEM_OPEN = "SystemOpen";
    public const string _NAME_CSV_DUNGEON_GAIN = "LevelEffect";
    public const string _NAME_CSV_BUSINESS_SEASON = "BusinessSeason";
    public const string _NAME_CSV_BUSINESS_GLOBAL_CONF = "BusinessGlobalConf";
    public const string _NAME_CSV_MONTHLY_CARD = "MonthlyCard";
    public const string _NAME_CSV_PASSPORT = "Passport";
    public const string _NAME_CSV_GACHA_ITEM = "GachaItem";
    public const string _NAME_CSV_GACHA_DETAIL = "GachaDetail";
    public const string _NAME_CSV_GACHA_STAGE = "GachaStage";
    public const string _NAME_CSV_ACTIVITY_ACCU_REWARD = "ActivityAccuReward";
    public const string _NAME_CSV_ACTIVITY_BOSS = "ActivityBoss";
    public const string _NAME_CSV_ACTIVITY_SORT_REWARD = "ActivitySortReward";
    public const string _NAME_CSV_SEASON = "Season";
    public const string _NAME_CSV_Rank = "SortConfig";
    public const string _NAME_CSV_GUILD_BOSS_REWARD = "XbossReward";

    static PlayerDataCacheManager Cache => Singleton<PlayerDataCacheManager>.Get();

    public static void Proto_RefreshShopCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__shop, ProtoData_CSV__shop, ProtoData_CSV__shopData, CSV_shop, CSV_Version_shop>(
            _NAME_CSV_SHOP, in_action, in_fromLogin, () => Index(_dictShop, row => row.id), (reply, _) =>
            {
                var row = Copy<CSV_shop>(reply);
                row.mlimit = reply.limit;
                return row;
            });

    public static void Proto_RefreshSignInLimitCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__signInLimit, ProtoData_CSV__signInLimit, ProtoData_CSV__signInLimitData, CSV_signInLimit,
            CSV_Version_signInLimit>(_NAME_CSV_SIGN_IN_LIMIT, in_action, in_fromLogin,
                () => Index(_dictSignInLimit, row => row.id));

    public static void Proto_RefreshSystemOpenCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__systemOpen, ProtoData_CSV__systemOpen, ProtoData_CSV__systemOpenData, CSV_systemOpen,
            CSV_Version_systemOpen>(_NAME_CSV_SYSTEM_OPEN, in_action, in_fromLogin, () => Index(_dictSystemOpen, row => row.id));

    public static void Proto_RefreshDungeonGainCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__dungeonGain, ProtoData_CSV__dungeonGain, ProtoData_CSV__dungeonGainData,
            CSV_DungeonGain, CSV_Version_dungeonGain>(
            _NAME_CSV_DUNGEON_GAIN, in_action, in_fromLogin,
            () =>
            {
                Index(_dictGain, row => row.ID);
                Group(_dictLevelDungeonGain, _dictGain.Values, row => row.levelId, row => row.priorty);
            },
            (reply, _) => new CSV_DungeonGain
            {
                ID = reply.id,
                levelId = reply.level_id,
                strikeType = reply.effect_type,
                strikeId = reply.effect_extra_id,
                gainType = reply.effect_result,
                priorty = reply.priority,
                rewardId = reply.reward_id1,
                costDecrease = reply.use_change,
                rewardShow = reply.reward_show,
                attrIncrease = reply.attribute_change,
                startDate = reply.start_date,
                endDate = reply.end_date,
                startTime = reply.daily_start_date1,
                endTime = reply.daily_end_date1,
            });

    public static void Proto_RefreshBusinessSeasonCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__businessSeason, ProtoData_CSV__businessSeason, ProtoData_CSV__businessSeasonData, CSV_BusinessSeason,
            CSV_Version_businessSeason>(
            _NAME_CSV_BUSINESS_SEASON, in_action, in_fromLogin,
            () => Index(_dictBusinessSeason, row => row.ID), (reply, _) => new CSV_BusinessSeason
            {
                ID = reply.season_id,
                seasonType = reply.season_type,
                actId = reply.act_id,
                desc = reply.desc,
                beginTime = reply.begin_time,
                endTime = reply.end_time,
                icon = reply.icon,
            });

    /// <summary>These rows have no index: they override the packaged tuning values.</summary>
    public static void Proto_RefreshBussinessGlobalConfigCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__businessGlobalConfig, ProtoData_CSV__businessGlobalConfig, ProtoData_CSV__businessGlobalConfigData,
            CSV_BusinessGlobalConf,
            CSV_Version_businessGlobalConf>(
            _NAME_CSV_BUSINESS_GLOBAL_CONF, in_action, in_fromLogin,
            () => GlobalConfig.Refresh(Cache.Load<CSV_BusinessGlobalConf>()), (reply, _) =>
            {
                var row = Copy<CSV_BusinessGlobalConf>(reply);
                row.mvalue = reply.value;
                return row;
            });

    public static void Proto_RefreshMonthlyCardCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__monthlyCard, ProtoData_CSV__monthlyCard, ProtoData_CSV__monthlyCardData, CSV_MonthlyCard,
            CSV_Version_monthlyCard>(_NAME_CSV_MONTHLY_CARD, in_action, in_fromLogin,
                () => Index(_dictMonthlyCard, row => row.day));

    public static void Proto_RefreshPassportCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__passport, ProtoData_CSV__passport, ProtoData_CSV__passportData, CSV_Passport, CSV_Version_passport>(
            _NAME_CSV_PASSPORT, in_action, in_fromLogin, () => Index(_dictPassport, row => row.id));

    public static void Proto_RefreshGachaItemCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__gachaItem, ProtoData_CSV__gachaItem, ProtoData_CSV__gachaItemData, CSV_GachaItem,
            CSV_Version_gachaItem>(_NAME_CSV_GACHA_ITEM, in_action, in_fromLogin, () => Index(_dictGachaItem, row => row.ID),
                (reply, _) => ToGachaItem(reply));

    public static void Proto_RefreshGachaDetailCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__gachaDetail, ProtoData_CSV__gachaDetail, ProtoData_CSV__gachaDetailData,
            CSV_GachaDetail, CSV_Version_gachaDetail>(
            _NAME_CSV_GACHA_DETAIL, in_action, in_fromLogin, () =>
                Group(_dictGachaDetail, Cache.Load<CSV_GachaDetail>(), row => row.detailId, row => row.entryOrder),
            (reply, _) => new CSV_GachaDetail
            {
                ID = reply.id,
                detailId = reply.detail_id,
                entryOrder = reply.order,
                type = reply.type,
                title = reply.title,
                content = reply.content,
            });

    public static void Proto_RefreshGachaStageCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__gachaStage, ProtoData_CSV__gachaStage, ProtoData_CSV__gachaStageData,
            CSV_GachaStage, CSV_Version_gachaStage>(
            _NAME_CSV_GACHA_STAGE, in_action, in_fromLogin,
            () => Group(_dictGachaStage, Cache.Load<CSV_GachaStage>(), row => row.groupId, row => row.stageId),
            (reply, _) => new CSV_GachaStage
            {
                ID = reply.id,
                name = reply.name,
                desc = reply.desc,
                groupId = reply.biggachapoolid,
                stageId = reply.stageid,
                poolId = reply.gachapoolid,
                count = reply.count,
            });

    public static void Proto_RefreshActivityAccuRewardCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__activityAccuReward, ProtoData_CSV__activityAccuReward, ProtoData_CSV__activityAccuRewardData,
            CSV_ActivityAccuReward, CSV_Version_activityAccuReward>(_NAME_CSV_ACTIVITY_ACCU_REWARD, in_action, in_fromLogin,
                () => Index(_dictActivityAccuReward, row => row.id));

    public static void Proto_RefreshActivityBossCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__activityBoss, ProtoData_CSV__activityBoss, ProtoData_CSV__activityBossData, CSV_ActivityBoss,
            CSV_Version_activityBoss>(_NAME_CSV_ACTIVITY_BOSS, in_action, in_fromLogin,
                () => Index(_dictActivityBoss, row => row.id));

    public static void Proto_RefreshActivitySortRewardCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__activitySortReward, ProtoData_CSV__activitySortReward, ProtoData_CSV__activitySortRewardData,
            CSV_ActivitySortReward, CSV_Version_activitySortReward>(_NAME_CSV_ACTIVITY_SORT_REWARD, in_action, in_fromLogin,
                () => Index(_dictActivitySortReward, row => row.id));

    public static void Proto_RefreshSeasonCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__season, ProtoData_CSV__season, ProtoData_CSV__seasonData, CSV_Season, CSV_Version_season>(
            _NAME_CSV_SEASON, in_action, in_fromLogin, () => Index(_dictSeason, row => row.season_id));

    public static void Proto_RefreshRankCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__rank, ProtoData_CSV__rank, ProtoData_CSV__rankData, CSV_Rank, CSV_Version_rank>(
            _NAME_CSV_Rank, in_action, in_fromLogin, () => Index(_dictRank, row => row.id));

    /// <summary>The server's rows carry no id: their position, from 1, is it.</summary>
    public static void Proto_RefreshGuildBossRewardCsv(Action? in_action, bool in_fromLogin) =>
        Refresh<Proto_CSV__guildBossReward, ProtoData_CSV__guildBossReward,
            ProtoData_CSV__guildBossRewardData, CSV_GuildBossReward,
            CSV_Version_guildBossReward>(
            _NAME_CSV_GUILD_BOSS_REWARD, in_action, in_fromLogin,
            () => Index(_dictGruidBossReward, row => row.id), (reply, position) =>
            {
                var row = Copy<CSV_GuildBossReward>(reply);
                row.id = position;
                return row;
            });

    /// <param name="convert">Makes the row to keep from a row and its position, or none; without it the fields of the same names
    /// are taken.</param>
    static void Refresh<TProto, TTable, TReply, TRow,
        TVersion>(string table, Action? in_action, bool in_fromLogin, Action index, Func<TReply, int, TRow?>? convert = null)
        where TProto : Proto_CSV<TTable>, new()
        where TTable : ProtoData_CSV<TReply>
        where TReply : class
        where TRow : class, TableDesc, new()
        where TVersion : ServerTableVersion, new()
    {
        int localVersion = Cache.Load<TVersion>().FirstOrDefault()?.version ?? 0;
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<TProto>(Proto_CSV<TTable>.GetUrl(table, localVersion), (body, errorOrResult) =>
            {
                if (body.RESULT != 1)
                {
                    if (in_fromLogin) Signals.Find<Signal_Login__Fail>()?.Invoke(body.RESULT, errorOrResult);
                    else Debug.LogError("Response error: " + errorOrResult);
                    return;
                }
                if (body.DATA is { } data && data.version != localVersion) Store(data);
                index();
                in_action?.Invoke();
            });

        void Store(TTable data)
        {
            // All rows are ready before any is stored, and the version goes with them: a table is never marked current without
            // its rows.
            List<TRow>? rows = data.gameData == null ? null : [.. data.gameData.Select(ToRow).OfType<TRow>()];
            Cache.InTransaction(() =>
            {
                if (rows != null) Cache.Save(rows);
                Cache.Save(new TVersion { version = data.version });
            });
        }

        TRow? ToRow(TReply? reply, int index)
        {
            if (reply == null) return null;
            if (convert == null) return Copy<TRow>(reply);
            return convert(reply, index + 1);
        }
    }

    /// <summary>A row with those fields of the server's that have the same names.</summary>
    internal static TRow Copy<TRow>(object reply) where TRow : new()
    {
        var row = new TRow();
        foreach (FieldInfo field in typeof(TRow).GetFields())
            if (reply.GetType().GetField(field.Name) is { } source) field.SetValue(row, source.GetValue(reply));
        return row;
    }

    static CSV_GachaItem? ToGachaItem(ProtoData_CSV__gachaItemData reply)
    {
        DataHub hub = Singleton<DataHub>.Get();
        GameData_Item? item = hub.GetData<GameData_Item>(reply.itemid);
        if (item == null) return null;
        int rare = item.rare;
        if ((EnumItemType)item.itemType is EnumItemType.ShardBuddy or EnumItemType.BuddyItem
            && hub.GetData<GameData_ItemEffect>(item.ID) is { } effect
            && !int.TryParse(effect.ext, CultureInfo.InvariantCulture, out rare) && effect.ext.Length > 0)
        {
            Debug.LogError($"GameData_ItemEffect {effect.ID}: ext is no number: {effect.ext}");
        }
        return new CSV_GachaItem
        {
            ID = reply.id,
            poolId = reply.poolid,
            itemId = reply.itemid,
            itemNum = reply.itemnum,
            itemStar = reply.itemstar,
            itemLevel = reply.itemlevel,
            itemType = item.itemType,
            gachaType = item.itemGachaType,
            itemRare = rare,
            rate = reply.rate,
        };
    }
}
