/*
 * Lists the columns of each table as one string of names with single blanks between them, in two
 * dictionaries keyed by table name. Which dictionary a table stands in decides what IsVersioned
 * answers; Of looks in both and hands out the names as an array, in the order written here. The
 * mark ":text" stays on the names, so whoever calls Of has to take it off and choose the type by
 * it. Long runs of numbered columns are put together by Numbered while the dictionaries are
 * filled.
 */
namespace Kazro.Server;

/// <summary>The columns of the server's tables, named as on the wire. Columns are whole numbers unless marked ":text".</summary>
static class ServerColumns
{
    /// <summary>Sent to the client table by table, whenever its copy has another version.</summary>
    static readonly Dictionary<string, string> Versioned = new()
    {
        ["ShopItem"] = "id item_id attr_list:text shop_type type name:text amount pay_item_id pay_value sale_value discount_info:text show_order "
            + "sell_flag limit:text terms_type terms_value shop_type_prior sale_start_at sale_end_at type_prior period",
        ["SigninLimit"] = "id type name:text theme_name:text pos show_type sort is_continue start_date end_date level_limit offline_days act_days "
            + Numbered("reward_day", 20),
        ["SystemOpen"] = "id desc:text type param close_notify:text close_brief:text",
        ["LevelEffect"] =
            "id level_id effect_type effect_extra_id:text effect_result priority reward_id1 use_change reward_show:text attribute_change:text "
                + "start_date:text end_date:text daily_start_date1:text daily_end_date1:text",
        ["BusinessSeason"] = "season_id season_type act_id desc:text begin_time:text end_time:text icon:text",
        ["BusinessGlobalConf"] = "id enum_name:text value valueStr:text",
        ["MonthlyCard"] = "day item_id num star level",
        ["Passport"] = "id season_id level exp reward:text better_reward:text buy_level:text",
        ["GachaItem"] = "id poolid itemid itemnum itemstar itemlevel rate",
        ["GachaDetail"] = "id detail_id order type title:text content:text",
        ["GachaStage"] = "id name:text desc:text biggachapoolid stageid gachapoolid count",
        ["ActivityAccuReward"] = "id seasonid score mail_itemlist:text",
        ["ActivityBoss"] = "id name:text desc:text bossblood param actid",
        ["ActivitySortReward"] = "id seasonid rank_range_begin rank_range_end mail_sender:text mail_title:text mail_content:text mail_itemlist:text",
        ["Season"] = "season_id season_type act_id desc:text begin_time end_time itemid itemnum",
        ["SortConfig"] = "id type name:text open",
        ["BossFight"] = "actid boss_id health strikers blow",
        ["XbossReward"] = "boss_id type:text range_begin range_end mail_itemlist:text",
    };

    /// <summary>
    /// Tables for which IsVersioned answers false. A table belongs in just one of the two
    /// dictionaries: Of asks Versioned first, so a second entry here would go unread. Within one
    /// dictionary a repeated name raises no error either, since this form of initializer assigns by
    /// key and the later entry replaces the earlier.
    /// </summary>
    static readonly Dictionary<string, string> Others = new()
    {
        // Sent inside the answers of their features.
        ["Portrait"] = "id type res:text def sort name:text desc:text",
        ["Business"] = "id show_type cond_type cond_id cond_val:text name:text reward_type start_date end_date show_date:text " + Numbered("reward_", 16)
            + " prior desc:text desc1:text icon_name:text gotoUI:text closed icon_menu:text icon_preview:text",
        ["Activity"] = "act_id type sort task_type icon_name:text is_show group_type min_player max_player name:text desc:text desc_brief:text "
            + "reward_desc:text start_date end_date total_limit week_limit day_limit week_n:text daily_start_date1:text daily_end_date1:text "
            + "daily_start_date2:text daily_end_date2:text level_limit item_id1 item_num1 item_id2 item_num2 item_id3 item_num3 level_id tab_type "
            + "reopen seasonid",
        ["GachaPool"] = "id type stage_type name:text desc:text icon_name:text icon_sub_name:text start_date end_date one_lottery_id1 "
            + "one_lottery_itemid one_lottery_itemnum ten_lottery_itemid ten_lottery_itemnum free_itemid free_itemnum poolpriority detail_id period",
        ["SignIn"] = "day itemid itemnum star level",
        ["GuildShop"] = "id item_id attr_list:text shop_type shop_type_prior type name:text amount pay_item_id pay_value sale_value discount_info:text "
            + "show_order sell_flag limit:text terms_type sale_start_at:text sale_end_at:text",
        ["RandomPlay"] = "worldId positionId id levelId cItemId itemNum",

        // Stay on the server.
        ["Start"] = "kind:text id num star level",
        ["Mail"] = "id occasion:text title:text content:text sender_name:text itemlist:text read_display",
        ["GachaRule"] = "id poolid type count rare item_type name:text",
        ["Crowd"] = "name:text",
        ["Gift"] = "id itemlist:text grants:text days",
        ["StoryGift"] = "kind:text id step",
        ["ExchangeCode"] = "code:text itemlist:text",
        ["CityPath"] = "worldId x:text y:text z:text",
        ["Broadcast"] = "occasion:text text:text runs",
        ["CitizenGuild"] = "name:text icon:text lvl exp score note:text members:text portraits:text",
        ["CitizenLine"] = "occasion:text hears:text text:text",
        ["Citizen"] = "name:text disposition sex buddyid others:text level portrait box lines:text",
    };

    /// <summary>
    /// "day item_id num star level" becomes an array of five names. Split cuts at each single
    /// blank, so a doubled blank, or one at either end, would yield a column with an empty name;
    /// where strings are joined with +, exactly one blank has to stand at the seam. A table in
    /// neither dictionary ends in a KeyNotFoundException from Others. Each call splits anew, so the
    /// caller may change the array.
    /// </summary>
    public static string[] Of(string table) => (Versioned.GetValueOrDefault(table) ?? Others[table]).Split(' ');

    /// <summary>
    /// False also for a name that is in neither dictionary, so it doesn't tell whether a table
    /// exists.
    /// </summary>
    public static bool IsVersioned(string table) => Versioned.ContainsKey(table);

    /// <summary>
    /// Counts from 1: ("reward_day", 20) gives "reward_day1:text reward_day2:text" and so on up to
    /// "reward_day20:text". There is no blank at either end, so the string around it has to bring
    /// its own. Columns made this way are text.
    /// </summary>
    static string Numbered(string name, int count) => string.Join(' ', Enumerable.Range(1, count).Select(i => name + i + ":text"));
}
