namespace Kazro.Engine;

/// <summary>How a motion spreads over its time.</summary>
public enum Ease
{
    /// <summary>Fast at first, soft at the end.</summary>
    Out,
    Linear,
    In,
    InOut,
    /// <summary>Goes a little too far and comes back.</summary>
    OutBack,
    Bounce,
}

public static class Eases
{
    /// <summary>0 to 1 for 0 to 1.</summary>
    public static float At(this Ease ease, float t)
    {
        float left = 1 - t;
        switch (ease)
        {
            case Ease.Linear: return t;
            case Ease.In: return t * t * t;
            case Ease.InOut: return t < 0.5f ? 4 * t * t * t : 1 - 4 * left * left * left;
            case Ease.OutBack: return 1 - left * left * (2.7f * left - 1.7f);
            case Ease.Bounce:
                const float strength = 7.5625f, part = 2.75f;
                if (t < 1 / part) return strength * t * t;
                if (t < 2 / part) { t -= 1.5f / part; return strength * t * t + 0.75f; }
                if (t < 2.5f / part) { t -= 2.25f / part; return strength * t * t + 0.9375f; }
                t -= 2.625f / part;
                return strength * t * t + 0.984375f;
            default: return 1 - left * left * left;
        }
    }
}
