using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// An event trigger that answers touches with its looks: a colour for its widget, an object to show, or both. A button whose
/// hit box is off shows the disabled look.
/// </summary>
[NodeKind("Button")]
public sealed class Button : EventTrigger
{
    const float FadeSeconds = 0.1f, PressedScale = 0.97f, DisabledAlpha = 0.6f;

    /// <summary>What the colours tint; the widget on the object or the first below when not set.</summary>
    [Optional] public Widget? Target;
    public Color NormalColor = Color.White;
    public Color HoverColor = Color.White;
    public Color PressedColor = new(0.75f, 0.75f, 0.75f);
    /// <summary>Of a button that can't be pressed; it is grey and fades besides.</summary>
    public Color DisabledColor = Color.White;
    /// <summary>Each is shown in its state only; a missing one leaves the normal one.</summary>
    [Optional] public SceneObject? NormalLook, HoverLook, PressedLook, DisabledLook;
    /// <summary>Gets a little smaller while pressed.</summary>
    public bool Sinks = true;
    public InterfaceSound Sound = InterfaceSound.Press;

    HitBox _box = null!;
    bool _isPressed, _isHovered, _couldPress = true;
    /// <summary>The target's own colour and the button's own size, which the looks change for a while.</summary>
    Color _color, _written;
    Vector3 _scale = Vector3.One;

    /// <summary>Takes touches; else it shows its disabled look.</summary>
    public bool CanPress
    {
        get => GetComponent<HitBox>() is { IsOn: true };
        set
        {
            if (GetComponent<HitBox>() is { } box) box.IsOn = value;
            if (IsRunning) ShowState(false);
        }
    }

    protected override void OnCreated()
    {
        _box = GetComponent<HitBox>()!;
        if (Target == null) Target = GetComponentBelow<Widget>(true);
        if (Target != null) _color = _written = Target!.Color;
        _scale = Transform.LocalScale;
    }

    protected override void OnEnabled()
    {
        _isPressed = _isHovered = false;
        ShowState(true);
    }

    protected override void OnDisabled() { if (_isPressed && Sinks) Transform.LocalScale = _scale; }

    // Other code switches the hit box itself: the look follows.
    protected override void LateUpdate() { if (_box.IsOn != _couldPress) ShowState(false); }

    public override void OnPress(bool pressed)
    {
        if (pressed != _isPressed) Sink(pressed);
        _isPressed = pressed;
        ShowState(false);
        base.OnPress(pressed);
    }

    public override void OnHover(bool over)
    {
        _isHovered = over;
        ShowState(false);
        base.OnHover(over);
    }

    public override void OnClick()
    {
        InterfaceSounds.Want(Sound);
        base.OnClick();
    }

    (Color Color, SceneObject? Look) Look()
    {
        if (!_couldPress) return (DisabledColor, DisabledLook);
        if (_isPressed) return (PressedColor, PressedLook);
        return _isHovered ? (HoverColor, HoverLook) : (NormalColor, NormalLook);
    }

    void ShowState(bool instant)
    {
        if (_couldPress != _box.IsOn)
        {
            _couldPress = _box.IsOn;
            if (Target != null) Target!.Alpha *= _couldPress ? 1 / DisabledAlpha : DisabledAlpha;
            if (Target is Picture picture) picture.IsGrey = !_couldPress;
        }
        (Color color, SceneObject? look) = Look();
        if (look == null) look = NormalLook;
        ShowOnly(look);
        Tint(color, instant);
    }

    void Tint(Color color, bool instant)
    {
        if (Target == null) return;
        TweenColor? fade = Target!.GetComponent<TweenColor>();
        // Other code may have given the target another colour meanwhile: that is its own now.
        if (fade is not { IsOn: true } && !SameTone(Target.Color, _written)) _color = Target.Color;
        color = (_color * color).WithAlpha(1);
        if (SameTone(color, _written) && fade is not { IsOn: true }) return;
        _written = color;
        if (instant) Target.Color = color.WithAlpha(Target.Alpha);
        else TweenColor.Begin(Target.Object, FadeSeconds, color);
    }

    static bool SameTone(Color a, Color b) => a.R == b.R && a.G == b.G && a.B == b.B;

    void Sink(bool down)
    {
        if (!Sinks) return;
        if (down && GetComponent<TweenScale>() is not { IsOn: true }) _scale = Transform.LocalScale;
        TweenScale.Begin(Object, FadeSeconds, down ? _scale * new Vector3(PressedScale, PressedScale, 1) : _scale);
    }

    void ShowOnly(SceneObject? look)
    {
        if (look == null) return;
        Show(NormalLook, look);
        Show(HoverLook, look);
        Show(PressedLook, look);
        Show(DisabledLook, look);
    }

    static void Show(SceneObject? one, SceneObject? shown)
    {
        if (one != null) one!.Active = ReferenceEquals(one, shown);
    }
}
