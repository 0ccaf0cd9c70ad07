namespace Kazro.Client.Ui;

public enum EnumVisualEffectType
{
    /// <summary>Plays as soon as its object appears.</summary>
    Auto,
    Manual,
}

/// <summary>Plays an effect on a screen, after a while.</summary>
public sealed class UIVisualEffect : Component
{
    public EnumVisualEffectType Type;
    public AssetPath? UePath;
    /// <summary>Seconds.</summary>
    public float Delay;

    CommonEffect? _effect;
    double _effectRequestPlayTime;

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_EffectDestroy>(OnEffectDestroy);
        if (Type == EnumVisualEffectType.Auto) PlayEffect();
    }

    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_EffectDestroy>(OnEffectDestroy);

    void OnEffectDestroy(CommonEffect effect) { if (ReferenceEquals(effect, _effect)) _effect = null; }

    /// <summary>Once its delay has passed from now.</summary>
    public void PlayEffect() => _effectRequestPlayTime = Clock.RealTime;

    protected override void Update()
    {
        if (_effectRequestPlayTime == 0 || Clock.RealTime - _effectRequestPlayTime < Delay) return;
        _effectRequestPlayTime = 0;
        if (_effect == null)
        {
            _effect = GLMisc.PlayUIEffect(UePath?.Path ?? "", Transform, true);
            return;
        }
        _effect!.Object.Active = false;
        _effect.Object.Active = true;
    }
}
