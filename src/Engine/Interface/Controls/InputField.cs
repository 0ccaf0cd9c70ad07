using System.Numerics;

namespace Kazro.Engine;

public enum InputKind { Any, WholeNumber, Number, Password }

/// <summary>Text that the player types. Shown through a label, apart from which it keeps its value.</summary>
[NodeKind("InputField"), Needs(typeof(HitBox))]
public sealed class InputField : Component, IMoves, IPressHandler, IDragHandler, ISelectHandler, IKeepsDrags
{
    const float BlinkSeconds = 0.5f;
    const double DoubleClickSeconds = 0.5;
    /// <summary>Digits of a number that is typed anew sooner than corrected.</summary>
    const int LongestRetyped = 3;
    static readonly Color SelectionColor = new(0, 0.92f, 1, 0.35f);

    /// <summary>Shows the value; the label on the object or the first below when not set.</summary>
    [Optional] public Label? Label;
    /// <summary>Shown while the field is empty and nobody types in it. "@KEY" stands for the text of a key.</summary>
    public string Placeholder = "";
    public Color PlaceholderColor = new(0.51f, 0.51f, 0.51f);
    public InputKind Kind;
    /// <summary>Characters; 0 for any number.</summary>
    public int MaxLength;
    public bool IsMultiline;
    /// <summary>Enter sends what is typed, and the next line can follow at once. By keys, an empty one ends it.</summary>
    public bool KeepsTyping;
    /// <summary>The text is only a proposal: what is typed first takes its place.</summary>
    public bool IsProposal;

    /// <summary>
    /// The value changed; not for text that is still being composed. A handler may set the value anew: that is no change of its
    /// own.
    /// </summary>
    public AuthoredEvent<string> Change = new();
    /// <summary>
    /// Enter was pressed, though not in an emptied number, or the field was left, which comes before the click that left it.
    /// </summary>
    public AuthoredEvent<string> Submit = new();
    public AuthoredEvent<bool> Select = new();

    [Authored] string _value = "";
    Color _textColor = Color.White;
    string _shown = "";
    int _cursor, _anchor, _first;
    float _blink;
    bool _isPrepared, _isTelling, _isTyping, _isPadHeld;
    /// <summary>Nothing was typed since the number was marked.</summary>
    bool _isUntouched;
    /// <summary>Game time at which all was last marked: a slow frame, in which a click waits, counts as a short one.</summary>
    double _marked;

    public string Value { get => _value; set => Set(value, true); }
    /// <summary>Sets the value without telling anybody.</summary>
    public void SetQuietly(string value) => Set(value, false);

    public bool IsSelected
    {
        get => ReferenceEquals(Interface.Selected, Object); set
        {
            if (value != IsSelected) Interface.Selected = value ? Object : null;
        }
    }

    internal bool IsTyping => _isTyping;

    /// <summary>
    /// After a click on what belongs to the field, the next letters are meant for it again. With keys, the frame stays.
    /// </summary>
    public void TypeOn(bool despiteFrame = false)
    {
        if (Selection.HasFrame && !despiteFrame) return;
        IsSelected = true;
        BeginTyping();
    }

    bool IKeepsDrags.KeepsDrags => IsSelected;

    void Set(string? value, bool notify)
    {
        value = Allowed(value ?? "");
        if (value == _value) return;
        _value = value;
        _cursor = _anchor = Math.Min(_cursor, value.Length);
        Refresh();
        if (!notify || _isTelling) return;
        _isTelling = true;
        try { Change.Invoke(_value); }
        finally { _isTelling = false; }
    }

    string Allowed(string text)
    {
        if (!IsMultiline && text.AsSpan().IndexOfAny('\r', '\n') >= 0) text = text.ReplaceLineEndings(" ");
        if (MaxLength > 0 && text.Length > MaxLength)
            text = text[..(char.IsHighSurrogate(text[MaxLength - 1]) ? MaxLength - 1 : MaxLength)];
        return text;
    }

