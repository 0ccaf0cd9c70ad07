namespace Kazro.Client.Ui;

/// <summary>A button drawn with two sprites; while pressed, the second shows a little lower.</summary>
public sealed class KZButton : Component, IPressHandler
{
    static readonly Vector3 _OFFSET = new(0, -2, 0);

    public Sprite uiSprite_normal, uiSprite_press;
    public bool PressOffset = true;

    protected override void OnEnabled()
    {
        if (uiSprite_press != null) uiSprite_press.Object.Active = false;
        if (uiSprite_normal != null) uiSprite_normal.Object.Active = true;
    }

    public void OnPress(bool pressed)
    {
        if (uiSprite_normal == null || uiSprite_press == null) return;
        uiSprite_normal.Object.Active = !pressed;
        uiSprite_press.Object.Active = pressed;
        if (PressOffset)
            uiSprite_press.Transform.LocalPosition = uiSprite_normal.Transform.LocalPosition + (pressed ? _OFFSET : Vector3.Zero);
    }
}
