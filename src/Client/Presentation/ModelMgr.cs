namespace Kazro.Client.Presentation;

/// <summary>Makes all models, keeps those that were given back, and knows the living ones.</summary>
public sealed class ModelMgr : Component
{
    /// <summary>
    /// What is known of one path: its template, all that were made of it, and the parked ones, the last one first.
    /// </summary>
    public sealed class ModelCache(string assetPath, SceneObject asset)
    {
        public readonly string assetPath = assetPath;
        public readonly SceneObject asset = asset;
        public readonly List<CommonModel> instances = [], recycles = [];
    }

    /// <summary>Endings of the paths of battle, city and show models, by <see cref="ModelType"/>.</summary>
    public string[] suffix = [];
    /// <summary>Points with this in their name don't follow the animated body.</summary>
    public string mountPointPrefix = "";
    /// <summary>A new model on none of these layers goes to the default one.</summary>
    public int charLayerMask;
    public int charDefaultLayer;

    readonly Dictionary<string, ModelCache> _modelCacheTable = [];
    readonly List<CommonModel> _active = [];

    protected override void OnCreated()
    {
        Signals.Subscribe<Signal_ModelCreate>(OnModelCreate);
        Signals.Subscribe<Signal_ModelDestroy>(OnModelDestroy);
    }

    protected override void OnDestroyed()
    {
        Signals.Unsubscribe<Signal_ModelCreate>(OnModelCreate);
        Signals.Unsubscribe<Signal_ModelDestroy>(OnModelDestroy);
    }

    void OnModelCreate(CommonModel model) => _active.Add(model);
    void OnModelDestroy(CommonModel model) => _active.Remove(model);

    public CommonModel? GetModel(string basePath, ModelType suffixIndex, bool playStage, string? stageAction)
    {
        string path = GetPath(basePath, suffixIndex);
        if (path.Length == 0 || FindAndCacheModel(path) is not { } cache) return null;
        CommonModel? model = cache.recycles.Count > 0 ? Reuse(cache) : Make(cache, path);
        if (model == null) return null;
        model!.Recycled = false;
        model.StagePlayed = false;
        if (playStage) model.PlayStageAction(stageAction);
        return model;
    }

    static CommonModel? Reuse(ModelCache cache)
    {
        CommonModel model = cache.recycles[^1];
        cache.recycles.RemoveAt(cache.recycles.Count - 1);
        if (model == null) return null;
        model.Object.Active = true;
        model.Rest();
        model.ResetModel();
        model.Show(true);  // it may have been given back while hidden
        return model;
    }

    CommonModel? Make(ModelCache cache, string path)
    {
        SceneObject made = Objects.Copy(cache.asset, Transform);
        made.Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        if (made.GetComponent<CommonModel>() is not { } model)
        {
            Debug.LogErrorFormat("{0} is no model", path);
            Objects.Destroy(made);
            return null;
        }
        cache.instances.Add(model);
        model.Path = path;
        model.InitUnbonedMountPoint(mountPointPrefix);
        if (!IsModel(made)) Misc.SetLayer(made, charDefaultLayer);
        return model;
    }

    public string GetPath(string basePath, ModelType suffixType) =>
        (int)suffixType >= 0 && (int)suffixType < suffix.Length ? basePath + suffix[(int)suffixType] : "";

    /// <summary>Reads a model before anybody needs it, so that no frame waits for that.</summary>
    public void ReadAhead(string basePath, ModelType suffixIndex) => FindAndCacheModel(GetPath(basePath, suffixIndex));

    public ModelCache? FindAndCacheModel(string path)
    {
        if (_modelCacheTable.TryGetValue(path, out ModelCache? cache)) return cache;
        SceneObject? asset = Singleton<AssetsManager>.Get().Load<SceneObject>(path);
        if (asset == null && path.Length > 0) Log.Missing("model", path);
        return asset == null ? null : _modelCacheTable[path] = new ModelCache(path, asset!);
    }

    public bool IsModel(SceneObject o) => (charLayerMask & 1 << o.Layer) != 0;

    /// <summary>Takes a model back: faded out in that time and kept, or destroyed at once when nobody wants it kept.</summary>
    public void Terminate(CommonModel? model, float time)
    {
        if (model == null) return;
        if (!model!.CanRecycle) { DestroyModel(model); return; }
        if (model.Recycled) return;
        model.Recycled = true;
        model.ClearEffects();
        model.ResetMatProperty();
        model.EnableShadow(false);
        model.EnableColliders(false);
        model.Transform.SetParent(Transform);
        if (time == 0) { RecycleModel(model); return; }
        // The cache may be cleared meanwhile, and the model with it.
        SmoothUpdator.Create(1, 0, time, value =>
        {
            if (model != null) model.ChangeAllAlpha(value);
        }, () => RecycleModel(model), true);
    }

    void RecycleModel(CommonModel model)
    {
        bool isCached = _modelCacheTable.TryGetValue(model.Path, out ModelCache? cache);
        if (model == null) cache?.instances.Remove(model!);
        else if (!isCached) Objects.Destroy(model.Object);
        else
        {
            model.Object.Active = false;
            cache!.recycles.Add(model);
        }
    }

    void DestroyModel(CommonModel model)
    {
        if (_modelCacheTable.TryGetValue(model.Path, out ModelCache? cache))
        {
            cache.instances.Remove(model);
            if (cache.instances.Count == 0) Forget(cache);
        }
        if (model != null) Objects.Destroy(model.Object);
    }

    void Forget(ModelCache cache)
    {
        _modelCacheTable.Remove(cache.assetPath);
        Singleton<AssetsManager>.Get().UnloadResBundleByResPath(cache.assetPath);
    }

    /// <summary>Destroys every model that was made here, living or parked.</summary>
    public void ClearCache()
    {
        foreach (ModelCache cache in _modelCacheTable.Values.ToArray())
        {
            foreach (CommonModel model in cache.instances)
                if (model != null) Objects.Destroy(model.Object);
            Forget(cache);
        }
    }

    /// <summary>Adds all models whose own object is active.</summary>
    public void QueryActiveModel(List<CommonModel> models)
    {
        foreach (CommonModel model in _active)
            if (model != null && model.Object.Active) models.Add(model);
    }
}
