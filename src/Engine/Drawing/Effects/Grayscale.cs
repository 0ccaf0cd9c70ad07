namespace Kazro.Engine;

/// <summary>Takes the colour out of the picture.</summary>
public sealed class Grayscale : ImageEffect
{
    static readonly ShaderParameter Parameter = "_Fade";
    readonly Material _material = new("Screen/Grayscale");

    /// <summary>0 leaves it as it is, 1 leaves none.</summary>
    public float Fade;

    public override Material? Material
    {
        get
        {
            if (Fade <= 0) return null;
            _material.SetFloat(Parameter, Fade);
            return _material;
        }
    }
}
