using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// What typing and keys go to. Arrow keys and pads show it with a frame and move that among the things that can be pressed;
/// a touch takes the frame away.
/// </summary>
static class Selection
{
    const float FirstRepeat = 0.4f, Repeat = 0.12f;
    /// <summary>Pixels, more than between any two things in sight.</summary>
    const float OffScreen = 1e5f;
    /// <summary>While there is nothing to frame, it is looked for only so often.</summary>
    const int FramesBetweenSearches = 6;
    /// <summary>Seconds for which the player sees what was framed for him, before Return presses it.</summary>
    const double ToBeSeen = 0.4;

    static readonly (Key Key, PadButton Button, Vector2 Direction)[] Arrows =
    [
        (Key.Left, PadButton.Left, -Vector2.UnitX), (Key.Right, PadButton.Right, Vector2.UnitX),
        (Key.Up, PadButton.Up, Vector2.UnitY), (Key.Down, PadButton.Down, -Vector2.UnitY),
    ];
    static SceneObject? _current;
    static Vector2 _direction;
    static float _nextRepeat;
    static bool _accepts, _wasTyping;
    /// <summary>The player's hands are on the keyboard: its frame shows without an arrow.</summary>
    static bool _byKeys;
    /// <summary>The frame stands where a screen has put it.</summary>
    static bool _isSuggested;
    /// <summary>Real time at which a frame was found for a screen that suggests none.</summary>
    static double _foundAt = double.NegativeInfinity;
    static SelectionFrame? _frame;
    /// <summary>What keys have pressed, the last one at the end.</summary>
    static readonly List<SceneObject> Pressed = [];

    public static SceneObject? Current => _current.OrNull();
    /// <summary>Keys or a pad chose it, so the player must see where it is.</summary>
    public static bool HasFrame { get; private set; }

    public static void Set(SceneObject? o)
    {
        if (o == null) o = null;
        if (ReferenceEquals(o, _current)) return;
        SceneObject? left = _current;
        _current = o;
        if (left != null) Touches.Tell(left!, static (ISelectHandler h) => h.OnSelect(false), "deselect");
        // The one that was left may have selected something else.
        if (o is not null && ReferenceEquals(_current, o))
            Touches.Tell(o, static (ISelectHandler h) => h.OnSelect(true), "select");
    }

    public static void Touched(SceneObject? o)
    {
        HasFrame = _byKeys = false;
        Pressed.Clear();
        Set(o);
    }

    public static void Offer(SceneObject o)
    {
        if (!Interface.KeysMoveSelection || !HasFrame && !_byKeys) return;
        HasFrame = _isSuggested = true;
        Set(o);
    }

    public static void Step(float seconds)
    {
        if (_current is not null && (_current == null || !_current.IsActiveInTree)) Set(null);
        if (HasFrame && _frame == null) _frame = SelectionFrame.Make();
        if (_frame != null) _frame!.Follow(HasFrame ? Current : null, seconds);
        // The Enter that ended typing presses nothing.
        bool wasTyping = _wasTyping;
        _wasTyping = Interface.IsTyping;
        Interface.IsConfirmed = false;
        if (wasTyping || _wasTyping) return;
        _byKeys |= Input.WasAnyPressed;
        if (!Interface.TakesKeys) return;
        if (!Interface.KeysMoveSelection)
        {
            // The other keys are the character's.
            HasFrame = false;
            Pressed.Clear();
            Interface.IsConfirmed = Input.WasPressed(Key.Enter);
            return;
        }
        Vector2 wanted = default;
        foreach ((Key key, PadButton button, Vector2 direction) in Arrows)
        {
            // A tap, and the pause between two, can be shorter than a frame.
            if (Input.WasPressed(key))
            {
                wanted = direction;
                _direction = default;
            }
            else if (Input.IsDown(key) || Pads.Active.IsDown(button)) wanted = direction;
        }
        if ((_byKeys || HasFrame) && Suggest()
            || (HasFrame || _byKeys) && !Touchable(Current, out _) && FindAgain(atOnce: wanted != default))
        {
            // Nobody presses or leaves what he hasn't seen framed.
            _direction = wanted;
            _nextRepeat = FirstRepeat;
            Interface.IsConfirmed = WasAccepted;
            return;
        }
        if (wanted != _direction)
        {
            _direction = wanted;
            _nextRepeat = FirstRepeat;
            if (wanted != default) Move(wanted);
        }
        else if (wanted != default && (_nextRepeat -= seconds) <= 0)
        {
            _nextRepeat = Repeat;
            Move(wanted);
        }
        bool accepts = Pads.Active.IsDown(PadButton.Action1);
        if (WasAccepted) Interface.IsConfirmed = !Accept();
        else if (accepts && !_accepts)
        {
            // A pad's button has its own meaning on each screen, unless its player has moved the frame.
            if (_isSuggested && _byKeys) HasFrame = _byKeys = false;
            Accept();
        }
        _accepts = accepts;
    }

