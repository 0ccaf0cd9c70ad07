namespace Kazro.Client.Presentation;

/// <summary>
/// Turns an object like a prize wheel with eight stops: dragged, flung, slowing down, coming to rest at a stop.
/// </summary>
public sealed class TransformWheel : Component, IPressHandler, IDragHandler
{
    public enum EnumWheelState { Stopped, Rolling, BounceBack }

    const int _NUMBER_WHEEL_STOP_SLOT = 8;
    const float SlotAngle = 360f / _NUMBER_WHEEL_STOP_SLOT, AtSlot = 0.1f;
    const string StopSound = "ui/Play_ui_choujiang_yidong";

    public float _MIN_BEGIN_ROLLING_DRAG_X = 6;
    public float _DRAG_SPEED_FACTOR = -1;
    public float _SUM_BEFORE_SLOW_FACTOR = 0.2f;
    public float _MAX_ROLLING_SPEED = 360, _MIN_ROLLING_SPEED = 30;
    public float _ROLLING_SPEED_DECREASE = 1;
    public float _DRAG_ROTATE_FACTOR = -0.2f;
    public float _BOUNCE_BACK_SPEED = 60;
    public float _TIME_DRAG_EXPIRE = 0.2f;

    float _lastDragX, _rollSpeed, _rollAngleSumBeforeSlow, _rollAngleSum;
    double _lastDragTime, _lastTime;

    public EnumWheelState State { get; private set; }

    protected override void Update()
    {
        double now = Clock.RealTime;
        float dt = _lastTime == 0 ? 0 : (float)(now - _lastTime);
        bool isFirst = _lastTime == 0;
        _lastTime = now;
        if (isFirst) return;
        if (State == EnumWheelState.Rolling) updateRolling(dt);
        else if (State == EnumWheelState.BounceBack) updateBounceBack(dt);
    }

    public void OnDrag(Vector2 delta)
    {
        _lastDragX = delta.X;
        _lastDragTime = Clock.RealTime;
        setAngle(getNowAngle() + delta.X * _DRAG_ROTATE_FACTOR);
    }

    public void OnPress(bool isPressed)
    {
        if (isPressed)
        {
            State = EnumWheelState.Stopped;
            _lastDragX = 0;
            _lastDragTime = 0;
            return;
        }
        if (Clock.RealTime - _lastDragTime <= _TIME_DRAG_EXPIRE && MathF.Abs(_lastDragX) >= _MIN_BEGIN_ROLLING_DRAG_X)
        {
            State = EnumWheelState.Rolling;
            _rollSpeed = getRollingSpeed(_lastDragX * _DRAG_SPEED_FACTOR);
            _rollAngleSum = 0;
            _rollAngleSumBeforeSlow = MathF.Abs(_rollSpeed) * _SUM_BEFORE_SLOW_FACTOR;
        }
        else if (IsNowAtSlot()) stopAtNearestSlot();
        else State = EnumWheelState.BounceBack;
    }

    float getNowAngle() => Transform.LocalEulerAngles.Y;

    void setAngle(float angle)
    {
        while (angle < 0) angle += 360;
        while (angle > 360) angle -= 360;
        Transform.LocalEulerAngles = Transform.LocalEulerAngles with { Y = angle };
    }

    static float getAngleOfSlot(int index) => SlotAngle * Math.Clamp(index, 0, _NUMBER_WHEEL_STOP_SLOT - 1);

    bool IsNowAtSlot() => getNowAngle() % SlotAngle < AtSlot;

    float getRollingSpeed(float in_speed) =>
        Math.Clamp(MathF.Abs(in_speed), _MIN_ROLLING_SPEED, _MAX_ROLLING_SPEED) * (in_speed < 0 ? -1 : 1);

    float getBounceBackSpeed() =>
        getAngleOfSlot(getNowNearestSlotIndex()) < getNowAngle() ? -_BOUNCE_BACK_SPEED : _BOUNCE_BACK_SPEED;

    void updateRolling(float dt)
    {
        float now = getNowAngle(), step = _rollSpeed * dt;
        _rollAngleSum += MathF.Abs(step);
        if (_rollAngleSum > _rollAngleSumBeforeSlow)
            _rollSpeed = getRollingSpeed(_rollSpeed - MathF.Sign(_rollSpeed) * _ROLLING_SPEED_DECREASE);
        bool isSlow = MathF.Abs(MathF.Abs(_rollSpeed) - _MIN_ROLLING_SPEED) < 1;
        if (isSlow && _getCrossSlotIndex(now, now + step) >= 0) stopAtNearestSlot();
        else setAngle(now + step);
    }

    void updateBounceBack(float dt)
    {
        float now = getNowAngle(), next = now + getBounceBackSpeed() * dt;
        if (isAngleCrossSlot(getNowNearestSlotIndex(), now, next)) stopAtNearestSlot();
        else setAngle(next);
    }

    void stopAtNearestSlot()
    {
        setAngle(getAngleOfSlot(getNowNearestSlotIndex()));
        State = EnumWheelState.Stopped;
        SceneSingleton<BankAudioMgr>.Get()?.PlaySFX(BankAudioMgr.Bus.SFX_UI, StopSound);
    }

    /// <summary>Without going around: from 350 degrees the stop at 315 is nearer than the one at 0.</summary>
    int getNowNearestSlotIndex()
    {
        float now = getNowAngle();
        int nearest = 0;
        for (int i = 1; i < _NUMBER_WHEEL_STOP_SLOT; i++)
            if (MathF.Abs(now - getAngleOfSlot(i)) < MathF.Abs(now - getAngleOfSlot(nearest))) nearest = i;
        return nearest;
    }

    static int _getCrossSlotIndex(float a, float b)
    {
        for (int i = 0; i < _NUMBER_WHEEL_STOP_SLOT; i++)
            if (isAngleCrossSlot(i, a, b)) return i;
        return -1;
    }

    static bool isAngleCrossSlot(int index, float a, float b)
    {
        if (b == getAngleOfSlot(index)) return true;  // or it would swing around the stop for ever
        if (index == 0) return b > a ? a <= 360 && b > 360 : a >= 0 && b < 0;
        float slot = getAngleOfSlot(index);
        return (slot - a) * (slot - b) < 0;
    }
}
