namespace Kazro.Engine;

/// <summary>
/// An event trigger that answers touches with its looks. Each look is an object to show or a colour for the target;
/// a button whose hit box is off shows the disabled one.
/// </summary>
[NodeKind("Button"), Needs(typeof(HitBox))]
public sealed class Button : EventTrigger
{
    /// <summary>What the colours tint; the object's own widget when not set.</summary>
    public Widget? Target;
    public Color NormalColor = Color.White;
    public Color HoverColor = Color.White;
    public Color PressedColor = new(0.8f, 0.8f, 0.8f);
    public Color DisabledColor = new(0.5f, 0.5f, 0.5f);
    /// <summary>Shown only in its state.</summary>
    public SceneObject? NormalLook, HoverLook, PressedLook, DisabledLook;
    public InterfaceSound Sound = InterfaceSound.Press;

    /// <summary>Takes touches; else it shows its disabled look.</summary>
    public bool CanPress
    {
        get => GetComponentBelow<HitBox>(true) is { IsOn: true };
        set { if (GetComponentBelow<HitBox>(true) is { } box) box.IsOn = value; }
    }

    /// <summary>The first label below, for buttons with a caption.</summary>
    public Label? Caption => GetComponentBelow<Label>(true);
}
