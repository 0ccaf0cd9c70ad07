namespace Kazro.Engine;

/// <summary>A progress bar that the player moves.</summary>
[LayoutNode(TakesTouches = true)]
public sealed class Slider : ProgressBar
{
    /// <summary>The player let go of it.</summary>
    public Handlers<float> Release = new();
}
