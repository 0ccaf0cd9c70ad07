using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws a loose texture: a background, a downloaded picture, what another camera sees.</summary>
[NodeKind("TextureWidget")]
public sealed class TextureWidget : Picture
{
    [Authored] public Texture? Texture { get; set { if (ReferenceEquals(field, value)) return; field = value; Changed(); } }

    /// <summary>The part of the texture that is shown: x, y, width, height, 0 to 1 from the bottom left.</summary>
    [Authored] public Rect Part { get; set { if (field == value) return; field = value; Changed(); } } = new(0, 0, 1, 1);

    /// <summary>Once, when the widget has its texture and is about to be drawn.</summary>
    public event Action<TextureWidget>? Filled;

    private protected override Vector2 NaturalSize => Texture != null ? new Vector2(Texture!.Width, Texture.Height) : default;

    internal override void Paint(WidgetPainter painter)
    {
        if (Texture == null) return;
        painter.Use(Texture!, CurrentShader);
        PaintOver(painter, LocalRect, Part);
        Action<TextureWidget>? filled = Filled;
        Filled = null;
        filled?.Invoke(this);
    }
}
