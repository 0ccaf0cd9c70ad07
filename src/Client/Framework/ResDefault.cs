namespace Kazro.Client.Framework;

/// <summary>The assets that come with the program, by their whole path.</summary>
public sealed class ResDefault : ResAssembly
{
    public EngineObject? LoadAsset(string assetName, Type type) => Assets.LoadBuiltIn(assetName, type);
    public void DisposeAll(bool unloadAllLoadedObjects) { }
    public void UnloadByAssetName(string assetName) { }
}
