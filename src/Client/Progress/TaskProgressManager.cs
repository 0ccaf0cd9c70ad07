namespace Kazro.Client.Progress;

/// <summary>The conditions of all steps in progress.</summary>
public sealed class TaskProgressManager : IDisposable
{
    readonly Dictionary<TaskProgressTrait, TaskProgress> _dictNowProgress = [];
    readonly Dictionary<string, List<TaskProgress>> _dictTaskProgress = [];

    /// <summary>Binds a step to its conditions; one that is bound already only takes the server's counts.</summary>
    public void CreateTaskProgress(StepData in_step, string serverProgress)
    {
        if (_dictTaskProgress.TryGetValue(in_step.AcquireId, out List<TaskProgress>? bound))
        {
            foreach (TaskProgress condition in bound)
            {
                condition.RelativeTask_update(in_step.AcquireId,
                    getProgressValue(condition.Trait.x, condition.Trait.y, serverProgress));
            }
            return;
        }
        _dictTaskProgress[in_step.AcquireId] = bound = [];
        foreach (string[]? entry in GLMisc.ParseMultiStr3FromStr(in_step.Data.goal))
        {
            if (entry is null) continue;
            TaskProgressTrait trait = new(GLMisc.ToInt(entry[0]), entry[1], in_step.Data.taskType == (int)EnumTaskType.Business);
            if (!_dictNowProgress.TryGetValue(trait, out TaskProgress? condition))
            {
                condition = TaskProgress.Create(trait, in_step);
                if (condition is null)
                {
                    // Without conditions the step can never complete, which beats completing with half of them.
                    Debug.LogError($"ha? {trait.x}");
                    ClearCompletedTaskProgress(in_step.AcquireId);
                    return;
                }
                _dictNowProgress.Add(trait, condition);
            }
            condition.RelativeTask_add(in_step, GLMisc.ToInt(entry[2]), getProgressValue(trait.x, trait.y, serverProgress));
            bound.Add(condition);
        }
    }

    /// <summary>Unbinds a step. A condition that no step has any more stops listening.</summary>
    public void ClearCompletedTaskProgress(string in_acquireId)
    {
        if (!_dictTaskProgress.Remove(in_acquireId, out List<TaskProgress>? bound)) return;
        foreach (TaskProgress condition in bound)
        {
            condition.RelativeTask_remove(in_acquireId);
            if (condition.RelativeTask_count() > 0) continue;
            _dictNowProgress.Remove(condition.Trait);
            condition.Dispose();
        }
    }

    /// <summary>The conditions of a step in their order; none for a step that isn't bound.</summary>
    public List<TaskProgress>? GetProgresses_careNull(string in_acquireId) => _dictTaskProgress.GetValueOrDefault(in_acquireId);

    /// <summary>The acquire ids of all bound steps.</summary>
    public string[] BoundSteps() => [.. _dictTaskProgress.Keys];

    /// <summary>The server's count for a condition, 0 without one.</summary>
    public static int getProgressValue(int in_type, string in_param, string serverProgress) =>
        GLMisc.GetVec3ZInStr(serverProgress, in_type, in_param);

    public void Dispose()
    {
        foreach (TaskProgress condition in _dictNowProgress.Values) condition.Dispose();
        _dictNowProgress.Clear();
        _dictTaskProgress.Clear();
    }
}
