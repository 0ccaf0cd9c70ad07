namespace Kazro.Engine;

/// <summary>All clocks of the engine. They run on the platform's, which tests set by hand.</summary>
public static class Clock
{
    /// <summary>A frame's scaled time is cut at this, so that a stall doesn't make things jump.</summary>
    public const float LongestDelta = 0.1f;
    public const float DefaultFixedStep = 0.02f;

    static double _started, _lastFrame, _loaded;

    /// <summary>Seconds since the engine started: neither paused nor scaled.</summary>
    public static double RealTime => GameLoop.Platform.Seconds - _started;
    /// <summary>Scaled seconds since the engine started.</summary>
    public static double GameTime { get; private set; }
    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }
    /// <summary>Real seconds from the last frame to this one.</summary>
    public static float UnscaledDelta { get; private set; }
    /// <summary>Number of this frame, from 1.</summary>
    public static int Frame { get; private set; }
    /// <summary>Real seconds since the last load that replaced the world.</summary>
    public static float SinceLoad => (float)(RealTime - _loaded);
    /// <summary>Stays 1: a battle scales its own steps.</summary>
    public static float Scale { get; set; } = 1;
    public static float FixedStep { get; set; } = DefaultFixedStep;
    public static DateTime UtcNow => GameLoop.Platform.UtcNow;
    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, GameLoop.Platform.Zone);

    internal static void Restart()
    {
        _started = _lastFrame = GameLoop.Platform.Seconds;
        GameTime = _loaded = 0;
        Delta = UnscaledDelta = 0;
        Frame = 0;
        Scale = 1;
        FixedStep = DefaultFixedStep;
    }

    internal static void BeginFrame()
    {
        double now = GameLoop.Platform.Seconds;
        UnscaledDelta = (float)Math.Max(0, now - _lastFrame);
        _lastFrame = now;
        Delta = Math.Min(UnscaledDelta, LongestDelta) * Scale;
        GameTime += Delta;
        Frame++;
    }

    internal static void WorldReplaced()
    {
        _loaded = RealTime;
        FixedStep = DefaultFixedStep;
    }
}
