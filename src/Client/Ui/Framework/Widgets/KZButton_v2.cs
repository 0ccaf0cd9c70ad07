namespace Kazro.Client.Ui;

/// <summary>A button drawn with up to three objects: normal, pressed, disabled. The first two may be one.</summary>
public sealed class KZButton_v2 : Component, IPressHandler
{
    static readonly Vector3 _OFFSET = new(0, -2, 0);
    static readonly Color Gray = new(152 / 255f, 152 / 255f, 152 / 255f);

    [Optional] public SceneObject? uiObj_normal, uiObj_press, uiObj_unusable;
    public bool PressOffset = true;

    /// <summary>Code has said whether the button can be used: that holds however often it appears.</summary>
    bool _hasSet;
    Color _textOriColor = Color.White;

    protected override void OnCreated()
    {
        if (GetComponentBelow<Label>(true) is { } label) _textOriColor = label.Color;
    }

    protected override void OnEnabled()
    {
        if (uiObj_press != null && uiObj_press != uiObj_normal) uiObj_press!.Active = false;
        if (_hasSet) return;
        if (uiObj_normal != null) uiObj_normal!.Active = true;
        if (uiObj_unusable != null) uiObj_unusable!.Active = false;
    }

    public void SetButtonEnable(bool in_enable, bool in_changeTextColor)
    {
        _hasSet = true;
        if (uiObj_normal != null) uiObj_normal!.Active = in_enable;
        if (uiObj_unusable != null) uiObj_unusable!.Active = !in_enable;
        if (!in_changeTextColor) return;
        foreach (Label label in Object.GetComponentsBelow<Label>(true)) label.Color = in_enable ? _textOriColor : Gray;
    }

    public void OnPress(bool pressed)
    {
        if (uiObj_normal == null || uiObj_press == null) return;
        bool isOne = uiObj_normal == uiObj_press;
        uiObj_normal!.Active = isOne || !pressed;
        uiObj_press!.Active = isOne || pressed;
        if (!PressOffset) return;
        Transform press = uiObj_press.Transform, normal = uiObj_normal.Transform;
        if (pressed) press.LocalPosition = normal.LocalPosition + _OFFSET;
        else press.LocalPosition = isOne ? press.LocalPosition - _OFFSET : normal.LocalPosition;
    }
}
