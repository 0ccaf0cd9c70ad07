using System.Numerics;

namespace Kazro.Engine;

public enum ScrollAxis { Vertical, Horizontal, Both }

/// <summary>
/// Moves the content of the clipping panel on its object by drag, wheel and spring. The object's local position is how far
/// it is scrolled, so a node around it says where the view lies.
/// </summary>
[NodeKind("ScrollView"), Needs(typeof(Panel), typeof(HitBox))]
public sealed class ScrollView : Component, IMoves
{
    /// <summary>Part of its speed that gliding content keeps after a second.</summary>
    const float Glide = 0.05f;
    const float Spring = 14;
    /// <summary>Units a second; what is slower stands still.</summary>
    const float SlowestGlide = 30;
    /// <summary>Units a second, by keys or a stick pushed all the way.</summary>
    const float KeySpeed = 1200;
    /// <summary>Part of the view by which a tap moves it: the last lines stay in sight.</summary>
    const float Page = 0.8f;
    /// <summary>How far the stick must be pushed: a worn one would move every list.</summary>
    const float Push = 0.3f;

    /// <summary>Of the view, in layouts; the panel's clip region can be given instead.</summary>
    public Vector2 Size;
    public ScrollAxis Axis;
    /// <summary>The content may be dragged past its ends and springs back.</summary>
    public bool Springs = true;
    /// <summary>Goes on after it is let go.</summary>
    public bool Glides = true;
    /// <summary>Units a notch of the wheel.</summary>
    public float WheelStep = 120;
    [Optional] public ScrollBar? VerticalBar, HorizontalBar;

    public AuthoredEvent DragStart = new();
    public AuthoredEvent DragEnd = new();

    Vector2 _speed, _dragged, _expected;
    Vector2? _wheelTarget;
    /// <summary>What the content covered when the bars were last told: rows often arrive later.</summary>
    Vector4 _shownExtent;
    /// <summary>By keys or the wheel, since what is framed was last pressed.</summary>
    bool _wasPushed;

    public Panel Panel => GetComponent<Panel>()!;
    public bool IsDragged { get; private set; }
    bool HasBars => VerticalBar != null || HorizontalBar != null;

    /// <summary>How far the content is scrolled: up is positive, as in a list that was moved on.</summary>
    public Vector2 Position => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    /// <summary>Moves the content from where it is, at once.</summary>
    public void MoveBy(Vector2 delta) => ScrollTo(Position + delta);

    /// <summary>Back to the beginning.</summary>
    public void ResetPosition() => ScrollTo(default);

    void ScrollTo(Vector2 position)
    {
        _speed = default;
        _wheelTarget = null;
        Panel.ScrollTo(position);
        UpdateBars();
    }

    /// <summary>Brings the content back inside its ends; true when it was outside.</summary>
    public bool Constrain(bool instant = true)
    {
        Vector2 inside = Inside(Position);
        if ((inside - Position).LengthSquared() < 0.01f) return false;
        if (instant) ScrollTo(inside);
        else SpringMotion.Begin(Object, new Vector3(inside, Transform.LocalPosition.Z), Spring);
        return true;
    }

    /// <summary>Scrolls just as far that an object below shows whole.</summary>
    public void Reveal(Transform child)
    {
        if (ReferenceEquals(child, Transform)) return;
        Arrive();
        Vector2 target = Inside(Position + Missing(child));
        if (target != Position) SpringMotion.Begin(Object, new Vector3(target, Transform.LocalPosition.Z), Spring);
    }

    /// <summary>If keys or the wheel have scrolled it away, it is shown again before it is pressed.</summary>
    internal bool BringsBack(Transform child)
    {
        // What is half in sight is pressed at once.
        if (!HasLeft(child) || child.Object.GetComponent<HitBox>() is { } box && Shows(box)) return false;
        Reveal(child);
        return true;
    }

    /// <summary>Whether they have scrolled it away, wholly or in part, asked once.</summary>
    internal bool HasLeft(Transform child)
    {
        Arrive();
        bool wasPushed = _wasPushed;
        _wasPushed = false;
        return wasPushed && Hides(child);
    }

    /// <summary>Ends its way by wheel or page key: drawn to two places, it would stick between them.</summary>
    void Arrive()
    {
        if (_wheelTarget is { } target) MoveTo(target);
        _wheelTarget = null;
    }

    /// <summary>An object below lies outside the view, wholly or in part.</summary>
    internal bool Hides(Transform child) => !ReferenceEquals(child, Transform) && Missing(child) != default;

    /// <summary>The middle of something below is in the view, or on its way there.</summary>
    internal bool Shows(HitBox box)
    {
        if (ReferenceEquals(box.Transform, Transform) || GetComponent<SpringMotion>() is { IsOn: true }) return true;
        Vector3 middle = Transform.ToLocalPoint(box.Transform.ToWorldPoint(new Vector3(box.LocalRect.Center, 0)));
        Vector4 view = Panel.FinalClipRegion;
        Vector2 away = Vector2.Abs(new Vector2(middle.X - view.X, middle.Y - view.Y));
        return away.X <= view.Z / 2 && away.Y <= view.W / 2;
    }

