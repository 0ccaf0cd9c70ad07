namespace Kazro.Client.Net;

/// <summary>The player's daily activity.</summary>
public sealed class Proto_EveryDayTask__info : Proto_Base
{
    public ProtoData_EveryDayTask__info? DATA;

    public static string GetUrl() => BuildUrl("/task/ext/info");
}

/// <summary>Today's activity score and the rewards taken.</summary>
public sealed class ProtoData_EveryDayTask__info
{
    public int[]? daily_rewards, target_rewards;
    public int active_score;
}

/// <summary>Takes the reward of a seven-day target.</summary>
public sealed class Proto_EveryDayTask__get7DayAllCompleteReward : Proto_Base
{
    public ProtoData_EveryDayTask__get7DayAllCompleteReward? DATA;

    public static string GetUrl(int in_day) => BuildUrl("/task/target/reward", in_day);
}

/// <summary>The items gained.</summary>
public sealed class ProtoData_EveryDayTask__get7DayAllCompleteReward
{
    public ProtoData_Item[]? ITEM_LIST;
}

/// <summary>Takes the reward of an activity score.</summary>
public sealed class Proto_EveryDayTask__getActiveReward : Proto_Base
{
    public ProtoData_EveryDayTask__getActiveReward? DATA;

    public static string GetUrl(int score) => BuildUrl("/task/daily/reward", score);
}

/// <summary>The items gained.</summary>
public sealed class ProtoData_EveryDayTask__getActiveReward
{
    public ProtoData_Item[]? ITEM_LIST;
}

/// <summary>The day of a business season and its rewards.</summary>
public sealed class Proto_EveryDayBusinessTask__rewardInfo : Proto_Base
{
    public ProtoData_BusinessTask__rewardInfo? DATA;

    public static string GetUrl(int in_seasonId) => BuildUrl("/business/task/ext", in_seasonId);
}

/// <summary>A business season's day and the rewards taken.</summary>
public sealed class ProtoData_BusinessTask__rewardInfo
{
    public int season_id, days, acquired_at;
    public int[]? reward_list;
}

/// <summary>Takes the reward of a day of a business season.</summary>
public sealed class Proto_EveryDayBusinessTask__getExtReward : Proto_Base
{
    public ProtoData_EveryDayTask__get7DayAllCompleteReward? DATA;

    public static string GetUrl(int in_day, int in_seasonId) => BuildUrl("/business/task/reward", in_day, in_seasonId);
}

/// <summary>The month's sign-in.</summary>
public sealed class Proto_SignIn_GetList : Proto_Base
{
    public ProtoData_SignIn_list? DATA;
    public ProtoData_SignIn_Days[]? CONF_DATA;

    public static string GetUrl() => BuildUrl("/signIn/get");
}

/// <summary>The state of the month's sign-in.</summary>
public sealed class ProtoData_SignIn_list
{
    public int YEAR, MONTH, COUNT;
    /// <summary>0 until signed in today.</summary>
    public int FLAG;
    public int TOTAL;
}

/// <summary>A day's reward.</summary>
public sealed class ProtoData_SignIn_Days
{
    public int day, itemid, itemnum, star, level;
}

/// <summary>Signs in for today.</summary>
public sealed class Proto_SignIn_sign : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public static string GetUrl() => BuildUrl("/signIn/set");
}

/// <summary>The limited sign-ins.</summary>
public sealed class Proto_LimitedSign__info : Proto_Base
{
    public ProtoData_LimitedSign[]? DATA;

    public static string GetUrl() => BuildUrl("/signIn/limit/get");
}

/// <summary>A limited sign-in.</summary>
public sealed class ProtoData_LimitedSign
{
    public int id, count;
    public long last_at, created_at;
    /// <summary>Whether today is open.</summary>
    public bool flag;
}

/// <summary>Signs in for today in a limited sign-in.</summary>
public sealed class Proto_LimitedSign_sign : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl(int in_id) => BuildUrl("/signIn/limit/set", in_id);
}
