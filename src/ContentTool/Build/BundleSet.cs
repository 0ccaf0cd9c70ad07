using System.Security.Cryptography;
using System.Text;
using Kazro.Client.Framework;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>
/// Packs assets into bundles and writes the manifests: of the package that comes with the program, and of the set that a
/// server gives for download. A bundle whose assets didn't change stays as it is.
/// </summary>
sealed class BundleSet(string target)
{
    public const string Package = "Bundle", Published = "bundles", BuiltIn = "builtin", Files = "files";

    readonly string _package = Path.Combine(target, Package), _published = Path.Combine(target, Published);

    /// <summary>Gives what is wrong with the assets' names.</summary>
    public List<string> Write(IEnumerable<BuiltAsset> assets)
    {
        ILookup<string, BuiltAsset> parts = assets.ToLookup(static asset => asset.List is BuiltIn or Files ? asset.List : "");
        List<IGrouping<string, BuiltAsset>> groups = Group(parts[""]);
        List<string> faults = CheckNames(groups);
        if (faults.Count > 0) return faults;

        WriteBundle(Path.Combine(target, Assets.BuiltInFile), parts[BuiltIn], static asset => asset.Path);
        foreach (BuiltAsset file in parts[Files]) WriteFile(Path.Combine(target, file.Path), file.Data);
        ResBundleInfo old = ReadManifest();
        ResBundleInfo info = new() { gameVer = typeof(ResBundleInfo).Assembly.GetName().Version!.ToString(3) };
        Dictionary<string, ResBundle> before = old.All.ToDictionary(static bundle => bundle.name);
        var bundles = new ResBundle[groups.Count];
        Parallel.For(0, groups.Count, i => bundles[i] = Pack(groups[i], before.GetValueOrDefault(groups[i].Key)));
        SetDependencies(groups, bundles);
        foreach (ResBundle bundle in bundles)
        {
            ref ResBundle[] list = ref info.ListOf(bundle.path);
            list = [.. list, bundle];
        }
        bool same = old.gameVer == info.gameVer && old.All.Select(Mark).SequenceEqual(info.All.Select(Mark));
        // Later sets must sort behind earlier ones.
        info.version = same ? old.version : DateTime.UtcNow.ToString("yyyyMMddHHmmss");
        WriteManifest(info, _published, inPackage: false);
        WriteManifest(info, _package, inPackage: true);
        WriteFile(Path.Combine(target, ResBundleInfo.FileName), Encoding.UTF8.GetBytes(DescribeRest(parts[Files]).ToJson()));
        return faults;
    }

    static string Mark(ResBundle bundle) => $"{bundle.path} {bundle.hash} {string.Join(',', bundle.deps)}";

    /// <summary>Each bundle names all that its assets need, also through others.</summary>
    static void SetDependencies(List<IGrouping<string, BuiltAsset>> groups, ResBundle[] bundles)
    {
        Dictionary<string, string> homes = groups.SelectMany(static group => group.Select(asset => (asset.Path, group.Key)))
            .ToDictionary();
        ILookup<string, string> direct = groups.SelectMany(group =>
            group.SelectMany(static asset => asset.Uses).Where(homes.ContainsKey).Select(used => (group.Key, Used: homes[used])))
            .ToLookup(static pair => pair.Key, static pair => pair.Used);
        foreach (ResBundle bundle in bundles)
        {
            var all = new SortedSet<string>(StringComparer.Ordinal);
            var open = new Stack<string>(direct[bundle.name]);
            while (open.TryPop(out string? next))
                if (next != bundle.name && all.Add(next))
                    foreach (string further in direct[next]) open.Push(further);
            bundle.deps = [.. all];
        }
    }

    /// <summary>
    /// Assets of one folder share a bundle. The longest names come first: the game takes the first that fits a path.
    /// </summary>
    static List<IGrouping<string, BuiltAsset>> Group(IEnumerable<BuiltAsset> assets) =>
        [.. assets.GroupBy(BundleName).OrderByDescending(static group => group.Key.Length).ThenBy(static group => group.Key,
            StringComparer.Ordinal)];

    static string BundleName(BuiltAsset asset) =>
        asset.IsSolo || !asset.Path.Contains('/')
            ? AssetsManager.BundleKey(asset.Path)
            : AssetsManager.BundleKey(asset.Path[..(asset.Path.LastIndexOf('/') + 1)]) + "@";

