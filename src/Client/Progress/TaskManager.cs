namespace Kazro.Client.Progress;

/// <summary>
/// The player's task steps, as the server hands them out, and the named values that stories set. Completing steps, their
/// notices and commissions are in the other files of this class.
/// </summary>
public sealed partial class TaskManager : IDisposable
{
    public const string COMMONTASK_SUFFIX = "task";
    public const string BUSINESSTASK_SUFFIX = "businessTask";
    const string CommonFlag = "_" + COMMONTASK_SUFFIX;

    /// <summary>In the order of the server's list, business steps last.</summary>
    readonly List<StepData> _listStep = [];
    readonly Dictionary<string, int> _dictParam = [];

    public TaskManager() => Signals.Subscribe<Signal_Task__CheckAutoComplete>(checkAutoCompleteSteps);

    public void Dispose() => Signals.Unsubscribe<Signal_Task__CheckAutoComplete>(checkAutoCompleteSteps);

    StepData? Find(string acquireId) => acquireId.Length == 0 ? null : _listStep.Find(step => step.AcquireId == acquireId);

    /// <summary>The accepted step of a definition; none for commissions, which go by their acquire id alone.</summary>
    StepData? Find(int uniID) =>
        _listStep.Find(step => step.Data.uniID == uniID && step.Data.taskType != (int)EnumTaskType.Delegate);

    /// <summary>Empty when the step isn't accepted.</summary>
    public string getLocalAcquireId(int in_uniID) => Find(in_uniID)?.AcquireId ?? "";

    /// <summary>How far an accepted step is, as <see cref="EnumTaskStepStatus"/>.</summary>
    public int getStepStatus(string in_acquireId) => Find(in_acquireId)?.Status ?? 0;

    /// <summary>How far a step is, as <see cref="EnumTaskStepStatus"/>; commissions read 0.</summary>
    public int GetLocalStepStatus(int in_uniID) => Find(in_uniID)?.Status ?? 0;

    /// <summary>In progress as soon as one of its steps is; completed when all are, also without any.</summary>
    public int GetLocalTaskStatus(int in_taskId)
    {
        bool all = true, any = false;
        foreach (int uniID in GetStepsOfTask(in_taskId))
        {
            int status = GetLocalStepStatus(uniID);
            if (status == (int)EnumTaskStepStatus.Processing) return status;
            all &= status == (int)EnumTaskStepStatus.Completed;
            any |= status == (int)EnumTaskStepStatus.Completed;
        }
        return (int)(all ? EnumTaskStepStatus.Completed : any ? EnumTaskStepStatus.Processing : EnumTaskStepStatus.None);
    }

    public static List<int> GetStepsOfTask(int in_taskId) =>
        [.. GLMisc.GetAllTaskData().Values.Where(task => task.taskId == in_taskId).Select(static task => task.uniID)];

    public bool isStepCanComplete(string in_acquireId)
    {
        if (getStepStatus(in_acquireId) != (int)EnumTaskStepStatus.Processing) return false;
        return Singleton<TaskProgressManager>.Get().GetProgresses_careNull(in_acquireId) is { } conditions
            && conditions.TrueForAll(condition => condition.IsComplete(in_acquireId));
    }

    public bool IsLocalStepCanComplete(int in_uniID) => isStepCanComplete(getLocalAcquireId(in_uniID));

    public bool IsLocalStepConditionComplete(int in_uniID, int in_index)
    {
        if (Find(in_uniID) is not { } step) return false;
        if (step.Status == (int)EnumTaskStepStatus.Completed) return true;
        List<TaskProgress> conditions = ConditionsOf(step.AcquireId);
        return in_index >= 0 && in_index < conditions.Count && conditions[in_index].IsComplete(step.AcquireId);
    }

    static List<TaskProgress> ConditionsOf(string acquireId) =>
        Singleton<TaskProgressManager>.Get().GetProgresses_careNull(acquireId) ?? [];

    /// <summary>The steps of a type for a list: those in progress, then the completed ones that stay listed.</summary>
    /// <param name="in_sort">Those that can complete come first.</param>
    /// <param name="in_extMatch">Only steps of that day; empty for all.</param>
    public List<StepData> GetLocalStepListOfTaskType(EnumTaskType in_type, bool in_sort, string in_extMatch)
    {
        List<StepData> steps = _listStep.FindAll(
            step => step.Data.taskType == (int)in_type && (in_extMatch.Length == 0 || step.Data.ext1 == in_extMatch));
        // Commissions read 0 by their number, so they are never among these.
        List<StepData> processing =
            steps.FindAll(step => GetLocalStepStatus(step.Data.uniID) == (int)EnumTaskStepStatus.Processing);
        List<StepData> ready = in_sort ? processing.FindAll(step => isStepCanComplete(step.AcquireId)) : [];
        return
        [
            .. ready.OrderByDescending(static step => step.Data.taskId),
            .. processing.Except(ready).OrderBy(static step => step.Data.uniID),
            .. steps.Where(static step => step.Status == (int)EnumTaskStepStatus.Completed && step.Data.alwaysShow == 1)
            .OrderByDescending(static step => step.Data.uniID),
        ];
    }

    public List<int> GetLocalProcessingStepNotReadyToComplete() =>
        [.. _listStep.Where(step => step.Status == (int)EnumTaskStepStatus.Processing && !isStepCanComplete(step.AcquireId))
            .Select(static step => step.Data.uniID)];

    /// <summary>Count and goal of the first condition that has a figure; -1 and -1 without one.</summary>
    public VecInt2 GetStepProgressNumber(string in_acquireId)
    {
        foreach (TaskProgress condition in ConditionsOf(in_acquireId))
            if (condition.GetNumberProgress(in_acquireId) is { y: > 0 } figure)
                return new VecInt2(Math.Min(figure.x, figure.y), figure.y);
        return VecInt2.minusOne;
    }

    /// <summary>0 to 1 of the first condition that has a figure; -1 without one.</summary>
    public float GetStepProgressPercent(string in_acquireId)
    {
        foreach (TaskProgress condition in ConditionsOf(in_acquireId))
            if (condition.GetProgress(in_acquireId) is >= 0 and var part) return part;
        return -1;
    }
}
