namespace Kazro.Client.Progress;

/// <summary>Kinds of tasks.</summary>
public enum EnumTaskType { MainTask, Tale, DailyActive, Achieve, Delegate, Day7, Business, GuildTask }

/// <summary>How far a task step is.</summary>
public enum EnumTaskStepStatus { None = 0, Processing = 1, Completed = 30 }

/// <summary>A task step as the tables have it.</summary>
public sealed class TaskData
{
    public int uniID;
    public int stepId;
    /// <summary><see cref="EnumTaskType"/></summary>
    public int taskType;
    /// <summary>The day, for steps of programmes that have days.</summary>
    public string ext1 = "";
    public int seasonId;
    /// <summary>The step that must be done before this one is shown.</summary>
    public int showAfterStepComplete;
}

/// <summary>A task step that the player has accepted.</summary>
public sealed class StepData(TaskData data)
{
    public TaskData Data { get; } = data;
}
