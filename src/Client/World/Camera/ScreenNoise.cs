namespace Kazro.Client.World;

/// <summary>The picture of an old television set: shown while a world changes.</summary>
public sealed class ScreenNoise : ImageEffectBase
{
    static readonly ShaderParameter Saturation = "_Saturation", ChromaticAberrationTex = "_ChromaticAberrationTex",
        ChromaticAberrationMagnitude = "_ChromaticAberrationMagnitude", NoiseTex = "_NoiseTex", NoiseOffsetX = "_NoiseOffsetX",
        NoiseOffsetY = "_NoiseOffsetY", NoiseMagnitude = "_NoiseMagnitude", StaticTex = "_StaticTex", StaticMask = "_StaticMask",
        StaticVertical = "_StaticVertical", StaticMagnitude = "_StaticMagnitude";

    public float screenSaturation;
    public Texture? chromaticAberrationPattern;
    public float chromaticAberrationMagnitude = 0.015f;
    public Texture? noisePattern;
    public float noiseMagnitude = 0.1f;
    public Texture? staticPattern;
    public Texture? staticMask;
    public float staticVertical;
    public float staticMagnitude = 0.015f;

    protected override bool Draw(RenderTexture picture, RenderTexture result)
    {
        if (Material is not { } material) return false;
        material.SetFloat(Saturation, screenSaturation);
        material.SetTexture(ChromaticAberrationTex, chromaticAberrationPattern);
        material.SetFloat(ChromaticAberrationMagnitude, chromaticAberrationMagnitude);
        material.SetTexture(NoiseTex, noisePattern);
        material.SetFloat(NoiseOffsetX, Random.Shared.NextSingle());
        material.SetFloat(NoiseOffsetY, Random.Shared.NextSingle());
        material.SetFloat(NoiseMagnitude, noiseMagnitude);
        material.SetTexture(StaticTex, staticPattern);
        material.SetTexture(StaticMask, staticMask);
        material.SetFloat(StaticVertical, staticVertical);
        material.SetFloat(StaticMagnitude, staticMagnitude);
        return base.Draw(picture, result);
    }
}