    /// <summary>A touch in its middle lands on it, or on what it holds.</summary>
    internal bool IsOnTop => Interface.ObjectAt(Pixels.Center)?.Transform.IsBelow(Transform) == true;

    /// <summary>Where its view is on the screen.</summary>
    internal Rect Pixels
    {
        get
        {
            Vector4 view = Panel.FinalClipRegion;
            return Interface.PixelsOf(Transform, new Rect(view.X - view.Z / 2, view.Y - view.W / 2, view.Z, view.W));
        }
    }

    Vector2 Missing(Transform child)
    {
        Bounds box = WidgetBounds.Of(child, Transform);
        Vector4 view = Panel.FinalClipRegion;
        Vector2 half = new Vector2(view.Z, view.W) / 2;
        Vector2 low = new Vector2(view.X, view.Y) - half;
        Vector2 high = new Vector2(view.X, view.Y) + half;
        var missing = new Vector2(Toward(box.Min.X, box.Max.X, low.X, high.X), Toward(box.Min.Y, box.Max.Y, low.Y, high.Y));
        return OnAxis(missing);
    }

    static float Toward(float min, float max, float low, float high) => min < low ? low - min : max > high ? high - max : 0;

    Vector2 OnAxis(Vector2 v) =>
        Axis switch { ScrollAxis.Vertical => v with { X = 0 }, ScrollAxis.Horizontal => v with { Y = 0 }, _ => v };

    /// <summary>
    /// The furthest positions: the beginning at 0, the end where the last thing shows with the margin that the first one has.
    /// Content that shows whole stays where it is.
    /// </summary>
    (Vector2 Low, Vector2 High) Ends()
    {
        Vector4 extent = Panel.Content.Extent, region = Panel.ClipRegion;
        if (extent.Z < extent.X) return default;
        Vector2 half = new Vector2(region.Z, region.W) / 2;
        Vector2 low = new Vector2(region.X, region.Y) - half;
        Vector2 high = new Vector2(region.X, region.Y) + half;
        float above = Math.Clamp(high.Y - extent.W, 0, 40), before = Math.Clamp(extent.X - low.X, 0, 40);
        return (OnAxis(new Vector2(-WayTo(extent.Z - high.X, before), Math.Min(0, high.Y - extent.W))),
            OnAxis(new Vector2(Math.Max(0, low.X - extent.X), WayTo(low.Y - extent.Y, above))));

        static float WayTo(float hidden, float margin) => hidden > 0.5f ? hidden + margin : 0;
    }

    Vector2 Inside(Vector2 position)
    {
        (Vector2 low, Vector2 high) = Ends();
        return position + OnAxis(Vector2.Clamp(position, low, high) - position);
    }

    /// <summary>A drag that way moves this view rather than one around it.</summary>
    internal bool Takes(Vector2 direction) =>
        Axis == ScrollAxis.Both || MathF.Abs(direction.X) > MathF.Abs(direction.Y) == (Axis == ScrollAxis.Horizontal);

