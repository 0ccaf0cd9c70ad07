using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kazro.Client.Framework;

/// <summary>The manifest of one set of bundles. Its public fields are its JSON form.</summary>
public sealed class ResBundleInfo
{
    public const string FileName = "ResBundleInfo.json";

    static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>Set by the content build; "!" behind it marks a set taken from the package.</summary>
    public string version = "";
    public string gameVer = "";
    public ResBundle[] main = [];
    public ResBundle[] video = [];
    public ResBundle[] audio = [];
    public ResBundle[] data = [];

    /// <summary>Folder or address below which the bundle files lie.</summary>
    [JsonIgnore] public string Uri = "";

    [JsonIgnore] public IEnumerable<ResBundle> All => [.. main, .. video, .. audio, .. data];

    public string ToJson() => JsonSerializer.Serialize(this, Format);

    /// <summary>Keys that are absent leave what a fresh manifest has; unknown ones count for nothing.</summary>
    public static ResBundleInfo FromJson(string json)
    {
        ResBundleInfo info = JsonSerializer.Deserialize<ResBundleInfo>(json, Format) ?? new ResBundleInfo();
        info.version ??= "";
        info.gameVer ??= "";
        info.main = Usable(info.main);
        info.video = Usable(info.video);
        info.audio = Usable(info.audio);
        info.data = Usable(info.data);
        return info;
    }

    /// <summary>The list that the first folder of a bundle's path names; none for any other folder.</summary>
    public ref ResBundle[] ListOf(string path)
    {
        switch (path.Split('/')[0].ToLowerInvariant())
        {
            case "main": return ref main;
            case "video": return ref video;
            case "audio": return ref audio;
            case "data": return ref data;
            default: return ref System.Runtime.CompilerServices.Unsafe.NullRef<ResBundle[]>();
        }
    }

    /// <summary>Same version and the same bundles in every list, whatever their order. Sorts the lists of both.</summary>
    public static bool Compare(ResBundleInfo left, ResBundleInfo right, bool checkInPackage) =>
        left.version == right.version
        && Compare(left.main, right.main, checkInPackage)
        && Compare(left.video, right.video, checkInPackage)
        && Compare(left.audio, right.audio, checkInPackage)
        && Compare(left.data, right.data, checkInPackage);

    static bool Compare(ResBundle[] left, ResBundle[] right, bool checkInPackage)
    {
        if (left.Length != right.Length) return false;
        Array.Sort(left);
        Array.Sort(right);
        for (int i = 0; i < left.Length; i++)
            if (!ResBundle.Same(left[i], right[i], checkInPackage)) return false;
        return true;
    }

    // A manifest comes over the network, and its paths are read, written and deleted below the bundle folder.
    static ResBundle[] Usable(ResBundle[]? bundles) => Array.FindAll(bundles ?? [], static bundle =>
    {
        if (bundle is not null && bundle.IsUsable()) return true;
        Debug.LogError($"Bundle {bundle?.name} left out: its path \"{bundle?.path}\" leads out of the bundle folder");
        return false;
    });
}
