using System.Text.Json.Serialization;

namespace Kazro.Client.Framework;

/// <summary>
/// A bundle of the manifest. It is open as long as somebody holds it: every asset that was handed out and is still
/// recorded holds it once, with the bundles that it depends on, and so does a scene while it loads.
/// </summary>
public sealed class ResBundle : ResAssembly, IComparable<ResBundle>
{
    /// <summary>Ends in "@" for a bundle that holds all assets whose path begins with its name.</summary>
    public string name = "";
    /// <summary>Below the manifest's folder; the first part names the list that the bundle belongs to.</summary>
    public string path = "";
    public string hash = "";
    /// <summary>0 for a file that isn't checked.</summary>
    public uint crc;
    /// <summary>All that it needs, also through others.</summary>
    public string[] deps = [];
    public long length;
    public bool inPackage;

    readonly List<ResBundle> _depBundles = [];
    readonly Dictionary<string, WeakRefer<EngineObject>> _activeAssets = [];
    readonly List<string> _activeNames = [];
    Bundle? _bundle;
    int _refCount;

    [JsonIgnore] public string FullPath { get; set; } = "";
    [JsonIgnore] public int RefCount => _refCount;
    [JsonIgnore] public bool IsOpen => _bundle is not null;

    public void DisposeAll(bool unloadAllLoadedObjects)
    {
        _bundle?.Close(unloadAllLoadedObjects);
        _bundle = null;
        _activeAssets.Clear();
        _activeNames.Clear();
        _refCount = 0;
    }

    public void UnloadByAssetName(string assetName)
    {
        if (Forget(assetName)) Unload(true, true);
    }

    public EngineObject? LoadAsset(string assetName, Type type)
    {
        if (_activeAssets.TryGetValue(assetName, out WeakRefer<EngineObject>? active))
        {
            EngineObject? alive = active.Get();
            if (alive != null && type.IsInstanceOfType(alive)) return alive;
            Forget(assetName);
            Unload(false, true);
        }
        Load(true);
        EngineObject? asset = _bundle?.Load(assetName, type);
        if (asset == null)
        {
            Unload(false, true);
            return null;
        }
        _activeAssets[assetName] = new WeakRefer<EngineObject>(asset);
        _activeNames.Add(assetName);
        return asset;
    }

    public int CompareTo(ResBundle? other) => string.CompareOrdinal(name, other?.name);

    public void Load(bool includeDeps)
    {
        if (includeDeps)
            foreach (ResBundle dep in _depBundles) dep.Load(false);
        if (_refCount++ > 0) return;
        _bundle = Bundle.Open(FullPath);
        if (_bundle is null && !inPackage) Signals.Find<Signal_AssetBundleDamaged>()?.Invoke(path);
    }

    /// <summary>The file is there, and is the one that the manifest names.</summary>
    public bool IsWhole(string file)
    {
        try
        {
            return crc == 0 ? File.Exists(file) : Crc.OfFile(file) == crc;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Unload(bool unloadAllLoadedObjects, bool includeDeps)
    {
        if (includeDeps)
            foreach (ResBundle dep in _depBundles) dep.Unload(unloadAllLoadedObjects, false);
        if (_refCount == 0 || --_refCount > 0) return;
        _bundle?.Close(unloadAllLoadedObjects);
        _bundle = null;
    }

    /// <summary>Lets go of the assets that nobody uses any more.</summary>
    public void CheckUnload()
    {
        for (int i = _activeNames.Count - 1; i >= 0; i--)
        {
            if (_activeAssets[_activeNames[i]].Get() != null) continue;
            _activeAssets.Remove(_activeNames[i]);
            _activeNames.RemoveAt(i);
            Unload(false, true);
        }
    }

    public string? GetFirstScenePath() => _bundle is { Scenes.Count: > 0 } ? _bundle.Scenes[0] : null;

    internal void ResolveDeps(Func<string, ResBundle?> find)
    {
        _depBundles.Clear();
        foreach (string dep in deps)
            if (find(dep) is { } bundle) _depBundles.Add(bundle);
    }

    /// <summary>The path stays below the folder that it is joined to.</summary>
    internal bool IsUsable()
    {
        name ??= "";
        hash ??= "";
        deps ??= [];
        return !string.IsNullOrEmpty(path) && path[0] != '/' && path.IndexOfAny(['\\', ':', '\0']) < 0
            && !path.Split('/').Any(static part => part is "" or "." or "..");
    }

    internal static bool Same(ResBundle left, ResBundle right, bool checkInPackage) =>
        left.name == right.name && left.path == right.path && left.hash == right.hash && left.length == right.length
        && left.deps.AsSpan().SequenceEqual(right.deps) && (!checkInPackage || left.inPackage == right.inPackage);

    bool Forget(string assetName)
    {
        _activeNames.Remove(assetName);
        return _activeAssets.Remove(assetName);
    }
}
