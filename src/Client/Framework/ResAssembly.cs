namespace Kazro.Client.Framework;

/// <summary>A source of assets.</summary>
public interface ResAssembly
{
    void DisposeAll(bool unloadAllLoadedObjects);
    /// <summary>Forgets an asset that was handed out.</summary>
    void UnloadByAssetName(string assetName);
    EngineObject? LoadAsset(string assetName, Type type);
    T? LoadAsset<T>(string assetName) where T : EngineObject => (T?)LoadAsset(assetName, typeof(T));
}
