namespace Kazro.Client.Presentation;

/// <summary>
/// Makes effects by path, keeps ended ones for their next use, and steps the living: by itself in every frame, or when the
/// battle that has taken it over says so.
/// </summary>
public sealed class EffectMgr : Component
{
    /// <summary>What is known of one path: its template, and parked effects, the last one first.</summary>
    public sealed class EffectCache(string assetPath, SceneObject asset)
    {
        public readonly string assetPath = assetPath;
        public readonly SceneObject asset = asset;
        public readonly List<CommonEffect> recycles = [];
    }

    /// <summary>A new effect on none of these layers goes to the default one.</summary>
    public int effectLayerMask;
    public int effectDefaultLayer;

    readonly Dictionary<string, EffectCache> _effCacheTable = [];
    readonly SignalListener _signals = new();
    /// <summary>
    /// The living, in the order in which they began. One that ends leaves a gap until the step is over: a battle has hundreds.
    /// </summary>
    readonly List<CommonEffect?> _currPool = new(100);
    Transform _cachedTrans = null!;

    protected override void OnCreated()
    {
        _cachedTrans = Transform;
        _signals.Listen<Signal_EffectCreate>(OnCreate);
        _signals.Listen<Signal_EffectDestroy>(OnDestroy);
        _signals.Listen<Signal_EffectEnable>(OnEnable);
        _signals.Listen<Signal_EffectDisable>(OnDisable);
    }

    protected override void OnDestroyed() => _signals.Dispose();

    protected override void Update() => Tick(Clock.Delta);

    /// <param name="cb">Gets the effect before it begins.</param>
    public CommonEffect? PlayEffect(string? path, Transform? parent, Action<CommonEffect>? cb)
    {
        if (string.IsNullOrEmpty(path) || FindAndCacheEffect(path) is not { } cache) return null;
        CommonEffect? effect = cache.recycles.Count > 0 ? Reuse(cache) : Make(cache);
        if (effect == null) return null;
        effect!.ResetTimeLeft();
        Transform body = effect.Body;
        if (parent != null) Misc.SetParent(body, parent, true);
        body.LocalPosition = effect.offset;
        body.Rotation = Exact.Multiply(body.Rotation, Rotations.FromEuler(effect.rotation));
        effect.Path = path;
        cb?.Invoke(effect);
        effect.Create();
        return effect;
    }

    /// <summary>Sees to it that one of a path waits for its first use, and gives that.</summary>
    public CommonEffect? Stock(string path)
    {
        if (FindAndCacheEffect(path) is not { } cache) return null;
        if (cache.recycles.Count > 0) return cache.recycles[^1].OrNull();
        CommonEffect effect = Make(cache);
        effect.Recycled = true;
        effect.Object.Active = false;
        cache.recycles.Add(effect);
        return effect;
    }

