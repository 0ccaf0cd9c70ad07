namespace Kazro.Client.Combat;

/// <summary>
/// Lets effects follow the battle's time, shakes and blurs the picture for them, and tells fighters of what their effects begin.
/// </summary>
public sealed class DCombatEffectManager : IFrameUpdator
{
    readonly Action<float> _updator;
    readonly Transform? _mainCamTrans;
    readonly Dictionary<CommonEffect, DCombater> _combaterEffects = [];
    bool _shakeEnabled = true, _blurEnabled = true;
    readonly SignalListener _signals = new();

    public DCombatEffectManager()
    {
        _updator = SceneSingleton<EffectMgr>.Get()!.EnterOuterUpdate();
        _mainCamTrans = SceneSingleton<GameMain>.Get()?.MainCamera.OrNull()?.Transform;
        _signals.Listen<Signal_EffectCreateByDisable>(OnCreateByDisable);
        _signals.Listen<Signal_EffectShakeEffect>(OnShake);
        _signals.Listen<Signal_EffectBlurEffect>(OnBlur);
        _signals.Listen<Signal_Combat__CombaterEffectRegister>(OnRegister);
        _signals.Listen<Signal_Combat__CombaterEffectUnregister>(OnUnregister);
    }

    public void Dispose()
    {
        SceneSingleton<EffectMgr>.Get()?.ExitOuterUpdate();
        _signals.Dispose();
    }

    public int GetTimeScale() => 1;
    public void Update(FrameWatch time) => _updator(time.deltaTime);
    public void Play() { }
    public void Stop() { }

    public void EnableShake(bool value)
    {
        _shakeEnabled = value;
        if (!value && _mainCamTrans != null) _mainCamTrans!.LocalPosition = Vector3.Zero;
    }

    public void EnableBlur(bool value) => _blurEnabled = value;

    void OnShake(EffectShake effect, Vector3 offset)
    {
        if (_shakeEnabled && _mainCamTrans != null) _mainCamTrans!.LocalPosition = offset;
    }

    void OnBlur(EffectBlur effect, float intensity)
    {
        if (!_blurEnabled) return;
        GLMisc.AddImageEffect<RadialBlur>(SceneSingleton<GameMain>.Get()?.LastCamera, blur =>
        {
            blur.Intensity = intensity;
            effect.ImageEffect = blur;
        });
    }

    void OnRegister(CommonEffect effect, DCombater combater) => _combaterEffects[effect] = combater;
    void OnUnregister(CommonEffect effect) => _combaterEffects.Remove(effect);

    void OnCreateByDisable(CommonEffect effect, CommonEffect parent)
    {
        if (_combaterEffects.TryGetValue(parent, out DCombater? combater))
            combater.Find<Combat_EffectInitByParent>()?.Invoke(effect, parent);
    }
}
