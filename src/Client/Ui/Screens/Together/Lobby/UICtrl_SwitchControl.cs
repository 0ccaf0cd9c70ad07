namespace Kazro.Client.Ui;

public enum EnumSwitchState { ON, OFF }

/// <summary>A switch with a knob that lies right or left.</summary>
public sealed class UICtrl_SwitchControl : Component
{
    const float _SWITCH_ON_POS_X = 35, _SWITCH_OFF_POS_X = -35;

    public SceneObject uiObj_on, uiObj_off, uiObj_switch;
    public Sprite uiSprite_bg;

    EnumSwitchState _state;
    Action? _callback;

    public void Register(Action? in_callback) => _callback = in_callback;
    public EnumSwitchState GetSwitchState() => _state;

    public void Refresh()
    {
        bool isOn = _state == EnumSwitchState.ON;
        uiObj_on.Active = isOn;
        uiObj_off.Active = !isOn;
        uiSprite_bg.IsGrey = !isOn;
        uiObj_switch.Transform.LocalPosition =
            uiObj_switch.Transform.LocalPosition with { X = isOn ? _SWITCH_ON_POS_X : _SWITCH_OFF_POS_X };
    }

    public void CB_Switch()
    {
        _state = _state == EnumSwitchState.ON ? EnumSwitchState.OFF : EnumSwitchState.ON;
        Refresh();
        _callback?.Invoke();
    }
}
