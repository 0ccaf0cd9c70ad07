namespace Kazro.Client.Helpers;

// What runs by the clock.
public static partial class GLMisc
{
    /// <summary>Real time at which each key was last let through.</summary>
    static readonly Dictionary<string, float> _dictInterval = [];

    /// <summary>Seconds since the battle began, 0 without one.</summary>
    public static float GetFrameTime() => SceneSingleton<DCombatFramePlayer>.Get()?.FrameTime ?? 0;

    /// <summary>
    /// Lets something through once in a while: true when more than so many seconds have passed since the last true for the key.
    /// </summary>
    public static bool IsTimeIntervalOk_careAboutKey(string in_key, float in_intervalSec)
    {
        float now = (float)Clock.RealTime;
        if (_dictInterval.TryGetValue(in_key, out float last) && now - last <= in_intervalSec) return false;
        _dictInterval[in_key] = now;
        return true;
    }

    /// <summary>How far a cycle of so many seconds has come, the same for everything that asks.</summary>
    public static float GetGeneralTimeLerpPrecent(float in_loopLengthSeconds)
    {
        double cycles = Clock.RealTime / (in_loopLengthSeconds > 0 ? in_loopLengthSeconds : 1);
        return (float)(cycles - Math.Floor(cycles));
    }
}
