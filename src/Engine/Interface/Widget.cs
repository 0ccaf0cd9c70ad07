using System.Numerics;

namespace Kazro.Engine;

/// <summary>A box of the interface with a size, a colour and a place in the drawing order of its panel. By itself it draws nothing.</summary>
[LayoutNode]
public class Widget : Element
{
    /// <summary>In interface units.</summary>
    [Authored] public virtual float Width { get; set; } = 100;
    [Authored] public virtual float Height { get; set; } = 100;

    public Vector2 Size { get => new(Width, Height); set { Width = value.X; Height = value.Y; } }

    /// <summary>The point of the box that lies on the object's position.</summary>
    [Authored] public Pivot Pivot { get; set; } = Pivot.Center;

    /// <summary>Higher ones are drawn over lower ones of the same panel and take touches first.</summary>
    [Authored] public int Depth { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>The colour's alpha.</summary>
    public override float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    /// <summary>The box in the object's own space.</summary>
    public Rect LocalRect { get { Vector2 p = Pivot.Fraction(); return new Rect(-p.X * Width, -p.Y * Height, Width, Height); } }
}
