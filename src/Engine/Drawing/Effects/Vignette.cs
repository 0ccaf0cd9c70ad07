namespace Kazro.Engine;

/// <summary>Lays a colour over the edges of the picture.</summary>
public sealed class Vignette : ImageEffect
{
    static readonly ShaderParameter ColorParameter = "_Color", SizeParameter = "_Size", SmoothnessParameter = "_Smoothness";
    readonly Material _material = new("Screen/Vignette");

    public Color Color = Color.Black;
    /// <summary>
    /// Of the way from the middle to the edge: what stays clear, and over how much the colour comes in on either side of that.
    /// </summary>
    public float Size = 0.8f, Smoothness = 0.2f;

    public override Material Material
    {
        get
        {
            _material.SetColor(ColorParameter, Color);
            _material.SetFloat(SizeParameter, Size);
            _material.SetFloat(SmoothnessParameter, Smoothness);
            return _material;
        }
    }
}
