namespace Kazro.Client.Net;

/// <summary>The task steps held.</summary>
public sealed class Proto_Task_getList : Proto_Base
{
    public ProtoData_Task_getList[]? USER_TASK_LIST;

    public static string GetUrl() => BuildUrl("/task/list");
}

/// <summary>A task step held.</summary>
public sealed class ProtoData_Task_getList
{
    /// <summary>1 in progress, 30 finished.</summary>
    public int status;
    public int step_id, acquire_id;
    /// <summary>Progress: "kind job value" joined by "|".</summary>
    public string cond_list = "";
    public string _flag = "_task";
}

/// <summary>Takes up a step.</summary>
public sealed class Proto_Task_acceptStep : Proto_Base
{
    public ProtoData_Task_getList? ACQUIRE_TASK;

    public static string GetUrl(int in_stepId) => BuildUrl("/task/acquire", in_stepId);
}

/// <summary>Completes a step.</summary>
public sealed class Proto_Task_completeStep : Proto_Base
{
    public int STEP_ID;
    public ProtoData_Item[]? TASK_REWARD;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public int MAIL;

    public static string GetUrl(int in_acquireId) => BuildUrl("/task/post", in_acquireId);
}

/// <summary>Completes a step of a guild task.</summary>
public sealed class Proto_Task_completeGuildStep : Proto_Base
{
    public ProtoData_Task_completeGuildStep? DATA;

    public Proto_Task_completeGuildStep() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/guild/post/task");

    void createForm(int in_acquireId) => AddValue("acquireId", in_acquireId);
}

/// <summary>What completing took and gave.</summary>
public sealed class ProtoData_Task_completeGuildStep
{
    public ProtoData_UseItem[]? usedItemList;
    public ProtoData_Item[]? getItemList;
}

/// <summary>Completes a step of a business task.</summary>
public sealed class Proto_EveryDayBusinessTask__submitTask : Proto_Base
{
    public int STEP_ID;
    public ProtoData_Item[]? TASK_REWARD;
    public ProtoData_UseItem[]? USE_ITEMLIST;
    public int MAIL;

    public static string GetUrl(int in_acquireId) => BuildUrl("/business/task/post", in_acquireId);
}

/// <summary>The business task steps held.</summary>
public sealed class Proto_EveryDayBusinessTask__info : Proto_Base
{
    public ProtoData_Task_getList[]? USER_TASK_LIST;

    public static string GetUrl() => BuildUrl("/business/task/list");
}

/// <summary>Reports progress that the client counts.</summary>
public sealed class Proto_Task_updateProgress : Proto_Base
{
    public Proto_Task_updateProgress() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/task/some/update");

    void createForm(IReadOnlyList<VecIntIntStrInt> in_list) =>
        AddValue("list", Parser.GetJsonStringOfTaskUpdate(in_list));
}

/// <summary>Reports progress of business tasks.</summary>
public sealed class Proto_Task_updateBusinessProgress : Proto_Base
{
    public Proto_Task_updateBusinessProgress() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/business/task/some/update");

    void createForm(IReadOnlyList<VecIntIntStrInt> in_list) =>
        AddValue("list", Parser.GetJsonStringOfTaskUpdate(in_list));
}

/// <summary>Completes a tale.</summary>
public sealed class Proto_taleComplete : Proto_Base
{
    public static string GetUrl(int in_stepId) => BuildUrl("/task/novel/set", in_stepId);
}

/// <summary>The ranking by tales completed.</summary>
public sealed class Proto_Tale_getRank : Proto_Base
{
    public ProtoData_Tale_RankList? DATA;

    public static string GetUrl() => BuildUrl("/task/novel/tops");
}

/// <summary>The tale ranking, the player's place, and names.</summary>
public sealed class ProtoData_Tale_RankList
{
    public ProtoData_Tale_RankData[]? tops;
    public ProtoData_Tale_MyRankData? myRank;
    public ProtoData_Tale_UserData[]? userInfoList;
}

/// <summary>A ranked player.</summary>
public sealed class ProtoData_Tale_RankData
{
    public int date, count, user_id, rank;
}

/// <summary>The player's place.</summary>
public sealed class ProtoData_Tale_MyRankData
{
    public int date, count, rank;
}

/// <summary>A ranked player's name and level.</summary>
public sealed class ProtoData_Tale_UserData
{
    public int user_id;
    public string user_name = "";
    public int lvl, offTime;
}

/// <summary>The tutorials begun and completed.</summary>
public sealed class Proto_Tutorial__getList : Proto_Base
{
    public ProtoData_Tutorial__getList[]? TUTORIAL_LIST;

    public static string GetUrl() => BuildUrl("/user/gettutorial");
}

/// <summary>A tutorial's state.</summary>
public sealed class ProtoData_Tutorial__getList
{
    /// <summary>Tutorial id.</summary>
    public int i;
    /// <summary>1 begun, 2 completed.</summary>
    public int s;
}

/// <summary>Sets a tutorial's state.</summary>
public sealed class Proto_Tutorial__set : Proto_Base
{
    public Proto_Tutorial__set() => _delegateCreateForm = createForm;

    public static string GetUrl() => BuildUrl("/user/settutorial");

    void createForm(int tutorialId, int in_status)
    {
        AddValue("tutorialId", tutorialId);
        AddValue("status", in_status);
    }
}
