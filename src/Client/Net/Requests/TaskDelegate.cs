namespace Kazro.Client.Net;

/// <summary>The tasks that the player may hand to others.</summary>
public sealed class Proto_TaskDelegate__waitPostList : Proto_Base
{
    public ProtoData_TaskDelegate__waitPostList? DATA;

    public static string GetUrl() => BuildUrl("/delegation/list");
}

/// <summary>Tasks to hand out, with today's counts.</summary>
public sealed class ProtoData_TaskDelegate__waitPostList
{
    public int[]? tasks;
    /// <summary>Handed out today.</summary>
    public int pubNum;
    /// <summary>Refreshes used today.</summary>
    public int refNum;
}

/// <summary>Draws other tasks to hand out.</summary>
public sealed class Proto_TaskDelegate__waitPostRefresh : Proto_Base
{
    public ProtoData_TaskDelegate__waitPostRefresh? DATA;

    public static string GetUrl() => BuildUrl("/delegation/list/refresh");
}

/// <summary>The tasks drawn and what that cost.</summary>
public sealed class ProtoData_TaskDelegate__waitPostRefresh
{
    public int[]? tasks;
    public int refNum;
    public ProtoData_UseItem[]? useItemList;
}

/// <summary>Hands a task out.</summary>
public sealed class Proto_TaskDelegate__post : Proto_Base
{
    public ProtoData_TaskDelegate__post? DATA;

    public static string GetUrl(int in_taskId) => BuildUrl("/delegation/publish", in_taskId);
}

/// <summary>The stake.</summary>
public sealed class ProtoData_TaskDelegate__post
{
    public ProtoData_UseItem[]? useItemList;
}

/// <summary>The tasks handed out.</summary>
public sealed class Proto_TaskDelegate__postedList : Proto_Base
{
    public ProtoData_TaskDelegate__postedList[]? DATA;

    public static string GetUrl() => BuildUrl("/delegation/published/list");
}

/// <summary>A task handed out.</summary>
public sealed class ProtoData_TaskDelegate__postedList
{
    public long dele_id;
    /// <summary>1 waiting, 10 taken, 20 done with the reward ready.</summary>
    public int status;
    public int executor_id, task_id;
    public string cond_list = "";
    /// <summary>Milliseconds, 0 until taken.</summary>
    public long received_at;
}

/// <summary>Takes a task back; answers the stake.</summary>
public sealed class Proto_TaskDelegate__cancelPosted : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl(long delegationId) => BuildUrl("/delegation/cancel", delegationId);
}

/// <summary>Takes the reward of a task handed out.</summary>
public sealed class Proto_TaskDelegate__getOwnerReward : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl(long delegationId) => BuildUrl("/delegation/get/prize/publisher", delegationId);
}

/// <summary>The tasks that others offer.</summary>
public sealed class Proto_TaskDelegate__waitAcceptList : Proto_Base
{
    public ProtoData_TaskDelegate__waitAcceptList? DATA;

    public static string GetUrl() => BuildUrl("/delegation/reward/list");
}

/// <summary>Offers, with today's counts.</summary>
public sealed class ProtoData_TaskDelegate__waitAcceptList
{
    public ProtoData_TaskDelegate__waitAcceptList_task[]? tasks;
    /// <summary>Taken today.</summary>
    public int recNum;
    /// <summary>Refreshes used today.</summary>
    public int refNum;
    public int creditScore;
    public bool isRefresh;
}

/// <summary>An offer.</summary>
public sealed class ProtoData_TaskDelegate__waitAcceptList_task
{
    public long dele_id;
    public int task_id, owner_id;
}

/// <summary>Draws other offers.</summary>
public sealed class Proto_TaskDelegate__waitAcceptRefresh : Proto_Base
{
    public ProtoData_TaskDelegate__waitAcceptRefresh? DATA;

    public static string GetUrl() => BuildUrl("/delegation/reward/refresh");
}

/// <summary>The offers drawn.</summary>
public sealed class ProtoData_TaskDelegate__waitAcceptRefresh
{
    public ProtoData_TaskDelegate__waitAcceptList_task[]? tasks;
    public int recNum, refNum, creditScore;
}

/// <summary>Takes an offer.</summary>
public sealed class Proto_TaskDelegate__accept : Proto_Base
{
    public ProtoData_TaskDelegate__accept? DATA;

    public static string GetUrl(long delegationId) => BuildUrl("/delegation/receive", delegationId);
}

/// <summary>The step that came of the offer.</summary>
public sealed class ProtoData_TaskDelegate__accept
{
    public int acquireId;
}

/// <summary>The tasks taken over from others.</summary>
public sealed class Proto_TaskDelegate__acceptedList : Proto_Base
{
    public ProtoData_TaskDelegate__acceptedList? DATA;

    public static string GetUrl() => BuildUrl("/delegation/received/list");
}

/// <summary>Tasks taken over, and the player's credit.</summary>
public sealed class ProtoData_TaskDelegate__acceptedList
{
    public int creditScore;
    public ProtoData_TaskDelegate__acceptedList_task[]? deleTasks;
}

/// <summary>A task taken over.</summary>
public sealed class ProtoData_TaskDelegate__acceptedList_task
{
    public int step_id, acquire_id;
    /// <summary>1 and 10 in progress, 20 done with the reward ready.</summary>
    public int status;
    public string cond_list = "";
    public int owner_id;
    /// <summary>Milliseconds.</summary>
    public long created_at;
}

/// <summary>Gives a task up.</summary>
public sealed class Proto_TaskDelegate__cancelAccepted : Proto_Base
{
    public static string GetUrl(int in_acquireId) => BuildUrl("/delegation/giveup/task", in_acquireId);
}

/// <summary>Completes a task taken over.</summary>
public sealed class Proto_TaskDelegate__completeAccepted : Proto_Base
{
    public static string GetUrl(int in_acquireId) => BuildUrl("/delegation/finish/task", in_acquireId);
}

/// <summary>Takes the reward of a task taken over.</summary>
public sealed class Proto_TaskDelegate__getExecutorReward : Proto_Base
{
    public ProtoData_Item[]? DATA;

    public static string GetUrl(int in_acquireId) => BuildUrl("/delegation/get/prize/executor", in_acquireId);
}
