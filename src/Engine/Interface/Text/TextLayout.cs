using System.Numerics;
using System.Runtime.CompilerServices;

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
    const string Particles = "はがをにでとのもへて";
    const string NeverLast = "（「『【〔［｛〈《‘“([{￥＄";
    /// <summary>The least characters of a paragraph's last line, and how many it takes at most to get there.</summary>
    const int ShortestEnd = 5, LongestFill = 10;

    TextCharacter[] _characters = [];
    int _count;
    TextLine[] _lines = new TextLine[1];
    int _lineCount;
    // Most texts have none of these.
    List<uint>? _colors;
    List<AtlasSprite>? _pictures;
    List<ushort>? _open;
    /// <summary>All characters still stand in one row, as they were read.</summary>
    bool _isOneRow;
    float _length;

    public ReadOnlySpan<TextCharacter> Characters
    {
        get
        {
            if (!_isSpelled) Spell();
            return _characters.AsSpan(0, _count);
        }
    }
    public int Count => _count;
    public ReadOnlySpan<TextLine> Lines => _lines.AsSpan(0, _lineCount);
    /// <summary>0xRRGGBBAA of the tag with that number, from 1.</summary>
    public uint ColorOf(ushort tag) => _colors![tag - 1];
    public bool HasPictures => _pictures is { Count: > 0 };
    /// <summary>By number, from 1.</summary>
    public AtlasSprite PictureOf(ushort number) => _pictures![number - 1];
    /// <summary>Of the longest line.</summary>
    public float Width { get; private set; }
    /// <summary>A word was longer than a line.</summary>
    public bool HasBrokenWord { get; private set; }

    /// <summary>
    /// A text without tags and line breaks: it is only measured, and its characters are spelled out when somebody asks for
    /// them. Most labels never need that.
    /// </summary>
    public bool IsPlain => !_isSpelled;

    string _text = "";
    float _size, _letterSpacing;
    bool _isBold, _hasMarkup, _isSpelled = true;
    Func<string, AtlasSprite?>? _pictureOf;

    /// <summary>Reads a text; wrapping comes after it.</summary>
    public void Read(string text, float size, bool bold, float letterSpacing, bool hasMarkup,
        Func<string, AtlasSprite?>? pictureOf)
    {
        _text = text;
        _size = size;
        _isBold = bold;
        _letterSpacing = letterSpacing;
        _hasMarkup = hasMarkup;
        _pictureOf = pictureOf;
        if (Measure(Fonts.Widths(bold), text) is var length && !float.IsNaN(length))
        {
            _length = length * size + letterSpacing * text.Length;
            _isSpelled = false;
            _isOneRow = true;
            _pictures?.Clear();
            _count = text.Length;
        }
        else Spell();
    }

    /// <summary>
    /// The length of a plain text at font size 1; no number for any other, since line breaks and unknown characters have no
    /// width.
    /// </summary>
    static float Measure(float[] widths, string text)
    {
        float length = 0;
        foreach (char c in text)
        {
            if (c == '[') return float.NaN;
            length += widths[c];
        }
        return length;
    }

    void Spell()
    {
        _isSpelled = true;
        if (_characters.Length < _text.Length) _characters = new TextCharacter[Math.Max(_text.Length, 8)];
        _count = 0;
        _colors?.Clear();
        _pictures?.Clear();
        _open?.Clear();
        _isOneRow = true;
        float[] widths = Fonts.Widths(_isBold);
        TextCharacter[] characters = _characters;
        ushort color = 0;
        float x = 0;
        for (int i = 0; i < _text.Length; i++)
        {
            char c = _text[i];
            if (c == '[')
            {
                if (_hasMarkup && ReadTag(_text, i, ref color) is var tag and > 0) { i += tag - 1; continue; }
                if (_pictureOf is not null && ReadPicture(i, color) is var code and > 0)
                {
                    i += code - 1;
                    _isOneRow = false;
                    continue;
                }
            }
            float width = widths[c];
            // Nearly all characters are known and stand for themselves.
            if (!float.IsNaN(width))
            {
                width = width * _size + _letterSpacing;
                characters[_count++] = new TextCharacter { Rune = c, Color = color, X = x, Advance = width };
                x += width;
                continue;
            }
            ReadRare(ref i, color);
            _isOneRow = false;
        }
        _length = x;
    }

    void ReadRare(ref int i, ushort color)
    {
        string text = _text;
        char c = text[i];
        if (c == '\r')
        {
            if (i + 1 < text.Length && text[i + 1] == '\n') return;
            c = '\n';
        }
        int rune = c;
        bool isPair = char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
        if (isPair) rune = char.ConvertToUtf32(c, text[i + 1]);
        else if (char.IsSurrogate(c)) rune = '\uFFFD';
        _characters[_count++] = new TextCharacter
        {
            Rune = rune,
            Color = color,
            Advance = rune == '\n' ? 0 : Fonts.Advance(rune, _isBold) * _size + _letterSpacing
        };
        if (!isPair) return;
        // One entry for each char of the plain text.
        _characters[_count++] = new TextCharacter { Rune = '\u200B', Color = color };
        i++;
    }

    /// <summary>"[-]" or "[rrggbb]" or "[rrggbbaa]": its length, or 0 for anything else.</summary>
    int ReadTag(string text, int at, ref ushort color)
    {
        if (at + 2 < text.Length && text[at + 1] == '-' && text[at + 2] == ']')
        {
            if (_open is not { Count: > 0 }) return 3;
            color = _open[^1];
            _open.RemoveAt(_open.Count - 1);
            return 3;
        }
        int length = at + 7 < text.Length && text[at + 7] == ']' ? 8 : at + 9 < text.Length && text[at + 9] == ']' ? 10 : 0;
        if (length == 0 || !Color.TryParse(text.AsSpan(at + 1, length - 2), out Color read) || text[at + 1] == '#') return 0;
        (_open ??= []).Add(color);
        _colors ??= [];
        if (_colors.Count < ushort.MaxValue) _colors.Add(read.ToRgba());
        color = (ushort)_colors.Count;
        return length;
    }

    /// <summary>"[emo7]", where there is such a picture: four blanks with the picture over them.</summary>
    int ReadPicture(int at, ushort color)
    {
        string text = _text;
        int end = text.IndexOf(']', at);
        if (end < 0 || end - at > 16 || !text.AsSpan(at).StartsWith("[emo")) return 0;
        if (_pictureOf!(text[at..(end + 1)]) is not { } picture || picture == null) return 0;
        (_pictures ??= []).Add(picture);
        for (int i = 0; i < 4; i++)
        {
            _characters[_count++] = new TextCharacter
            {
                Rune = '\u00A0',
                Color = color,
                Picture = i == 0 ? (ushort)_pictures.Count : (ushort)0,
                Advance = Fonts.Advance(' ', _isBold) * _size
            };
        }
        return end + 1 - at;
    }

    /// <summary>A paragraph doesn't end in a line of two or three characters.</summary>
    public bool FillsLastLine { get; set; } = true;

    /// <summary>Breaks the text into lines of at most a width; 0 breaks only where the text does.</summary>
    public void Wrap(float width)
    {
        if (width <= 0) width = float.MaxValue;
        _lineCount = 0;
        Width = 0;
        HasBrokenWord = false;
        if (_isOneRow && _length <= width + 0.01f) { EndLine(0, _count, _length); return; }
        if (!_isSpelled) Spell();
        _isOneRow = false;
        Span<TextCharacter> characters = _characters.AsSpan(0, _count);
        int first = 0, lastBreak = 0;
        float x = 0;
        for (int i = 0; i < characters.Length; i++)
        {
            ref TextCharacter c = ref characters[i];
            if (c.Rune == '\n')
            {
                c.X = x;
                EndParagraph(characters, first, i + 1, x, width);
                first = lastBreak = i + 1;
                x = 0;
                continue;
            }
            if (width < float.MaxValue && i > first && CanBreak(characters[i - 1].Rune, c.Rune)) lastBreak = i;
            // Blanks may hang over the end of a line.
            if (x + c.Advance > width + 0.01f && i > first && c.Rune != ' ')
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
        EndParagraph(characters, first, characters.Length, x, width);
    }

    void EndParagraph(Span<TextCharacter> characters, int first, int end, float length, float width)
    {
        bool isWrapped = _lineCount > 0 && first > 0 && characters[first - 1].Rune != '\n';
        int last = end > first && characters[end - 1].Rune == '\n' ? end - 1 : end;
        if (!FillsLastLine || !isWrapped || last - first >= ShortestEnd
            || PhraseBefore(characters, first, last) is not (> 0 and int from))
        {
            EndLine(first, end, length);
            return;
        }
        float x = 0;
        for (int i = from; i < end; i++) x += characters[i].Advance;
        if (x > width)
        {
            EndLine(first, end, length);
            return;
        }
        TextLine before = _lines[--_lineCount];
        Width = 0;
        foreach (TextLine line in Lines) Width = Math.Max(Width, line.Width);
        EndLine(before.First, from, EndOf(characters, before.First, from));
        x = 0;
        for (int i = from; i < end; i++) (characters[i].X, x) = (x, x + characters[i].Advance);
        EndLine(from, end, x);
    }

    /// <summary>
    /// Where in the line before a short end could begin: best after a comma, else after a particle, else after a word. Only
    /// where there is none of them near the line's end may it leave the line shorter. 0 rather than break a word.
    /// </summary>
    int PhraseBefore(ReadOnlySpan<TextCharacter> characters, int first, int end)
    {
        int length = first - _lines[_lineCount - 1].First, phrase = 0, word = 0;
        for (int i = first - 1; i >= first - length * 2 / 3 && end - i <= LongestFill; i--)
        {
            if (i < first - length * 2 / 5 && phrase + word > 0) break;
            int before = characters[i - 1].Rune, after = characters[i].Rune;
            if (end - i < ShortestEnd || !CanBreak(before, after)) continue;
            if (before is ' ' or '、' or '。') return i;
            bool endsWord = IsHiragana(before) && !IsHiragana(after);
            if (phrase == 0 && (before == 'を' || endsWord && Particles.Contains((char)before))) phrase = i;
            if (word == 0 && endsWord && before is not ('お' or 'ご')) word = i;
        }
        return phrase > 0 ? phrase : word;
    }

    static bool IsHiragana(int rune) => rune is >= 'ぁ' and <= 'ん';

    void EndLine(int first, int end, float width)
    {
        if (_lineCount == _lines.Length) Array.Resize(ref _lines, _lineCount * 2);
        _lines[_lineCount++] = new TextLine(first, end, width);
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
        if (!Fonts.IsWide(before) && !Fonts.IsWide(after) && (before != '-' || after is >= '0' and <= '9')) return false;
        if (before == '\u00A0' && after == '\u00A0') return false;
        // A number keeps its counter.
        if (before is >= '0' and <= '9' && after is 'つ' or >= '一' and <= '鿿') return false;
        // A polite お or ご belongs to the word behind it.
        if (before is 'お' or 'ご' && after is >= '一' and <= '鿿') return false;
        return (after > 0xFFFF || !NeverFirst.Contains((char)after)) && (before > 0xFFFF || !NeverLast.Contains((char)before));
    }

    /// <summary>Leaves out what comes after so many lines, and says so with an ellipsis.</summary>
    public void CutTo(int lines, float width)
    {
        if (_lineCount <= lines) return;
        TextLine last = _lines[lines - 1];
        _lineCount = lines;
        _isOneRow = false;
        float ellipsis = Fonts.Advance('…', _isBold) * _size;
        Span<TextCharacter> characters = _characters.AsSpan(0, _count);
        int end = last.End;
        while (end > last.First + 1
            && (characters[end - 1].Rune is ' ' or '\n' || width > 0 && characters[end - 1].X + ellipsis > width))
        {
            end--;
        }
        ref TextCharacter cut = ref characters[end - 1];
        cut.Rune = '…';
        cut.Advance = ellipsis;
        cut.Picture = 0;
        _lines[lines - 1] = new TextLine(last.First, end, cut.X + ellipsis);
        Width = 0;
        foreach (TextLine line in Lines) Width = Math.Max(Width, line.Width);
    }

    /// <summary>Makes everything smaller or larger.</summary>
    public void Scale(float by)
    {
        if (!_isSpelled) Spell();
        _isOneRow = false;
        foreach (ref TextCharacter c in _characters.AsSpan(0, _count)) { c.X *= by; c.Advance *= by; }
        foreach (ref TextLine line in _lines.AsSpan(0, _lineCount)) line = line with { Width = line.Width * by };
        Width *= by;
    }

    /// <summary>Characters in a row, one by one, wherever they come from.</summary>
    public interface IRow
    {
        /// <summary>False after the last one.</summary>
        bool Next(out int rune, out float x, out ushort color);
    }

    public struct SpelledRow(TextCharacter[] characters, int first, int end) : IRow
    {
        int _next = first;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool Next(out int rune, out float x, out ushort color)
        {
            if (_next >= end)
            {
                rune = 0;
                x = 0;
                color = 0;
                return false;
            }
            ref readonly TextCharacter c = ref characters[_next++];
            rune = c.Rune;
            x = c.X;
            color = c.Color;
            return true;
        }
    }

    public struct PlainRow(string text, float[] widths, float size, float letterSpacing) : IRow
    {
        int _next;
        float _x;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool Next(out int rune, out float x, out ushort color)
        {
            x = _x;
            color = 0;
            if ((uint)_next >= (uint)text.Length) { rune = 0; return false; }
            char c = text[_next++];
            rune = c;
            _x += widths[c] * size + letterSpacing;
            return true;
        }
    }

    public PlainRow Plain => new(_text, Fonts.Widths(_isBold), _size, _letterSpacing);
    public SpelledRow Row(TextLine line) => new(_characters, line.First, line.End);

    public Vector2 Size(float lineHeight) => new(Width, _lineCount * lineHeight);
}
