namespace Kazro.Engine;

/// <summary>Dark bars above and below the picture.</summary>
public sealed class WideScreen : ImageEffect
{
    static readonly ShaderParameter Parameter = "_Height";
    readonly Material _material = new("Screen/Frame");

    /// <summary>Of each bar, as a part of the picture's.</summary>
    public float Height = 0.12f;

    public override Material? Material
    {
        get
        {
            if (Height <= 0) return null;
            _material.SetFloat(Parameter, Height);
            return _material;
        }
    }
}
