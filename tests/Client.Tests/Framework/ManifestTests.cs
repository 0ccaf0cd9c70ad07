/*
 * Checks how bundle manifests are compared, adopted, read and written, with one copy in the
 * package folder and one in the local download folder. The tests put manifest files on disk
 * through Package and Put, call Install on the authored content, then read the version the assets
 * manager reports. The files must be in place before Install. xUnit builds the class anew for each
 * test, so each has its own content, which Dispose ends.
 */
namespace Kazro.Client.Tests;

public sealed class ManifestTests : IDisposable
{
    readonly AuthoredContent _content = new();

    public void Dispose() => _content.Dispose();

    string Local => AssetsManager.GetLocalBundlePath() + "/" + ResBundleInfo.FileName;

    void Package(string gameVer, string version) =>
        Put(AssetsManager.GetPackageBundlePath(), new ResBundleInfo { gameVer = gameVer, version = version });

    static void Put(string folder, ResBundleInfo info)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(folder + "/" + ResBundleInfo.FileName, info.ToJson());
    }

    /// <summary>
    /// Parts compare as numbers, so 1.10 is above 1.9 although it sorts lower as text. In these
    /// rows a version with fewer parts ranks lower whatever its numbers, as "1" against "0.0.1",
    /// but an empty one equals 0.0.0.
    /// </summary>
    [Theory]
    [InlineData("1.10", "1.9", 1)]
    [InlineData("", "0.0.0", 0)]
    [InlineData("1", "0.0.1", -1)]
    [InlineData("1.2", "1.2.0", -1)]
    [InlineData("1.2.0.0", "1.2.0", 1)]
    public void VersionsCompareByTheirNumbers(string left, string right, int expected) =>
        Assert.Equal(expected, AssetsManager.CompareVersionString(left, right));

    /// <summary>
    /// The game version decides first (1.1 with set "a" beats 1.0 with "b"), then the set. An
    /// adopted set is reported with "!" added, so a local "b!" already counts as package "b" and is
    /// left alone.
    /// </summary>
    [Theory]
    [InlineData("1.0", "b", "1.0", "a!", true)]
    [InlineData("1.0", "b", "1.0", "b!", false)]
    [InlineData("1.0", "a", "1.0", "b", false)]
    [InlineData("1.1", "a", "1.0", "b", true)]
    public void ANewerPackageReplacesWhatWasDownloaded(string packageVer, string packageSet, string localVer,
        string localSet, bool adopted)
    {
        Package(packageVer, packageSet);
        Put(AssetsManager.GetLocalBundlePath(), new ResBundleInfo { gameVer = localVer, version = localSet });
        string download = AssetsManager.GetLocalBundlePath() + "/main.bundle";
        File.WriteAllText(download, "");
        _content.Install();
        Assert.Equal(adopted ? packageSet + "!" : localSet, _content.Assets.GetBundleVersion());
        // Adoption clears the download folder even of this file, which neither manifest lists.
        Assert.Equal(!adopted, File.Exists(download));
        // A second install must change nothing: still one "!", not two.
        _content.Install();
        Assert.Equal(adopted ? packageSet + "!" : localSet, _content.Assets.GetBundleVersion());
    }

    [Fact, Logs("ResBundleInfo error")]
    public void ManifestsThatCantBeReadDontKeepTheGameFromStarting()
    {
        Package("1.0", "a");
        File.WriteAllText(AssetsManager.GetPackageBundlePath() + "/" + ResBundleInfo.FileName, "{\"version\":");
        Directory.CreateDirectory(AssetsManager.GetLocalBundlePath());
        File.WriteAllText(Local, "{");
        _content.Install();
        Assert.Equal("", _content.Assets.GetBundleVersion());

        // An unknown field is skipped, a missing text reads as empty rather than null, and missing
        // lists still let All be counted.
        ResBundleInfo info = ResBundleInfo.FromJson("{\"version\":\"x\",\"other\":1}");
        Assert.Equal(("x", "", 0), (info.version, info.gameVer, info.All.Count()));
    }

    [Fact, Logs("left out")]
    public void PathsThatLeaveTheBundleFolderAreRefused()
    {
        // Only the first path survives the round trip. The others climb out, start at a root or
        // drive, use a backslash, hold an empty segment or are empty.
        string[] paths = ["main/a.bundle", "main/../../a", "/etc/a", "..", "C:/a", "main\\a", "main//a", ""];
        ResBundleInfo info = new() { main = [.. paths.Select(path => new ResBundle { name = path, path = path })] };
        Assert.Equal("main/a.bundle", Assert.Single(ResBundleInfo.FromJson(info.ToJson()).main).path);
    }

    /// <summary>
    /// The exact text fixes the field order. It also shows that empty lists are written as [], that
    /// crc stays unsigned, and that Uri and FullPath exist only in memory.
    /// </summary>
    [Fact]
    public void TheJsonFormIsCompactAndInOrder() => Assert.Equal(
        """{"version":"1","gameVer":"1.0","main":[{"name":"a","path":"Main/a","hash":"h","crc":4294967295,"deps":["b@"],"length":5,"inPackage":true}],"video":[],"audio":[],"data":[]}""",
        new ResBundleInfo
        {
            version = "1",
            gameVer = "1.0",
            Uri = "not stored",
            main = [new ResBundle { name = "a", path = "Main/a", hash = "h", crc = uint.MaxValue, deps = ["b@"],
            length = 5, inPackage = true,
                FullPath = "not stored" }],
        }.ToJson());
}
