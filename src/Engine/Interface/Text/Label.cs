using System.Numerics;

namespace Kazro.Engine;

public enum Overflow
{
    /// <summary><see cref="Shrink"/> for a label that was given a size, else <see cref="Grow"/>.</summary>
    Auto,
    /// <summary>The text gets smaller until it fits the box.</summary>
    Shrink,
    /// <summary>What doesn't fit the box isn't shown; an ellipsis stands for it.</summary>
    Clamp,
    /// <summary>The box takes the size of the text, which wraps at <see cref="Label.MaxWidth"/>.</summary>
    Grow,
    /// <summary>The text wraps at the box's width, and the box takes its height.</summary>
    GrowHeight,
}

public enum TextAlign { ByPivot, Left, Center, Right }

/// <summary>
/// Draws text. Sizes are right in the same call that sets the text. Markup: "[00eaff]coloured[-]", nested, with or without
/// alpha; "[emo7]" shows a picture when <see cref="ShowsPictures"/> is on; anything else in brackets stays text.
/// </summary>
[NodeKind("Label")]
public sealed class Label : Widget
{
    const float SmallestShrink = 0.4f;

    readonly TextLayout _layout = new();
    [Authored] string _text = "";
    [Authored, Names("text")] string _key = "";
    bool _isLaidOut, _isWritten;
    int _textsVersion;
    float _shrink = 1;
    Vector2 _measured;

    public string Text
    {
        get => _isWritten || _key.Length == 0 ? _text : Localization.Get(_key);
        set
        {
            value ??= "";
            if (_text == value && (_isWritten || _key.Length == 0)) return;
            _text = value;
            _isWritten = true;
            TextChanged();
        }
    }

    /// <summary>Shows the text of a key in the player's language, until code writes another one.</summary>
    public string Key { get => _key; set { _key = value; ReadKey(); } }

    /// <summary>Goes back to the text of the key, if there is one.</summary>
    public void ReadKey()
    {
        _isWritten = false;
        TextChanged();
    }

    [Authored] public float FontSize { get; set { if (field == value) return; field = value; TextChanged(); } } = 28;
    [Authored] public bool IsBold { get; set { if (field == value) return; field = value; TextChanged(); } }
    [Authored] public Overflow Overflow { get; set { if (field == value) return; field = value; TextChanged(); } }
    [Authored] public TextAlign Align { get; set { if (field == value) return; field = value; Changed(); } }
    /// <summary>For <see cref="Overflow.Grow"/>: the width at which lines wrap; 0 for never.</summary>
    [Authored] public float MaxWidth { get; set { if (field == value) return; field = value; TextChanged(); } }
    /// <summary>0 for any number.</summary>
    [Authored] public int MaxLines { get; set { if (field == value) return; field = value; TextChanged(); } }
    /// <summary>
    /// A paragraph doesn't end in a line of two or three characters. Off for a text that is typed: its lines would jump.
    /// </summary>
    [Authored] public bool FillsLastLine { get; set { if (field == value) return; field = value; TextChanged(); } } = true;
    /// <summary>Extra units between lines, and between characters.</summary>
    [Authored] public float LineSpacing { get; set { if (field == value) return; field = value; TextChanged(); } }
    [Authored] public float LetterSpacing { get; set { if (field == value) return; field = value; TextChanged(); } }
    /// <summary>Colour tags are taken as such.</summary>
    [Authored] public bool HasMarkup { get; set { if (field == value) return; field = value; TextChanged(); } } = true;
    /// <summary>Codes like "[emo7]" are shown as the common atlas's sprites of that name, four blanks wide.</summary>
    [Authored] public bool ShowsPictures { get; set { if (field == value) return; field = value; TextChanged(); } }

