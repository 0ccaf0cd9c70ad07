namespace Kazro.Client.Net;

/// <summary>The player's survival season.</summary>
public sealed class Proto_Survival__info : Proto_Base
{
    public ProtoData_Survival__info1? SURVIVAL;
    public ProtoData_Survival__info2? SEASON_CONF;

    public Proto_Survival__info() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/info");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>The player's state.</summary>
public sealed class ProtoData_Survival__info1
{
    public int level, today_count, reset_count;
}

/// <summary>The season.</summary>
public sealed class ProtoData_Survival__info2
{
    public int season_id;
    public string desc = "";
    /// <summary>Milliseconds.</summary>
    public long begin_time;
    public long end_time;
    public int reset_max, daily_max, level_max;
}

/// <summary>The levels that give a reward.</summary>
public sealed class Proto_Survival__rewardInfo : Proto_Base
{
    public int LEVEL;
    /// <summary>Levels that give a reward, and those whose reward was taken.</summary>
    public int[]? REWARD_LEVEL;
    public int[]? GOT_LEVEL;

    public Proto_Survival__rewardInfo() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/getreward");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>Enters the survival activity.</summary>
public sealed class Proto_Survival__participate : Proto_Base
{
    public int lv;

    public Proto_Survival__participate() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/participate");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>Begins a stage.</summary>
public sealed class Proto_Survival__begin : Proto_Base
{
    public Proto_Survival__begin() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/begin");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>Reports how a stage ended.</summary>
public sealed class Proto_Survival__end : Proto_Base
{
    public int LEVEL, CURR_COST;
    public ProtoData_UseItem[]? USE_ITEMLIST;

    public Proto_Survival__end() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/end");

    void createForm(int in_actId, int in_result, int batchNum, int costTime)
    {
        AddValue("actId", in_actId);
        AddValue("result", in_result);
        AddValue("batchNum", batchNum);
        AddValue("costTime", costTime);
    }
}

/// <summary>Takes the reward of a level.</summary>
public sealed class Proto_Survival__getReward : Proto_Base
{
    public ProtoData_Item[]? REWARD;

    public Proto_Survival__getReward() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/doreward");

    void createForm(int in_actId, int in_level)
    {
        AddValue("actId", in_actId);
        AddValue("level", in_level);
    }
}

/// <summary>Begins again from the first level.</summary>
public sealed class Proto_Survival__reset : Proto_Base
{
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public ProtoData_Survival__reset? SURVIVAL;

    public Proto_Survival__reset() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/reset");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>The state after beginning again.</summary>
public sealed class ProtoData_Survival__reset
{
    public int level, reset_count;
}

/// <summary>The survival ranking.</summary>
public sealed class Proto_Survival__rank : Proto_Base
{
    public ProtoData_Survival__rank[]? RANK_LIST;

    public Proto_Survival__rank() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/survival/getrank");

    void createForm(int in_actId) => AddValue("actId", in_actId);
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_Survival__rank
{
    public int user_id;
    public string name = "";
    public int pos, lvl, cost;
}

/// <summary>Takes the reward of a dungeon of a group-risk run.</summary>
public sealed class ProtoData_GroupRisk__getReward : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public ProtoData_GroupRisk__getReward() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/dungeon/getreward");

    void createForm(int in_result, int in_levelId, int in_id)
    {
        AddValue("result", in_result);
        AddValue("levelId", in_levelId);
        AddValue("id", in_id);
    }
}
