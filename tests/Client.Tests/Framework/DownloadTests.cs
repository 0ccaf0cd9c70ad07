/*
 * Runs the bundle update of AssetsManager against a FakeServer that answers by hand. The remote
 * manifest starts as the packaged one under a new version, and Change then marks bundles as
 * different, so that the real package files can serve as the downloads. A test starts Download,
 * gives contents or failures and lets game time pass, as retries and follow-up requests depend on
 * it. Reports and progress signals are collected on the way for the final checks.
 */
namespace Kazro.Client.Tests.Framework;

public sealed class DownloadTests : IDisposable
{
    const string Remote = "http://cdn.test/7";

    readonly TestGame _game = new();
    readonly List<CheckBundleResult> _reports = [];
    /// <summary>
    /// The processed amounts in the order they were signalled.
    /// </summary>
    readonly List<long> _progress = [];
    readonly ResBundleInfo _remote;

    public DownloadTests()
    {
        // Subscribed after the game was made by its field initialiser and before a download can
        // send progress.
        Signals.Subscribe<Signal_AssetBundleDownload>((_, processed, _) => _progress.Add(processed));
        _remote = ResBundleInfo.FromJson(File.ReadAllText(AssetsManager.GetPackageBundlePath() + "/" + ResBundleInfo.FileName));
        _remote.version = "new";
        _remote.Uri = Remote;
    }

    public void Dispose() => _game.Dispose();

    AssetsManager Manager => Singleton<AssetsManager>.Get();

    static byte[] Package(ResBundle bundle) => File.ReadAllBytes(AssetsManager.GetPackageBundlePath() + "/" + bundle.path);

    /// <summary>
    /// The server has other content for some bundles: in truth the same, but with another hash and not in the package.
    /// </summary>
    ResBundle[] Change(int count)
    {
        // The array is new but the bundles are those of the manifest, so the changes below alter
        // _remote as well.
        ResBundle[] changed = [.. _remote.main.Take(count)];
        foreach (ResBundle bundle in changed)
        {
            bundle.hash = "new";
            bundle.inPackage = false;
        }
        return changed;
    }

    void Download() => Kazro.Client.App.GameMain.RunTask(Manager.DownloadBundle(_remote, _reports.Add));

    /// <summary>
    /// Answers the newest request for the bundle, then lets half a second pass in which the client
    /// can check the content and ask for the next one.
    /// </summary>
    void Give(ResBundle bundle, byte[] content)
    {
        Asked(bundle).Answer(content);
        _game.Seconds(0.5);
    }

    /// <summary>
    /// The last match counts, because a retry asks for the same address again. The bundle must have
    /// been requested before.
    /// </summary>
    FakeServer.Exchange Asked(ResBundle bundle) =>
        _game.Web.Requests.FindLast(request => request.Address == Remote + "/" + bundle.path)!;

    [Fact, Logs("bundle ")]
    public void Only_what_differs_is_fetched_two_at_a_time()
    {
        ResBundle[] changed = Change(3);
        Assert.Equal(CheckBundleResult.NeedDownload, Manager.CheckRemoteBundle(_remote));
        Assert.Equal(changed.Sum(bundle => bundle.length), Manager.GetDownloadBundleLength(_remote));
        Download();
        // Of the three changed bundles two are asked for; the third has to wait until one of them
        // is finished.
        Assert.Equal(changed.Take(2).Select(bundle => Remote + "/" + bundle.path),
            _game.Web.Requests.Select(request => request.Address));
        Assert.NotNull(Assets.Load<TextAsset>("String/String"));  // the old set serves until the new one is whole

        // Wrong content, a surplus byte and a broken connection are tried in turn on the same
        // bundle; each time it has to be requested anew before it can be given again.
        Give(changed[1], "damaged"u8.ToArray());
        _game.Seconds(1);
        Give(changed[1], [.. Package(changed[1]), 0]);  // a server could go on for ever
        // Content that was refused or ran over the expected length must not push progress past the
        // total.
        Assert.InRange(_progress.Max(), 0, changed.Sum(bundle => bundle.length));
        _game.Seconds(1);  // it breathes before it asks again
        Asked(changed[1]).Fail();
        _game.Seconds(1.5);
        Give(changed[1], Package(changed[1]));
        Give(changed[2], Package(changed[2]));
        // Two of three are in, and still nothing but the start is reported, since the set counts
        // only when it is whole.
        Assert.Equal([CheckBundleResult.StartDownload], _reports);
        Give(changed[0], Package(changed[0]));

        Assert.Equal([CheckBundleResult.StartDownload, CheckBundleResult.Downloaded], _reports);
        Assert.Equal("new", Manager.GetBundleVersion());
        Assert.Equal("new", Manager.GetLocalBundleInfo().version);
        Assert.All(changed, bundle => Assert.True(File.Exists(AssetsManager.GetLocalBundlePath() + "/" + bundle.path)));
        // Equal to its sorted self, so the progress never went back, not even after the failed
        // attempts.
        Assert.Equal(_progress.Order(), _progress);
        Assert.Equal(0, Manager.GetDownloadBundleLength(_remote));
    }

