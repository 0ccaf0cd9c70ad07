using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// A box of the interface with a size, a colour and a place in the drawing order of its panel. By itself it draws nothing.
/// </summary>
[NodeKind("Widget")]
public class Widget : Element
{
    /// <summary>Given by layout or code; below 0 stands for the natural size of what the widget shows.</summary>
    [Authored] private protected Vector2 _size = new(-1, -1);

    /// <summary>In interface units.</summary>
    public virtual float Width
    {
        get => _size.X < 0 ? NaturalSize.X : _size.X; set
        {
            if (_size.X == value) return;
            _size.X = value;
            SizeChanged();
        }
    }
    public virtual float Height
    {
        get => _size.Y < 0 ? NaturalSize.Y : _size.Y; set
        {
            if (_size.Y == value) return;
            _size.Y = value;
            SizeChanged();
        }
    }

    public Vector2 Size { get => new(Width, Height); set { Width = value.X; Height = value.Y; } }

    private protected virtual Vector2 NaturalSize => default;

    /// <summary>The point of the box that lies on the object's position.</summary>
    [Authored] public Pivot Pivot { get; set { if (field == value) return; field = value; SizeChanged(); } } = Pivot.Center;

    /// <summary>
    /// Higher ones are drawn over lower ones of the same panel and take touches first; equal ones as they come in the tree.
    /// </summary>
    [Authored] public int Depth { get; set { if (field == value) return; field = value; Drawer?.OrderChanged(); } }

    [Authored] public Color Color { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;

    /// <summary>The colour's alpha.</summary>
    public override float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    /// <summary>The box in the object's own space.</summary>
    public Rect LocalRect
    {
        get
        {
            Vector2 size = Size, pivot = Pivot.Fraction();
            return new Rect(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>What draws it: a panel on its own object, else the nearest above.</summary>
    Panel? Drawer => Object is null ? null : Transform.OwnPanel ?? Transform.DrawnBy;

    /// <summary>Something that is seen changed: the panel is drawn anew.</summary>
    private protected void Changed() => Drawer?.WidgetChanged();

    private protected virtual void SizeChanged() => Drawer?.WidgetResized(Transform);

    /// <summary>Adds what the widget shows to its panel.</summary>
    internal virtual void Paint(WidgetPainter painter) { }
}
