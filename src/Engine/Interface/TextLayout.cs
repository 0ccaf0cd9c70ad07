using System.Numerics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>A laid-out character of a text.</summary>
struct TextCharacter
{
    public int Rune;
    /// <summary>Which of the text's colours; 0 is the label's own.</summary>
    public ushort Color;
    /// <summary>Number of the picture that begins here, from 1.</summary>
    public ushort Picture;
    public float X, Advance;
}

readonly record struct TextLine(int First, int End, float Width);

/// <summary>
/// Puts the characters of a text into lines: reads the markup, wraps, shrinks. Lengths are those of font size 1 times the
/// size, so that a text breaks at the same places in every window.
/// </summary>
sealed class TextLayout
{
    public const float LineHeight = 1.25f;
    /// <summary>From a line's top to the baseline, at font size 1.</summary>
    public const float Baseline = 1.005f;

    const string NeverFirst = "、。，．・：；？！）」』】〕］｝〉》’”ゝゞ々ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥,.!?:;)]}%％℃";
    const string NeverLast = "（「『【〔［｛〈《‘“([{￥＄";

    readonly List<TextCharacter> _characters = [];
    readonly List<TextLine> _lines = [];
    readonly List<uint> _colors = [];
    readonly List<AtlasSprite> _pictures = [];
    readonly List<ushort> _open = [];

    public ReadOnlySpan<TextCharacter> Characters => CollectionsMarshal.AsSpan(_characters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);
    /// <summary>0xRRGGBBAA; the first is the label's own.</summary>
    public List<uint> Colors => _colors;
    public List<AtlasSprite> Pictures => _pictures;
    /// <summary>Of the longest line.</summary>
    public float Width { get; private set; }
    /// <summary>A word was longer than a line.</summary>
    public bool HasBrokenWord { get; private set; }