    [Fact]
    public void A_silent_transfer_starts_again_before_the_others()
    {
        ResBundle[] changed = Change(3);
        Download();
        _game.Seconds(3);
        // This frees a place, and the third bundle is asked for about three seconds after the
        // other two.
        Give(changed[1], Package(changed[1]));
        // By now the first bundle has been silent for 6 seconds and is asked for again, while the
        // third, silent for a shorter time, is not.
        _game.Seconds(2.5);
        Assert.Equal(new[] { 0, 1, 2, 0 }.Select(i => Remote + "/" + changed[i].path),
            _game.Web.Requests.Select(request => request.Address));
    }

    [Fact]
    public void An_interrupted_update_changes_nothing_and_goes_on_where_it_was()
    {
        ResBundle[] changed = Change(2);
        string version = Manager.GetBundleVersion();
        Download();
        Give(changed[0], Package(changed[0]));
        // Stops the update with one bundle stored and one still open.
        Kazro.Client.App.GameMain.StopTasks();
        Assert.Equal(version, Manager.GetLocalBundleInfo().version);
        // The finished bundle is kept apart from the local set until the update is complete.
        Assert.False(File.Exists(AssetsManager.GetLocalBundlePath() + "/" + changed[0].path));

        // Cleared so that only requests of the second run count. The single one is for the open
        // bundle, which shows that the finished one was kept.
        _game.Web.Requests.Clear();
        Download();
        _game.Seconds(0.3);
        Assert.Equal(Remote + "/" + changed[1].path, Assert.Single(_game.Web.Requests).Address);
    }

    [Fact]
    public void Bundles_that_the_server_dropped_go()
    {
        ResBundle gone = _remote.main[0];
        // Removed first, so that Change marks a bundle that is still in the manifest. The changed
        // one gives the update something to fetch.
        _remote.main = _remote.main[1..];
        Change(1);
        Download();
        Give(_remote.main[0], Package(_remote.main[0]));
        Assert.DoesNotContain(Manager.GetLocalBundleInfo().All, bundle => bundle.name == gone.name);
    }

    [Theory, Logs(" : " + Remote + "/ResBundleInfo.json")]
    [InlineData("", false), InlineData("{\"version\":", false), InlineData("{\"version\":\"x\"}", true)]
    public void A_manifest_that_cant_be_read_is_none(string text, bool read)
    {
        ResBundleInfo? info = null;
        // Tells a callback that got null from one that never came.
        bool called = false;
        Kazro.Client.App.GameMain.RunTask(AssetsManager.DownloadRemoteBundleInfo(Remote, got =>
        {
            info = got;
            called = true;
        }));
        Assert.Equal(Remote + "/ResBundleInfo.json", _game.Web.Last.Address);
        _game.Web.Last.Answer(text);
        _game.Frames(2);
        Assert.True(called);
        Assert.Equal(read, info is not null);
    }
}
