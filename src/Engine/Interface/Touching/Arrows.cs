using System.Numerics;

namespace Kazro.Engine;

/// <summary>The arrows of keyboard and pad, or its left stick, and where each leads from what is framed.</summary>
static class Arrows
{
    const float FirstRepeat = 0.4f, Repeat = 0.12f;
    /// <summary>How far the stick must be pushed to be an arrow.</summary>
    const float Push = 0.5f;
    /// <summary>Hands that only change their way, or a stick that wanders, are free for less than that many seconds.</summary>
    const float Turn = 0.2f;
    /// <summary>What takes more of the window is the ground behind a page, for the mouse to click it away.</summary>
    const float Ground = 0.9f;
    /// <summary>Pixels, more than between any two things in sight.</summary>
    public const float OffScreen = 1e5f;

    static readonly (Key Key, PadButton Button, Vector2 Way)[] All =
    [
        (Key.Left, PadButton.Left, -Vector2.UnitX), (Key.Right, PadButton.Right, Vector2.UnitX),
        (Key.Up, PadButton.Up, Vector2.UnitY), (Key.Down, PadButton.Down, -Vector2.UnitY),
    ];
    static Vector2 _way, _held;
    static bool _isNew;
    static float _nextRepeat;
    /// <summary>Seconds since any was held.</summary>
    static float _free;
    /// <summary>What is held has steered a character: it is no arrow before it was let go.</summary>
    static bool _isSpent;
    /// <summary>The same for the stick, which may lie pushed for ever.</summary>
    static bool _isStickSpent;

    /// <summary>In this frame they are the character's.</summary>
    public static void Spend() => _isSpent = _isStickSpent = true;

    /// <summary>In each frame, whoever the arrows are for.</summary>
    public static void Look(float seconds)
    {
        Vector2 pressed = default, pushed = default, stick = Pads.InHand.LeftStick;
        _isNew = false;
        foreach ((Key key, PadButton button, Vector2 direction) in All)
        {
            // A tap, and the pause between two, can be shorter than a frame.
            bool wasPressed = Input.WasPressed(key);
            if (wasPressed || Input.IsDown(key) || Pads.InHand.IsDown(button)) pressed = direction;
            if (IsPushed(direction)) pushed = direction;
            _isNew |= wasPressed;
        }
        // Who still steers while a page appears hasn't seen it. Later a new press counts at once.
        bool isTurning = _free < Turn;
        _isSpent &= isTurning && (Interface.IsDeaf || pressed != default && !_isNew);
        _isStickSpent &= isTurning && (Interface.IsDeaf || stick != default);
        _free = pressed == default && stick.Length() <= Push ? _free + seconds : 0;
        if (Interface.IsDeaf && _free == 0) Spend();  // what begins now was meant for something else
        _way = pressed != default && !_isSpent ? pressed : _isStickSpent ? default : pushed;
    }

    /// <summary>Where the player goes in this frame, if anywhere. An arrow that he holds repeats itself.</summary>
    public static Vector2 Step(float seconds)
    {
        bool isNew = _way != default && _isNew || _way != _held;
        _held = _way;
        _nextRepeat = isNew ? FirstRepeat : _nextRepeat - seconds;
        if (isNew || _way == default) return _way;
        if (_nextRepeat > 0) return default;
        _nextRepeat = Repeat;
        return _way;
    }

    static bool IsPushed(Vector2 way)
    {
        Vector2 stick = Pads.InHand.LeftStick;
        float ahead = Vector2.Dot(stick, way);
        return ahead > Push && ahead * ahead * 2 > stick.LengthSquared();  // rather there than aside
    }

