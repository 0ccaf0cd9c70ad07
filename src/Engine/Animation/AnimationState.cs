namespace Kazro.Engine;

/// <summary>One clip on one player: where it is, and how much of the pose is its own.</summary>
public sealed class AnimationState
{
    internal AnimationState(AnimationClip clip) => Clip = clip;

    public AnimationClip Clip { get; }
    public string Name => Clip.Name;
    public float Length => Clip.Length;
    /// <summary>In seconds; grows beyond the length while the clip loops.</summary>
    public float Time;
    /// <summary>0 to 1.</summary>
    public float Weight;
    /// <summary>Takes part in the pose.</summary>
    public bool IsEnabled;
    /// <summary>How fast a player that runs by itself moves the time.</summary>
    public float Speed = 1;
    public bool Loops;

    internal float Fade;
    internal int Started;
}
