using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Kazro.Engine;

/// <summary>The characters of one size and weight that are on the atlas.</summary>
sealed class Strike(float size, bool bold, float outline)
{
    // A page of 256 characters for each quarter of a pixel in which a character may begin; the first four hold the Latin ones.
    readonly int[]?[] _pages = new int[]?[4 * 256];
    readonly int[] _latin = new int[4 * 256];
    readonly Dictionary<int, int> _rare = [];
    readonly List<SKFont> _fonts = [];

    public readonly float Size = size;
    public readonly bool Bold = bold;
    public readonly float Outline = outline;

    /// <summary>
    /// The number of a character in <see cref="GlyphAtlas.Glyphs"/>, drawn now if need be; 0 or less when there is nothing to
    /// show.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Find(int rune, int phase)
    {
        int known = (uint)rune < 256 ? _latin[phase << 8 | rune] : 0;
        return known != GlyphAtlas.Unknown ? known : FindOther(rune, phase);
    }

    int FindOther(int rune, int phase)
    {
        if (rune > 0xFFFF) return FindRare(rune);
        if (rune < 256)
        {
            int drawn = GlyphAtlas.Draw(this, rune, phase);
            return drawn == GlyphAtlas.Late ? drawn : _latin[phase << 8 | rune] = drawn;
        }
        int[] page = _pages[phase << 8 | rune >> 8] ??= new int[256];
        int found = page[rune & 255];
        if (found != GlyphAtlas.Unknown) return found;
        found = GlyphAtlas.Draw(this, rune, phase);
        if (found != GlyphAtlas.Late) page[rune & 255] = found;
        return found;
    }

    int FindRare(int rune)
    {
        if (_rare.TryGetValue(rune, out int found)) return found;
        found = GlyphAtlas.Draw(this, rune, 0);
        if (found != GlyphAtlas.Late) _rare[rune] = found;
        return found;
    }

    /// <summary>What is there already, in any phase.</summary>
    public int Known(int rune)
    {
        if (rune > 0xFFFF) return _rare.GetValueOrDefault(rune);
        for (int phase = 0; phase < 4; phase++)
            if (rune < 256) { if (_latin[phase << 8 | rune] > 0) return _latin[phase << 8 | rune]; }
            else if (_pages[phase << 8 | rune >> 8] is { } page && page[rune & 255] > 0) return page[rune & 255];
        return 0;
    }

    public SKFont? FontFor(int rune)
    {
        if (Fonts.FaceFor(rune, Bold) is not { } face) return null;
        foreach (SKFont known in _fonts)
            if (known.Typeface.Handle == face.Handle) return known;
        var font = new SKFont(face, Size)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            LinearMetrics = true,
            Embolden = Bold && !face.IsBold
        };
        _fonts.Add(font);
        return font;
    }
}
