using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Turns touches and the mouse into what objects are told. The object under a touch as it comes down keeps it until it is
/// let go; drags also scroll the list around the object.
/// </summary>
static class Touches
{
    /// <summary>Units that must gather before a touch counts as a drag: a slow scroll must not end as a tap.</summary>
    const float DragThreshold = 5;

    sealed class Press
    {
        public int Id;
        /// <summary>None for a touch that began beside the interface.</summary>
        public SceneObject? Object;
        public Vector2 Gathered;
        public bool IsDrag;
        public ScrollView? Scrolled;
        /// <summary>Nobody is told of it, but what lies below the interface doesn't get it either.</summary>
        public bool IsMute;
        /// <summary>What it lands on sinks, but isn't clicked.</summary>
        public bool IsRepeated;
    }

    static readonly List<Press> Presses = [];
    static Vector2 _mouse;
    static bool _hasMouse;
    /// <summary>The topmost object under the mouse that takes touches.</summary>
    static SceneObject? _hovered;

    public static bool Holds(int touchId)
    {
        foreach (Press press in Presses) if (press.Id == touchId) return press.Object is not null;
        return false;
    }

    public static void Step()
    {
        for (int i = 0; i < Input.Touches.Count; i++) Take(Input.Touches[i]);
        for (int i = Presses.Count - 1; i >= 0; i--)
            if (!IsDown(Presses[i].Id)) Presses.RemoveAt(i);
        FollowMouse();
        if (Input.Wheel != default && _hasMouse && Interface.ObjectAt(_mouse) is { } under) Wheel(under);
    }

    static bool IsDown(int id)
    {
        foreach (Touch touch in Input.Touches)
            if (touch.Id == id && touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return true;
        return false;
    }

    static void Take(Touch touch)
    {
        Interface.TouchId = touch.Id;
        Interface.TouchPosition = touch.Position;
        if (touch.Phase == TouchPhase.Began) { Begin(touch); return; }
        Press? press = Presses.Find(p => p.Id == touch.Id);
        if (press?.Object is not { } target)
        {
            if (touch.Phase == TouchPhase.Ended) Interface.RaiseTouchEnding(null, false);
            return;
        }
        if (touch.Delta != default && touch.Phase != TouchPhase.Cancelled)
            Move(press, target, touch.Delta * Interface.UnitsPerPixel);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled) End(press, target, touch);
    }

    static void Begin(Touch touch)
    {
        SceneObject? target = Interface.ObjectAt(touch.Position);
        bool isMute = touch.Id == Input.RightButton || Interface.IsDeaf;
        // What is left is told first: a typed price must count before the button that sells.
        if (!isMute) Selection.Touched(target);
        bool isRepeated = !isMute && FinalPress.IsRepeatedBy(touch.Position);
        Presses.Add(new Press { Id = touch.Id, Object = target, IsMute = isMute, IsRepeated = isRepeated });
        if (target is not null && !isMute) Tell(target, static (IPressHandler h) => h.OnPress(true), "press");
    }

    static void Move(Press press, SceneObject target, Vector2 delta)
    {
        if (press.IsMute) return;
        press.Gathered += delta;
        if (!press.IsDrag)
        {
            if (MathF.Max(MathF.Abs(press.Gathered.X), MathF.Abs(press.Gathered.Y)) <= DragThreshold) return;
            press.IsDrag = true;
            press.Scrolled = ViewFor(target, press.Gathered);
            press.Scrolled?.BeginDrag();
            Tell(target, static (IDragStartHandler h) => h.OnDragStart(), "drag start");
        }
        Vector2 gathered = press.Gathered;
        press.Gathered = default;
        if (press.Scrolled != null) press.Scrolled!.Drag(gathered);
        _delta = gathered;
        Tell(target, static (IDragHandler h) => h.OnDrag(_delta), "drag");
    }

    static Vector2 _delta;

    static void End(Press press, SceneObject target, Touch touch)
    {
        Presses.Remove(press);
        if (press.IsMute)
        {
            Interface.RaiseTouchEnding(null, false);
            return;
        }
        bool isClick = !press.IsDrag && !press.IsRepeated && touch.Phase == TouchPhase.Ended
            && ReferenceEquals(Interface.ObjectAt(touch.Position), target);
        Interface.RaiseTouchEnding(target, isClick);
        if (isClick) Interface.RaiseChoosing(target);
        if (press.Scrolled != null) press.Scrolled!.EndDrag();
        Tell(target, static (IPressHandler h) => h.OnPress(false), "release");
        if (press.IsDrag) Tell(target, static (IDragEndHandler h) => h.OnDragEnd(), "drag end");
        if (isClick) Click(target);
    }

    public static void Click(SceneObject target) => Tell(target, static (IClickHandler h) => h.OnClick(), "click");

    /// <summary>
    /// The nearest list around an object that can move that way; none when the object needs its drags for itself.
    /// </summary>
    static ScrollView? ViewFor(SceneObject target, Vector2 direction)
    {
        ScrollView? nearest = null;
        for (Transform? t = target.Transform; t is not null; t = t.Parent)
            foreach (Component component in t.Object.ComponentList)
            {
                if (!component.IsRunning) continue;
                if (component is IKeepsDrags { KeepsDrags: true }) return null;
                if (component is not ScrollView view) continue;
                if (view.Takes(direction)) return view;
                nearest ??= view;
            }
        return nearest;
    }

    static void FollowMouse()
    {
        if (Input.MousePosition != _mouse) { _mouse = Input.MousePosition; _hasMouse = true; }
        if (!_hasMouse || Presses.Count > 0) return;
        // Nothing lights up as long as a press does nothing.
        SceneObject? over = Interface.IsDeaf ? null : Interface.ObjectAt(_mouse);
        if (ReferenceEquals(over, _hovered)) return;
        SceneObject? left = _hovered;
        _hovered = over;
        if (left != null) Tell(left!, static (IHoverHandler h) => h.OnHover(false), "hover");
        if (over != null) Tell(over!, static (IHoverHandler h) => h.OnHover(true), "hover");
    }

    static void Wheel(SceneObject under)
    {
        for (Transform? t = under.Transform; t is not null; t = t.Parent)
            if (t.Object.GetComponent<ScrollView>() is { IsRunning: true } view && view.Wheel(Input.Wheel)) return;
        Tell(under, static (IScrollHandler h) => h.OnScroll(Input.Wheel.Y), "wheel");
    }

    /// <summary>Calls all components of an object that listen. One that fails doesn't keep the others from it.</summary>
    public static void Tell<T>(SceneObject target, Action<T> call, string what) where T : class
    {
        for (int i = 0; i < target.ComponentList.Count; i++)
        {
            Component component = target.ComponentList[i];
            if (component is not T listener || component.IsDead || !component.IsOn || !target.IsActiveInTree) continue;
            try { call(listener); }
            catch (Exception e) { component.LogFailure(what, e); }
        }
    }

    public static void Forget()
    {
        Presses.Clear();
        _hovered = null;
        _hasMouse = false;
        _mouse = default;
    }
}
