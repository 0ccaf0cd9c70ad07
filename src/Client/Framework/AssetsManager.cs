using System.Collections;

namespace Kazro.Client.Framework;

/// <summary>Finds assets in the installed bundles.</summary>
public sealed class AssetsManager : IDisposable
{
    /// <summary>Opens the local data and reads which bundles are installed.</summary>
    public IEnumerator Init()
    {
        Singleton<PlayerDataCacheManager>.Get().Init();
        yield break;
    }

    public T? Load<T>(string path) where T : EngineObject => Assets.Load<T>(path);

    /// <summary>The version of the installed bundles; empty when there are none.</summary>
    public string GetBundleVersion() => "";

    /// <summary>Opens the bundle of a scene; gives the name to load it by.</summary>
    public string LoadResBundleForScene(string sceneName) => sceneName;
    public void UnloadResBundleForScene(string sceneName) { }

    public void SaveInfo() { }
    public void UnloadUnusedResBundles() { }

    public void Dispose() { }
}
