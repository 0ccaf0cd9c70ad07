namespace Kazro.Engine;

/// <summary>An authored scene. Its objects are made anew by each load.</summary>
public sealed class SceneAsset(byte[] data) : Asset
{
    internal TreeReader Open() => new(data);

    internal static SceneAsset Read(byte[] data) => new(data);
}
