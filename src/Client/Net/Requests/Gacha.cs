namespace Kazro.Client.Net;

/// <summary>The gacha pools.</summary>
public sealed class Proto_Gacha__getPoolList : Proto_Base
{
    public ProtoData_Gacha__getPoolList[]? GACHA_LIST;

    public static string GetUrl() => BuildUrl("/gacha/list");
}

/// <summary>A pool.</summary>
public sealed class ProtoData_Gacha__getPoolList
{
    public int id, type, stage_type;
    public string name = "", desc = "", icon_name = "", icon_sub_name = "";
    /// <summary>Unix milliseconds.</summary>
    public long start_date;
    public long end_date;
    /// <summary>1 when the pool ends.</summary>
    public int flag;
    /// <summary>1 when a single draw becomes free.</summary>
    public int freeflag;
    /// <summary>Seconds until the free draw.</summary>
    public long freeLessTime;
    public int one_lottery_id1, one_lottery_itemid, one_lottery_itemnum, ten_lottery_itemid, ten_lottery_itemnum,
        free_itemid, free_itemnum, poolpriority, detail_id, stagecount;
    public ProtoData_Gacha__lottery_ruleData[]? ruledata;
}

/// <summary>A guarantee rule of a pool.</summary>
public sealed class ProtoData_Gacha__lottery_ruleData
{
    public int id;
    /// <summary>1 once, 4 by steps, else plain.</summary>
    public int type;
    public int totalCount, curCount;
    public string name = "";
}

/// <summary>Draws once or ten times.</summary>
public sealed class Proto_Gacha__lottery : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Gacha__lottery_ruleData[]? RULEDATA;

    public Proto_Gacha__lottery() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/gacha/lotterycard");

    void createForm(int in_poolId, bool in_one)
    {
        AddValue("poolid", in_poolId);
        AddValue("onelottery", in_one ? "1" : "2");
    }
}

/// <summary>A draw that a story scene has fixed onto a pool.</summary>
public sealed class Proto_Gacha__lotterySpecial : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Gacha__lottery_ruleData[]? RULEDATA;

    public Proto_Gacha__lotterySpecial() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/gacha/special_lotterycard");

    void createForm(int in_poolId, bool in_one)
    {
        AddValue("poolid", in_poolId);
        AddValue("onelottery", in_one ? "1" : "2");
    }
}

/// <summary>Whether a pool was drawn from.</summary>
public sealed class Proto_Gacha__poolHistory : Proto_Base
{
    /// <summary>1 when it was.</summary>
    public int FLAG;

    public Proto_Gacha__poolHistory() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/gacha/islotterycard");

    void createForm(int poolid) => AddValue("poolid", poolid);
}