    /// <summary>
    /// What black writing is shown in, be it the label's colour or a tag's: a layout that puts such a text on dark glass names a
    /// light one.
    /// </summary>
    [Authored] public Color Ink { get; set { if (field == value) return; field = value; Changed(); } } = Color.Black;
    [Authored] public Color GradientTop { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;
    [Authored] public Color GradientBottom { get; set { if (field == value) return; field = value; Changed(); } } = Color.White;
    [Authored] public Color OutlineColor { get; set { if (field == value) return; field = value; Changed(); } } = Color.Black;
    /// <summary>In units; 0 for none.</summary>
    [Authored] public float OutlineWidth { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>The box: as large as the text where the label grows with it.</summary>
    public override float Width
    {
        get
        {
            LayOut();
            return _measured.X;
        }
        set { if (_size.X == value) return; _size.X = value; TextChanged(); }
    }
    public override float Height
    {
        get
        {
            LayOut();
            return _measured.Y;
        }
        set { if (_size.Y == value) return; _size.Y = value; TextChanged(); }
    }

    /// <summary>The size in which the text is drawn after shrinking.</summary>
    public float DrawnFontSize { get { LayOut(); return FontSize * _shrink; } }

    /// <summary>The text without its markup; a picture counts as four blanks.</summary>
    public string PlainText
    {
        get
        {
            LayOut();
            var plain = new System.Text.StringBuilder();
            foreach (TextCharacter c in _layout.Characters)
                if (c.Rune != '\u200B') plain.Append(c.Rune == '\u00A0' ? " " : char.ConvertFromUtf32(c.Rune));
            return plain.ToString();
        }
    }

    /// <summary>
    /// The box of a character of <see cref="PlainText"/> in the object's own space; behind the last one for a larger number.
    /// </summary>
    public Rect CharacterRect(int index)
    {
        LayOut();
        ReadOnlySpan<TextLine> lines = _layout.Lines;
        ReadOnlySpan<TextCharacter> characters = _layout.Characters;
        index = Math.Clamp(index, 0, characters.Length);
        int line = 0;
        while (line < lines.Length - 1 && index >= lines[line].End) line++;
        Vector2 at = StartOf(line);
        if (index < characters.Length && index < lines[line].End)
            return new Rect(at.X + characters[index].X, at.Y - LineStep, characters[index].Advance, LineStep);
        return new Rect(at.X + lines[line].Width, at.Y - LineStep, 0, LineStep);
    }

    /// <summary>
    /// The number of the character at a point in the object's own space, or of the one before which a cursor would stand there.
    /// </summary>
    public int CharacterAt(Vector2 point)
    {
        LayOut();
        ReadOnlySpan<TextLine> lines = _layout.Lines;
        int line = 0;
        while (line < lines.Length - 1 && point.Y < StartOf(line).Y - LineStep) line++;
        float x = point.X - StartOf(line).X;
        for (int i = lines[line].First; i < lines[line].End; i++)
            if (_layout.Characters[i].Rune == '\n' || x < _layout.Characters[i].X + _layout.Characters[i].Advance / 2) return i;
        return lines[line].End;
    }

    /// <summary>Rectangles behind and over the text: selection, cursor, the line under text that is being composed.</summary>
    internal List<(Rect Rect, Color Color)>? Marks;
    internal void MarksChanged() => Changed();

    /// <summary>It showed all its characters when it was drawn last.</summary>
    internal bool WasWhole;

    /// <summary>The colour in which a written one is drawn; both 0xRRGGBBAA.</summary>
    internal uint Inked(uint color) => color >> 8 == 0 ? Ink.ToRgba() & 0xFFFFFF00 | color : color;

    float LineStep => FontSize * _shrink * TextLayout.LineHeight + LineSpacing * _shrink;
    float AlignX => Align == TextAlign.ByPivot ? Pivot.Fraction().X : ((int)Align - 1) / 2f;

    void TextChanged() => SizeChanged();

    private protected override void SizeChanged()
    {
        _isLaidOut = false;
        base.SizeChanged();
    }

    void LayOut()
    {
        if (_isLaidOut && (_isWritten || _textsVersion == Localization.Version)) return;
        _isLaidOut = true;
        _textsVersion = Localization.Version;
        Fonts.Refresh();
        _shrink = 1;
        _layout.FillsLastLine = FillsLastLine;
        _layout.Read(Text, FontSize, IsBold, LetterSpacing, HasMarkup, ShowsPictures ? Atlas.Find : null);
        Overflow overflow = Overflow != Overflow.Auto ? Overflow : _size.X > 0 ? Overflow.Shrink : Overflow.Grow;
        switch (overflow)
        {
            case Overflow.Grow:
                _layout.Wrap(MaxWidth);
                Cut(MaxLines, MaxWidth);
                _measured = Ceiling(_layout.Size(LineStep));
                break;
            case Overflow.GrowHeight:
                _layout.Wrap(_size.X);
                Cut(MaxLines, _size.X);
                _measured = BoxSize with { Y = Ceiling(_layout.Size(LineStep)).Y };
                break;
            case Overflow.Clamp:
                _layout.Wrap(_size.X);
                int room = _size.Y > 0 ? Math.Max(1, (int)((_size.Y + LineSpacing + 1) / LineStep)) : 0;
                Cut(MaxLines > 0 && room > 0 ? Math.Min(MaxLines, room) : Math.Max(MaxLines, room), _size.X);
                _measured = BoxSize;
                break;
            default:
                ShrinkToFit();
                _measured = BoxSize;
                break;
        }
    }

    Vector2 BoxSize
    {
        get
        {
            Vector2 text = Ceiling(_layout.Size(LineStep));
            return new Vector2(_size.X > 0 ? _size.X : text.X, _size.Y > 0 ? _size.Y : text.Y);
        }
    }

    void Cut(int lines, float width)
    {
        if (lines > 0) _layout.CutTo(lines, width);
    }

    static Vector2 Ceiling(Vector2 size) => new(MathF.Ceiling(size.X - 0.01f), MathF.Ceiling(size.Y - 0.01f));

    void ShrinkToFit()
    {
        _layout.Wrap(_size.X);
        if (_size.X <= 0 || Fits(1)) return;
        // Lines may break elsewhere in a smaller size, so the largest one that fits is searched.
        float low = SmallestShrink, high = 1;
        for (int i = 0; i < 6; i++)
        {
            float middle = (low + high) / 2;
            _layout.Wrap(_size.X / middle);
            if (Fits(middle)) low = middle;
            else high = middle;
        }
        _layout.Wrap(_size.X / low);
        _layout.Scale(low);
        _shrink = low;
    }

    bool Fits(float scale)
    {
        int lines = _layout.Lines.Length, most = MaxLines > 0 ? MaxLines : _size.Y > 0 ? int.MaxValue : 1;
        if (lines > most || _layout.HasBrokenWord || _layout.Width * scale > _size.X + 0.01f) return false;
        return lines == 1 || _size.Y <= 0
            || _layout.Size(FontSize * TextLayout.LineHeight + LineSpacing).Y * scale <= _size.Y + 0.01f;
    }

    /// <summary>The top left of a line in the object's space.</summary>
    internal Vector2 StartOf(int line)
    {
        Rect box = LocalRect;
        float height = _layout.Lines.Length * LineStep;
        return new Vector2(box.X + (box.Width - _layout.Lines[line].Width) * AlignX,
            box.Top - (box.Height - height) * (1 - Pivot.Fraction().Y) - line * LineStep);
    }

    internal override void Paint(WidgetPainter painter)
    {
        LayOut();
        if (Marks is not null) TextPainter.PaintMarks(painter, Marks);
        if (_layout.Count > 0) TextPainter.Paint(painter, this, _layout);
    }
}
