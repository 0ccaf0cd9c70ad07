using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kazro.Engine;

/// <summary>A text that a clip hands out at a time.</summary>
public readonly record struct AnimationEvent(float Time, string Text);

/// <summary>A movement of a skeleton, as a pose for each thirtieth of a second.</summary>
public sealed class AnimationClip
{
    public const int Rate = 30;

    public string Name = "";
    /// <summary>In seconds.</summary>
    public float Length;
    /// <summary>By rising time.</summary>
    public AnimationEvent[] Events = [];

    /// <summary>Pose behind pose, each with a value for every bone of the set's list.</summary>
    internal Vector4[] Turns = [];
    internal Vector3[] Places = [], Sizes = [];
    internal int Frames;

    /// <summary>The two poses around a time, and how far it is from the first to the second.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal (int First, int Second, float Between) At(float time, bool loops)
    {
        if (Frames < 2 || Length <= 0) return (0, 0, 0);
        if (loops) time -= MathF.Floor(time / Length) * Length;
        // The last pose lies at the clip's end, wherever that falls between thirtieths.
        float at = Math.Clamp(time / Length, 0, 1) * (Frames - 1);
        int first = Math.Min((int)at, Frames - 2);
        return (first, first + 1, at - first);
    }
}