    /// <summary>Finds its label and shows the value; done by itself when the field first becomes active.</summary>
    public void Prepare()
    {
        if (_isPrepared) return;
        if (Label == null) Label = GetComponentBelow<Label>(true);
        if (Label == null) return;
        _isPrepared = true;
        Label!.HasMarkup = Label.FillsLastLine = false;
        Label.Overflow = IsMultiline ? Overflow.GrowHeight : Overflow.Grow;
        _textColor = Label.Color;
        Refresh();
    }

    protected override void OnCreated() => Prepare();
    protected override void OnStarted() => Prepare();

    protected override void OnDisabled()
    {
        if (IsSelected) Interface.Selected = null;
        EndTyping();  // what is off isn't told that it was left
    }

    public void OnSelect(bool selected)
    {
        // Arrow keys must be able to pass by: only Enter begins typing then.
        if (selected && !Selection.HasFrame) BeginTyping();
        else if (!selected) EndTyping();
        Select.Invoke(selected);
        if (!selected) Submit.Invoke(_value);
    }

    internal void BeginTyping()
    {
        if (_isTyping) return;
        _isTyping = _isPadHeld = true;
        Input.KeyPressed += OnKey;
        Input.TextTyped += OnText;
        InterfaceMotion.Add(this);
        if (Kind == InputKind.WholeNumber || IsProposal) MarkAll();  // what is typed takes its place
        else Go(_value.Length, false);
        GameLoop.Platform.BeginTyping(CursorOnScreen());
    }

    void EndTyping()
    {
        if (!_isTyping) return;
        if (IsRunning) Input.FinishComposition();
        _isTyping = false;
        // Enter and a pad may have led on. Whoever has left it otherwise finds the frame here again.
        if (GetComponentBelow<FirstChoice>() is { } choice)
            choice.WasFramed = Input.IsDown(Key.Enter) || Pads.InHand.IsAnyDown;
        Input.KeyPressed -= OnKey;
        Input.TextTyped -= OnText;
        InterfaceMotion.Remove(this);
        GameLoop.Platform.EndTyping();
        _first = 0;
        Refresh();
    }

    void OnText(string text)
    {
        if (Kind is InputKind.WholeNumber or InputKind.Number)
        {
            text = string.Concat(text.Select(static c => c is >= '０' and <= '９' ? (char)(c - '０' + '0') : c)  // an input method's
                .Where(c => c is >= '0' and <= '9' or '-' || Kind == InputKind.Number && c == '.'));
        }
        if (text.Length > 0) Replace(text);  // a letter takes no marked number's place
    }

    /// <summary>Puts a text where the selection is.</summary>
    void Replace(string text)
    {
        int from = Math.Min(_cursor, _anchor), to = Math.Max(_cursor, _anchor);
        if (text.Length == 0 && from == to) return;
        _isUntouched = IsProposal = false;
        string next = Allowed(string.Concat(_value.AsSpan(0, from), text, _value.AsSpan(to)));
        _cursor = _anchor = Math.Min(from + text.Length, next.Length);
        Value = next;
        // A page that puts a 1 in place of a 0 doesn't want it typed on to.
        if (Kind == InputKind.WholeNumber && _value != next && next.AsSpan().Trim("-0").IsEmpty) MarkAll();
        _blink = 0;
        Refresh();
    }

