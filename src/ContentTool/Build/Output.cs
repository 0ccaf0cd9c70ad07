using System.Security.Cryptography;
using System.Text;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>A finished asset and where it goes.</summary>
/// <param name="Path">By which the game asks for it, like "Prefab/UI/UI_City".</param>
/// <param name="Kind">As the engine's list of asset kinds names it.</param>
/// <param name="List">The manifest's list: main, data, audio or video; "builtin" for what the program needs before all bundles;
/// "files" for loose files that the server reads.</param>
/// <param name="IsSolo">Gets a bundle of its own instead of sharing its folder's.</param>
/// <param name="Uses">Paths of the assets that come with it.</param>
sealed record BuiltAsset(string Path, string Kind, string List, bool IsSolo, byte[] Data, string[] Uses)
{
    public byte[] Hash { get; } = SHA256.HashData(Data);
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
}

/// <summary>What a job hands over.</summary>
sealed class Output
{
    public List<BuiltAsset> Assets { get; } = [];
    public Notes Notes { get; } = new();

    public void Add(string path, string kind, byte[] data, string list = "main", bool solo = false)
    {
        Assets.Add(new BuiltAsset(path, kind, list, solo, data, [.. Notes.Uses.Distinct()]));
        Notes.Give("asset", path);
    }

    public void AddText(string path, byte[] data, string list = "main", bool solo = false) => Add(path, "text", data, list, solo);

    /// <summary>A loose file below the output folder, for the server.</summary>
    public void AddFile(string path, byte[] data) => Assets.Add(new BuiltAsset(path, "file", BundleSet.Files, false, data, []));

    public void Save(string file, string key)
    {
        using MemoryStream data = new();
        using (var writer = new BinaryWriter(data, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(key);
            writer.Write(Notes.Given.Count);
            foreach ((string kind, string text) in Notes.Given) { writer.Write(kind); writer.Write(text); }
            writer.Write(Notes.Wanted.Count);
            foreach ((string kind, string text, string at, int line) in Notes.Wanted)
            {
                writer.Write(kind);
                writer.Write(text);
                writer.Write(at);
                writer.Write(line);
            }
            writer.Write(Assets.Count);
            foreach (BuiltAsset asset in Assets)
            {
                writer.Write(asset.Path);
                writer.Write(asset.Kind);
                writer.Write(asset.List);
                writer.Write(asset.IsSolo);
                writer.Write(asset.Data.Length);
                writer.Write(asset.Data);
                writer.Write(string.Join('|', asset.Uses));
            }
        }
        ReadOnlySpan<byte> bytes = data.GetBuffer().AsSpan(0, (int)data.Length);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string fresh = $"{file}.{Environment.ProcessId}";  // others may be building the same
        using (FileStream stream = File.Create(fresh))
        {
            stream.Write(BitConverter.GetBytes(Crc.Of(bytes)));
            stream.Write(bytes);
        }
        File.Move(fresh, file, overwrite: true);
    }

    /// <summary>What was saved for this very key, or none.</summary>
    public static Output? Load(string file, string key)
    {
        try { return File.Exists(file) ? Read(File.ReadAllBytes(file), key) : null; }
        // A damaged one is made anew.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    static Output? Read(byte[] data, string key)
    {
        const int Head = sizeof(uint);
        if (Crc.Of(data.AsSpan(Head)) != BitConverter.ToUInt32(data)) return null;
        using var reader = new BinaryReader(new MemoryStream(data, Head, data.Length - Head), Encoding.UTF8);
        if (reader.ReadString() != key) return null;
        var output = new Output();
        for (int left = reader.ReadInt32(); left > 0; left--) output.Notes.Give(reader.ReadString(), reader.ReadString());
        for (int left = reader.ReadInt32(); left > 0; left--)
            output.Notes.Want(reader.ReadString(), reader.ReadString(), reader.ReadString(), reader.ReadInt32());
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            output.Assets.Add(new BuiltAsset(reader.ReadString(), reader.ReadString(), reader.ReadString(), reader.ReadBoolean(),
                reader.ReadBytes(reader.ReadInt32()), reader.ReadString().Split('|', StringSplitOptions.RemoveEmptyEntries)));
        }
        return output;
    }
}
