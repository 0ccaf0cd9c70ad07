namespace Kazro.Engine;

/// <summary>
/// What a task yields to wait. Null waits for the next frame; a handle or an enumerator for another task; an
/// <see cref="EngineOperation"/> for its end.
/// </summary>
public abstract class Wait
{
    public static readonly Wait EndOfFrame = new FrameEnd();

    /// <summary>Scaled game time; 0 still waits for the next frame.</summary>
    public static Wait Seconds(float seconds) => new Timed(false, seconds);
    /// <summary>Real time: neither paused nor scaled.</summary>
    public static Wait RealSeconds(float seconds) => new Timed(true, seconds);
    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>Called when the wait begins.</summary>
    internal virtual void Begin() { }
    internal abstract bool IsOver { get; }

    sealed class FrameEnd : Wait { internal override bool IsOver => true; }

    /// <summary>A wait that lasts until another frame at least.</summary>
    internal abstract class FrameBound : Wait;

    sealed class Timed(bool real, float seconds) : FrameBound
    {
        double _due;
        double Now => real ? Clock.RealTime : Clock.GameTime;
        internal override void Begin() => _due = Now + seconds;
        internal override bool IsOver => Now >= _due;
    }

    sealed class Condition(Func<bool> condition) : Wait { internal override bool IsOver => condition(); }
}

/// <summary>Work of the engine that goes on over frames and that a task can wait for.</summary>
public abstract class EngineOperation
{
    public abstract bool IsDone { get; }
    /// <summary>0 to 1.</summary>
    public virtual float Progress => IsDone ? 1 : 0;
}
