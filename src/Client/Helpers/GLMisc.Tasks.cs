namespace Kazro.Client.Helpers;

// Task steps by their numbers. Both tables have step ids of their own; the unique id is common to them.
public static partial class GLMisc
{
    const int FirstTaskUniID = 1000;

    static readonly Dictionary<int, TaskData> _dictAllTask = [];
    static readonly Dictionary<(int StepId, string Suffix), int> _dictTaskStepIdToUniID = [];

    /// <summary>Business steps by day.</summary>
    static readonly RowGroups<TaskData> _dictBusinessTask = [];

    public static Dictionary<int, TaskData> GetAllTaskData() => _dictAllTask;

    public static TaskData? GetTaskDataByUniID(int in_uniID) => _dictAllTask.GetValueOrDefault(in_uniID);

    /// <summary>-1 for an unknown number.</summary>
    public static int GetStepIdByUniID(int in_uniID) => GetTaskDataByUniID(in_uniID)?.stepId ?? -1;

    /// <param name="in_taskSuffix">"_task" or "_businessTask"</param>
    public static int GetUniIDByStepId(int in_stepId, string in_taskSuffix) =>
        _dictTaskStepIdToUniID.GetValueOrDefault((in_stepId, in_taskSuffix), -1);

    public static TaskData? GetTaskDataByStepId(int in_stepId, string in_taskSuffix) =>
        GetTaskDataByUniID(GetUniIDByStepId(in_stepId, in_taskSuffix));

    public static int GetCommonTaskUniIDByStepId(int in_stepId) =>
        GetUniIDByStepId(in_stepId, "_" + TaskManager.COMMONTASK_SUFFIX);

    /// <summary>A season's steps of a day, none of them accepted; none for a day without steps.</summary>
    public static List<StepData>? GetBusinessTaskByDay(int in_season, int in_day) =>
        _dictBusinessTask.Of(in_day) is { } steps
            ? [.. steps.Where(step => step.seasonId == in_season)
                .Select(step => new StepData(step, "", (int)EnumTaskStepStatus.None))]
            : null;

    public static List<GameData_BusinessUI>? GetBusinessUIList(int in_seasonId) => _dictBusinessUI.Of(in_seasonId);
    public static List<GameData_BusinessTaskReward>? GetBusinessTaskReward(int in_seasonId) =>
        _dictBusinessTaskReward.Of(in_seasonId);

    static void IndexTasks()
    {
        _dictAllTask.Clear();
        _dictTaskStepIdToUniID.Clear();
        _dictBusinessTask.Clear();
        foreach (GameData_Task row in Rows<GameData_Task>()) Add(new TaskData(row, FirstTaskUniID + _dictAllTask.Count));
        foreach (GameData_BusinessTask row in Rows<GameData_BusinessTask>())
        {
            var task = new TaskData(row, FirstTaskUniID + _dictAllTask.Count);
            Add(task);
            _dictBusinessTask.Append(row.days, task);
        }

        static void Add(TaskData task)
        {
            _dictAllTask.Add(task.uniID, task);
            _dictTaskStepIdToUniID.Add((task.stepId, task.suffix), task.uniID);
        }
    }

    /// <summary>0, 1 and, for a step that is done, 2: as behaviour trees count.</summary>
    public static int ConvertTaskStepStatusToBehaviour(int in_status) => in_status is 0 or 1 ? in_status : 2;
    public static int ConvertBehaviourToTaskStepStatus(int in_status) => in_status is 0 or 1 ? in_status : 30;
}