    /// <summary>
    /// The nearest thing that way; what lies straight ahead counts as nearer. From nowhere it is the first one from that side.
    /// </summary>
    public static SceneObject? Ahead(SceneObject? start, Vector2 way)
    {
        SceneObject? best = null, inLine = null;
        float least = float.MaxValue, leastInLine = float.MaxValue;
        HitBox? from = start?.GetComponent<HitBox>();
        Rect place = from?.Pixels ?? new Rect();
        Vector2 screen = GameLoop.Platform.ScreenSize;
        Vector2 middle = from is null ? screen * (new Vector2(0.5f, 0.5f) - way / 2) : place.Center;
        ScrollView? list = start?.GetComponentAbove<ScrollView>();
        bool isWayOut = IsWayOut(start);
        // The arrows along it are a slider's own: the others must lead away from it.
        bool isSlider = start?.GetComponent<Slider>() is not null;
        foreach (Panel panel in InterfaceMeasure.Panels)
            foreach (int at in panel.Content.HitBoxes)
            {
                SceneObject o = panel.Content[at].Transform.Object;
                if (!CanChoose(o) || o.GetComponent<HitBox>() is not { } box) continue;
                Rect there = box.Pixels;
                if (there.Width * there.Height > screen.X * screen.Y * Ground) continue;
                float ahead = Vector2.Dot(there.Center - middle, way), aside = (there.Center - middle - ahead * way).Length();
                bool isInLine = aside <= Across(there, way) + Across(place, way);
                // Nobody leaves by an arrow to the side: up and down lead to the ways out, wherever they are, and back.
                bool crosses = IsWayOut(o) != isWayOut;
                if (ahead <= 1 || way.X != 0 && crosses && !isInLine) continue;
                if (aside > ahead * 3 && !isSlider && !crosses) continue;
                if (!box.IsInReach || LiesBehind(o, middle, way, list)) continue;
                float distance = ahead + aside * 2;
                if (isInLine && distance < leastInLine && !Catches(o, way, list))
                {
                    leastInLine = distance;
                    inLine = o;
                }
                // What another arrow rather leads to comes last. From a way out the top of the page comes first.
                if (!isInLine && !isWayOut && aside > ahead * 1.5f) distance += OffScreen;
                if (distance >= least) continue;
                least = distance;
                best = o;
            }
        return inLine is not null && Catches(best!, way, list) ? inLine : best;
    }

    /// <summary>What a list shows whole, nearest to something that it has scrolled away.</summary>
    public static SceneObject? Nearest(SceneObject from, ScrollView list)
    {
        SceneObject? nearest = null;
        float least = float.MaxValue;
        Vector2 place = from.GetComponent<HitBox>()!.Pixels.Center;
        foreach (int at in list.Panel.Content.HitBoxes)
        {
            SceneObject o = list.Panel.Content[at].Transform.Object;
            if (!CanChoose(o) || list.Hides(o.Transform) || o.GetComponent<HitBox>() is not { IsInReach: true } box) continue;
            float distance = Vector2.Distance(box.Pixels.Center, place);
            if (distance >= least) continue;
            least = distance;
            nearest = o;
        }
        return nearest;
    }

    /// <summary>From the middle to the edge that an arrow passes by.</summary>
    static float Across(Rect place, Vector2 way) => (way.X != 0 ? place.Height : place.Width) / 2;

    /// <summary>
    /// Not for who aims past it: a slider keeps the arrows along it, and what another list has scrolled away isn't where it
    /// seems to be.
    /// </summary>
    static bool Catches(SceneObject o, Vector2 way, ScrollView? list) =>
        o.GetComponent<Slider>() is { } slider && slider.Takes(way)
        || o.GetComponentAbove<ScrollView>() is { } other && !ReferenceEquals(other, list) && other.Hides(o.Transform);

    /// <summary>What another list has scrolled away can seem to lie that way, past the list's far edge.</summary>
    static bool LiesBehind(SceneObject o, Vector2 middle, Vector2 way, ScrollView? list)
    {
        if (o.GetComponentAbove<ScrollView>() is not { } other || ReferenceEquals(other, list)) return false;
        Rect view = other.Pixels;
        return Vector2.Dot(view.Center - middle, way) + Across(view, new Vector2(way.Y, way.X)) <= 1;
    }

    static bool IsWayOut(SceneObject? o) => o?.GetComponentBelow<FirstChoice>() is { kind: FirstChoice.Kind.WayOut };

    public static bool CanChoose(SceneObject o)
    {
        // A text that scrolls is dragged.
        if (o.GetComponent<ScrollView>() is not null) return false;
        foreach (Component component in o.ComponentList)
            if (component is IClickHandler or ITapHandler or InputField or Slider && component.IsRunning) return true;
        return false;
    }

    public static void Forget()
    {
        _way = _held = default;
        _isNew = _isSpent = _isStickSpent = false;
        _free = 0;
    }
}
