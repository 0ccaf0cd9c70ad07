namespace Kazro.Engine;

public enum TweenStyle
{
    Once,
    Loop,
    /// <summary>There and back again, for ever.</summary>
    PingPong,
}

/// <summary>
/// Base of what changes a value over time, on unscaled time: subclasses turn a factor from 0 to 1 into it. Runs while it is on;
/// one in a layout runs when its object appears, unless it is laid out as off.
/// </summary>
public abstract class Tween : Component, IMoves
{
    /// <summary>Seconds.</summary>
    [Authored] public float Duration { get; set; } = 0.2f;
    [Authored] public float Delay { get; set; }
    [Authored] public Ease Ease { get; set; }
    /// <summary>Takes the place of <see cref="Ease"/>.</summary>
    [Authored, Optional] public Curve? Curve { get; set; }
    [Authored] public TweenStyle Style { get; set; }

    /// <summary>Once a run, when it has reached the end of its direction.</summary>
    public AuthoredEvent Finished = new();

    float _factor, _waited;
    int _direction = 1;

    /// <summary>0 to 1, before the curve. Setting it shows that place at once.</summary>
    public float Factor { get => _factor; set { _factor = Math.Clamp(value, 0, 1); Apply(false); } }

    public void PlayForward() => Run(1);
    public void PlayReverse() => Run(-1);

    /// <summary>To where the current direction begins, ready to run again.</summary>
    public void ResetToBeginning()
    {
        _waited = 0;
        Factor = _direction > 0 ? 0 : 1;
    }

    void Run(int direction)
    {
        if (!IsOn) _waited = 0;
        _direction = direction;
        IsOn = true;
        // Its first value shows in this frame already.
        if (Delay <= 0) Apply(false);
    }

    protected abstract void OnUpdate(float factor, bool isFinished);

    void Apply(bool isFinished) => OnUpdate(Curve is { } curve ? curve.Evaluate(_factor) : Ease.At(_factor), isFinished);

    MotionTurn IMoves.Turn => MotionTurn.Tween;
    protected override void OnEnabled() => InterfaceMotion.Add(this);
    protected override void OnDisabled() => InterfaceMotion.Remove(this);

    void IMoves.Step(float seconds)
    {
        if (_waited < Delay)
        {
            _waited += seconds;
            if (_waited < Delay) return;
            seconds = _waited - Delay;
        }
        _factor += Duration > 0 ? _direction * seconds / Duration : _direction;
        bool isOver = _direction > 0 ? _factor >= 1 : _factor <= 0;
        if (isOver && Style == TweenStyle.Loop) { _factor -= MathF.Floor(_factor); isOver = false; }
        else if (isOver && Style == TweenStyle.PingPong)
        {
            _factor = Math.Clamp(_direction > 0 ? 2 - _factor : -_factor, 0, 1);
            _direction = -_direction;
            isOver = false;
        }
        _factor = Math.Clamp(_factor, 0, 1);
        Apply(isOver);
        if (!isOver) return;
        IsOn = false;
        _waited = 0;
        Finished.Invoke();
    }

    /// <summary>The object's tween of a kind, added when missing, at its beginning. For the <c>Begin</c> of subclasses.</summary>
    protected static T On<T>(SceneObject o, float seconds) where T : Tween, new()
    {
        T? tween = o.GetComponent<T>();
        if (tween is null)
        {
            tween = new T { IsOn = false };
            o.Add(tween);
        }
        tween.Duration = seconds;
        tween.Delay = 0;
        tween.Style = TweenStyle.Once;
        tween._direction = 1;
        tween._factor = tween._waited = 0;
        return tween;
    }
}
