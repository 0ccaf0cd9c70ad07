namespace Kazro.Client.Net;

/// <summary>The player's rank and its tests.</summary>
public sealed class Proto_ClearanceList : Proto_Base
{
    public ProtoData_ClearanceList? DATA;
    public ProtoData_ClearanceListLevelData[]? LIST;

    public static string GetUrl() => BuildUrl("/clearance/list");
}

/// <summary>The player's rank and points.</summary>
public sealed class ProtoData_ClearanceList
{
    public int level, ability, skill, experience;
    /// <summary>Above 0 once this week's salary was taken.</summary>
    public long weekRewardTime;
}

/// <summary>A rank level.</summary>
public sealed class ProtoData_ClearanceListLevelData
{
    public int level;
    /// <summary>1 once the reward of the level, and that for all its tests, was taken.</summary>
    public int rwd;
    public int allRwd;
    public ProtoData_ClearanceListLevel[]? arr;
}

/// <summary>A test.</summary>
public sealed class ProtoData_ClearanceListLevel
{
    public int id;
    /// <summary>1 and 3 when completed.</summary>
    public int s;
    /// <summary>Progress of an experience test.</summary>
    public int c;
    /// <summary>1 once the points were taken.</summary>
    public int f;
}

/// <summary>Reports an ability test as passed.</summary>
public sealed class Proto_ClearanceAbilityFinish : Proto_Base
{
    public ProtoData_ClearanceList? DATA;
    public ProtoData_ClearanceListLevelData[]? LIST;

    public Proto_ClearanceAbilityFinish() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/ability/finish");

    void createForm(int in_id, int in_param0, int in_param1, int in_param2)
    {
        AddValue("id", in_id);
        AddValue("param0", in_param0);
        AddValue("param1", in_param1);
        AddValue("param2", in_param2);
    }
}

/// <summary>Reports a skill test as passed.</summary>
public sealed class Proto_ClearanceSkillFinish : Proto_Base
{
    public ProtoData_ClearanceList? DATA;
    public ProtoData_ClearanceListLevelData[]? LIST;

    public Proto_ClearanceSkillFinish() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/skill/finish");

    void createForm(int in_id, int in_param0, int in_param1, int in_param2)
    {
        AddValue("id", in_id);
        AddValue("param0", in_param0);
        AddValue("param1", in_param1);
        AddValue("param2", in_param2);
    }
}

/// <summary>Adds to the progress of experience tests.</summary>
public sealed class Proto_ClearanceExperenceUpdateOrFinish : Proto_Base
{
    public int COUNT;
    public ProtoData_ClearanceList? DATA;
    public ProtoData_ClearanceListLevelData[]? LIST;

    public Proto_ClearanceExperenceUpdateOrFinish() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/experience/add");

    void createForm(IReadOnlyList<int> in_ids, int in_param0, int in_param1, int in_param2)
    {
        AddValue("ids", Parser.GetJsonStringOfList(in_ids));
        AddValue("param0", in_param0);
        AddValue("param1", in_param1);
        AddValue("param2", in_param2);
    }
}

/// <summary>Takes the points of a test.</summary>
public sealed class Proto_ClearanceGetScore : Proto_Base
{
    public ProtoData_ClearanceList? DATA;
    public ProtoData_ClearanceListLevelData[]? LIST;

    public Proto_ClearanceGetScore() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/getscore");

    void createForm(int in_id) => AddValue("id", in_id);
}

/// <summary>Takes the reward of a rank level.</summary>
public sealed class Proto_ClearanceGetLevelReward : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_ClearanceGetLevelReward() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/getLevelReward");

    void createForm(int in_level) => AddValue("level", in_level);
}

/// <summary>Takes the reward for all tests of a level.</summary>
public sealed class Proto_ClearanceGetClearReward : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public Proto_ClearanceGetClearReward() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/clearance/getLevelAllReward");

    void createForm(int in_level) => AddValue("level", in_level);
}

/// <summary>Takes this week's salary.</summary>
public sealed class Proto_ClearanceGetSalary : Proto_Base
{
    public ProtoData_Item[]? GET_ITEMLIST;

    public static string GetUrl() => BuildUrl("/clearance/getWeekReward");
}