    static bool WasAccepted =>
        !Interface.IsDeaf && (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space) || Input.WasPressed(Key.E));

    /// <summary>Frames a screen's first choice when it appears, and when what was framed is gone.</summary>
    static bool Suggest()
    {
        TypeIndex choices = TypeIndex.For<FirstChoice>.Index;
        if (choices.First is null) return false;
        bool isLost = !Touchable(Current, out _);
        for (int i = 0; i < choices.Count; i++)
        {
            if (choices[i] is not FirstChoice { IsRunning: true, kind: FirstChoice.Kind.Next } choice) continue;
            if (choice.WasOffered && !isLost || !Touchable(choice.Target, out _)) continue;
            choice.WasOffered = HasFrame = _isSuggested = true;
            Set(choice.Target);
            return true;
        }
        return false;
    }

    /// <summary>
    /// What was framed is gone, or nothing was yet: the frame returns to what opened the page that went away, or finds the page's
    /// own first thing.
    /// </summary>
    static bool FindAgain(bool atOnce)
    {
        SceneObject? turned = null;
        for (int i = Pressed.Count - 1; i >= 0 && turned is null; i--)
        {
            if (Touchable(Pressed[i].OrNull(), out _))
            {
                Set(Pressed[i]);
                return true;
            }
            // A tab that was turned to, or a reward that was taken.
            if (Pressed[i] != null && IsOnPage(Pressed[i])) turned = Pressed[i];
        }
        if (Interface.Page is null || !atOnce && Clock.Frame % FramesBetweenSearches != 0) return false;
        InterfaceMeasure.Refresh();
        SceneObject? first = FirstOf(FirstChoice.Kind.Main) ?? FirstOf(FirstChoice.Kind.Content)
            ?? (turned is null ? FirstOf(FirstChoice.Kind.WayOut) : Beside(turned));
        if (first is null) return false;
        HasFrame = _isSuggested = true;
        _foundAt = Clock.RealTime;
        Set(first);
        return true;
    }

    static bool IsOnPage(SceneObject o) => Interface.Page is { } page && o.Transform.IsBelow(page.Transform);

    /// <summary>In the order of reading.</summary>
    static SceneObject? FirstOf(FirstChoice.Kind kind)
    {
        SceneObject? first = null;
        float least = float.MaxValue;
        TypeIndex choices = TypeIndex.For<FirstChoice>.Index;
        for (int i = 0; i < choices.Count; i++)
        {
            if (choices[i] is not FirstChoice { IsRunning: true } choice || choice.kind != kind || !IsOnPage(choice.Object)
                || !Touchable(choice.Target, out Vector2 at) || at.X - at.Y * 3 >= least)
            {
                continue;
            }
            least = at.X - at.Y * 3;
            first = choice.Target;
        }
        return first;
    }

    static SceneObject? Beside(SceneObject o)
    {
        Vector2 place = Interface.PixelsOf(o.Transform, o.GetComponent<HitBox>()?.LocalRect ?? default).Center;
        return Choices().Where(static choice => IsOnPage(choice.Object))
            .OrderBy(choice => Vector2.DistanceSquared(choice.Middle, place)).FirstOrDefault().Object;
    }

    public static bool Accept()
    {
        if (FinalPress.Swallows(null))
        {
            Interface.AcceptedIn = Clock.Frame;
            return true;
        }
        if (!HasFrame || Current is not { } o || !CanPress(o)) return false;
        if (_isSuggested && Clock.RealTime - _foundAt < ToBeSeen) return false;
        Pressed.RemoveAll(one => one == null || ReferenceEquals(one, o));
        Pressed.Add(o);
        Interface.AcceptedIn = Clock.Frame;
        Press(o);
        return true;
    }

    public static bool CanPress(SceneObject o) => !Interface.IsDeaf && Touchable(o, out _);

    public static void Press(SceneObject o)
    {
        Interface.RaiseChoosing(o);
        if (o.GetComponent<InputField>() is { } field) { field.BeginTyping(); return; }
        Touches.Tell(o, static (ITapHandler h) => Tap(h), "tap");
        Touches.Click(o);
    }

    static void Tap(ITapHandler handler)
    {
        handler.OnPress(true);
        handler.OnPress(false);
    }

    /// <summary>Goes to the nearest thing in a direction; what lies straight ahead counts as nearer.</summary>
    public static void Move(Vector2 direction)
    {
        InterfaceMeasure.Refresh();
        FinalPress.Forget();
        _isSuggested = false;
        if (HasFrame && Current?.GetComponent<Slider>() is { IsRunning: true } slider && slider.Nudge(direction)) return;
        SceneObject? best = null, inLine = null;
        float least = float.MaxValue, leastInLine = float.MaxValue;
        bool hasStart = Touchable(Current, out Vector2 from);
        if (!hasStart) from = GameLoop.Platform.ScreenSize * (new Vector2(0.5f, 0.5f) - direction / 2);
        ScrollView? list = hasStart ? Current!.GetComponentAbove<ScrollView>() : null;
        // The arrows along it are a slider's own: the others must lead away from it.
        bool isSlider = hasStart && Current!.GetComponent<Slider>() is not null;
        foreach ((SceneObject o, Vector2 at) in Choices())
        {
            float ahead = Vector2.Dot(at - from, direction), aside = ((at - from) - ahead * direction).Length();
            if (ahead <= 1 || aside > ahead * 3 && !isSlider) continue;
            float distance = ahead + aside * 2;
            bool isInLine = aside <= HalfAcross(o, direction) + (hasStart ? HalfAcross(Current!, direction) : 0);
            if (isInLine && distance < leastInLine && !Catches(o, direction, list))
            {
                leastInLine = distance;
                inLine = o;
            }
            // What another arrow rather leads to comes last.
            if (!isInLine && aside > ahead * 1.5f) distance += OffScreen;
            if (distance >= least) continue;
            least = distance;
            best = o;
        }
        if (best is null) { HasFrame |= hasStart; return; }
        if (inLine is not null && Catches(best, direction, list)) best = inLine;
        HasFrame = true;
        Set(best);
        best.GetComponentAbove<ScrollView>()?.Reveal(best.Transform);
    }

    /// <summary>
    /// Not for who aims past it: a slider keeps the arrows along it, and what another list has scrolled away isn't where it
    /// seems to be.
    /// </summary>
    static bool Catches(SceneObject o, Vector2 direction, ScrollView? list) =>
        o.GetComponent<Slider>() is { } slider && slider.Takes(direction)
        || o.GetComponentAbove<ScrollView>() is { } other && !ReferenceEquals(other, list) && other.Hides(o.Transform);

    static float HalfAcross(SceneObject o, Vector2 direction)
    {
        Vector2 size = Interface.PixelsOf(o.Transform, o.GetComponent<HitBox>()!.LocalRect).Size;
        return (direction.X != 0 ? size.Y : size.X) / 2;
    }

    /// <summary>All that can be framed, and where it is.</summary>
    static List<(SceneObject Object, Vector2 Middle)> Choices()
    {
        List<(SceneObject, Vector2)> found = [];
        foreach (Panel panel in InterfaceMeasure.Panels)
            foreach (int place in panel.Content.HitBoxes)
            {
                SceneObject o = panel.Content[place].Transform.Object;
                if (CanChoose(o) && Touchable(o, out Vector2 middle)) found.Add((o, middle));
            }
        return found;
    }

    static bool CanChoose(SceneObject o)
    {
        foreach (Component component in o.ComponentList)
            if (component is IClickHandler or ITapHandler or InputField or Slider && component.IsRunning) return true;
        return false;
    }

    /// <summary>Whether a touch in its middle would reach an object, and where that is.</summary>
    static bool Touchable(SceneObject? o, out Vector2 middle)
    {
        middle = default;
        if (o is null || o.GetComponent<HitBox>() is not { IsRunning: true } box) return false;
        middle = Interface.PixelsOf(o.Transform, box.LocalRect).Center;
        if (ReferenceEquals(Interface.ObjectAt(middle), o)) return true;
        // What a list has scrolled away can be reached all the same, unless something lies over the list.
        return o.GetComponentAbove<ScrollView>() is { } view && view.Hides(o.Transform) && view.IsOnTop;
    }

    public static void Forget()
    {
        _current = null;
        HasFrame = false;
        _frame = null;
        _direction = default;
        _foundAt = double.NegativeInfinity;
        _accepts = _wasTyping = _byKeys = false;
        Pressed.Clear();
    }
}
