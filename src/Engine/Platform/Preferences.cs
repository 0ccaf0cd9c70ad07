using System.Text.Json;

namespace Kazro.Engine;

/// <summary>A few texts by key that outlive the game, in one small file; without a path they live in memory.</summary>
public sealed class Preferences
{
    readonly string? _path;
    readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);

    public Preferences(string? path = null)
    {
        _path = path;
        if (path is null || !File.Exists(path)) return;
        try
        {
            foreach ((string key, string value) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [])
                _values[key] = value;
        }
        catch (JsonException e)
        {
            // Kept beside, since the next change writes the file anew.
            File.Copy(path, path + ".broken", overwrite: true);
            Log.Exception($"preferences in {path}", e);
        }
    }

    public string? Get(string key) => _values.GetValueOrDefault(key);

    /// <summary>Written at once; null forgets the key. Where the file can't be written, it holds until the game ends.</summary>
    public void Set(string key, string? value)
    {
        if (Get(key) == value) return;
        if (value is null) _values.Remove(key);
        else _values[key] = value;
        if (_path is null) return;
        try { SafeFile.Write(_path, JsonSerializer.SerializeToUtf8Bytes(_values)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception($"preferences in {_path}", e); }
    }
}
