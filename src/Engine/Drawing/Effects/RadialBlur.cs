namespace Kazro.Engine;

/// <summary>Smears the picture away from its middle.</summary>
public sealed class RadialBlur : ImageEffect
{
    static readonly ShaderParameter Parameter = "_Intensity";
    readonly Material _material = new("Screen/RadialBlur");

    /// <summary>How far, as a part of the way to the middle.</summary>
    public float Intensity = 0.1f;

    public override Material? Material
    {
        get
        {
            if (Intensity <= 0) return null;
            _material.SetFloat(Parameter, Intensity);
            return _material;
        }
    }
}