    void OnKey(Key key, bool repeats)
    {
        bool isCommand = Input.IsDown(Key.LeftControl) || Input.IsDown(Key.RightControl) || Input.IsDown(Key.LeftSuper)
            || Input.IsDown(Key.RightSuper);
        bool extends = Input.IsDown(Key.LeftShift) || Input.IsDown(Key.RightShift);
        // The back key takes back what is being composed, or ends the typing. The page stays.
        if (key == Key.Escape) Input.Take(key);
        // While text is being composed, keys belong to the input method.
        if (Input.Composition.Length > 0) return;
        switch (key)
        {
            case Key.Left: Go(isCommand ? WordFrom(_cursor, -1) : Beside(_cursor, -1), extends); break;
            case Key.Right: Go(isCommand ? WordFrom(_cursor, 1) : Beside(_cursor, 1), extends); break;
            case Key.Home or Key.Up when !IsMultiline || key == Key.Home: Go(0, extends); break;
            case Key.End or Key.Down when !IsMultiline || key == Key.End: Go(_value.Length, extends); break;
            case Key.Backspace: Erase(isCommand ? WordFrom(_cursor, -1) : Beside(_cursor, -1)); break;
            case Key.Delete: Erase(isCommand ? WordFrom(_cursor, 1) : Beside(_cursor, 1)); break;
            case Key.A when isCommand: MarkAll(); break;
            case Key.C when isCommand: Copy(); break;
            case Key.X when isCommand: if (Copy()) Replace(""); break;
            case Key.V when isCommand: OnText(GameLoop.Platform.Clipboard); break;
            case Key.Enter when IsMultiline && !isCommand: Replace("\n"); break;
            case Key.Enter when Interface.TakesKeys:
                bool goesOn = KeepsTyping && _value.Length > 0;
                // What a page puts in place of a missing number would be typed on to.
                if (_value.Length > 0 || Kind != InputKind.WholeNumber) Submit.Invoke(_value);
                if (Selection.HasFrame && !goesOn) EndTyping();
                else if (_isTyping && Kind == InputKind.WholeNumber) MarkAll();
                break;
            case Key.Escape when Selection.HasFrame: EndTyping(); break;
            case Key.Escape: IsSelected = false; break;
        }
    }

    void Go(int place, bool extends)
    {
        _cursor = place;
        if (!extends) _anchor = place;
        _blink = 0;
        Refresh();
    }

    void MarkAll()
    {
        _isUntouched = true;
        _marked = Clock.GameTime;
        _anchor = 0;
        Go(_value.Length, true);
    }

    void Erase(int to)
    {
        if (_cursor == _anchor) _anchor = to;
        Replace("");
    }

    bool Copy()
    {
        int from = Math.Min(_cursor, _anchor), to = Math.Max(_cursor, _anchor);
        if (from == to || Kind == InputKind.Password) return false;
        GameLoop.Platform.Clipboard = _value[from..to];
        return true;
    }

    int Beside(int place, int step)
    {
        place = Math.Clamp(place + step, 0, _value.Length);
        return place > 0 && place < _value.Length && char.IsLowSurrogate(_value[place]) ? place + step : place;
    }

    int WordFrom(int place, int step)
    {
        do place = Beside(place, step);
        while (place > 0 && place < _value.Length
            && !(char.IsWhiteSpace(_value[place - 1]) && !char.IsWhiteSpace(_value[place])));
        return place;
    }

    public void OnPress(bool pressed)
    {
        if (!pressed) return;
        BeginTyping();  // keys may have framed it before
        // Who has seen a proposal marked and clicks again wants to correct it.
        if (IsProposal && Clock.GameTime - _marked > DoubleClickSeconds) _isUntouched = false;
        Point(false);
    }

    public void OnDrag(Vector2 delta) => Point(true);

    void Point(bool extends)
    {
        if (Label == null || !_isTyping) return;
        // Who clicks a number wants another one: also if he clicks again, or his hand slips over a part of it. A long one that
        // he has typed is rather corrected.
        if (IsProposal && _isUntouched || Kind == InputKind.WholeNumber && (_isUntouched || _value.Length <= LongestRetyped))
        {
            if (!extends) MarkAll();
        }
        else if (Interface.PointOn(Label!.Transform, Interface.TouchPosition) is { } point)
            Go(Math.Clamp(Label.CharacterAt(point) + _first, 0, _value.Length), extends);
    }

    MotionTurn IMoves.Turn => MotionTurn.Cursor;

