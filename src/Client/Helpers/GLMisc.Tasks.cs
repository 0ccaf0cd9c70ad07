namespace Kazro.Client.Helpers;

// Task steps by their numbers. Both tables have step ids of their own; the unique id is common to them.
public static partial class GLMisc
{
    const int FirstTaskUniID = 1000;

    static readonly Dictionary<int, TaskData> _dictAllTask = [];
    static readonly Dictionary<(int StepId, string Suffix), int> _dictTaskStepIdToUniID = [];

    public static Dictionary<int, TaskData> GetAllTaskData() => _dictAllTask;

    public static TaskData? GetTaskDataByUniID(int in_uniID) => _dictAllTask.GetValueOrDefault(in_uniID);

    /// <summary>-1 for an unknown number.</summary>
    public static int GetStepIdByUniID(int in_uniID) => GetTaskDataByUniID(in_uniID)?.stepId ?? -1;

    /// <param name="in_taskSuffix">"_task" or "_businessTask"</param>
    public static int GetUniIDByStepId(int in_stepId, string in_taskSuffix) => _dictTaskStepIdToUniID.GetValueOrDefault((in_stepId, in_taskSuffix), -1);

    public static TaskData? GetTaskDataByStepId(int in_stepId, string in_taskSuffix) => GetTaskDataByUniID(GetUniIDByStepId(in_stepId, in_taskSuffix));

    public static int GetCommonTaskUniIDByStepId(int in_stepId) => GetUniIDByStepId(in_stepId, "_" + TaskManager.COMMONTASK_SUFFIX);

    static void IndexTasks()
    {
        _dictAllTask.Clear();
        _dictTaskStepIdToUniID.Clear();
        DataHub hub = Singleton<DataHub>.Get();
        hub.GetDataList(out List<GameData_Task> tasks);
        foreach (GameData_Task row in tasks) Add(new TaskData(row, FirstTaskUniID + _dictAllTask.Count));
        hub.GetDataList(out List<GameData_BusinessTask> businessTasks);
        foreach (GameData_BusinessTask row in businessTasks) Add(new TaskData(row, FirstTaskUniID + _dictAllTask.Count));

        static void Add(TaskData task)
        {
            _dictAllTask.Add(task.uniID, task);
            _dictTaskStepIdToUniID.Add((task.stepId, task.suffix), task.uniID);
        }
    }
}
