namespace Kazro.Client.Net;

/// <summary>The activities.</summary>
public sealed class Proto_Activity_GetList : Proto_Base
{
    public ProtoData_Activity_ActivityData[]? ACTIVITY_LIST;

    public static string GetUrl() => BuildUrl("/activity/list");
}

/// <summary>An activity.</summary>
public sealed class ProtoData_Activity_ActivityData
{
    public int act_id;
    /// <summary>1 level, 2 world boss, 3 survival, 4 group risk, 5 integral.</summary>
    public int type;
    public int sort, task_type;
    public string icon_name = "";
    public int is_show, group_type, min_player, max_player;
    public string name = "", desc = "", desc_brief = "", reward_desc = "";
    /// <summary>Unix seconds.</summary>
    public int start_date;
    public int end_date, total_limit, week_limit, day_limit;
    public string week_n = "";
    /// <summary>Two daily windows; the second may be empty.</summary>
    public string daily_start_date1 = "";
    public string daily_end_date1 = "", daily_start_date2 = "", daily_end_date2 = "";
    public int level_limit, item_id1, item_num1, item_id2, item_num2, item_id3, item_num3, level_id;
    /// <summary>The player's uses so far.</summary>
    public int u_total_limit;
    public int u_week_limit, u_day_limit, tab_type, reopen, seasonid;
}

/// <summary>Enters an activity.</summary>
public sealed class Proto_Activity_Participate : Proto_Base
{
    public ProtoData_Activity_EntryData? ACTIVITY_DATA;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Activity_Participate() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/activity/participate");

    void createForm(int in_actid) => AddValue("actid", in_actid);
}

/// <summary>An entered activity.</summary>
public sealed class ProtoData_Activity_EntryData
{
    /// <summary>1 level, 2 world boss, 3 survival, 4 group risk, 5 integral.</summary>
    public int type;
    public int level_id;
    /// <summary>2 when the activity has ended.</summary>
    public int status;
}

/// <summary>The player's integral season.</summary>
public sealed class Proto_IntegralActivity__data : Proto_Base
{
    public ProtoData_IntegralActivity__data? DATA;

    public Proto_IntegralActivity__data() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/season/get");

    void createForm(int in_actid) => AddValue("actid", in_actid);
}

/// <summary>The player's points and place.</summary>
public sealed class ProtoData_IntegralActivity__data
{
    public int seasonid, sort, score, num;
}

/// <summary>The ranking of the integral season.</summary>
public sealed class Proto_IntegralActivity__rank : Proto_Base
{
    public ProtoData_IntegralActivity__rank[]? LIST;

    public Proto_IntegralActivity__rank() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/season/sort");

    void createForm(int in_actid) => AddValue("actid", in_actid);
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_IntegralActivity__rank
{
    public int sort;
    public string name = "";
    public int score;
}

/// <summary>Buys an addition to the points.</summary>
public sealed class Proto_IntegralActivity__buyItem : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_IntegralActivity__buyItem() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/season/buy");

    void createForm(int in_actid) => AddValue("actid", in_actid);
}

/// <summary>The events, and their table when the version differs.</summary>
public sealed class Proto_business__list : Proto_Base
{
    public ProtoData_business__list? DATA;

    public static string GetUrl(int version) => BuildUrl("/buss/list", version);
}

/// <summary>The player's events and the event table.</summary>
public sealed class ProtoData_business__list
{
    public ProtoData_business__list_userInfo[]? bussInfoList;
    /// <summary>Only when the version differs.</summary>
    public ProtoData_business__list_csvInfo? gameData;
}

/// <summary>The player's state in an event.</summary>
public sealed class ProtoData_business__list_userInfo
{
    public int buss_id, cond_val;
    /// <summary>Goals whose rewards were taken.</summary>
    public int[]? reward_flag;
}

/// <summary>The event table.</summary>
public sealed class ProtoData_business__list_csvInfo
{
    public int version;
    public ProtoData_business__list_csvInfo_csv[]? config;
}

/// <summary>A row of the event table.</summary>
public sealed class ProtoData_business__list_csvInfo_csv
{
    public int id, show_type, cond_type, cond_id;
    public string cond_val = "", name = "";
    public int reward_type;
    public long start_date, end_date;
    public string show_date = "", reward_1 = "", reward_2 = "", reward_3 = "", reward_4 = "", reward_5 = "",
        reward_6 = "", reward_7 = "", reward_8 = "", reward_9 = "", reward_10 = "", reward_11 = "", reward_12 = "",
        reward_13 = "", reward_14 = "", reward_15 = "", reward_16 = "";
    public int prior;
    public string desc = "", desc1 = "", icon_name = "", gotoUI = "";
    public int closed;
    public string icon_menu = "", icon_preview = "";
}

/// <summary>Takes a reward of an event.</summary>
public sealed class Proto_business__getReward : Proto_Base
{
    public ProtoData_business__getReward? DATA;

    public static string GetUrl(int eventId, int rewardLevel) =>
        BuildUrl("/buss/reward", eventId, rewardLevel);
}

/// <summary>The items gained.</summary>
public sealed class ProtoData_business__getReward
{
    public ProtoData_Item[]? getItemList;
}
