namespace Kazro.Client.Presentation;

/// <summary>Shakes the camera, ever less.</summary>
public sealed class EffectShake : EffectSegment
{
    static readonly Vector3 Way = new(0, 0.2f, 0.1f);

    bool _shaked;
    float _triggerTime, _sustained, _totalSustained, _intensity = 1, _accumTime;

    public override void Init(CommonEffect effect)
    {
        _shaked = false;
        _triggerTime = effect.delayForShake;
        _sustained = _totalSustained = effect.shakeSustain;
        _intensity = effect.shakeIntensity;
        _accumTime = 0;
    }

    public override void Tick(float deltaTime)
    {
        _accumTime += deltaTime;
        if (_shaked || _accumTime < _triggerTime) return;
        if (_sustained <= 0)
        {
            _shaked = true;
            Raise(Vector3.Zero);
        }
        else if (IsVisible())
        {
            _intensity = -_intensity;
            Raise(Way * (_intensity * _sustained / _totalSustained));
        }
        _sustained -= deltaTime;
    }

    protected override void Stop()
    {
        if (_shaked || _accumTime == 0 || _accumTime < _triggerTime) return;
        _shaked = true;
        Raise(Vector3.Zero);
    }

    void Raise(Vector3 pos) => Signals.Find<Signal_EffectShakeEffect>()?.Invoke(this, pos);
}
