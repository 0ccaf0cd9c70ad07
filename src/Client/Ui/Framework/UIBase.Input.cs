namespace Kazro.Client.Ui;

// Pad keys and sticks, which the screen manager hands to the top screen.
public abstract partial class UIBase
{
    bool _axisReset = true;
    Vector2 _lastAxis;

    protected virtual void callBack_Release_A(int in_index) { }
    /// <summary>Goes back, as the back key does, while the pad doesn't steer a character.</summary>
    protected virtual void callBack_Release_B(int in_index) { if (Interface.KeysMoveSelection) UIMgr.CloseTopUI(); }
    protected virtual void callBack_Release_X(int in_index) { }
    protected virtual void callBack_Release_Y(int in_index) { }
    protected virtual void callBack_Axis_up(int in_index) { }
    protected virtual void callBack_Axis_down(int in_index) { }
    protected virtual void callBack_Axis_left(int in_index) { }
    protected virtual void callBack_Axis_right(int in_index) { }

    public void HandleKey(int in_index, string in_keyStr)
    {
        if (UIMgr.IsAnyOpenOrAwaited(static screen => screen.TakesAllKeys)) return;
        switch (in_keyStr)
        {
            case nameof(ControlButton.A): callBack_Release_A(in_index); break;
            case nameof(ControlButton.B): callBack_Release_B(in_index); break;
            case nameof(ControlButton.X): callBack_Release_X(in_index); break;
            case nameof(ControlButton.Y): callBack_Release_Y(in_index); break;
        }
    }

    /// <summary>One push of the stick gives one call, until it was in the middle again.</summary>
    public void HandleAxis(int in_index, Vector2 in_axis)
    {
        if (in_axis == Vector2.Zero)
        {
            _axisReset = true;
            return;
        }
        _lastAxis = in_axis;
        if (!_axisReset) return;
        _axisReset = false;
        // Lists move against the stick: a push to the left shows what lies on the right.
        if (MathF.Abs(in_axis.X) > MathF.Abs(in_axis.Y))
        {
            if (in_axis.X < 0) callBack_Axis_right(in_index);
            else callBack_Axis_left(in_index);
        }
        else if (in_axis.Y > 0) callBack_Axis_up(in_index);
        else if (in_axis.Y < 0) callBack_Axis_down(in_index);
    }
}
