namespace Kazro.Engine;

/// <summary>
/// While keys steer a character: one of them, and a pad's button, that press the button around this whenever a touch could.
/// </summary>
public sealed class ShortCut : Component
{
    public Key Key;
    public PadButton Button;

    /// <summary>What is held when this appears was meant for something else.</summary>
    bool _wasDown = true;

    protected override void OnEnabled() => _wasDown = true;

    protected override void Update()
    {
        bool wasDown = _wasDown;
        _wasDown = Pads.InHand.IsDown(Button);
        if (!Input.WasPressed(Key) && (!_wasDown || wasDown)) return;
        if (Interface.KeysMoveSelection || !Interface.TakesKeys || Interface.IsTyping) return;
        if (GetComponentAbove<HitBox>()?.Object is { } button && Selection.CanPress(button)) Selection.Press(button);
    }
}
