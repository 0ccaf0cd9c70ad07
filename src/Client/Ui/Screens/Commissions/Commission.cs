namespace Kazro.Client.Ui;

/// <summary>What the rows and tips of commissions all read from tables and answers.</summary>
static class Commission
{
    /// <summary>How far a commission is: nobody has taken it, somebody is at it, its rewards wait.</summary>
    public const int Open = 1, Taken = 10, Done = 20;
    const int SecondsOfHour = 3600;

    /// <summary>None while it isn't open: buttons then do nothing.</summary>
    public static UI_TaskDelegate? Board => UIMgr.GetUI<UI_TaskDelegate>(Name_UI.UI_TaskDelegate);

    public static GameData_TaskDele? RowOf(int? taskId) =>
        taskId is { } id ? Singleton<DataHub>.Get().GetData<GameData_TaskDele>(id) : null;

    public static TaskData? FirstStepOf(int taskId) =>
        TaskManager.GetStepsOfTask(taskId) is [var first, ..] ? GLMisc.GetTaskDataByUniID(first) : null;

    public static TaskData? Step(int stepId) => GLMisc.GetTaskDataByStepId(stepId, "_" + TaskManager.COMMONTASK_SUFFIX);

    /// <summary>"item count".</summary>
    public static (int Item, int Count)? Pair(string? text) =>
        text?.Split(' ') is [var item, var count] ? (GLMisc.ToInt(item), GLMisc.ToInt(count)) : null;

    public static string CountText(int count) => Localization.Get("Code_UI__NUM") + count;

    /// <summary>The count of the first condition "kind name count", or that it is done.</summary>
    public static string Progress(string conditions, int status)
    {
        if (status == Done) return Localization.Get("UI_TaskComplete__complete");
        IEnumerable<string[]> entries = conditions.Split('|').Select(static entry => entry.Split(' '));
        string[]? first = entries.FirstOrDefault(static parts => parts.Length == 3);
        return $"{GLMisc.ToInt(first?[2])}";
    }

    /// <param name="takenAt">Unix milliseconds.</param>
    public static int SecondsLeft(long takenAt) =>
        (int)Math.Max(0,
            GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_DELE_COMPLETE_TIME) * SecondsOfHour + takenAt / 1000
                - Misc.GetServerTime_tsSec());

    public static void ShowStars(SceneObject[] stars, GameData_TaskDele? row)
    {
        for (int i = 0; i < stars.Length; i++) stars[i].Active = i < row?.difficulty;
    }

    /// <summary>
    /// Those that are done, the latest first; then those that are taken, then the open ones. Any other isn't listed.
    /// </summary>
    public static IEnumerable<T> Sorted<T>(T[]? list, Func<T, int> statusOf) => list is null ? [] :
    [
        .. list.Where(one => one is not null && statusOf(one) == Done).Reverse(),
        .. list.Where(one => one is not null && statusOf(one) == Taken),
        .. list.Where(one => one is not null && statusOf(one) == Open),
    ];
}
