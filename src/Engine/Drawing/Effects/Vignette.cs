namespace Kazro.Engine;

/// <summary>A colour that comes in from the picture's edges.</summary>
public sealed class Vignette : ImageEffect
{
    static readonly ShaderParameter ColorId = "_Color", SizeId = "_Size", SmoothnessId = "_Smoothness";
    readonly Material _material = new("Screen/Vignette");

    public Color Color = Color.Black;
    /// <summary>Of the clear middle: 1 reaches the edges.</summary>
    public float Size = 0.8f;
    public float Smoothness = 0.3f;

    public override Material? Material
    {
        get
        {
            _material.SetColor(ColorId, Color);
            _material.SetFloat(SizeId, Size);
            _material.SetFloat(SmoothnessId, Math.Max(0.01f, Smoothness));
            return _material;
        }
    }
}
