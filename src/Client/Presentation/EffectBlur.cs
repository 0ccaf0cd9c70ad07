/*
 * Waits for the trigger time, asks by signal for a camera blur, and destroys that blur once the
 * sustain time is used up.
 */
namespace Kazro.Client.Presentation;

/// <summary>Blurs the screen radially for a while.</summary>
public sealed class EffectBlur : EffectSegment
{
    bool _blured;
    float _triggerTime, _sustained, _intensity = 1, _accumTime;

    /// <summary>The blur that whoever heard the signal put on the camera.</summary>
    public Component? ImageEffect { get; set; }

    public override void Init(CommonEffect effect)
    {
        _blured = false;
        _triggerTime = effect.delayForBlur;
        _sustained = effect.blurSustain;
        _intensity = effect.blurIntensity;
        _accumTime = 0;
    }

    public override void Tick(float deltaTime)
    {
        _accumTime += deltaTime;
        if (_blured) return;
        if (_accumTime >= _triggerTime && _sustained > 0)
        {
            // Asked again in each step until a listener has set ImageEffect; time runs on while
            // the effect is out of sight.
            if (IsVisible() && ImageEffect == null) Signals.Find<Signal_EffectBlurEffect>()?.Invoke(this, _intensity);
            _sustained -= deltaTime;
        }
        // A sustain of zero ends it in the first step, without a blur.
        if (_sustained > 0) return;
        _blured = true;
        Stop();
    }

    protected override void Stop()
    {
        Objects.Destroy(ImageEffect);
        ImageEffect = null;
    }
}
