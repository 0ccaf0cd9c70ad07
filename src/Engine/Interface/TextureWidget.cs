using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws a loose texture: a background, a downloaded picture, what another camera sees.</summary>
[LayoutNode]
public sealed class TextureWidget : Picture
{
    [Authored] public Texture? Texture { get; set; }

    /// <summary>The part of the texture that is shown: x, y, width, height, 0 to 1 from the bottom left.</summary>
    [Authored] public Rect Part { get; set; } = new(0, 0, 1, 1);

    /// <summary>Once, when the widget has been prepared for drawing with its texture.</summary>
    public event Action<TextureWidget>? Filled;

    internal void RaiseFilled()
    {
        Action<TextureWidget>? filled = Filled;
        Filled = null;
        filled?.Invoke(this);
    }

    /// <summary>Takes the texture's own size.</summary>
    public void TakeOwnSize()
    {
        if (Texture != null) Size = new Vector2(Texture!.Width, Texture.Height);
    }
}
