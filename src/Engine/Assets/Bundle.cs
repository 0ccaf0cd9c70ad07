using Microsoft.Win32.SafeHandles;

namespace Kazro.Engine;

/// <summary>
/// A file that holds assets by name. What can't be read costs one log line with the file and the reason, and counts as absent.
/// </summary>
public sealed class Bundle
{
    /// <summary>First four bytes: "KZB" and the version of the form.</summary>
    public const uint Mark = 0x3142_5A4B;

    static readonly List<Bundle> OpenBundles = [];

    readonly record struct Entry(string Kind, long Offset, int Length);

    readonly Dictionary<string, Entry> _entries = [];
    readonly Dictionary<string, WeakReference<EngineObject>> _taken = [];
    readonly List<string> _scenes = [];
    readonly SafeFileHandle _file;
    /// <summary>Somebody may still play from the file; it is closed with the last of them.</summary>
    bool _isReadLater;

    Bundle(string path, SafeFileHandle file)
    {
        Path = path;
        _file = file;
    }

    public string Path { get; }
    public IReadOnlyList<string> Scenes => _scenes;

    /// <summary>
    /// None when the file is missing, broken, or has another checksum than a <paramref name="crc"/> other than 0.
    /// </summary>
    public static Bundle? Open(string path, uint crc = 0)
    {
        SafeFileHandle? file = null;
        try
        {
            if (crc != 0 && Crc.OfFile(path) != crc) throw new InvalidDataException("the checksum is wrong");
            file = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete,
                FileOptions.RandomAccess);
            var bundle = new Bundle(path, file);
            bundle.ReadIndex();
            OpenBundles.Add(bundle);
            return bundle;
        }
        catch (Exception e)
        {
            file?.Dispose();
            Log.Warning($"bundle {path}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// The asset of that name; none when there is none or it is of another type. The same object while it is alive.
    /// </summary>
    public T? Load<T>(string name) where T : EngineObject => (T?)Load(name, typeof(T));

    public EngineObject? Load(string name, Type type)
    {
        if (_taken.TryGetValue(name, out WeakReference<EngineObject>? kept)
            && kept.TryGetTarget(out EngineObject? asset) && asset != null)
        {
            return type.IsInstanceOfType(asset) ? asset : null;
        }
        if (!_entries.TryGetValue(name, out Entry entry)) return null;
        try
        {
            double began = FrameTimes.BeginPart();
            asset = AssetKinds.Read(entry.Kind, new StoredData(_file, entry.Offset, entry.Length));
            FrameTimes.EndPart(began, entry.Kind, name);
        }
        catch (Exception e)
        {
            Log.Warning($"bundle {Path}: {name}: {e.Message}");
            return null;
        }
        _isReadLater |= asset is SoundClip or VideoClip;
        if (asset is Asset named) named.Name = name;
        _taken[name] = new WeakReference<EngineObject>(asset);
        Assets.Hold(asset);
        return type.IsInstanceOfType(asset) ? asset : null;
    }

    /// <summary>Closes the file. What was taken from it lives on, or is destroyed with it.</summary>
    public void Close(bool destroyTaken)
    {
        OpenBundles.Remove(this);
        if (!_isReadLater) _file.Dispose();
        _entries.Clear();
        _scenes.Clear();
        if (destroyTaken)
            foreach (WeakReference<EngineObject> kept in _taken.Values)
                if (kept.TryGetTarget(out EngineObject? asset)) Objects.DestroyNow(asset);
        _taken.Clear();
    }

    /// <summary>A scene in any open bundle, or none.</summary>
    internal static SceneAsset? FindScene(string name)
    {
        foreach (Bundle bundle in OpenBundles)
            if (bundle._scenes.Contains(name)) return bundle.Load<SceneAsset>(name);
        return null;
    }

    internal static void CloseAll()
    {
        while (OpenBundles.Count > 0) OpenBundles[^1].Close(destroyTaken: false);
    }

    // Mark, length of the index; the index: count, then name, kind and length of each asset; then the assets.
    void ReadIndex()
    {
        using var head = new BinaryReader(new MemoryStream(Read(0, 8)));
        if (head.ReadUInt32() != Mark) throw new InvalidDataException("this is no bundle");
        int length = head.ReadInt32();
        using var index = new BinaryReader(new MemoryStream(Read(8, length)));
        long offset = 8L + length;
        for (int left = index.ReadInt32(); left > 0; left--)
        {
            string name = index.ReadString();
            var entry = new Entry(index.ReadString(), offset, index.ReadInt32());
            offset += entry.Length;
            _entries[name] = entry;
            if (entry.Kind == AssetKinds.Scene) _scenes.Add(name);
        }
    }

    byte[] Read(long offset, int length) => new StoredData(_file, offset, length).ToArray();
}
