namespace Kazro.Client.Framework;

// Pictures of the content service.
public sealed partial class AssetsManager
{
    /// <summary>Gives the picture at an address, or none.</summary>
    public void LoadTextureFromWebOrCache(string uri, Action<Texture?> cb) => cb(null);

    public void RemoveCacheTexture(string textureName) { }
}
