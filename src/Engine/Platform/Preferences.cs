using System.Text.Json;

namespace Kazro.Engine;

/// <summary>How a file that must not be lost was found.</summary>
public enum FileFate { Whole, Restored, Lost }

/// <summary>
/// A few texts by key that outlive the game, in one small file of the user's own and a spare one; without a path they live in
/// memory.
/// </summary>
public sealed class Preferences
{
    const string Spare = ".spare";

    readonly string? _path;
    readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    FileFate _fate;

    public Preferences(string? path = null)
    {
        _path = path;
        if (path is null || !Exists(path) && !Exists(path + Spare)) return;
        if (!Read(path)) _fate = Read(path + Spare) ? FileFate.Restored : FileFate.Lost;
        Write();
    }

    /// <summary>What became of the file since the last run; said once.</summary>
    public FileFate TakeFate()
    {
        FileFate fate = _fate;
        _fate = FileFate.Whole;
        return fate;
    }

    public string? Get(string key) => _values.GetValueOrDefault(key);

    /// <summary>Written at once; null forgets the key. Where the file can't be written, it holds until the game ends.</summary>
    public void Set(string key, string? value)
    {
        if (Get(key) == value) return;
        if (value is null) _values.Remove(key);
        else _values[key] = value;
        Write();
    }

    bool Read(string file)
    {
        if (!File.Exists(file)) return false;
        try
        {
            var stored = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file));
            foreach ((string key, string value) in stored ?? [])
            {
                _values[key] = value;
            }
            return true;
        }
        catch (JsonException e)
        {
            // Kept beside, since the file is written anew.
            File.Copy(file, file + ".broken", overwrite: true);
            Log.Exception($"preferences in {file}", e);
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw Unreadable(e);
        }
    }

    /// <summary>In a folder that is closed to the game everything seems to be missing, and would be written anew later.</summary>
    static bool Exists(string file)
    {
        if (File.Exists(file)) return true;
        try
        {
            File.GetAttributes(file);
        }
        catch (UnauthorizedAccessException e)
        {
            throw Unreadable(e);
        }
        catch (IOException)
        {
            // It is missing indeed.
        }
        return false;
    }

    /// <summary>The file is left as it is: it may hold the key to the player's account.</summary>
    static PlatformException Unreadable(Exception e) => new($"The game can't read its own settings. {e.Message}");

    void Write()
    {
        if (_path is null) return;
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(_values);
        try
        {
            foreach (string file in (string[])[_path, _path + Spare])
                if (!File.Exists(file) || !SafeFile.IsPrivate(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
                    SafeFile.Write(file, bytes, isPrivate: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception($"preferences in {_path}", e);
        }
    }
}
