namespace Kazro.Client.Ui;

/// <summary>Turns a model preview by drags and zooms it by two fingers, or by the wheel.</summary>
public sealed class UserTouchSensor : Component, IPressHandler, IDragHandler, IScrollHandler
{
    /// <summary>Pixels that must gather before a pinch counts, and that make one step of the zoom.</summary>
    const float _EDGE_SCALE_CHANGE_DISTANCE = 10;

    public UIModelTouchControl uiModelTouchControl;

    bool _pressed;
    float _last2TouchDistance;

    static int Fingers => Input.Touches.Count;

    public void OnPress(bool pressed) => _pressed = pressed;
    public void OnDrag(Vector2 delta) { if (Fingers < 2) uiModelTouchControl.CallBack_drag(delta.X, delta.Y); }
    public void OnScroll(float notches) => uiModelTouchControl.CallBack_scale(notches);

    protected override void Update()
    {
        if (Fingers < 2)
        {
            _last2TouchDistance = 0;
            return;
        }
        float distance = Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position);
        float change = distance - _last2TouchDistance;
        if (_last2TouchDistance != 0)
        {
            if (MathF.Abs(change) <= _EDGE_SCALE_CHANGE_DISTANCE) return;
            uiModelTouchControl.CallBack_scale(change / _EDGE_SCALE_CHANGE_DISTANCE);
        }
        _last2TouchDistance = distance;
    }
}
