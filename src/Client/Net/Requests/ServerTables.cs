namespace Kazro.Client.Net;

/// <summary>Asks whether a table that the server owns is still current; the answer carries the rows when it isn't.</summary>
public abstract class Proto_CSV<TTable> : Proto_Base
{
    public TTable? DATA;

    public static string GetUrl(string table, int version) => BuildUrl("/user/config/check", table, version);
}

/// <summary>A table that the server owns: its version, and its rows when the version has changed.</summary>
public abstract class ProtoData_CSV<TRow>
{
    public int version;
    public TRow[]? gameData;
}

/// <summary>Refreshes the shop table.</summary>
public sealed class Proto_CSV__shop : Proto_CSV<ProtoData_CSV__shop>;

/// <summary>The shop table.</summary>
public sealed class ProtoData_CSV__shop : ProtoData_CSV<ProtoData_CSV__shopData>;

/// <summary>An offer of the shop.</summary>
public sealed class ProtoData_CSV__shopData
{
    public int id, item_id;
    public string attr_list = "";
    public int shop_type, type;
    public string name = "";
    public int amount, pay_item_id, pay_value, sale_value;
    public string discount_info = "";
    public int show_order, sell_flag;
    public string limit = "";
    public int terms_type, terms_value, shop_type_prior;
    public long sale_start_at, sale_end_at;
    public int type_prior;
}

/// <summary>Refreshes the limited sign-ins.</summary>
public sealed class Proto_CSV__signInLimit : Proto_CSV<ProtoData_CSV__signInLimit>;

/// <summary>The limited sign-ins.</summary>
public sealed class ProtoData_CSV__signInLimit : ProtoData_CSV<ProtoData_CSV__signInLimitData>;

/// <summary>A limited sign-in.</summary>
public sealed class ProtoData_CSV__signInLimitData
{
    public int id, type;
    public string name = "", theme_name = "";
    public int pos, show_type, sort, is_continue;
    public long start_date, end_date;
    public int level_limit, offline_days, act_days;
    public string reward_day1 = "", reward_day2 = "", reward_day3 = "", reward_day4 = "", reward_day5 = "",
        reward_day6 = "", reward_day7 = "", reward_day8 = "", reward_day9 = "", reward_day10 = "", reward_day11 = "",
        reward_day12 = "", reward_day13 = "", reward_day14 = "", reward_day15 = "", reward_day16 = "",
        reward_day17 = "", reward_day18 = "", reward_day19 = "", reward_day20 = "";
}

/// <summary>Refreshes the feature unlocks.</summary>
public sealed class Proto_CSV__systemOpen : Proto_CSV<ProtoData_CSV__systemOpen>;

/// <summary>The feature unlocks.</summary>
public sealed class ProtoData_CSV__systemOpen : ProtoData_CSV<ProtoData_CSV__systemOpenData>;

/// <summary>What unlocks a feature.</summary>
public sealed class ProtoData_CSV__systemOpenData
{
    public int id;
    public string desc = "";
    public int type, param;
    public string close_notify = "", close_brief = "";
}

/// <summary>Refreshes the level bonus events.</summary>
public sealed class Proto_CSV__dungeonGain : Proto_CSV<ProtoData_CSV__dungeonGain>;

/// <summary>The level bonus events.</summary>
public sealed class ProtoData_CSV__dungeonGain : ProtoData_CSV<ProtoData_CSV__dungeonGainData>;

/// <summary>A bonus on a level.</summary>
public sealed class ProtoData_CSV__dungeonGainData
{
    public int id, level_id, effect_type;
    public string effect_extra_id = "";
    public int effect_result, priority, reward_id1, use_change;
    public string reward_show = "", attribute_change = "", start_date = "", end_date = "", daily_start_date1 = "",
        daily_end_date1 = "";
}

/// <summary>Refreshes the programme seasons.</summary>
public sealed class Proto_CSV__businessSeason : Proto_CSV<ProtoData_CSV__businessSeason>;

/// <summary>The programme seasons.</summary>
public sealed class ProtoData_CSV__businessSeason : ProtoData_CSV<ProtoData_CSV__businessSeasonData>;

/// <summary>A programme season.</summary>
public sealed class ProtoData_CSV__businessSeasonData
{
    public int season_id, season_type, act_id;
    public string desc = "", begin_time = "", end_time = "", icon = "";
}

/// <summary>Refreshes the business configuration.</summary>
public sealed class Proto_CSV__businessGlobalConfig : Proto_CSV<ProtoData_CSV__businessGlobalConfig>;

/// <summary>The business configuration.</summary>
public sealed class ProtoData_CSV__businessGlobalConfig : ProtoData_CSV<ProtoData_CSV__businessGlobalConfigData>;

/// <summary>A configuration value.</summary>
public sealed class ProtoData_CSV__businessGlobalConfigData
{
    public int id;
    public string enum_name = "";
    public int value;
    public string valueStr = "";
}

/// <summary>Refreshes the gacha items.</summary>
public sealed class Proto_CSV__gachaItem : Proto_CSV<ProtoData_CSV__gachaItem>;

/// <summary>The gacha items.</summary>
public sealed class ProtoData_CSV__gachaItem : ProtoData_CSV<ProtoData_CSV__gachaItemData>;

/// <summary>An item of a gacha pool.</summary>
public sealed class ProtoData_CSV__gachaItemData
{
    public int id, poolid, itemid, itemnum, itemstar, itemlevel, rate;
}

/// <summary>Refreshes the gacha texts.</summary>
public sealed class Proto_CSV__gachaDetail : Proto_CSV<ProtoData_CSV__gachaDetail>;

