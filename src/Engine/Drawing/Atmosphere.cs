namespace Kazro.Engine;

public enum FogMode { Off, Linear, Exponential, ExponentialSquared }

public enum AmbientMode
{
    /// <summary>Cool from the sky, warm from the ground.</summary>
    Gradient,
    /// <summary>The sky's light from all sides.</summary>
    Flat,
}

/// <summary>Fog and the light that comes from everywhere, for all world cameras.</summary>
public static class Atmosphere
{
    static Material? _sky;

    public static AtmosphereSettings Now { get; set; } = new();

    /// <summary>Behind everything where a camera has no sky of its own.</summary>
    public static Material Sky { get => _sky.OrNull() ?? (_sky = new Material("World/Sky")); set => _sky = value; }
}

/// <summary>One state of <see cref="Atmosphere"/>: can be kept and put back.</summary>
public sealed record AtmosphereSettings
{
    public FogMode Fog { get; init; }
    public Color FogColor { get; init; } = new(0.62f, 0.76f, 0.9f);
    public float FogDensity { get; init; } = 0.01f;
    public float FogStart { get; init; }
    public float FogEnd { get; init; } = 300;
    public AmbientMode AmbientMode { get; init; }
    public Color SkyLight { get; init; } = new(0.35f, 0.41f, 0.55f);

    /// <summary>What the ground sends back of the sky's light.</summary>
    public Color GroundLight => AmbientMode == AmbientMode.Flat ? SkyLight : SkyLight * new Color(0.86f, 0.7f, 0.58f);
}