    /// <summary>Reads a text; wrapping comes after it.</summary>
    public void Read(string text, float size, bool bold, float letterSpacing, bool hasMarkup, Func<string, AtlasSprite?>? pictureOf)
    {
        _characters.Clear();
        _colors.Clear();
        _colors.Add(0);
        _pictures.Clear();
        _open.Clear();
        _characters.EnsureCapacity(text.Length);
        ushort color = 0;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c == '[')
            {
                if (hasMarkup && ReadTag(text, i, ref color) is var tag and > 0) { i += tag - 1; continue; }
                if (pictureOf is not null && ReadPicture(text, i, size, bold, color, pictureOf) is var code and > 0) { i += code - 1; continue; }
            }
            if (c == '\r')
            {
                if (i + 1 < text.Length && text[i + 1] == '\n') continue;
                c = '\n';
            }
            int rune = c;
            bool isPair = char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            if (isPair) rune = char.ConvertToUtf32(c, text[i + 1]);
            else if (char.IsSurrogate(c)) rune = '�';
            _characters.Add(new TextCharacter { Rune = rune, Color = color, Advance = rune == '\n' ? 0 : Fonts.Advance(rune, bold) * size + letterSpacing });
            if (!isPair) continue;
            // One entry for each char of the plain text.
            _characters.Add(new TextCharacter { Rune = '\u200B', Color = color });
            i++;
        }
    }

    /// <summary>"[-]" or "[rrggbb]" or "[rrggbbaa]": its length, or 0 for anything else.</summary>
    int ReadTag(string text, int at, ref ushort color)
    {
        if (at + 2 < text.Length && text[at + 1] == '-' && text[at + 2] == ']')
        {
            if (_open.Count == 0) return 3;
            color = _open[^1];
            _open.RemoveAt(_open.Count - 1);
            return 3;
        }
        int length = at + 7 < text.Length && text[at + 7] == ']' ? 8 : at + 9 < text.Length && text[at + 9] == ']' ? 10 : 0;
        if (length == 0 || !Color.TryParse(text.AsSpan(at + 1, length - 2), out Color read) || text[at + 1] == '#') return 0;
        _open.Add(color);
        color = (ushort)Math.Min(_colors.Count, ushort.MaxValue);
        if (_colors.Count < ushort.MaxValue) _colors.Add(read.ToRgba());
        return length;
    }

    /// <summary>"[emo7]", where there is such a picture: four blanks with the picture over them.</summary>
    int ReadPicture(string text, int at, float size, bool bold, ushort color, Func<string, AtlasSprite?> pictureOf)
    {
        int end = text.IndexOf(']', at);
        if (end < 0 || end - at > 16 || !text.AsSpan(at).StartsWith("[emo")) return 0;
        if (pictureOf(text[at..(end + 1)]) is not { } picture || picture == null) return 0;
        _pictures.Add(picture);
        for (int i = 0; i < 4; i++)
            _characters.Add(new TextCharacter { Rune = '\u00A0', Color = color, Picture = i == 0 ? (ushort)_pictures.Count : (ushort)0, Advance = Fonts.Advance(' ', bold) * size });
        return end + 1 - at;
    }

    /// <summary>Breaks the text into lines of at most a width; 0 breaks only where the text does.</summary>
    public void Wrap(float width)
    {
        _lines.Clear();
        Width = 0;
        HasBrokenWord = false;
        Span<TextCharacter> characters = CollectionsMarshal.AsSpan(_characters);
        int first = 0, lastBreak = 0;
        float x = 0;
        for (int i = 0; i < characters.Length; i++)
        {
            ref TextCharacter c = ref characters[i];
            if (c.Rune == '\n')
            {
                c.X = x;
                EndLine(first, i + 1, x);
                first = lastBreak = i + 1;
                x = 0;
                continue;
            }
            if (i > first && CanBreak(characters[i - 1].Rune, c.Rune)) lastBreak = i;
            // Blanks may hang over the end of a line.
            if (width > 0 && x + c.Advance > width + 0.01f && i > first && c.Rune != ' ')
            {
                int next = lastBreak > first ? lastBreak : i;
                HasBrokenWord |= lastBreak <= first;
                EndLine(first, next, EndOf(characters, first, next));
                first = lastBreak = next;
                x = 0;
                i = next - 1;
                continue;
            }
            c.X = x;
            x += c.Advance;
        }
        EndLine(first, characters.Length, x);
    }

    void EndLine(int first, int end, float width)
    {
        _lines.Add(new TextLine(first, end, width));
        Width = Math.Max(Width, width);
    }

    // The blanks at which a line was broken don't count.
    static float EndOf(Span<TextCharacter> characters, int first, int end)
    {
        while (end > first + 1 && characters[end - 1].Rune == ' ') end--;
        return characters[end - 1].X + characters[end - 1].Advance;
    }

    static bool CanBreak(int before, int after)
    {
        if (after is ' ' or '\u200B') return false;
        if (before == ' ') return true;
        if (!Fonts.IsWide(before) && !Fonts.IsWide(after) && before != '-') return false;
        if (before == '\u00A0' && after == '\u00A0') return false;
        return (after > 0xFFFF || !NeverFirst.Contains((char)after)) && (before > 0xFFFF || !NeverLast.Contains((char)before));
    }

    /// <summary>Leaves out what comes after so many lines, and says so with an ellipsis.</summary>
    public void CutTo(int lines, float width, float size, bool bold)
    {
        if (_lines.Count <= lines) return;
        TextLine last = _lines[lines - 1];
        _lines.RemoveRange(lines, _lines.Count - lines);
        float ellipsis = Fonts.Advance('…', bold) * size;
        Span<TextCharacter> characters = CollectionsMarshal.AsSpan(_characters);
        int end = last.End;
        while (end > last.First + 1 && (characters[end - 1].Rune is ' ' or '\n' || width > 0 && characters[end - 1].X + ellipsis > width)) end--;
        ref TextCharacter cut = ref characters[end - 1];
        (cut.Rune, cut.Advance, cut.Picture) = ('…', ellipsis, 0);
        _lines[lines - 1] = new TextLine(last.First, end, cut.X + ellipsis);
        Width = 0;
        foreach (TextLine line in _lines) Width = Math.Max(Width, line.Width);
    }

    /// <summary>Makes everything smaller or larger.</summary>
    public void Scale(float by)
    {
        foreach (ref TextCharacter c in CollectionsMarshal.AsSpan(_characters)) { c.X *= by; c.Advance *= by; }
        foreach (ref TextLine line in CollectionsMarshal.AsSpan(_lines)) line = line with { Width = line.Width * by };
        Width *= by;
    }

    public Vector2 Size(float lineHeight) => new(Width, _lines.Count * lineHeight);
}
