namespace Kazro.Engine;

/// <summary>A button of the on-screen controls.</summary>
[NodeKind("TouchButton"), Needs(typeof(HitBox))]
public sealed class TouchButton : Component, IPressHandler
{
    public PadButton Button;

    public bool IsHeld { get; private set; }

    public void OnPress(bool pressed) => IsHeld = pressed;
    protected override void OnDisabled() => IsHeld = false;
}
