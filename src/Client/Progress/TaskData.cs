namespace Kazro.Client.Progress;

/// <summary>Kinds of tasks.</summary>
public enum EnumTaskType { MainTask, Tale, DailyActive, Achieve, Delegate, Day7, Business, GuildTask }

/// <summary>How far a task step is.</summary>
public enum EnumTaskStepStatus { None = 0, Processing = 1, Completed = 30 }

/// <summary>A task step as the tables have it: one class for common and business steps.</summary>
public sealed class TaskData
{
    /// <summary>Unique over both tables.</summary>
    public int uniID = -1;
    /// <summary>What the server calls the step; unique in its table.</summary>
    public int stepId = -1;
    public int taskId;
    public int seasonId;
    /// <summary><see cref="EnumTaskType"/></summary>
    public int taskType;
    public string taskNumber = "";
    public string name = "", taskGoal = "", taskDetail = "", stepIntro = "";
    /// <summary>The jump link.</summary>
    public string gotoUI = "";
    /// <summary>The conditions: "kind name goal" joined by "|".</summary>
    public string goal = "";
    public string costItem = "";
    public int rewardId;
    public string rewardShow = "";
    /// <summary>1 when the step completes without being claimed.</summary>
    public int autoComplete;
    /// <summary>Accepted as soon as this one completes; below 1 none.</summary>
    public int autoNextStepId;
    /// <summary>1 when the completed step stays listed.</summary>
    public int alwaysShow;
    public string pointerName = "";
    public int pointerPrior;
    public string backupPointerName = "";
    public string acquireCond = "";
    public int showNotifySpan;
    /// <summary>"accepting|completing": "1" shows a notice then.</summary>
    public string centerNotify = "", sideNotify = "";
    /// <summary>The step that must be done before this one is shown.</summary>
    public int showAfterStepComplete;
    public int refreshPeriod;
    /// <summary>The day, for steps of programmes that have days.</summary>
    public string ext1 = "";
    public string ext2 = "";
    public string teleportId = "";
    /// <summary>"_task" or "_businessTask".</summary>
    public string suffix = "";

    /// <summary>The port of the map from which the step is near, none when it has no such place.</summary>
    public GameData_Teleport? Port =>
        teleportId.Split('|') is [var port, _, ..] && int.TryParse(port, out int id)
            ? Singleton<DataHub>.Get().GetData<GameData_Teleport>(id)
            : null;

    public TaskData() { }

    public TaskData(GameData_Task row, int in_uniID)
    {
        uniID = in_uniID;
        stepId = row.ID;
        taskId = row.taskId;
        taskType = row.taskType;
        taskNumber = row.taskNumber;
        (name, taskGoal, taskDetail, stepIntro) = (row.name, row.taskGoal, row.taskDetail, row.stepIntro);
        (gotoUI, goal, costItem) = (row.gotoUI, row.goal, row.costItem);
        (rewardId, rewardShow) = (row.rewardId, row.rewardShow);
        (autoComplete, autoNextStepId, alwaysShow) = (row.autoComplete, row.autoNextStepId, row.alwaysShow);
        (pointerName, pointerPrior, backupPointerName) = (row.pointerName, row.pointerPrior, row.backupPointerName);
        acquireCond = row.acquireCond;
        (showNotifySpan, centerNotify, sideNotify) = (row.showNotifySpan, row.centerNotify, row.sideNotify);
        showAfterStepComplete = row.showAfterStepComplete;
        refreshPeriod = row.refreshPeriod;
        (ext1, ext2, teleportId) = (row.ext1, row.ext2, row.teleportId);
        suffix = "_" + TaskManager.COMMONTASK_SUFFIX;
    }

    public TaskData(GameData_BusinessTask row, int in_uniID)
    {
        uniID = in_uniID;
        stepId = row.ID;
        taskId = row.taskId;
        seasonId = row.seasonId;
        taskType = (int)EnumTaskType.Business;
        taskNumber = "0";
        (name, taskGoal, taskDetail, stepIntro) = (row.name, row.taskGoal, row.taskDetail, row.stepIntro);
        (gotoUI, goal, costItem) = (row.gotoUI, row.goal, row.costItem);
        (rewardId, rewardShow) = (row.rewardId, row.rewardShow);
        (autoComplete, autoNextStepId, alwaysShow) = (row.autoComplete, row.autoNextStepId, row.alwaysShow);
        (pointerName, pointerPrior, backupPointerName) = (row.pointerName, row.pointerPrior, row.backupPointerName);
        acquireCond = row.acquireCond;
        (showNotifySpan, centerNotify, sideNotify) = (row.showNotifySpan, row.centerNotify, row.sideNotify);
        showAfterStepComplete = row.showAfterStepComplete;
        ext1 = $"{row.days}";
        suffix = "_" + TaskManager.BUSINESSTASK_SUFFIX;
    }
}

/// <summary>A task step that the player has accepted.</summary>
public sealed class StepData(TaskData data, string in_acquireId, int in_status)
{
    /// <summary>The server's acquire id and the kind of step.</summary>
    public string AcquireId { get; } = in_acquireId + data.suffix;
    /// <summary><see cref="EnumTaskStepStatus"/></summary>
    public int Status { get; set; } = in_status;
    public TaskData Data { get; } = data;
}
