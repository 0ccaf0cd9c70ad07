using System.Numerics;

namespace Kazro.Engine;

public enum FillKind
{
    None,
    /// <summary>From the left.</summary>
    Horizontal,
    /// <summary>From the bottom.</summary>
    Vertical,
    /// <summary>A quarter circle around the bottom left corner, from the top.</summary>
    Radial90,
    /// <summary>A half circle around the middle of the bottom edge, from the left.</summary>
    Radial180,
    /// <summary>Around the middle, clockwise from the top.</summary>
    Radial360,
}

public enum Flip { None, Horizontal, Vertical, Both }

/// <summary>What sprites and textures share: filling, flipping, gradient, shader.</summary>
public abstract class Picture : Widget
{
    /// <summary>How <see cref="FillAmount"/> cuts the picture; none shows all of it.</summary>
    [Authored] public FillKind Fill { get; set { if (field == value) return; field = value; Changed(); } }
    /// <summary>0 to 1.</summary>
    [Authored]
    public float FillAmount
    {
        get; set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            Changed();
        }
    } = 1;
    /// <summary>Fills from the other end.</summary>
    [Authored] public bool FillsBackwards { get; set { if (field == value) return; field = value; Changed(); } }
    [Authored] public Flip Flip { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Colours of the top and the bottom edge, multiplied with the widget's colour.</summary>
    [Authored] public Color GradientTop { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;
    [Authored] public Color GradientBottom { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;

    /// <summary>Drawn in grey: for what can't be used.</summary>
    [Authored] public bool IsGrey { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Replaces the kit's own shader.</summary>
    [Authored] public Shader? Shader { get; set { if (ReferenceEquals(field, value)) return; field = value; Changed(); } }

    static Shader? _colored, _gray;
    private protected Shader CurrentShader =>
        Shader != null ? Shader! : IsGrey ? _gray ??= Shader.Get("Sprite/Gray") : _colored ??= Shader.Get("Sprite/Colored");

    Rect _rect, _shown;
    uint _top, _bottom;
    Color _topColor, _bottomColor;
    bool _flipsX, _flipsY, _isPlain;

    /// <summary>Draws a part of a texture over the whole box.</summary>
    private protected void PaintOver(WidgetPainter painter, Rect rect, Rect uv)
    {
        Prepare(painter, rect);
        if (Fill >= FillKind.Radial90) PaintRadial(painter, uv);
        else Add(painter, rect.X, rect.Y, rect.Right, rect.Top, uv.X, uv.Y, uv.Right, uv.Top);
    }

    private protected void Prepare(WidgetPainter painter, Rect rect)
    {
        _rect = _shown = rect;
        _topColor = (GradientTop * Color).WithAlpha(GradientTop.A * painter.Alpha);
        _bottomColor = (GradientBottom * Color).WithAlpha(GradientBottom.A * painter.Alpha);
        _top = _topColor.ToRgba();
        _bottom = _bottomColor.ToRgba();
        _flipsX = Flip is Flip.Horizontal or Flip.Both;
        _flipsY = Flip is Flip.Vertical or Flip.Both;
        if (Fill == FillKind.Horizontal)
        {
            _shown = rect with
            {
                X = FillsBackwards ? rect.Right - rect.Width * FillAmount : rect.X,
                Width = rect.Width * FillAmount,
            };
        }
        if (Fill == FillKind.Vertical)
        {
            _shown = rect with
            {
                Y = FillsBackwards ? rect.Top - rect.Height * FillAmount : rect.Y,
                Height = rect.Height * FillAmount,
            };
        }
        _isPlain = !_flipsX && !_flipsY && _shown == rect && _top == _bottom;
    }

    /// <summary>Adds a rectangle of the picture: flipped, cut by the fill, and coloured for its height.</summary>
    private protected void Add(WidgetPainter painter, float x0, float y0, float x1, float y1, float u0,
        float v0, float u1, float v1)
    {
        if (x1 <= x0 || y1 <= y0) return;
        if (_isPlain) { painter.Quad(x0, y0, x1, y1, u0, v0, u1, v1, _bottom, _top); return; }
        if (_flipsX) (x0, x1, u0, u1) = (_rect.X + _rect.Right - x1, _rect.X + _rect.Right - x0, u1, u0);
        if (_flipsY) (y0, y1, v0, v1) = (_rect.Y + _rect.Top - y1, _rect.Y + _rect.Top - y0, v1, v0);
        float left = Math.Max(x0, _shown.X);
        float right = Math.Min(x1, _shown.Right);
        float low = Math.Max(y0, _shown.Y);
        float high = Math.Min(y1, _shown.Top);
        if (right <= left || high <= low) return;
        float u = (u1 - u0) / (x1 - x0), v = (v1 - v0) / (y1 - y0);
        painter.Quad(left, low, right, high, u0 + (left - x0) * u, v0 + (low - y0) * v, u0 + (right - x0) * u,
            v0 + (high - y0) * v, ColorAt(low), ColorAt(high));
    }

    uint ColorAt(float y) => _top == _bottom ? _top : Color.Lerp(_bottomColor, _topColor, (y - _rect.Y) / _rect.Height).ToRgba();

    /// <summary>Triangles from a centre to the edge, cut where the edge has corners.</summary>
    void PaintRadial(WidgetPainter painter, Rect uv)
    {
        (Vector2 center, float begin, float sweep) = Fill switch
        {
            FillKind.Radial90 => (new Vector2(0, 0), 0f, 90f),
            FillKind.Radial180 => (new Vector2(0.5f, 0), -90f, 180f),
            _ => (new Vector2(0.5f, 0.5f), 0f, 360f),
        };
        if (FillAmount <= 0) return;
        float end = begin + sweep;
        if (FillsBackwards) begin = end - sweep * FillAmount;
        else end = begin + sweep * FillAmount;
        Span<float> corners = stackalloc float[8];
        int count = 0;
        for (int i = 0; i < 4; i++)
        {
            Vector2 corner = new Vector2(i & 1, i >> 1) - center;
            if (corner == Vector2.Zero) continue;
            float angle = MathF.Atan2(corner.X, corner.Y) * 180 / MathF.PI;
            corners[count++] = angle;
            corners[count++] = angle + 360;
        }
        corners[..count].Sort();
        float from = begin;
        foreach (float corner in corners[..count])
        {
            if (corner <= from + 0.001f || corner >= end) continue;
            Wedge(painter, uv, center, from, corner);
            from = corner;
        }
        Wedge(painter, uv, center, from, end);
    }

    void Wedge(WidgetPainter painter, Rect uv, Vector2 center, float from, float to)
    {
        Span<Vector2> places = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        Span<uint> colors = stackalloc uint[4];
        Vector2 a = OnEdge(center, from), b = OnEdge(center, to);
        for (int i = 0; i < 4; i++)
        {
            Vector2 p = i == 0 ? center : i == 1 ? a : b;
            places[i] = new Vector2(_rect.X + p.X * _rect.Width, _rect.Y + p.Y * _rect.Height);
            colors[i] = ColorAt(places[i].Y);
            if (_flipsX) p.X = 1 - p.X;
            if (_flipsY) p.Y = 1 - p.Y;
            uvs[i] = new Vector2(uv.X + p.X * uv.Width, uv.Y + p.Y * uv.Height);
        }
        painter.Quad(places, uvs, colors);
    }

    /// <summary>Where a ray leaves the unit square; degrees clockwise from straight up.</summary>
    static Vector2 OnEdge(Vector2 center, float degrees)
    {
        (float x, float y) = MathF.SinCos(degrees * MathF.PI / 180);
        float across = x > 1e-5f ? (1 - center.X) / x : x < -1e-5f ? -center.X / x : float.MaxValue;
        float along = y > 1e-5f ? (1 - center.Y) / y : y < -1e-5f ? -center.Y / y : float.MaxValue;
        return Vector2.Clamp(center + new Vector2(x, y) * Math.Min(across, along), Vector2.Zero, Vector2.One);
    }
}
