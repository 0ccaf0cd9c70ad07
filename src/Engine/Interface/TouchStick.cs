using System.Numerics;

namespace Kazro.Engine;

/// <summary>A stick drawn on the screen: a ring with a knob that follows the finger.</summary>
[NodeKind("TouchStick"), Needs(typeof(HitBox))]
public sealed class TouchStick : Component
{
    public SceneObject? Ring, Knob;
    /// <summary>How far the knob goes, in units.</summary>
    public float Radius = 100;
    /// <summary>Below this part of the radius the value is zero.</summary>
    public float DeadZone = 0.1f;
    /// <summary>The ring jumps to where the finger comes down.</summary>
    public bool FollowsTouch = true;

    /// <summary>Direction and strength, up to length 1.</summary>
    public Vector2 Value { get; }
    public bool IsHeld { get; }

    public AuthoredEvent<Vector2> Change = new();
    public AuthoredEvent<bool> Hold = new();
}
