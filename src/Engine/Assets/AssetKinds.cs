namespace Kazro.Engine;

/// <summary>
/// The kinds of assets that bundles hold, by the name that the content tool writes. A new kind is a class with a
/// function that makes it from its bytes, and a line here.
/// </summary>
static class AssetKinds
{
    public const string Scene = "scene";

    static readonly Dictionary<string, Func<byte[], EngineObject>> Readers = new()
    {
        ["text"] = TextAsset.Read,
        ["template"] = static data => new TreeReader(data).ReadTemplate(),
        [Scene] = SceneAsset.Read,
        ["data"] = DataAsset.Read,
        ["texture"] = Texture.Read,
        ["material"] = MaterialKind.Read,
        ["mesh"] = MeshKind.Read,
        ["atlas"] = Atlas.Read,
        ["sound"] = SoundClip.Read,
        ["video"] = VideoClip.Read,
        ["bank"] = SoundBank.Read,
        ["navmesh"] = NavMesh.Read,
        ["animations"] = AnimationSet.Read,
    };

    public static EngineObject Read(string kind, byte[] data) =>
        Readers.TryGetValue(kind, out Func<byte[], EngineObject>? read) ? read(data) : throw new InvalidDataException($"the program doesn't know assets of the kind {kind}");
}
