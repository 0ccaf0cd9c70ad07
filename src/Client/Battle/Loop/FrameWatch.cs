namespace Kazro.Client.Battle;

/// <summary>The battle's clock, handed to every updator at every step.</summary>
public sealed class FrameWatch
{
    /// <summary>Microseconds.</summary>
    public long startTime;
    /// <summary>0 to 3, one further at each step.</summary>
    public int phase;
    /// <summary>Seconds of battle when the step began, and the updator's own part of the step.</summary>
    public float time, deltaTime;
    public bool played;
    /// <summary>A fighter listens to the first input.</summary>
    public bool inputTargeting;
}
