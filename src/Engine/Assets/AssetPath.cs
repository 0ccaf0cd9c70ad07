namespace Kazro.Engine;

/// <summary>An authored reference to an asset that is loaded only when it is asked for.</summary>
[Authored]
public sealed class AssetPath
{
    [Authored] string _path = "";

    public AssetPath() { }
    public AssetPath(string path) => _path = path;

    public string Path { get => _path; set => _path = value; }

    /// <summary>The asset, or none when the path is empty or leads to nothing of this type.</summary>
    public T? Get<T>() where T : EngineObject => _path.Length == 0 ? null : Assets.Load<T>(_path);

    public static implicit operator string?(AssetPath? path) => path?._path;

    public override string ToString() => _path;
}
