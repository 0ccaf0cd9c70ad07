namespace Kazro.Engine;

/// <summary>Multiplies the picture by a colour: fades to black, and tints.</summary>
public sealed class ColorFilter : ImageEffect
{
    static readonly ShaderParameter Parameter = "_Color";
    readonly Material _material = new("Screen/Multiply");

    public Color Color = Color.White;

    public override Material? Material
    {
        get
        {
            if (Color is { R: 1, G: 1, B: 1 }) return null;
            _material.SetColor(Parameter, Color);
            return _material;
        }
    }
}
