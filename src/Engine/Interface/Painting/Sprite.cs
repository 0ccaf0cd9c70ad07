using System.Numerics;

namespace Kazro.Engine;

public enum SpriteKind
{
    /// <summary>Corners keep their size, edges and middle stretch; without borders all of it stretches.</summary>
    Sliced,
    /// <summary>Stretched over the box, borders or not.</summary>
    Simple,
    /// <summary>Repeated at its own size.</summary>
    Tiled,
}

/// <summary>Draws a picture of an atlas.</summary>
[NodeKind("Sprite")]
public sealed class Sprite : Picture
{
    AtlasSprite? _source;
    bool _looked;

    /// <summary>In layouts: "AtlasItem/gold"; without an atlas the common one is meant.</summary>
    [Authored, Names("sprite")]
    public string SpriteName
    {
        get => _source != null ? _source!.Name : field;
        set { field = value; _source = null; _looked = false; Changed(); }
    } = "";

    /// <summary>What is shown; none shows nothing.</summary>
    public AtlasSprite? Source
    {
        get
        {
            if (_looked || SpriteName.Length == 0) return _source.OrNull();
            _looked = true;
            string name = SpriteName;
            _source = Atlas.Find(name);
            if (_source is null) Log.Missing("sprite", name);
            return _source;
        }
        set
        {
            if (_looked && ReferenceEquals(_source, value)) return;
            _looked = true;
            _source = value;
            Changed();
        }
    }

    [Authored] public SpriteKind Kind { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Replaces the picture's own borders when <see cref="HasBorder"/> is on: left, bottom, right, top.</summary>
    [Authored] public Vector4 Border { get; set { HasBorder = true; if (field == value) return; field = value; Changed(); } }
    [Authored] public bool HasBorder { get; set { if (field == value) return; field = value; Changed(); } }

    private protected override Vector2 NaturalSize => Source is { } source ? source.Size : default;

    internal override void Paint(WidgetPainter painter)
    {
        if (Source is not { } source) return;
        painter.Use(source.Texture, CurrentShader);
        Rect rect = LocalRect, uv = source.Uv;
        Vector4 border = HasBorder ? Border : source.Border;
        if (Fill >= FillKind.Radial90 || Kind == SpriteKind.Simple || Kind == SpriteKind.Sliced && border == Vector4.Zero)
            PaintOver(painter, rect, uv);
        else if (Kind == SpriteKind.Tiled) PaintTiles(painter, rect, uv, source.Size);
        else PaintSliced(painter, rect, uv, source.Size, border);
    }

    void PaintSliced(WidgetPainter painter, Rect rect, Rect uv, Vector2 size, Vector4 border)
    {
        // Edges on whole pixels keep thin lines sharp at every size of the window.
        if (painter.IsStraight)
        {
            Vector2 at = painter.Origin;
            float pixels = painter.Pixels;
            float x0 = MathF.Round((rect.X + at.X) * pixels) / pixels - at.X;
            float y0 = MathF.Round((rect.Y + at.Y) * pixels) / pixels - at.Y;
            rect = new Rect(x0, y0, MathF.Round((rect.Right + at.X) * pixels) / pixels - at.X - x0,
                MathF.Round((rect.Top + at.Y) * pixels) / pixels - at.Y - y0);
        }
        Prepare(painter, rect);
        // Borders that don't fit the box shrink together.
        float fit = Math.Min(1,
            Math.Min(rect.Width / Math.Max(border.X + border.Z, 0.001f), rect.Height / Math.Max(border.Y + border.W, 0.001f)));
        Vector4 drawn = border * fit;
        Span<float> x = [rect.X, rect.X + drawn.X, rect.Right - drawn.Z, rect.Right];
        Span<float> y = [rect.Y, rect.Y + drawn.Y, rect.Top - drawn.W, rect.Top];
        Span<float> u = stackalloc float[4], v = stackalloc float[4];
        u[0] = uv.X;
        u[1] = uv.X + border.X / size.X * uv.Width;
        u[2] = uv.Right - border.Z / size.X * uv.Width;
        u[3] = uv.Right;
        v[0] = uv.Y;
        v[1] = uv.Y + border.Y / size.Y * uv.Height;
        v[2] = uv.Top - border.W / size.Y * uv.Height;
        v[3] = uv.Top;
        // A middle that is drawn shorter than it is shows a piece of itself: squeezed, its edges would blur.
        (float middleU0, float middleU1) = Piece(u[1], u[2], (x[2] - x[1]) / size.X * uv.Width);
        (float middleV0, float middleV1) = Piece(v[1], v[2], (y[2] - y[1]) / size.Y * uv.Height);
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                Add(painter, x[column], y[row], x[column + 1], y[row + 1], column == 1 ? middleU0 : u[column],
                    row == 1 ? middleV0 : v[row], column == 1 ? middleU1 : u[column + 1], row == 1 ? middleV1 : v[row + 1]);
            }
    }

    static (float, float) Piece(float from, float to, float length)
    {
        if (length >= to - from) return (from, to);
        float middle = (from + to) / 2;
        return (middle - length / 2, middle + length / 2);
    }

    void PaintTiles(WidgetPainter painter, Rect rect, Rect uv, Vector2 size)
    {
        Prepare(painter, rect);
        size = Vector2.Max(size, Vector2.One);
        for (float y = rect.Y; y < rect.Top; y += size.Y)
            for (float x = rect.X; x < rect.Right; x += size.X)
            {
                float w = Math.Min(size.X, rect.Right - x), h = Math.Min(size.Y, rect.Top - y);
                Add(painter, x, y, x + w, y + h, uv.X, uv.Y, uv.X + uv.Width * w / size.X, uv.Y + uv.Height * h / size.Y);
            }
    }
}
