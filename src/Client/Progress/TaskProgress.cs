using System.Globalization;

namespace Kazro.Client.Progress;

/// <summary>
/// One condition of task steps. All steps that share it are bound to the same object, each with its own goal and count; the
/// object listens for what it counts as long as a step is bound.
/// </summary>
public abstract class TaskProgress : SignalListener
{
    /// <summary>One bound step.</summary>
    protected sealed class tpInfo(StepData step, int goal, int progress)
    {
        public readonly string AcquireId = step.AcquireId;
        public readonly StepData StepData = step;
        public int Goal = goal;
        public int Progress = progress;
        /// <summary>What the server was told last.</summary>
        public int Reported;
    }

    /// <summary>Counted inside levels: the server must agree before the count changes.</summary>
    static readonly HashSet<EnumStepProgressType> _reported =
    [
        EnumStepProgressType.Kill, EnumStepProgressType.KillGroup, EnumStepProgressType.KillAny, EnumStepProgressType.Combo,
        EnumStepProgressType.LevelNotBeHit, EnumStepProgressType.LevelBeHit,
    ];

    protected readonly OrderedDictionary<string, tpInfo> _dictInfo = [];

    public TaskProgressTrait Trait { get; private set; }
    protected string _yStr => Trait.y;
    /// <summary>The parameter as a number, 0 when it is none.</summary>
    protected int _yInt { get; private set; }

    /// <summary>Makes the condition that a trait asks for; none for an unknown kind.</summary>
    public static TaskProgress? Create(TaskProgressTrait trait, StepData? in_step)
    {
        if (in_step is null || TaskProgressKinds.Make((EnumStepProgressType)trait.x) is not { } made) return null;
        made.Trait = trait;
        made._yInt = GLMisc.ToInt(trait.y);
        return made;
    }

    /// <summary>False for conditions that have no figure to show.</summary>
    protected virtual bool HasFigure => true;

    public virtual bool IsComplete(string in_acquireId) => Of(in_acquireId) is { } step && getProgress(in_acquireId) >= step.Goal;

    /// <summary>0 to 1; -1 without a figure.</summary>
    public float GetProgress(string in_acquireId)
    {
        if (!HasFigure) return -1;
        if (Of(in_acquireId) is not { } step) return 0;
        return step.Goal == 0 ? 1 : Math.Clamp((float)getProgress(in_acquireId) / step.Goal, 0, 1);
    }

    /// <summary>Count and goal; -1 and -1 without a figure.</summary>
    public VecInt2 GetNumberProgress(string in_acquireId)
    {
        if (!HasFigure) return VecInt2.minusOne;
        if (Of(in_acquireId) is { } step) return new VecInt2(getProgress(in_acquireId), step.Goal);
        return VecInt2.zero;
    }

    protected virtual int getProgress(string in_acquireId) => Of(in_acquireId)?.Progress ?? 0;

    /// <summary>-1 for a step that isn't bound.</summary>
    public int GetGoal(string in_acquireId) => Of(in_acquireId)?.Goal ?? -1;

    protected tpInfo? Of(string acquireId) => _dictInfo.TryGetValue(acquireId, out tpInfo? step) ? step : null;

    public void RelativeTask_add(StepData in_step, int in_goal, int in_progress)
    {
        tpInfo step = new(in_step, in_goal, in_progress);
        _dictInfo[in_step.AcquireId] = step;
        step.Progress = getProgress(in_step.AcquireId);
    }

    public void RelativeTask_update(string in_acquireId, int in_progress)
    {
        if (Of(in_acquireId) is { } step)
        {
            // Who has fallen since the server was asked isn't in its count yet, but reported all the same.
            if (in_progress < step.Progress) step.Reported = 0;
            step.Progress = in_progress;
            step.Progress = getProgress(in_acquireId);  // what the player has or is, the server doesn't count
        }
    }

    public void RelativeTask_remove(string in_acquireId) => _dictInfo.Remove(in_acquireId);

    public int RelativeTask_count() => _dictInfo.Count;

    /// <summary>Tells the player, each time the count passes another span.</summary>
    protected void addProgressNotify(tpInfo in_step, int in_old, int in_new)
    {
        TaskData data = in_step.StepData.Data;
        int span = data.showNotifySpan;
        if (in_new == 0 || in_step.Goal == 0 || span < 1 || in_old / span == in_new / span
            || !UICtrl_Task_stepList.IsStepCanShowOnUI(data))
        {
            return;
        }
        if (Singleton<TaskManager>.Valid())
        {
            Singleton<TaskManager>.Get().TryAddStepNotify(data, EnumStepNotifyType.TaskUpdate,
                data.name, $"{Math.Min(in_new, in_step.Goal)}/{in_step.Goal}");
        }
    }

    /// <summary>Takes new counts: at once, or when the server has accepted them.</summary>
    protected void proto_task_updateProgress(List<VecStrIntStrInt>? in_list)
    {
        if (in_list is not { Count: > 0 }) return;
        if (!_reported.Contains((EnumStepProgressType)in_list[0].b))
        {
            callBack_afterUpdateProgress(in_list);
            return;
        }
        List<VecIntIntStrInt> report = [];
        bool isBusiness = false;
        foreach (VecStrIntStrInt entry in in_list)
        {
            if (entry.a.Split('_') is not [{ Length: > 0 } number, { Length: > 0 } suffix, ..]) continue;
            report.Add(new VecIntIntStrInt(int.Parse(number, CultureInfo.InvariantCulture), entry.b, entry.c, entry.d));
            isBusiness |= suffix == TaskManager.BUSINESSTASK_SUFFIX;
        }
        if (isBusiness)
        {
            ServerRequest.Send<Proto_Task_updateBusinessProgress>(Proto_Task_updateBusinessProgress.GetUrl(),
                _ => callBack_afterUpdateProgress(in_list), report);
        }
        else
        {
            ServerRequest.Send<Proto_Task_updateProgress>(Proto_Task_updateProgress.GetUrl(),
                _ => callBack_afterUpdateProgress(in_list), report);
        }
    }

    protected virtual void callBack_afterUpdateProgress(List<VecStrIntStrInt> in_list) { }

    protected static void CheckAutoComplete() => Signals.Find<Signal_Task__CheckAutoComplete>()?.Invoke();
}
