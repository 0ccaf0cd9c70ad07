namespace Kazro.Engine;

public enum LightKind { Directional, Point }

/// <summary>Lights the renderers on the layers of its mask; directional ones shine along their object's forward.</summary>
public sealed class Light : Component
{
    public LightKind Kind;
    public Color Color = Color.White;
    public float Intensity = 1;
    public float Range = 10;
    public int LayerMask = -1;
    public bool CastsShadow;
}
