namespace Kazro.Engine;

/// <summary>A value at a time, with the slopes of the curve before and after it.</summary>
public readonly record struct CurveKey(float Time, float Value, float In, float Out);

public enum CurveWrap
{
    /// <summary>Keeps the value of the last key.</summary>
    Hold,
    Loop,
    /// <summary>There and back again.</summary>
    PingPong,
}

/// <summary>A value over time, smooth between its keys.</summary>
[Authored]
public sealed class Curve
{
    /// <summary>By rising time.</summary>
    public CurveKey[] Keys = [];
    public CurveWrap Wrap;

    public Curve() { }
    public Curve(params CurveKey[] keys) => Keys = keys;

    /// <summary>Straight from one point to another.</summary>
    public static Curve Line(float time0, float value0, float time1, float value1)
    {
        float slope = time1 == time0 ? 0 : (value1 - value0) / (time1 - time0);
        return new Curve(new CurveKey(time0, value0, slope, slope), new CurveKey(time1, value1, slope, slope));
    }

    /// <summary>0 without keys.</summary>
    public float Evaluate(float time)
    {
        if (Keys.Length == 0) return 0;
        CurveKey first = Keys[0], last = Keys[^1];
        float length = last.Time - first.Time;
        if (Wrap != CurveWrap.Hold && length > 0) time = first.Time + Wrapped(time - first.Time, length);
        if (time <= first.Time) return first.Value;
        if (time >= last.Time) return last.Value;
        int low = 0, high = Keys.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (Keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        return Between(Keys[low], Keys[high], time);
    }

    float Wrapped(float time, float length)
    {
        float span = Wrap == CurveWrap.Loop ? length : length * 2;
        time -= MathF.Floor(time / span) * span;
        return time > length ? span - time : time;
    }

    static float Between(CurveKey a, CurveKey b, float time)
    {
        float span = b.Time - a.Time;
        // An infinite slope marks a step.
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In)) return a.Value;
        float t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.Out + (3 * t2 - 2 * t3) * b.Value
            + (t3 - t2) * span * b.In;
    }
}
