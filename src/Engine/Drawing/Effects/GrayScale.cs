namespace Kazro.Engine;

/// <summary>Takes the colours out of the picture.</summary>
public sealed class GrayScale : ImageEffect
{
    static readonly ShaderParameter Parameter = "_Fade";
    readonly Material _material = new("Screen/Gray");

    /// <summary>0 leaves all colours, 1 none.</summary>
    public float Fade = 1;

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