    void IMoves.Step(float seconds)
    {
        bool wasPadHeld = _isPadHeld;
        _isPadHeld = Pads.InHand.IsAnyDown;
        if (_isPadHeld && !wasPadHeld)
        {
            // Its buttons write nothing: they lead out of the field.
            Interface.LeftFieldIn = Clock.Frame;
            EndTyping();
            return;
        }
        bool wasOn = _blink < BlinkSeconds;
        _blink = (_blink + seconds) % (BlinkSeconds * 2);
        if (wasOn != _blink < BlinkSeconds || Input.Composition != _composed) Refresh();
    }

    string _composed = "";

    void Refresh()
    {
        if (Label == null) return;
        _composed = _isTyping ? Input.Composition : "";
        if (_value.Length == 0 && !_isTyping)
        {
            Label!.Marks = null;
            Label.Color = PlaceholderColor.WithAlpha(Label.Alpha);
            Label.Text = Placeholder.StartsWith('@') ? Localization.Get(Placeholder[1..]) : Placeholder;
            return;
        }
        Label!.Color = _textColor.WithAlpha(Label.Alpha);
        string text = Kind == InputKind.Password ? new string('•', _value.Length) : _value;
        int from = Math.Min(_cursor, _anchor), to = Math.Max(_cursor, _anchor);
        if (_composed.Length > 0)
        {
            text = string.Concat(text.AsSpan(0, from), _composed, text.AsSpan(to));
            to = from + _composed.Length;
        }
        int cursor = _composed.Length > 0 ? from + Math.Clamp(Input.CompositionCursor, 0, _composed.Length) : _cursor;
        _shown = IsMultiline ? text : Window(text, cursor);
        Label.Text = _shown;
        if (_isTyping) Mark(from - _first, to - _first, cursor - _first);
        else Label.Marks = null;
        Label.MarksChanged();
        if (_isTyping) GameLoop.Platform.BeginTyping(CursorOnScreen());
    }

    /// <summary>As much of a long text as the field has room for, with the cursor in it.</summary>
    string Window(string text, int cursor)
    {
        float room = Room();
        _first = Math.Min(_first, cursor);
        while (_first < cursor && WidthOf(text, _first, cursor) > room) _first++;
        while (_first > 0 && WidthOf(text, _first - 1, text.Length) <= room) _first--;
        int end = text.Length;
        while (end > cursor && WidthOf(text, _first, end) > room) end--;
        return text[_first..end];
    }

    float Room() =>
        GetComponent<HitBox>() is { } box && Label != null && !ReferenceEquals(Label!.Object, Object)
            ? Math.Max(20, box.LocalRect.Width
                - 2 * Math.Abs(Label.Transform.LocalPosition.X - (Label.Pivot.Fraction().X == 0 ? box.LocalRect.X : 0)))
            : float.MaxValue;

    float WidthOf(string text, int from, int to)
    {
        float width = 0;
        for (int i = from; i < to; i++) width += Fonts.Advance(text[i], Label!.IsBold) * Label.FontSize + Label.LetterSpacing;
        return width;
    }

    void Mark(int from, int to, int cursor)
    {
        List<(Rect, Color)> marks = Label!.Marks ??= [];
        marks.Clear();
        for (int i = Math.Max(0, from); i < Math.Min(to, _shown.Length); i++)
        {
            Rect at = Label.CharacterRect(i);
            marks.Add(_composed.Length > 0 ? (at with { Height = 2 }, _textColor) : (at, SelectionColor));
        }
        if (_blink >= BlinkSeconds) return;
        Rect place = Label.CharacterRect(cursor);
        marks.Add((new Rect(place.X - 1, place.Y + place.Height * 0.1f, 2, place.Height * 0.8f), _textColor));
    }

    Rect CursorOnScreen() =>
        Label == null ? default : Interface.PixelsOf(Label!.Transform, Label.CharacterRect(_cursor - _first) with { Width = 2 });
}