    internal void BeginDrag()
    {
        IsDragged = true;
        _speed = _dragged = default;
        _wheelTarget = null;
        if (GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
        DragStart.Invoke();
    }

    internal void Drag(Vector2 delta)
    {
        delta = OnAxis(delta);
        Vector2 next = Position + delta, inside = Inside(next);
        // Past its ends the content follows half as far, or not at all.
        if (next != inside) next = Springs ? Position + delta / 2 : inside;
        _dragged += delta;
        MoveTo(next);
    }

    internal void EndDrag()
    {
        IsDragged = false;
        if (!Glides || _speed.Length() < SlowestGlide) _speed = default;
        DragEnd.Invoke();
    }

    /// <summary>False when the view has nothing to scroll that way.</summary>
    internal bool Wheel(Vector2 notches)
    {
        Vector2 way = Axis == ScrollAxis.Horizontal
            ? new Vector2(notches.X != 0 ? -notches.X : notches.Y, 0)
            : new Vector2(0, -notches.Y);
        Vector2 from = _wheelTarget ?? Position, target = Inside(from + way * WheelStep);
        if (target == from) return (Ends().High - Ends().Low).LengthSquared() > 1;
        _speed = default;
        _wheelTarget = target;
        _wasPushed = true;
        if (GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
        return true;
    }

    void MoveTo(Vector2 position)
    {
        Panel.MoveTo(position);
        _expected = position;
        UpdateBars();
    }

    /// <summary>Shows on the scroll bars where the content is.</summary>
    public void UpdateBars()
    {
        if (!HasBars) return;
        _shownExtent = Panel.Content.Extent;
        (Vector2 low, Vector2 high) = Ends();
        Vector2 way = Vector2.Max(high - low, Vector2.Zero), parts = Vector2.Max(way, Vector2.One), view = Panel.ViewSize;
        if (VerticalBar != null) VerticalBar!.Show((Position.Y - low.Y) / parts.Y, view.Y / (view.Y + way.Y));
        if (HorizontalBar != null) HorizontalBar!.Show((high.X - Position.X) / parts.X, view.X / (view.X + way.X));
    }

    internal void ScrollToPart(float part, bool horizontal)
    {
        (Vector2 low, Vector2 high) = Ends();
        ScrollTo(horizontal
            ? Position with { X = high.X - (high.X - low.X) * part }
            : Position with { Y = low.Y + (high.Y - low.Y) * part });
    }

    protected override void OnCreated()
    {
        VerticalBar.OrNull()?.Belong(this);
        HorizontalBar.OrNull()?.Belong(this);
        Panel panel = Panel;
        panel.Clips = true;
        if (Size != default) panel.ClipRegion = new Vector4(panel.ClipRegion.X, panel.ClipRegion.Y, Size.X, Size.Y);
    }

    MotionTurn IMoves.Turn => MotionTurn.Scroll;
    protected override void OnEnabled() => InterfaceMotion.Add(this);
    protected override void OnDisabled() { InterfaceMotion.Remove(this); IsDragged = false; _speed = default; }
    protected override void OnStarted() => UpdateBars();

    /// <summary>Page Up, Page Down, and the stick that turns the view elsewhere: a long text has nothing to frame.</summary>
    static Vector2 PushOfKeys()
    {
        if (!Interface.KeysMoveSelection) return default;
        Vector2 push = Pads.InHand.RightStick;
        if (push.Length() < Push) push = default;
        if (IsDown(Key.PageUp)) push = Vector2.UnitY;
        if (IsDown(Key.PageDown)) push = -Vector2.UnitY;
        return push;

        static bool IsDown(Key key) => Input.IsDown(key) || Input.WasPressed(key);  // a tap can be shorter than a frame
    }

    /// <summary>The one that keys scroll: the largest with more to show if it is a text, else the one around the frame.</summary>
    static ScrollView? ToPush(Vector2 push)
    {
        ScrollView? largest = null;
        TypeIndex lists = TypeIndex.For<ScrollView>.Index;
        for (int i = 0; i < lists.Count; i++)
        {
            if (lists[i] is not ScrollView { IsRunning: true } list || list.Area <= (largest?.Area ?? 0)) continue;
            if (list.HasMore(push)) largest = list;
        }
        if (largest?.IsText != false) return largest;
        return Selection.Current?.GetComponentAbove<ScrollView>() is { } framed && framed.HasMore(push) ? framed : largest;
    }

    /// <summary>No arrow leads into it.</summary>
    bool IsText
    {
        get
        {
            foreach (int at in Panel.Content.HitBoxes)
                if (Arrows.CanChoose(Panel.Content[at].Transform.Object)) return false;
            return true;
        }
    }

    float Area => Panel.ViewSize.X * Panel.ViewSize.Y;

    bool HasMore(Vector2 way)
    {
        (Vector2 low, Vector2 high) = Ends();
        return Takes(way) && (high - low).Length() > 1 && IsOnTop;
    }

    void IMoves.Step(float seconds)
    {
        if (seconds <= 0) return;
        if (IsDragged)
        {
            _speed = Vector2.Lerp(_speed, _dragged / seconds, 0.4f);
            _dragged = default;
            return;
        }
        if (PushOfKeys() is var push && push != default && ReferenceEquals(ToPush(push), this))
        {
            _speed = default;
            _wasPushed = true;
            if (GetComponent<SpringMotion>() is { } spring) spring.IsOn = false;
            // A tap turns a page; who goes on holding the key goes on from there.
            if (Input.WasPressed(Key.PageUp) || Input.WasPressed(Key.PageDown))
                _wheelTarget = Inside((_wheelTarget ?? Position) - OnAxis(push * Panel.ViewSize) * Page);
            if (_wheelTarget is null)
            {
                MoveTo(Inside(Position - OnAxis(push) * (KeySpeed * seconds)));
                return;
            }
        }
        if (_wheelTarget is { } target)
        {
            Vector2 next = Vector2.Lerp(Position, target, 1 - MathF.Exp(-18 * seconds));
            if ((target - next).LengthSquared() < 0.25f) { next = target; _wheelTarget = null; }
            MoveTo(next);
            return;
        }
        if (_speed == default)
        {
            if (_expected != Position || (HasBars && _shownExtent != Panel.Content.Extent))
            {
                _expected = Position;
                UpdateBars();
            }
            return;
        }
        // Somebody else moved the content: that counts.
        if (Position != _expected) { _speed = default; return; }
        MoveTo(Position + _speed * seconds);
        _speed *= MathF.Pow(Glide, seconds);
        if (Constrain(!Springs) || _speed.Length() < SlowestGlide) _speed = default;
    }
}
