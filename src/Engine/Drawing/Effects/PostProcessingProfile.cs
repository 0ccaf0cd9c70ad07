namespace Kazro.Engine;

/// <summary>What <see cref="PostProcessing"/> does to a camera's picture.</summary>
public sealed class PostProcessingProfile : Asset
{
    /// <summary>How much bright things shine over their edges.</summary>
    public float Glow { get; set; } = 0.45f;
    /// <summary>Brightness from which they do.</summary>
    public float GlowThreshold { get; set; } = 1.15f;
    public bool SmoothsEdges { get; set; } = true;
}
