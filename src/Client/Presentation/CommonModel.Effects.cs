using System.Globalization;

namespace Kazro.Client.Presentation;

// What hangs on the model: effects at its named points, and the commands of its clips.
public partial class CommonModel
{
    const string Step_ = "ShowStep";

    readonly Dictionary<string, string> _effectNameCache = [];
    readonly Dictionary<string, Action<string>> _callbackCache = [];
    readonly List<CommonEffect> _found = [];

    /// <summary>The model's point of that name; its visual root when it has none.</summary>
    public Transform this[string bindPoint]
    {
        get
        {
            if (_transDict.TryGetValue(bindPoint, out Transform? known) && known != null) return known;
            return _transDict[bindPoint] = Misc.GetChildRecursively(Transform, bindPoint) ?? appearance!;
        }
    }

    /// <param name="inScene">It stays where it appeared, whatever the model does.</param>
    /// <param name="lifeTime">Only above 0 it replaces the effect's own.</param>
    public CommonEffect? PlayEffect(string? effName, Transform bind, bool inScene, float lifeTime)
    {
        if (!_show || string.IsNullOrEmpty(effName) || !SceneSingleton<EffectMgr>.Valid()) return null;
        EffectMgr effects = SceneSingleton<EffectMgr>.Get()!;
        CommonEffect? effect = effects.PlayEffect(effName, bind, null);
        if (effect == null) return null;
        effect!.CanRecycle = true;
        effect.SetTimeLeft(lifeTime);
        if (inScene) effects.MakeInScene(effect);
        return effect;
    }

    public CommonEffect? PlayEffect(string? effName, string bindPoint, bool inScene, float lifeTime) =>
        PlayEffect(effName, this[bindPoint], inScene, lifeTime);

    public void AddEffectLookup(string key, string effName) => _effectNameCache[key] = effName;
    public void AddCallbackLookup(string key, Action<string> cb) => _callbackCache[key] = cb;
    public void ResetEffectLookup() => _effectNameCache.Clear();
    public void ResetCallbackLookup() => _callbackCache.Clear();

    public CommonEffect? PlayEffectInLookup(string key, string bindPoint, bool inScene, float lifeTime) =>
        _effectNameCache.TryGetValue(key, out string? effName) ? PlayEffect(effName, bindPoint, inScene, lifeTime) : null;

    public void InvokeCallbackInLookup(string key, string param)
    {
        if (_callbackCache.TryGetValue(key, out Action<string>? cb)) cb(param);
    }

    /// <summary>Lets go of all effects on the model; they end where they are.</summary>
    public void ClearEffects() => ClearEffectsBelow(Transform);

    public void ClearEffectsOnBindPoint(string in_bindPoint) => ClearEffectsBelow(this[in_bindPoint]);

    void ClearEffectsBelow(Transform root)
    {
        _found.Clear();
        root.Object.GetComponentsBelow(_found, inactiveToo: true);
        for (int i = _found.Count - 1; i >= 0; i--)
        {
            if (SceneSingleton<EffectMgr>.Valid()) SceneSingleton<EffectMgr>.Get()!.MakeInScene(_found[i]);
            _found[i].Term();
        }
    }

    public void SetEffectLayer(int layer)
    {
        _found.Clear();
        Object.GetComponentsBelow(_found, inactiveToo: true);
        foreach (CommonEffect effect in _found) Misc.SetLayer(effect.Object, layer);
    }

    /// <summary>Points whose name holds <paramref name="prefix"/> no longer follow the animated body.</summary>
    public void InitUnbonedMountPoint(string prefix)
    {
        if (prefix.Length == 0) return;
        foreach (Transform child in appearance!.Children.ToArray())
            if (child.Object.Name.Contains(prefix, StringComparison.Ordinal)) child.SetParent(Transform);
    }

    static readonly Dictionary<string, string[]> _told = [];

    /// <summary>Carries out a command of a clip: "PlayEffect:name:point:true:2" and the like.</summary>
    void RunEvent(string text)
    {
        if (text.Length == 0) return;
        // A clip tells the same again and again.
        if (!_told.TryGetValue(text, out string[]? parts)) _told[text] = parts = text.Split(':');
        switch (parts[0], parts.Length)
        {
            case ("PlayEffect", 5):
                if (Number(parts[4]) is { } life) PlayEffect(parts[1], parts[2], parts[3] == "true", life);
                break;
            case ("Recycle", 2):
                if (Number(parts[1]) is { } time && SceneSingleton<ModelMgr>.Valid())
                    SceneSingleton<ModelMgr>.Get()!.Terminate(this, time);
                break;
            case ("RunStop", 2): RunStopAction = parts[1]; break;
            case ("WalkStop", 2): WalkStopAction = parts[1]; break;
            case (Step_, 2): ShowStep(parts[1]); break;
        }
    }

    static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : null;

    void ShowStep(string bindPoint)
    {
        CommonEffect? effect = PlayEffectInLookup(Step_, bindPoint, true, -1);
        if (effect != null)
        {
            GLMisc.RectifyRotation(effect!.Body);
            effect.Body.Position = effect.Body.Position with { Y = CachedTrans.Position.Y };
        }
        InvokeCallbackInLookup(Step_, bindPoint);
    }
}
