namespace Kazro.Client.Net;

/// <summary>The month and the week card.</summary>
public sealed class Proto_MonthCard__info : Proto_Base
{
    public ProtoData_MonthCardData? DATA;

    public static string GetUrl() => BuildUrl("/monthly/info");
}

/// <summary>The month and the week card.</summary>
public sealed class ProtoData_MonthCardData
{
    public ProtoData_MonthCard? monthlyCard;
    public ProtoData_WeekCard? weeklyCard;
}

/// <summary>The month card.</summary>
public sealed class ProtoData_MonthCard
{
    /// <summary>End in server milliseconds.</summary>
    public long expired;
    public int count;
    public long time;
    /// <summary>Whether today's reward waits.</summary>
    public bool flag;
}

/// <summary>The week card.</summary>
public sealed class Proto_WeekCard__info : Proto_Base
{
    public ProtoData_WeekCard? DATA;

    public static string GetUrl() => BuildUrl("/monthly/info");
}

/// <summary>The week card.</summary>
public sealed class ProtoData_WeekCard
{
    /// <summary>End in server milliseconds.</summary>
    public long expired;
    public int count;
    public long time;
    /// <summary>Whether today's reward waits.</summary>
    public bool flag;
}

/// <summary>Takes today's reward of the month card.</summary>
public sealed class Proto_MonthCard__getAward : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl() => BuildUrl("/monthly/card/reward");
}

/// <summary>Takes today's reward of the week card.</summary>
public sealed class Proto_WeekCard__getAward : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl() => BuildUrl("/weekly/card/reward");
}

/// <summary>The season pass.</summary>
public sealed class Proto_SeasonPassCard__info : Proto_Base
{
    public ProtoData_SeasonPassCard__info? DATA;

    public static string GetUrl() => BuildUrl("/passport/get");
}

/// <summary>The season pass and the rewards taken.</summary>
public sealed class ProtoData_SeasonPassCard__info
{
    public int season_id, exp;
    /// <summary>Above 0 with the advanced pass.</summary>
    public int better_reward;
    /// <summary>Rows whose rewards were taken.</summary>
    public int[]? reward_list;
    public int[]? better_list;
}

/// <summary>Takes all rewards reached.</summary>
public sealed class Proto_SeasonPassCard__getAllReward : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl() => BuildUrl("/passport/reward/all");
}

/// <summary>Changes to the advanced pass; answers what that cost.</summary>
public sealed class Proto_SeasonPassCard__upgradeNormal : Proto_Base
{
    public ProtoData_UseItem[]? DATA;

    public static string GetUrl() => BuildUrl("/passport/upgrade");
}

/// <summary>Changes to the advanced pass with extra experience.</summary>
public sealed class Proto_SeasonPassCard__upgradeAdvance : Proto_Base
{
    public ProtoData_SeasonPassCard__upgradeAdvance? DATA;

    public static string GetUrl() => BuildUrl("/passport/upgrade/exp");
}

/// <summary>The pass's new experience and the price.</summary>
public sealed class ProtoData_SeasonPassCard__upgradeAdvance
{
    public int newExp;
    public ProtoData_UseItem[]? usedItemList;
}

/// <summary>Buys a level of the pass.</summary>
public sealed class Proto_SeasonPassCard__buyLevel : Proto_Base
{
    public ProtoData_SeasonPassCard__buyLevel? DATA;

    public static string GetUrl(int in_level) => BuildUrl("/passport/buy/level", in_level);
}

/// <summary>The pass's new experience and the price.</summary>
public sealed class ProtoData_SeasonPassCard__buyLevel
{
    public int newExp;
    public ProtoData_UseItem[]? usedItemList;
}

/// <summary>The growth fund.</summary>
public sealed class ProtoData_GrowthFund__getInfo : Proto_Base
{
    public ProtoData_GrowthFund__info[]? LIST;
    /// <summary>Whether the fund is owned.</summary>
    public bool FLAG;

    public static string GetUrl() => BuildUrl("/business/getFundList");
}

/// <summary>A row of the fund.</summary>
public sealed class ProtoData_GrowthFund__info
{
    public int id;
    /// <summary>0 open, 1 to be taken, 2 taken.</summary>
    public int s;
}

/// <summary>Takes the reward of a fund row.</summary>
public sealed class ProtoData_GrowthFund__getReward : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public ProtoData_GrowthFund__getReward() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/business/receiveFundReward");

    void createForm(int in_id) => AddValue("id", in_id);
}
