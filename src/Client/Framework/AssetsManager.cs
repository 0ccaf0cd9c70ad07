using System.Collections;

namespace Kazro.Client.Framework;

/// <summary>
/// Loads content by path: finds the bundle that holds it, opens that with all it depends on, and closes it when nothing
/// taken from it is alive. Paths that no bundle covers lead to the assets that come with the program.
/// </summary>
public sealed partial class AssetsManager : IDisposable
{
    const string PackageManifest = "Bundle/" + ResBundleInfo.FileName;

    readonly ResDefault _resDefault = new();
    readonly Dictionary<string, ResBundle> _soloFileBundles = [];
    /// <summary>
    /// By name without the "@". The first match wins: longer names come first, wherever an update has put them.
    /// </summary>
    readonly List<(string Key, ResBundle Bundle)> _multiFilesBundles = [];
    ResBundleInfo? _info;
    bool _dirtyInfo;

    public AssetsManager() => Assets.Source = Load;

    IEnumerable<ResBundle> Bundles => _soloFileBundles.Values.Concat(_multiFilesBundles.Select(static entry => entry.Bundle));

    /// <summary>Opens the local data and finds out which bundles are installed.</summary>
    public IEnumerator Init()
    {
        Singleton<PlayerDataCacheManager>.Get().Init();
        CheckAndClearLocalCache();
        _info = GetLocalBundleInfo();
        string text = "";
        yield return Task_ExtractTextFromPackage(PackageManifest, result => text = result);
        ResBundleInfo package = ReadPackageInfo(text);
        AdoptPackage(package);
        SetAsideDamagedSet(package);
        UpdateResBundles();
    }

    /// <summary>Builds the tables from the installed manifest.</summary>
    public void UpdateResBundles()
    {
        _soloFileBundles.Clear();
        _multiFilesBundles.Clear();
        if (_info is null) return;
        foreach (ResBundle bundle in _info.All)
        {
            bundle.FullPath = (bundle.inPackage ? GetPackageBundlePath() : _info.Uri) + "/" + bundle.path;
            if (!bundle.name.EndsWith('@')) _soloFileBundles.TryAdd(bundle.name, bundle);
            else if (GetResBundle(bundle.name) is null) _multiFilesBundles.Add((bundle.name[..^1], bundle));
        }
        _multiFilesBundles.Sort(static (a, b) => b.Key.Length.CompareTo(a.Key.Length));
        foreach (ResBundle bundle in _info.All) bundle.ResolveDeps(GetResBundle);
    }

    public ResBundle? GetResBundle(string bundleName)
    {
        if (!bundleName.EndsWith('@')) return _soloFileBundles.GetValueOrDefault(bundleName);
        foreach ((string key, ResBundle bundle) in _multiFilesBundles)
            if (bundleName.Length == key.Length + 1 && bundleName.StartsWith(key, StringComparison.Ordinal)) return bundle;
        return null;
    }

    /// <summary>Where the asset at a path lies, and what it is called there.</summary>
    public ResAssembly GetResAssembly(string path, out string assetName)
    {
        string key = BundleKey(path);
        assetName = path[(path.LastIndexOf('/') + 1)..];
        if (_soloFileBundles.TryGetValue(key, out ResBundle? solo)) return solo;
        foreach ((string prefix, ResBundle bundle) in _multiFilesBundles)
            if (key.StartsWith(prefix, StringComparison.Ordinal)) return bundle;
        assetName = path;
        return _resDefault;
    }

    /// <summary>An asset's path as bundles are named.</summary>
    public static string BundleKey(string path) => path.Replace('/', '_').ToLowerInvariant();

    public T? Load<T>(string path) where T : EngineObject => (T?)Load(path, typeof(T));

    EngineObject? Load(string path, Type type) => GetResAssembly(path, out string assetName).LoadAsset(assetName, type);

    /// <summary>
    /// Opens the scene's bundle and gives the name by which the engine loads it; a bundle that can't be read leads to a scene
    /// that isn't there.
    /// </summary>
    public string LoadResBundleForScene(string sceneName)
    {
        if (GetResBundle(sceneName.ToLowerInvariant()) is not { } bundle) return sceneName;
        bundle.Load(true);
        return bundle.GetFirstScenePath() ?? sceneName;
    }

    public void UnloadResBundleForScene(string? sceneName)
    {
        if (!string.IsNullOrEmpty(sceneName)) GetResBundle(sceneName.ToLowerInvariant())?.Unload(false, true);
    }

    public void UnloadResBundleByResPath(string path) => GetResAssembly(path, out string assetName).UnloadByAssetName(assetName);

    /// <summary>Closes the bundles of which nothing is alive; comes after <see cref="Assets.UnloadUnused"/>.</summary>
    public void UnloadUnusedResBundles()
    {
        foreach (ResBundle bundle in Bundles) bundle.CheckUnload();
    }

    public void Dispose()
    {
        foreach (ResBundle bundle in Bundles) bundle.DisposeAll(true);
        _soloFileBundles.Clear();
        _multiFilesBundles.Clear();
        if (Assets.Source == Load) Assets.Source = null;
    }
}
