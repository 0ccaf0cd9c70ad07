namespace Kazro.Engine;

/// <summary>A progress bar that the player moves.</summary>
[NodeKind("Slider"), Needs(typeof(HitBox))]
public sealed class Slider : ProgressBar
{
    /// <summary>The player let go of it.</summary>
    public AuthoredEvent<float> Release = new();
}
