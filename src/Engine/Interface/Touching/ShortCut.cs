namespace Kazro.Engine;

/// <summary>A key that presses the button around it whenever a touch could.</summary>
public sealed class ShortCut : Component
{
    public Key Key;

    protected override void Update()
    {
        if (Input.WasPressed(Key) && Interface.TakesKeys && !Interface.IsTyping
            && GetComponentAbove<HitBox>()?.Object is { } button && Selection.CanPress(button))
        {
            Selection.Press(button);
        }
    }
}
