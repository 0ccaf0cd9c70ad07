using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// What typing and keys go to. Who uses keys or a pad's arrows sees it framed; a touch takes the frame away. The content says
/// where the frame goes (<see cref="FirstChoice"/>), arrows move it from there, and what is pressed was framed before.
/// </summary>
static class Selection
{
    /// <summary>While there is nothing to frame, it is looked for only so often.</summary>
    const int FramesBetweenSearches = 6;

    /// <summary>Where the frame stood when something else came, the last one at the end: it returns there.</summary>
    static readonly List<SceneObject> History = [];
    static SceneObject? _current;
    /// <summary>A key or a pad's button has pressed it and is still down.</summary>
    static SceneObject? _held;
    static SelectionFrame? _frame;
    static bool _usesKeys, _isInReach, _wasTyping, _wasPadDown;
    /// <summary>There was nothing to do but to leave. What a page asks the server for comes later.</summary>
    static bool _isOnWayOut;

    public static SceneObject? Current => _current.OrNull();
    /// <summary>The player must see where he is, since his keys press that.</summary>
    public static bool HasFrame => _usesKeys && Interface.KeysMoveSelection;

    public static void Set(SceneObject? o)
    {
        if (o == null) o = null;
        _isOnWayOut = false;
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
        _usesKeys = false;
        History.Clear();
        Set(o);
    }

    public static void Step(float seconds)
    {
        TakeKeys(seconds);
        if (HasFrame && _frame == null) _frame = SelectionFrame.Make();
        if (_frame != null) _frame!.Follow(HasFrame && _isInReach ? Current : null, seconds);
    }

    static void TakeKeys(float seconds)
    {
        bool wasTyping = _wasTyping, wasPadDown = _wasPadDown, usedKeys = _usesKeys;
        _wasTyping = Interface.IsTyping;
        _wasPadDown = Pads.InHand.IsDown(PadButton.Action1);
        Interface.IsConfirmed = false;
        if (_held is not null && (!IsHolding || !ReferenceEquals(_held, _current))) LetGo();
        // The Enter that ended typing presses nothing, but shows where it has led.
        _usesKeys |= !_wasTyping && Input.WasPressed(Key.Enter);
        if (wasTyping || _wasTyping) return;
        _usesKeys |= Input.WasAnyPressed || Pads.InHand.IsAnyDown;
        Arrows.Look(seconds);
        if (!Interface.TakesKeys) return;
        if (!Interface.KeysMoveSelection)
        {
            // The other keys are the character's. The next page begins anew.
            History.Clear();
            Arrows.Spend();
            if (_usesKeys) Set(null);
            Interface.IsConfirmed = Input.WasPressed(Key.Enter);
            return;
        }
        Vector2 way = Arrows.Step(seconds);
        _usesKeys |= way != default;
        if (!_usesKeys) return;
        // Whoever goes on by a letter doesn't mean to write it.
        bool isField = Current?.GetComponent<InputField>() is not null;
        bool byKey = !Interface.IsDeaf
            && (Input.WasPressed(Key.Enter) || !isField && (Input.WasPressed(Key.Space) || Input.WasPressed(Key.E)));
        bool byPad = _wasPadDown && !wasPadDown;
        // Nobody presses or leaves what he hasn't seen framed, such as what he has clicked before.
        if (GoWhereItBelongs(usedKeys, atOnce: byKey || byPad || way != default)
            || !usedKeys && _isInReach && Interface.Page is not null)
        {
            Interface.AcceptedIn = Clock.Frame;
            if ((byKey || byPad) && Current is { } shown) shown.GetComponentAbove<ScrollView>()?.BringsBack(shown.Transform);
            return;
        }
        if (way != default) Move(way);
        if (byKey || byPad) Interface.IsConfirmed = !Accept() && byKey;
    }

    /// <summary>
    /// To what is to do next, as soon as that appears. When something has covered what was framed, or that is gone: to where the
    /// frame stood before, or else to the page's first choice.
    /// </summary>
    static bool GoWhereItBelongs(bool usedKeys, bool atOnce)
    {
        _isInReach = IsInReach(Current);
        if (FirstChoice.Appeared() is { } next)
        {
            if (usedKeys) next.Framed?.Invoke();
            return GoOn(next);
        }
        if (_isInReach && !_isOnWayOut) return false;
        int back = History.FindLastIndex(static one => one != null && IsInReach(one));
        if (back >= 0)
        {
            GoTo(History[back]);
            History.RemoveRange(back, History.Count - back);
            return true;
        }
        if (Interface.Page is not { } page || !atOnce && Clock.Frame % FramesBetweenSearches != 0) return false;
        return FirstChoice.Of(page) is { } first && GoOn(first);
    }

    static bool GoOn(FirstChoice choice)
    {
        SceneObject place = choice.Button!.Object;
        if (_isInReach && ReferenceEquals(place, _current)) return false;
        History.Remove(place);
        // What was switched off, as a chosen tab is, doesn't wait for the frame.
        if (!_isOnWayOut && Current?.GetComponent<HitBox>() is { IsOn: true } left) History.Add(left.Object);
        GoTo(place);
        _isOnWayOut = choice.kind == FirstChoice.Kind.WayOut;
        return true;
    }

    static void GoTo(SceneObject place)
    {
        _isInReach = true;
        Set(place);
        place.GetComponentAbove<ScrollView>()?.Reveal(place.Transform);
    }

    static void Move(Vector2 way)
    {
        FinalPress.Forget();
        SceneObject? from = _isInReach ? Current : null;
        if (from?.GetComponent<Slider>() is { IsRunning: true } slider && slider.Nudge(way)) return;
        // From what keys have scrolled away, an arrow leads back into sight; from what is half in sight, not out of the list.
        ScrollView? list = from?.GetComponentAbove<ScrollView>();
        bool hasLeft = list?.HasLeft(from!.Transform) == true;
        SceneObject? next = hasLeft && !list!.Shows(from!.GetComponent<HitBox>()!) ? null : Arrows.Ahead(from, way);
        if (hasLeft && next?.Transform.IsBelow(list!.Transform) != true) next = Arrows.Nearest(from!, list!);
        if (next is not null) GoTo(next);
    }

    // A click on the ground of a page selects that too.
    static bool IsInReach(SceneObject? o) => o?.GetComponent<HitBox>() is { IsInReach: true } && Arrows.CanChoose(o);

    static bool Accept()
    {
        if (Current is not { } o || !CanPress(o)) return false;
        Interface.AcceptedIn = Clock.Frame;
        if (o.GetComponentAbove<ScrollView>()?.BringsBack(o.Transform) != true && !FinalPress.IsRepeatedBy(null)) Press(o);
        return true;
    }

    public static bool CanPress(SceneObject o) => !Interface.IsDeaf && IsInReach(o);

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
        if (handler is IHoldHandler) _held = ((Component)handler).Object;
        else handler.OnPress(false);
    }

    static bool IsHolding => _wasPadDown || Input.IsDown(Key.Enter) || Input.IsDown(Key.Space) || Input.IsDown(Key.E);

    static void LetGo()
    {
        SceneObject held = _held!;
        _held = null;
        if (held != null) Touches.Tell(held, static (IHoldHandler h) => h.OnPress(false), "release");
    }

    public static void Forget()
    {
        _current = _held = null;
        _frame = null;
        _usesKeys = _isInReach = _isOnWayOut = _wasTyping = _wasPadDown = false;
        History.Clear();
        Arrows.Forget();
    }
}