    static List<string> CheckNames(List<IGrouping<string, BuiltAsset>> groups)
    {
        var faults = new List<string>();
        foreach (IGrouping<string, BuiltAsset> group in groups)
        {
            foreach (IGrouping<string, BuiltAsset> same in group.GroupBy(static asset => asset.Name)
                .Where(static same => same.Count() > 1))
            {
                faults.Add($"{string.Join(" and ", same.Select(static asset => asset.Path))}: two assets of one name");
            }
            foreach (BuiltAsset asset in group)
            {
                string key = AssetsManager.BundleKey(asset.Path);
                string first = groups.Find(other => other.Key == key
                    || other.Key.EndsWith('@')
                        && key.StartsWith(other.Key.AsSpan(0, other.Key.Length - 1), StringComparison.Ordinal))!.Key;
                if (first != group.Key)
                    faults.Add($"{asset.Path}: the game would look for it in the bundle {first}: give the folder another name");
            }
        }
        return faults;
    }

    ResBundle Pack(IGrouping<string, BuiltAsset> group, ResBundle? before)
    {
        BuiltAsset[] assets = [.. group.OrderBy(static asset => asset.Name, StringComparer.Ordinal)];
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(BitConverter.GetBytes(Bundle.Mark));
        foreach (BuiltAsset asset in assets)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{asset.Name} {asset.Kind} "));
            hash.AppendData(asset.Hash);
        }
        var bundle = new ResBundle
        {
            name = group.Key,
            path = PathOf(assets[0], group.Key),
            hash = Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16)),
        };
        string file = Path.Combine(_package, bundle.path);
        // A build that was cut off leaves files that the manifest knows nothing of, and a power cut some that are damaged.
        if (before is not null && before.hash == bundle.hash && before.path == bundle.path && before.IsWhole(file))
        {
            bundle.crc = before.crc;
            bundle.length = before.length;
            return bundle;
        }
        WriteBundle(file, assets, static asset => asset.Name);
        bundle.crc = Crc.OfFile(file);
        bundle.length = new FileInfo(file).Length;
        return bundle;
    }

    // The sound engine looks for a bank by its own name: "Audio/ui.bundle".
    static string PathOf(BuiltAsset asset, string key) =>
        (asset.List == "audio" ? asset.Path[..asset.Path.LastIndexOf('/')] : $"{asset.List}/{key.TrimEnd('@')}") + ".bundle";

    // As the engine's Bundle reads it.
    static void WriteBundle(string file, IEnumerable<BuiltAsset> assets, Func<BuiltAsset, string> nameOf)
    {
        BuiltAsset[] all = [.. assets];
        using var index = new MemoryStream();
        using (var writer = new BinaryWriter(index, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(all.Length);
            foreach (BuiltAsset asset in all)
            {
                writer.Write(nameOf(asset));
                writer.Write(asset.Kind);
                writer.Write(asset.Data.Length);
            }
        }
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string fresh = file + ".new";
        using (var writer = new BinaryWriter(File.Create(fresh)))
        {
            writer.Write(Bundle.Mark);
            writer.Write((int)index.Length);
            writer.Write(index.ToArray());
            foreach (BuiltAsset asset in all) writer.Write(asset.Data);
        }
        File.Move(fresh, file, overwrite: true);
    }

    /// <summary>By this the game knows whether all that isn't in its bundles is whole, too.</summary>
    ResBundleInfo DescribeRest(IEnumerable<BuiltAsset> files)
    {
        return new ResBundleInfo
        {
            data = [.. files.Select(static file => file.Path)
                .Append(Assets.BuiltInFile).Append($"{Published}/{ResBundleInfo.FileName}").Select(Describe)],
        };

        ResBundle Describe(string path)
        {
            string file = Path.Combine(target, path);
            return new ResBundle { path = path, length = new FileInfo(file).Length, crc = Crc.OfFile(file) };
        }
    }

    static void WriteFile(string file, byte[] data)
    {
        if (File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(data)) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        SafeFile.Write(file, data);
    }

    ResBundleInfo ReadManifest()
    {
        string file = Path.Combine(_package, ResBundleInfo.FileName);
        try { return File.Exists(file) ? ResBundleInfo.FromJson(File.ReadAllText(file)) : new ResBundleInfo(); }
        catch (System.Text.Json.JsonException) { return new ResBundleInfo(); }
    }

    static void WriteManifest(ResBundleInfo info, string folder, bool inPackage)
    {
        foreach (ResBundle bundle in info.All) bundle.inPackage = inPackage;
        Directory.CreateDirectory(folder);
        SafeFile.Write(Path.Combine(folder, ResBundleInfo.FileName), Encoding.UTF8.GetBytes(info.ToJson()));
        // A server takes the package's own bundles: only their manifest lies there twice.
        HashSet<string> listed = inPackage
            ? [.. info.All.Select(bundle => Path.GetFullPath(Path.Combine(folder, bundle.path)))]
            : [];
        foreach (string file in Directory.EnumerateFiles(folder, "*.bundle", SearchOption.AllDirectories))
            if (!listed.Contains(Path.GetFullPath(file))) File.Delete(file);
    }
}
