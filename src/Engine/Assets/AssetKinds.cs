namespace Kazro.Engine;

/// <summary>
/// The kinds of assets that bundles hold, by the name that the content tool writes. A new kind is a class with a
/// function that makes it from its bytes, and a line here.
/// </summary>
static class AssetKinds
{
    public const string Scene = "scene";

    static readonly Dictionary<string, Func<StoredData, EngineObject>> Readers = new()
    {
        ["text"] = static data => TextAsset.Read(data.ToArray()),
        ["template"] = static data => new TreeReader(data.ToArray()).ReadTemplate(),
        [Scene] = static data => SceneAsset.Read(data.ToArray()),
        ["data"] = static data => DataAsset.Read(data.ToArray()),
        ["texture"] = static data => Texture.Read(data.ToArray(), TextureWrap.Clamp),
        ["pattern"] = static data => Texture.Read(data.ToArray(), TextureWrap.Repeat),
        ["material"] = static data => MaterialKind.Read(data.ToArray()),
        ["mesh"] = MeshKind.Read,
        ["atlas"] = static data => Atlas.Read(data.ToArray()),
        ["sound"] = SoundClip.Read,
        ["video"] = VideoClip.Read,
        ["bank"] = static data => SoundBank.Read(data.ToArray()),
        ["navmesh"] = static data => NavMesh.Read(data.ToArray()),
        ["animations"] = static data => AnimationSet.Read(data.ToArray()),
    };

    public static EngineObject Read(string kind, StoredData data) =>
        Readers.TryGetValue(kind, out Func<StoredData, EngineObject>? read)
            ? read(data)
            : throw new InvalidDataException($"the program doesn't know assets of the kind {kind}");
}
