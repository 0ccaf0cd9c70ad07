using System.Collections;

namespace Kazro.Client.Framework;

// Which bundles are installed, and which came with the program.
public sealed partial class AssetsManager
{
    /// <summary>The installed manifest and every downloaded bundle.</summary>
    public static string GetLocalBundlePath() => GameLoop.Platform.Folders.Data + "/Bundle";

    /// <summary>The bundles that came with the program.</summary>
    public static string GetPackageBundlePath() => GameLoop.Platform.Folders.Package + "/Bundle";

    /// <summary>Pictures from the web.</summary>
    public static string GetLocalCachePath() => GameLoop.Platform.Folders.Cache + "/Cache";

    /// <summary>A downloaded file that was found damaged or missing at the start; none when all were whole.</summary>
    public string? DamagedDownload { get; private set; }

    /// <summary>
    /// A file that came with the program and is damaged or missing; none when all are whole. It reads them all, which takes a
    /// moment. The package has two manifests: of its bundles, and of all else, such as the server's tables.
    /// </summary>
    public static string? FindDamagedFile() => FindDamagedFile("Bundle/") ?? FindDamagedFile("");

    /// <summary>The first screen comes from that file, and couldn't name it.</summary>
    public static bool IsBuiltInDamaged() =>
        FindDamagedFile("", static file => file.path == Assets.BuiltInFile) == Assets.BuiltInFile;

    static string? FindDamagedFile(string folder, Func<ResBundle, bool>? isAsked = null)
    {
        string path = $"{GameLoop.Platform.Folders.Package}/{folder}";
        try
        {
            ResBundleInfo info = ResBundleInfo.FromJson(File.ReadAllText(path + ResBundleInfo.FileName));
            ResBundle? damaged = info.All.Where(isAsked ?? (static _ => true))
                .FirstOrDefault(file => !file.IsWhole(path + file.path));
            return damaged is null ? null : folder + damaged.path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Text.Json.JsonException)
        {
            return folder + ResBundleInfo.FileName;
        }
    }

    /// <summary>The version of the installed set, or an empty text.</summary>
    public string GetBundleVersion() => _info?.version ?? "";

    /// <summary>Reads the installed manifest; a fresh one when there is none or it can't be read.</summary>
    public ResBundleInfo GetLocalBundleInfo()
    {
        string folder = GetLocalBundlePath(), file = folder + "/" + ResBundleInfo.FileName;
        ResBundleInfo info = new();
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(file)) info = ResBundleInfo.FromJson(File.ReadAllText(file));
        }
        catch (Exception e) { Debug.LogError($"Read local ResBundleInfo error: {e.Message}"); }
        info.Uri = folder;
        return info;
    }

    /// <summary>Writes the installed manifest when it changed.</summary>
    public void SaveInfo()
    {
        if (!_dirtyInfo || _info is null) return;
        WriteInfo(_info);
        _dirtyInfo = false;
    }

    /// <summary>The text of a file in the package; empty when there is none.</summary>
    public static IEnumerator Task_ExtractTextFromPackage(string srcPath, Action<string> result)
    {
        string path = GameLoop.Platform.Folders.Package + "/" + srcPath;
        if (path.Contains("://"))
        {
            using WebRequest request = WebRequest.Get(path);
            yield return request;
            result(request.Text);
            yield break;
        }
        result(File.Exists(path) ? File.ReadAllText(path) : "");
    }

    /// <summary>
    /// 1, -1 or 0 for versions of two to four numbers; a missing number comes before 0. Anything else counts as 0.0.0.
    /// </summary>
    public static int CompareVersionString(string? leftVer, string? rightVer) =>
        Math.Sign(Parse(leftVer).CompareTo(Parse(rightVer)));

    public static int CompareBundleVersionString(string? leftBundleVer, string? rightBundleVer) =>
        string.Compare(leftBundleVer, rightBundleVer, StringComparison.CurrentCulture);

    static Version Parse(string? version) => Version.TryParse(version, out Version? parsed) ? parsed : new Version(0, 0, 0);

    // A package without a readable manifest must not keep the game from starting.
    static ResBundleInfo ReadPackageInfo(string text)
    {
        try
        {
            if (text.Length > 0) return ResBundleInfo.FromJson(text);
        }
        catch (Exception e) { Debug.LogError($"Read package ResBundleInfo error: {e.Message}"); }
        return new ResBundleInfo();
    }

    /// <summary>A newer program brings newer content: what was downloaded before goes.</summary>
    void AdoptPackage(ResBundleInfo package)
    {
        if (CompareVersionString(package.gameVer, _info!.gameVer) != 1
            && CompareBundleVersionString(package.version, _info.version) <= 0)
        {
            return;
        }
        ForgetDownloads();
        Install(package);
    }

    /// <summary>
    /// Half an update can't be played with: the package takes its place, and only what is damaged has to be fetched again.
    /// </summary>
    void SetAsideDamagedSet(ResBundleInfo package)
    {
        List<ResBundle> downloaded = [.. _info!.All.Where(static bundle => !bundle.inPackage)];
        List<ResBundle> damaged = downloaded.FindAll(bundle => !bundle.IsWhole(_info.Uri + "/" + bundle.path));
        if (damaged.Count == 0 || !package.All.Any()) return;
        DamagedDownload = damaged[0].path;
        Debug.LogError(
            $"Downloaded bundles are damaged or missing: {string.Join(", ", damaged.Select(static bundle => bundle.path))}");
        try
        {
            foreach (ResBundle whole in downloaded.Except(damaged))
                File.Move(_info.Uri + "/" + whole.path, ResBundleDownloader.FreshFile(_info.Uri, whole), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"{_info.Uri}: {e.Message}");
        }
        Install(package);
    }

    void Install(ResBundleInfo package)
    {
        _info = package;
        // The same package sorts before this, so it isn't adopted again at the next start.
        package.version += "!";
        package.Uri = GetLocalBundlePath();
        try { WriteInfo(package); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"{package.Uri}: {e.Message}");
        }
        Singleton<PlayerDataCacheManager>.Get().ClearCsvCache();
    }

    /// <summary>Deletes what was downloaded. The next start finds what came with the program.</summary>
    public static void ForgetDownloads()
    {
        string folder = GetLocalBundlePath();
        try
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Debug.LogError($"{folder}: {e.Message}"); }
    }

    // In one step: half a manifest would read as none, and all downloads would go.
    static void WriteInfo(ResBundleInfo info)
    {
        Directory.CreateDirectory(GetLocalBundlePath());
        SafeFile.Write(GetLocalBundlePath() + "/" + ResBundleInfo.FileName, System.Text.Encoding.UTF8.GetBytes(info.ToJson()));
    }
}
