using System.Numerics;

namespace Kazro.Engine;

/// <summary>A stick drawn on the screen: a ring with a knob that follows the finger.</summary>
[NodeKind("TouchStick"), Needs(typeof(HitBox))]
public sealed class TouchStick : Component, IPressHandler, IDragHandler, IKeepsDrags
{
    [Optional] public SceneObject? Ring, Knob;
    /// <summary>How far the knob goes, in units.</summary>
    public float Radius = 100;
    /// <summary>Below this part of the radius the value is zero.</summary>
    public float DeadZone = 0.1f;
    /// <summary>The ring jumps to where the finger comes down.</summary>
    public bool FollowsTouch = true;

    public AuthoredEvent<Vector2> Change = new();
    /// <summary>Taken hold of (true) or let go.</summary>
    public AuthoredEvent<bool> Hold = new();

    Vector2 _home, _from, _at;

    /// <summary>Direction and strength, up to length 1.</summary>
    public Vector2 Value { get; private set; }
    public bool IsHeld { get; private set; }

    bool IKeepsDrags.KeepsDrags => true;

    protected override void OnCreated() { if (Ring != null) _home = PlaceOf(Ring!); }
    protected override void OnDisabled() { if (IsHeld) OnPress(false); }

    public void OnPress(bool pressed)
    {
        IsHeld = pressed;
        if (pressed && Interface.PointOn(Transform, Interface.TouchPosition) is { } point)
        {
            _from = FollowsTouch ? point : _home;
            _at = point;
        }
        else _from = _at = _home;
        Hold.Invoke(pressed);
        Move();
    }

    public void OnDrag(Vector2 delta)
    {
        if (!IsHeld) return;
        _at += delta;
        Move();
    }

    void Move()
    {
        Vector2 way = _at - _from;
        float length = way.Length();
        if (length > Radius) way *= Radius / length;
        if (Ring != null) Put(Ring!, _from);
        if (Knob != null) Put(Knob!, _from + way);
        Vector2 value = length < DeadZone * Radius ? default : way / Radius;
        if (value == Value) return;
        Value = value;
        Change.Invoke(value);
    }

    static Vector2 PlaceOf(SceneObject o) => new(o.Transform.LocalPosition.X, o.Transform.LocalPosition.Y);
    static void Put(SceneObject o, Vector2 place) => o.Transform.LocalPosition = new Vector3(place, o.Transform.LocalPosition.Z);
}
