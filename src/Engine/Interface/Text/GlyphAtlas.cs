using System.Diagnostics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Kazro.Engine;

/// <summary>A drawn character.</summary>
/// <param name="Box">Left, bottom, right and top from the pen, in pixels.</param>
/// <param name="Place">The same on the atlas, 0 to 1.</param>
readonly record struct Glyph(Vector128<float> Box, Vector128<float> Place);

/// <summary>
/// One texture with every character that was shown so far, at the very size in pixels in which it is shown. New ones are
/// drawn when they are first needed, for a small part of a frame: texts that come too late show in one of the next.
/// </summary>
static class GlyphAtlas
{
    public const int Width = 2048, Height = 4096;
    const double LeastSeconds = 0.002, MostSeconds = 0.003, PartOfFrame = 0.2;
    const int Space = 1;

    /// <summary>For glyphs that aren't known yet, have nothing to draw, or wait for the next frame.</summary>
    public const int Unknown = 0, Blank = -1, Late = -2;

    static readonly Dictionary<(float Size, bool Bold, float Outline), Strike> Strikes = [];
    static readonly ushort[] OneGlyph = new ushort[1];
    static readonly float[] OneWidth = new float[1];
    static readonly SKRect[] OneBox = new SKRect[1];

    static byte[] _pixels = [];
    static Texture? _texture;
    static SKSurface? _surface;
    static SKPaint? _paint;
    static int _x, _y, _rowHeight, _glyphCount = 1;
    static long _spent, _allowed;
    static Strike? _last;

    public static Glyph[] Glyphs = new Glyph[1024];

    /// <summary>Grows when all glyphs have moved, so that texts must be put together anew.</summary>
    public static int Version { get; private set; }

    public static Texture Texture { get { if (_texture is null) Clear(); return _texture!; } }

    /// <summary>How many more may be drawn when this frame's time is up, for a text that is already there.</summary>
    public static int Spare;

    /// <summary>Characters drawn since the start: for tests.</summary>
    public static int DrawnCount { get; private set; }

    // Where frames are slow there are few of them: they take a little more, so that long texts don't come in over seconds.
    public static void BeginFrame()
    {
        _spent = 0;
        _allowed = (long)(Math.Clamp(GameLoop.FrameCost * PartOfFrame, LeastSeconds, MostSeconds) * Stopwatch.Frequency);
    }

    /// <param name="size">In pixels.</param>
    /// <param name="outline">Width of the outline in pixels; 0 for the character itself.</param>
    public static Strike StrikeFor(float size, bool bold, float outline)
    {
        (float, bool, float) key = (MathF.Round(size * 4) / 4, bold, MathF.Round(outline * 4) / 4);
        // Neighbours mostly look alike.
        if (_last is { } last && last.Size == key.Item1 && last.Bold == bold && last.Outline == key.Item3) return last;
        return _last = Find(key);
    }

    static Strike Find((float Size, bool Bold, float Outline) key)
    {
        if (Strikes.TryGetValue(key, out Strike? strike)) return strike;
        return Strikes[key] = new Strike(key.Size, key.Bold, key.Outline);
    }

    /// <summary>The same character at another size, for the frames until the right one is drawn; 0 for none.</summary>
    public static int Substitute(Strike wanted, int rune, out float scale)
    {
        scale = 1;
        foreach (Strike other in Strikes.Values)
        {
            if (other.Bold != wanted.Bold || other.Outline > 0 != wanted.Outline > 0) continue;
            int found = other.Known(rune);
            if (found <= 0) continue;
            scale = wanted.Size / other.Size;
            return found;
        }
        return 0;
    }

    /// <summary>Draws a character; its number in <see cref="Glyphs"/>, or why there is none.</summary>
    public static int Draw(Strike strike, int rune, int phase)
    {
        if (_spent > _allowed && --Spare < 0)
        {
            Texture.MissedIn = Clock.Frame;
            return Late;
        }
        long began = Stopwatch.GetTimestamp();
        int drawn = DrawNow(strike, rune, phase);
        _spent += Stopwatch.GetTimestamp() - began;
        return drawn;
    }

    static int DrawNow(Strike strike, int rune, int phase)
    {
        if (Fonts.IsShapeless(rune) || strike.FontFor(rune) is not { } font) return Blank;
        _ = Texture;
        _paint ??= new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        _paint.Style = strike.Outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        _paint.StrokeWidth = strike.Outline * 2;
        OneGlyph[0] = font.GetGlyph(rune);
        font.GetGlyphWidths(OneGlyph, OneWidth, OneBox, _paint);
        SKRect box = OneBox[0];
        if (box.Width <= 0 || box.Height <= 0) return Blank;
        // Wide characters are laid out as squares, whatever the font thinks.
        float shift = phase / 4f + (Fonts.IsWide(rune) ? (strike.Size - OneWidth[0]) / 2 : 0);
        int left = (int)MathF.Floor(box.Left + shift);
        int top = (int)MathF.Floor(box.Top);
        int width = (int)MathF.Ceiling(box.Right + shift) - left;
        int height = (int)MathF.Ceiling(box.Bottom) - top;
        if (!Reserve(width + Space, height + Space, out int x, out int y)) return Late;
        // Very large characters are measured too small: they must not paint over their neighbours.
        SKCanvas canvas = _surface!.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(x, y, width, height));
        canvas.DrawText(char.ConvertFromUtf32(rune), x - left + shift, y - top, SKTextAlign.Left, font, _paint);
        canvas.Restore();
        _texture!.UploadRows(y, y + height + Space);
        DrawnCount++;
        if (_glyphCount == Glyphs.Length) Array.Resize(ref Glyphs, _glyphCount * 2);
        Glyphs[_glyphCount] = new Glyph(Vector128.Create(left, -top - height, left + width, (float)-top),
            Vector128.Create((float)x / Width, (float)(y + height) / Height, (float)(x + width) / Width, (float)y / Height));
        return _glyphCount++;
    }

    static bool Reserve(int width, int height, out int x, out int y)
    {
        if (_x + width > Width) { _x = 0; _y += _rowHeight; _rowHeight = 0; }
        (x, y) = (_x, _y);
        if (width > Width) return false;
        if (_y + height > Height) { Clear(); return false; }
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return true;
    }

    /// <summary>
    /// Begins anew when it is full, after many thousand characters: those shown now come back within a few frames.
    /// </summary>
    static unsafe void Clear()
    {
        if (_texture is null)
        {
            _pixels = GC.AllocateArray<byte>(Width * Height, pinned: true);
            _texture = new Texture(Width, Height, TextureFormat.Alpha8, _pixels) { Name = "Glyphs" };
            _texture.BeginEmpty();
            fixed (byte* first = _pixels)
            {
                _surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Alpha8, SKAlphaType.Premul), (nint)first,
                    Width);
            }
        }
        else
        {
            Array.Clear(_pixels);
            _texture.Upload();
        }
        Strikes.Clear();
        _last = null;
        _glyphCount = 1;
        // A white corner, for plain rectangles.
        for (int row = 0; row < 4; row++) _pixels.AsSpan(row * Width, 4).Fill(255);
        _x = 4 + Space;
        _y = 0;
        _rowHeight = 4 + Space;
        _texture.UploadRows(0, _rowHeight);
        Version++;
    }
}
