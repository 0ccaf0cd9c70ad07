using System.Collections;

namespace Kazro.Client.Framework;

// Pictures of the content service: kept as files, and as textures until the last screen that shows them closes.
public sealed partial class AssetsManager
{
    /// <summary>One byte under 100 MiB: above it, the folder is emptied at the next start.</summary>
    const long LargestCache = 104_857_599;

    readonly Dictionary<string, Action<Texture?>> _downloadingCachedFiles = [];
    /// <summary>By address, which is also the texture's name.</summary>
    readonly Dictionary<string, Texture> _cacheTexture2Ds = [];

    /// <summary>The file of an address, or none when its path leads out of the cache folder.</summary>
    public static string? GetLocalCachePathByUri(string uri)
    {
        if (!Uri.TryCreate(uri, UriKind.Absolute, out Uri? address)) return null;
        string folder = Path.GetFullPath(GetLocalCachePath());
        string file = Path.GetFullPath(folder + Uri.UnescapeDataString(address.AbsolutePath));
        return file.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? file : null;
    }

    /// <summary>Gives the picture at an address, or none. Several may ask at once; it is fetched once.</summary>
    public void LoadTextureFromWebOrCache(string uri, Action<Texture?> cb)
    {
        uri = uri.Replace('\\', '/');
        if (uri.Length == 0) return;
        if (_cacheTexture2Ds.TryGetValue(uri, out Texture? texture) && texture != null)
        {
            cb(texture);
            return;
        }
        if (_downloadingCachedFiles.TryGetValue(uri, out Action<Texture?>? waiting))
        {
            _downloadingCachedFiles[uri] = waiting + cb;
            return;
        }
        _downloadingCachedFiles.Add(uri, cb);
        LoadBufferFromWebOrCache(uri, bytes =>
        {
            string? file = GetLocalCachePathByUri(uri);
            Texture? picture = bytes is null ? null : LoadRawDataTexture(bytes, uri) ?? Texture.Decode(uri, bytes, Forget);
            if (picture != null)
            {
                picture!.DropPixels();
                _cacheTexture2Ds[uri] = picture;
            }
            else Forget();
            _downloadingCachedFiles.Remove(uri, out Action<Texture?>? all);
            all?.Invoke(picture);

            // Or it would be served broken for ever.
            void Forget() { if (File.Exists(file)) File.Delete(file); }
        });
    }

    public void LoadBufferFromWebOrCache(string uri, Action<byte[]?> cb) =>
        GameMain.RunTask(Tast_LoadBufferFromWebOrCache(uri, cb));

    /// <summary>Gives the bytes at an address, from the file when there is one.</summary>
    public static IEnumerator Tast_LoadBufferFromWebOrCache(string uri, Action<byte[]?> result)
    {
        string? local = GetLocalCachePathByUri(uri);
        if (File.Exists(local))
        {
            result(File.ReadAllBytes(local));
            yield break;
        }
        using WebRequest request = WebRequest.Get(uri);
        yield return request;
        if (request.Error is not null)
        {
            result(null);
            yield break;
        }
        byte[] bytes = request.Bytes;
        if (local is not null && bytes.Length > 0) SaveBufferToFile(local, bytes);
        result(bytes);
    }

    /// <summary>
    /// A picture without a header, whose name says what it is: "base@ALPHA@256_128.png". None for any other name, and for
    /// the compressed kinds of phones ("a.png" and "i.png").
    /// </summary>
    public static Texture? LoadRawDataTexture(byte[] buf, string textureName)
    {
        string name = textureName[(textureName.LastIndexOf('/') + 1)..];
        int size = name.LastIndexOf('@') + 1, ending = name.IndexOf('.', size) + 1;
        if (size - 1 <= name.IndexOf('@') + 1 || ending == 0 || name[ending..] is "" or "a.png" or "i.png") return null;
        if (name[size..(ending - 1)].Split('_') is not [var w, var h] || !int.TryParse(w, out int width)
            || !int.TryParse(h, out int height))
        {
            return null;
        }
        if (width <= 0 || height <= 0 || buf.Length != (long)width * height * 4) return null;
        byte[] pixels = new byte[buf.Length];
        for (int i = 0; i < buf.Length; i += 4)
        {
            pixels[i] = buf[i + 1];
            pixels[i + 1] = buf[i + 2];
            pixels[i + 2] = buf[i + 3];
            pixels[i + 3] = buf[i];
        }
        return new Texture(width, height, TextureFormat.Rgba8, pixels) { Name = textureName };
    }

    /// <summary>Forgets a texture; whoever showed it last destroys it.</summary>
    public void RemoveCacheTexture(string textureName) => _cacheTexture2Ds.Remove(textureName);

    public static void SaveBufferToFile(string path, byte[] buf)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            SafeFile.Write(path, buf);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"{path}: {e.Message}");  // the picture is shown all the same
        }
    }

    /// <summary>Empties the folder when it has grown too large.</summary>
    public static void CheckAndClearLocalCache()
    {
        if (GetDirectoryLength(GetLocalCachePath()) > LargestCache) SafeDelete(GetLocalCachePath());
    }

    public static long GetDirectoryLength(string dirPath) =>
        Directory.Exists(dirPath)
            ? new DirectoryInfo(dirPath).EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length)
            : 0;

    public static void ClearCache()
    {
        if (!Directory.Exists(GetLocalCachePath())) return;
        SafeDelete(GetLocalCachePath());
        Directory.CreateDirectory(GetLocalCachePath());
    }

    public static void SafeDelete(string path)
    {
        if (Directory.Exists(path)) Directory.Delete(path, true);
    }
}
