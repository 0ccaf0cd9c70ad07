namespace Kazro.Engine;

/// <summary>A key, and a pad's button, that press the button around it whenever a touch could.</summary>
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
        if ((Input.WasPressed(Key) || _wasDown && !wasDown) && Interface.TakesKeys && !Interface.IsTyping
            && GetComponentAbove<HitBox>()?.Object is { } button && Selection.CanPress(button))
        {
            Selection.Press(button);
        }
    }
}