/// <summary>The gacha texts.</summary>
public sealed class ProtoData_CSV__gachaDetail : ProtoData_CSV<ProtoData_CSV__gachaDetailData>;

/// <summary>A text on a gacha pool.</summary>
public sealed class ProtoData_CSV__gachaDetailData
{
    public int id, detail_id, order, type;
    public string title = "", content = "";
}

/// <summary>Refreshes the gacha stages.</summary>
public sealed class Proto_CSV__gachaStage : Proto_CSV<ProtoData_CSV__gachaStage>;

/// <summary>The gacha stages.</summary>
public sealed class ProtoData_CSV__gachaStage : ProtoData_CSV<ProtoData_CSV__gachaStageData>;

/// <summary>A stage of a gacha pool.</summary>
public sealed class ProtoData_CSV__gachaStageData
{
    public int id;
    public string name = "", desc = "";
    public int biggachapoolid, stageid, gachapoolid, count;
}

/// <summary>Refreshes the month-card rewards.</summary>
public sealed class Proto_CSV__monthlyCard : Proto_CSV<ProtoData_CSV__monthlyCard>;

/// <summary>The month-card rewards.</summary>
public sealed class ProtoData_CSV__monthlyCard : ProtoData_CSV<ProtoData_CSV__monthlyCardData>;

/// <summary>A day's reward of the month card.</summary>
public sealed class ProtoData_CSV__monthlyCardData
{
    public int day, item_id, num, star, level;
}

/// <summary>Refreshes the season pass.</summary>
public sealed class Proto_CSV__passport : Proto_CSV<ProtoData_CSV__passport>;

/// <summary>The season pass.</summary>
public sealed class ProtoData_CSV__passport : ProtoData_CSV<ProtoData_CSV__passportData>;

/// <summary>A level of the season pass.</summary>
public sealed class ProtoData_CSV__passportData
{
    public int id, season_id, level, exp;
    public string reward = "", better_reward = "", buy_level = "";
}

/// <summary>Refreshes the accumulated-score rewards.</summary>
public sealed class Proto_CSV__activityAccuReward : Proto_CSV<ProtoData_CSV__activityAccuReward>;

/// <summary>The accumulated-score rewards.</summary>
public sealed class ProtoData_CSV__activityAccuReward : ProtoData_CSV<ProtoData_CSV__activityAccuRewardData>;

/// <summary>The reward for a score.</summary>
public sealed class ProtoData_CSV__activityAccuRewardData
{
    public int id, seasonid, score;
    public string mail_itemlist = "";
}

/// <summary>Refreshes the activity bosses.</summary>
public sealed class Proto_CSV__activityBoss : Proto_CSV<ProtoData_CSV__activityBoss>;

/// <summary>The activity bosses.</summary>
public sealed class ProtoData_CSV__activityBoss : ProtoData_CSV<ProtoData_CSV__activityBossData>;

/// <summary>A boss of an activity.</summary>
public sealed class ProtoData_CSV__activityBossData
{
    public int id;
    public string name = "", desc = "";
    public int bossblood, param, actid;
}

/// <summary>Refreshes the ranking rewards.</summary>
public sealed class Proto_CSV__activitySortReward : Proto_CSV<ProtoData_CSV__activitySortReward>;

/// <summary>The ranking rewards.</summary>
public sealed class ProtoData_CSV__activitySortReward : ProtoData_CSV<ProtoData_CSV__activitySortRewardData>;

/// <summary>The reward for a range of places.</summary>
public sealed class ProtoData_CSV__activitySortRewardData
{
    public int id, seasonid, rank_range_begin, rank_range_end;
    public string mail_sender = "", mail_title = "", mail_content = "", mail_itemlist = "";
}

/// <summary>Refreshes the activity seasons.</summary>
public sealed class Proto_CSV__season : Proto_CSV<ProtoData_CSV__season>;

/// <summary>The activity seasons.</summary>
public sealed class ProtoData_CSV__season : ProtoData_CSV<ProtoData_CSV__seasonData>;

/// <summary>An activity season.</summary>
public sealed class ProtoData_CSV__seasonData
{
    public int season_id, season_type, act_id;
    public string desc = "";
    public long begin_time, end_time;
    public int itemid, itemnum;
}

/// <summary>Refreshes the rankings.</summary>
public sealed class Proto_CSV__rank : Proto_CSV<ProtoData_CSV__rank>;

/// <summary>The rankings.</summary>
public sealed class ProtoData_CSV__rank : ProtoData_CSV<ProtoData_CSV__rankData>;

/// <summary>A ranking.</summary>
public sealed class ProtoData_CSV__rankData
{
    public int id, type;
    public string name = "";
    public int open;
}

/// <summary>Refreshes the guild-boss rewards.</summary>
public sealed class Proto_CSV__guildBossReward : Proto_CSV<ProtoData_CSV__guildBossReward>;

/// <summary>The guild-boss rewards.</summary>
public sealed class ProtoData_CSV__guildBossReward : ProtoData_CSV<ProtoData_CSV__guildBossRewardData>;

/// <summary>The reward for a range of places against a guild boss.</summary>
public sealed class ProtoData_CSV__guildBossRewardData
{
    public int boss_id;
    public string type = "";
    public int range_begin, range_end;
    public string mail_itemlist = "";
}

/// <summary>An item of an accumulated-score reward.</summary>
public sealed class ProtoData_CSV__activityAccuRewardItemData
{
    public int type, item_id, item_num, star, level;
}

/// <summary>An item of a ranking reward.</summary>
public sealed class ProtoData_CSV__activitySortRewardItemData
{
    public int type, item_id, item_num, star, level;
}
