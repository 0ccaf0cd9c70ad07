/*
 * Holds the keys of one value and blends between them with a cubic curve. Set keeps the keys
 * sorted with one per time, which At relies on to find the pair around a moment; Key supplies the
 * neighbours beyond either end. At needs at least one key, so callers check IsEmpty first.
 */
using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>One value of a movement over time, smooth between its keys and level where it turns back.</summary>
sealed class Track
{
    readonly List<(float Time, Vector4 Value)> _keys = [];

    public void Set(float time, Vector4 value)
    {
        int at = _keys.FindIndex(key => key.Time >= time);
        if (at < 0) _keys.Add((time, value));
        else if (_keys[at].Time == time) _keys[at] = (time, value);
        else _keys.Insert(at, (time, value));
    }

    public bool IsEmpty => _keys.Count == 0;

    /// <param name="loop">The length after which it begins anew; 0 for none.</param>
    public Vector4 At(float time, float loop)
    {
        if (_keys.Count == 1) return _keys[0].Value;
        // A time exactly on a key counts as the start of the next stretch.
        int next = _keys.FindIndex(key => key.Time > time);
        if (loop <= 0 && next <= 0) return next == 0 ? _keys[0].Value : _keys[^1].Value;
        if (next < 0) next = _keys.Count;
        (float ta, Vector4 a) = Key(next - 2, loop);
        (float tb, Vector4 b) = Key(next - 1, loop);
        (float tc, Vector4 c) = Key(next, loop);
        (float td, Vector4 d) = Key(next + 1, loop);
        float span = tc - tb, t = (time - tb) / span, t2 = t * t, t3 = t2 * t;
        Vector4 value = default;
        for (int i = 0; i < 4; i++)
        {
            // Past the ends without a loop the neighbour is the same key again, so the slope is 0
            // and the curve levels out. Slopes 1 and 3 meet at 1.5.
            float before = tb > ta ? (b[i] - a[i]) / (tb - ta) : 0;
            float own = (c[i] - b[i]) / span;
            float after = td > tc ? (d[i] - c[i]) / (td - tc) : 0;
            value[i] = (2 * t3 - 3 * t2 + 1) * b[i] + (t3 - 2 * t2 + t) * span * Slope(before, own) + (3 * t2 - 2 * t3) * c[i]
                + (t3 - t2) * span * Slope(own, after);
        }
        return value;
    }

    // The harmonic mean never shoots over: feet that stand don't slide.
    static float Slope(float a, float b) => a * b <= 0 ? 0 : 2 * a * b / (a + b);

    (float Time, Vector4 Value) Key(int i, float loop)
    {
        if (loop <= 0) return _keys[Math.Clamp(i, 0, _keys.Count - 1)];
        // Rounding down also serves negative numbers: with three keys, -1 is the last key, one
        // loop earlier.
        int turns = (int)Math.Floor((double)i / _keys.Count);
        (float time, Vector4 value) = _keys[i - turns * _keys.Count];
        return (time + turns * loop, value);
    }
}