    static CommonEffect? Reuse(EffectCache cache)
    {
        CommonEffect effect = cache.recycles[^1];
        cache.recycles.RemoveAt(cache.recycles.Count - 1);
        if (effect == null) return null;
        effect.Recycled = false;
        effect.Body.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);  // or it would turn on with each use
        effect.Object.Active = true;
        return effect;
    }

    CommonEffect Make(EffectCache cache)
    {
        SceneObject made = Objects.Copy(cache.asset, _cachedTrans);
        made.Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        CommonEffect effect = made.GetComponent<CommonEffect>() ?? made.AddComponent<CommonEffect>();
        if (!IsEffect(made)) Misc.SetLayer(made, effectDefaultLayer);
        effect.Layer = made.Layer;
        return effect;
    }

    /// <summary>Lets an effect go from whoever it hung on: it stays where it is.</summary>
    public void MakeInScene(CommonEffect eff)
    {
        eff.Body.SetParent(_cachedTrans);
        eff.Body.LocalScale = Vector3.One;
    }

    /// <summary>Ends all effects with the next step.</summary>
    public void ClearEffects()
    {
        // A volley that ends may add its last bullets.
        for (int i = 0; i < _currPool.Count; i++) _currPool[i]?.Term();
    }

    public void QueryEffects(Action<CommonEffect> cb)
    {
        for (int i = 0; i < _currPool.Count; i++)
            if (_currPool[i] is { } effect) cb(effect);
    }

    /// <summary>Gives the effects over to another clock: whoever gets the step calls it.</summary>
    public Action<float> EnterOuterUpdate()
    {
        ClearEffects();
        IsOn = false;
        return OuterUpdate;
    }

    void OuterUpdate(float deltaTime)
    {
        if (!IsOn) Tick(deltaTime);
    }

    public void ExitOuterUpdate()
    {
        ClearEffects();
        IsOn = true;
    }

    /// <summary>Destroys all parked effects. Living ones end for good.</summary>
    public void ClearCache()
    {
        foreach (EffectCache cache in _effCacheTable.Values)
            foreach (CommonEffect effect in cache.recycles)
                if (effect != null) Objects.Destroy(effect.Object);
        _effCacheTable.Clear();
    }

    public bool IsEffect(SceneObject o) => (effectLayerMask & 1 << o.Layer) != 0;

    /// <summary>None when there is no such template; the next call looks again.</summary>
    public EffectCache? FindAndCacheEffect(string path)
    {
        if (_effCacheTable.TryGetValue(path, out EffectCache? cache)) return cache;
        SceneObject? asset = Singleton<AssetsManager>.Get().Load<SceneObject>(path);
        if (asset == null && path.Length > 0) Log.Missing("effect", path);
        return asset == null ? null : _effCacheTable[path] = new EffectCache(path, asset!);
    }

    public void Tick(float deltaTime)
    {
        // Effects begin and end others meanwhile; new ones wait for the next step.
        for (int i = 0, count = _currPool.Count; i < count; i++)
        {
            if (_currPool[i] is not { } effect) continue;
            if (effect == null) _currPool[i] = null;
            else if (!effect.Initialized || effect.ManualUpdate) continue;
            else if (effect.TimeLeft > 0) effect.Tick(deltaTime);
            else End(effect);
        }
        CloseGaps();
    }

    void CloseGaps()
    {
        int kept = 0;
        for (int i = 0; i < _currPool.Count; i++)
            if (_currPool[i] is { } effect) _currPool[effect.Place = kept++] = effect;
        _currPool.RemoveRange(kept, _currPool.Count - kept);
    }

    bool Lists(CommonEffect effect) => effect.Place < _currPool.Count && ReferenceEquals(_currPool[effect.Place], effect);

    void End(CommonEffect effect)
    {
        if (effect.CanRecycle && _effCacheTable.TryGetValue(effect.Path, out EffectCache? cache))
        {
            MakeInScene(effect);
            effect.Recycled = true;
            effect.Object.Active = false;
            effect.Initialized = false;
            effect.Park();
            cache.recycles.Add(effect);
        }
        else Objects.Destroy(effect.Object);
        effect.Destroy();
    }

    void OnCreate(CommonEffect effect)
    {
        effect.Init();
        if (Lists(effect)) return;
        effect.Place = _currPool.Count;
        _currPool.Add(effect);
    }

    void OnDestroy(CommonEffect effect)
    {
        if (Lists(effect)) _currPool[effect.Place] = null;
        effect.Term();
    }

    void OnEnable(CommonEffect effect)
    {
        if (Singleton<GameSceneManager>.Get().InLoading || string.IsNullOrEmpty(effect.enableEffect)) return;
        CommonEffect? next = PlayEffect(effect.enableEffect, effect.Body, null);
        if (next == null) return;
        next!.CanRecycle = effect.CanRecycle;
        next.SubEffect = true;
        Signals.Find<Signal_EffectCreateByEnable>()?.Invoke(next, effect);
    }

    void OnDisable(CommonEffect effect)
    {
        if (Singleton<GameSceneManager>.Get().InLoading || string.IsNullOrEmpty(effect.disableEffect)) return;
        CommonEffect? next = PlayEffect(effect.disableEffect, null, null);
        if (next == null) return;
        next!.CanRecycle = effect.CanRecycle;
        next.Body.SetPositionAndRotation(effect.Body.Position, effect.Body.Rotation);
        Signals.Find<Signal_EffectCreateByDisable>()?.Invoke(next, effect);
    }
}
