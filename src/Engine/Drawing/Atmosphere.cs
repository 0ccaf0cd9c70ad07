namespace Kazro.Engine;

public enum FogMode { Off, Linear, Exponential, ExponentialSquared }

/// <summary>Fog and the light that comes from everywhere, for all world cameras.</summary>
public static class Atmosphere
{
    public static AtmosphereSettings Now { get; set; } = new();
}

/// <summary>One state of <see cref="Atmosphere"/>: can be kept and put back.</summary>
public sealed record AtmosphereSettings
{
    public FogMode Fog { get; init; }
    public Color FogColor { get; init; } = new(0.62f, 0.76f, 0.9f);
    public float FogDensity { get; init; } = 0.01f;
    public float FogStart { get; init; }
    public float FogEnd { get; init; } = 300;
    public Color SkyLight { get; init; } = new(0.55f, 0.62f, 0.75f);
    public Color GroundLight { get; init; } = new(0.3f, 0.28f, 0.27f);
}
