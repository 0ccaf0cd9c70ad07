/*
 * Plays the client headless against a test server, from the boot screen through title and
 * character creation to the city, and checks that it survives restarts, lost servers, a second
 * sign-in and damaged content. The constructor starts the game loop and loads the first scene, but
 * the game moves on just when a test runs a frame, mostly inside Until. The helpers build on that:
 * Open waits for a panel, AgreeAndEnter presses through the title, MakeCharacter registers a
 * player and Arrive waits for the city. Game state is static and shared by the whole process, so
 * Dispose resets it before the server goes.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.Ui;
using Kazro.Client.World;
using Kazro.Engine;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>The way from the start to the city, with the game's own content and server, and without a window.</summary>
public sealed class RoadTests : IDisposable
{
    static readonly string Content = FindContent();

    /// <summary>A busy machine lets the server's threads wait.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly HeadlessPlatform _platform;
    /// <summary>
    /// The server's content folder starts as one link to the built content; PublishContent later
    /// replaces that link.
    /// </summary>
    readonly TestServer _server = new(static folder => Directory.CreateSymbolicLink(folder, Content));
    readonly List<string> _log = [];

    public RoadTests()
    {
        string data = Directory.CreateDirectory(Path.Combine(_server.Folder, "client")).FullName;
        _platform = new HeadlessPlatform { Files = new Folders(data, data, Content), Utc = DateTime.UtcNow };
        GameLoop.Start(_platform);
        Log.Written += Note;
        // Set before the first scene loads, so that the boot finds this test's server. The
        // addresses are read anew at each call, not kept from the start.
        EnvInfo.Local = () => new EnvInfo { dirDomain = _server.Server.DirectoryAddress, cdnDomain = _server.Server.ContentAddress };
        Scenes.Load("Start");
    }

    public void Dispose()
    {
        GameStatics.Reset();
        Log.Written -= Note;
        _server.Dispose();
    }

    static string FindContent()
    {
        // Beside these tests, built with the same settings.
        string own = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);
        // With tests in bin/Server.Tests/debug this gives bin/Desktop/debug/content. The var
        // pattern matches any value and merely names the path for both branches.
        return Path.Combine(own, "..", "..", "Desktop", Path.GetFileName(own), "content") is var path && Directory.Exists(path)
            ? Path.GetFullPath(path)
            : throw new DirectoryNotFoundException(path);
    }

    void Note(LogLevel level, string text)
    {
        // Messages can come from other threads than the test's, and a List does not bear
        // concurrent adds.
        lock (_log) _log.Add(text);
    }

    /// <summary>
    /// Runs frames until the condition holds. It is checked before the first frame, so one that is
    /// already true costs none.
    /// </summary>
    void Until(Func<bool> condition, string what)
    {
        for (long began = Stopwatch.GetTimestamp(); !condition();)
        {
            // The limit counts real time, not game time, so the frame length chosen below does not
            // change it.
            if (Stopwatch.GetElapsedTime(began) > Patience)
                throw new TimeoutException(
                    $"{what}: it never came to that. World: {World}. Open: {string.Join(", ", UIMgr.GetUIOpenedOrPrepareOpen())}. Log:\n"
                        + $"{string.Join('\n', _log.TakeLast(20))}");
            Thread.Sleep(1);
            // Done before each frame, or an open dialog would hold up the way to whatever is
            // awaited.
            SkipStory();
            // Time flies, but not for a server that is given some seconds for its answer.
            _platform.SecondsPerFrame = WaitNetShowMgr.BlocksInput ? 0.001 : 0.05;
            // At 0.05 a wait of 10 game seconds is over after 200 frames, a fraction of a real
            // second; at 0.001 it takes 10,000 frames, and with the sleep about 10 real seconds or
            // more. The last value set also holds for frames that tests run directly.
            GameLoop.RunFrame();
        }
    }

    /// <summary>
    /// Waits until the panel exists and has stopped moving, so that callers can press its buttons
    /// at once. No frame runs between the check and the return, hence the result is not null.
    /// </summary>
    T Open<T>(string name) where T : UIBase
    {
        Until(() => UIMgr.GetUI<T>(name).OrNull() is { InAnimation: false }, name);
        return UIMgr.GetUI<T>(name)!;
    }

    static WorldType World => SceneSingleton<WorldSceneMgr>.Get().OrNull()?.CurrentWorldType ?? WorldType.None;

    void AgreeAndEnter()
    {
        // The agreement may or may not come before the server choice, so either ends the wait.
        // That lets this be called after each restart. It returns right after entering; the caller
        // waits for what the login leads to.
        Until(() => UIMgr.GetUI<UI_Agreement>(Name_UI.UI_Agreement).OrNull() is not null
            || UIMgr.GetUI<UI_ChooseServer>(Name_UI.UI_ChooseServer).OrNull() is not null, "title");
        if (UIMgr.GetUI<UI_Agreement>(Name_UI.UI_Agreement).OrNull() is { } agreement)
        {
            agreement.CB_Agree();
            Open<UI_Notice>(Name_UI.UI_Notice).CB_Close();
        }
        Open<UI_ChooseServer>(Name_UI.UI_ChooseServer).CB_enter();
    }

    void MakeCharacter(string name)
    {
        Until(() => Objects.FindFirst<UI_Land_v2>() is not null && !SceneSingleton<WorldSceneMgr>.Get().IsLoadingWorld(), "character");
        UI_Land_v2 card = Objects.FindFirst<UI_Land_v2>()!;
        // The game fills in a name by itself. Waiting for it keeps the proposal from replacing the
        // name set next.
        Until(() => card._uiLable_input.Value.Length > 0, "a name proposed");
        card._uiLable_input.Value = name;
        card.CB_Vocation_1();
        card.CB_Register();
        Open<UI_PopConfirm>(Name_UI.UI_PopConfirm).CB_OnButtonClick_yes();
    }

    /// <summary>What a player does who has no patience for stories.</summary>
    static void SkipStory()
    {
        // Does nothing while these panels are closed; a choice is answered with its first option,
        // index 0.
        UIMgr.GetUI<UI_Dialog>(Name_UI.UI_Dialog).OrNull()?.CB_skip();
        UIMgr.GetUI<UI_Dialog_choose>(Name_UI.UI_Dialog_choose).OrNull()?.CB_choose(0);
    }

    void Arrive()
    {
        // The world's type alone is not enough, since the city may still be loading.
        Until(() => World == WorldType.City && !SceneSingleton<WorldSceneMgr>.Get().IsLoadingWorld(), "city");
        Assert.True(Singleton<StateManager>.Get().ContainState<InGameState>());
    }

    static void Restart()
    {
        SceneSingleton<KZMain>.Get().Restart();
        // Runs frames directly instead of through Until, so it waits for no panel and no answer
        // and can cut into a running request.
        for (int frame = 0; frame < 3; frame++) GameLoop.RunFrame();  // it takes two
    }

    // A restart gives up the request that is on its way.
    [Fact, Logs("Given up")]
    public void A_new_player_reaches_the_city_and_comes_back_after_every_restart()
    {
        AgreeAndEnter();
        MakeCharacter("アオイ");
        Arrive();
        Assert.Equal("アオイ", Singleton<PlayerManager>.Get().Master.Name);

        // Whatever a restart leaves behind adds up.
        List<(int Objects, int Cameras, string Assets)> left = [];
        List<long> bytes = [];
        for (int i = 0; i < 20; i++)
        {
            // From anywhere: the city, the boot screen, the title, amid the login.
            for (int frame = 0; frame < i * 17; frame++) GameLoop.RunFrame();
            Restart();
            // Measures when i is 4, 9, 14 and 19, which gives four samples. The other rounds
            // restart again from wherever the previous restart has got to.
            if (i % 5 != 4) continue;
            // At the title nothing comes and goes.
            Open<UI_ChooseServer>(Name_UI.UI_ChooseServer);
            for (int frame = 0; frame < 100; frame++) GameLoop.RunFrame();
            for (int time = 0; time < 2; time++)
            {
                // The second finds everything, also what another one had its hands on.
                EngineOperation unload = Assets.UnloadUnused();
                Until(() => unload.IsDone, "memory freed");
            }
            left.Add((Objects.FindAll<Component>().Count, Objects.FindAll<Camera>().Count, Assets.Used));
            bytes.Add(GC.GetTotalMemory(forceFullCollection: true));
            AgreeAndEnter();
            Arrive();
            for (int frame = 0; frame < 200; frame++) GameLoop.RunFrame();
        }
        Assert.Equal("アオイ", Singleton<PlayerManager>.Get().Master.Name);
        // A leak makes each differ from all before. The game's own unloading may run into one of them.
        Assert.True(left.Distinct().Count() < left.Count, string.Join('\n', left));
        // The first time fills what is kept for good. A world that stays is ten times as much.
        Assert.InRange(bytes[^1] - bytes[1], long.MinValue, 1 << 20);
    }

    [Fact, Logs("Request Error")]
    public void Without_a_server_the_boot_asks_and_goes_on_when_it_is_back()
    {
        // No frame has run yet, so the boot meets a stopped server from its first request on.
        _server.Server.Stop();
        Until(() => Objects.FindFirst<BootMgr>() is { popShow.Active: true }, "question");
        _server.ComeBack();
        Objects.FindFirst<BootMgr>()!.CB_onButtonClick_yes();
        AgreeAndEnter();
        // No character was made for this player, so the login ends in Debut and not in the city.
        Until(() => World == WorldType.Debut, "character");
    }

    [Fact, Logs("is damaged")]
    public void A_damaged_table_is_named_before_the_game_begins()
    {
        // Kept in a local first: a replacement that called Assets.Source itself would call itself
        // without end.
        Func<string, Type, EngineObject?> whole = Assets.Source!;
        Assets.Source = (path, type) => path == "Bytes/GameData_Skill" ? new TextAsset([1, 0, 0]) : whole(path, type);
        Until(() => Objects.FindFirst<BootMgr>() is { popShow.Active: true }, "question");
        Assert.Contains("Bytes/GameData_Skill: row 1 is damaged", Objects.FindFirst<BootMgr>()!.popShowContent.Text);

        // The message does not block the game; reaching the server choice afterwards shows that.
        Objects.FindFirst<BootMgr>()!.CB_onButtonClick_yes();
        AgreeAndEnter();
    }

    [Theory, Logs("Request Error", "Login Error", "Socket [")]
    [InlineData("/user/login/")]
    [InlineData("/SortConfig/")]
    [InlineData("/user/item/list")]
    [InlineData("/task/ext/info")]
    public void A_server_that_dies_amid_the_login_is_found_again(string last)
    {
        AgreeAndEnter();
        MakeCharacter("Mika");
        Arrive();
        Restart();

        bool isDead = false;
        void Die(string url)
        {
            // Die stays subscribed, so without the flag the repeated login would stop the server
            // again at the same address.
            if (isDead || !url.Contains(last)) return;
            isDead = true;
            _server.Server.Stop();
        }
        // Subscribed after the first login, which passes the same requests and has to succeed to
        // create the character.
        Signals.Subscribe<Signal_Net__HttpRequest>(Die);
        AgreeAndEnter();
        Until(() => isDead, "the last request");
        UI_PopConfirm question = Open<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        // The server must be back before the question is answered, as the answer leads to a new
        // login.
        _server.ComeBack();
        question.CB_OnButtonClick_yes();
        AgreeAndEnter();
        Arrive();
    }

    [Fact, Logs("Response error", "Socket [")]
    public void Who_signs_in_elsewhere_ends_the_game_here_and_can_come_back()
    {
        AgreeAndEnter();
        MakeCharacter("Mika");
        Arrive();

        // Drops the first character and splits the rest: "x12@34" becomes "12" and "34".
        string[] own = SessionVarify.Get()[1..].Split('@');
        new TestPlayer(_server, SceneSingleton<ChannelSDKBridge>.Get().Uuid).SignIn();
        // Puts back the pair from before the second sign-in, so that the next request goes out
        // with the session that sign-in replaced.
        SessionVarify.SetSession(own[0]);
        SessionVarify.SetToken(own[1]);
        Singleton<PlayerManager>.Get().Master.proto_checkstamina();
        Open<UI_PopConfirm>(Name_UI.UI_PopConfirm).CB_OnButtonClick_yes();
        Until(() => World == WorldType.Title, "title");
        AgreeAndEnter();
        Arrive();
    }

    [Fact]
    public void New_content_is_fetched_before_the_login()
    {
        const string Version = "2999";
        PublishContent(Version);
        AgreeAndEnter();
        UI_PopConfirm question = Open<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        // The new version must not be in place before the player has agreed to it.
        Assert.NotEqual(Version, Singleton<AssetsManager>.Get().GetBundleVersion());
        question.CB_OnButtonClick_yes();
        Until(() => World == WorldType.Debut, "character");
        Assert.Equal(Version, Singleton<AssetsManager>.Get().GetBundleVersion());
        Assert.NotEmpty(Directory.GetFiles(AssetsManager.GetLocalBundlePath(), "*.bundle", SearchOption.AllDirectories));
        Assert.True(Assets.Load<Mesh>("Mesh/City/Ground") != null, "an updated bundle hides another");
    }

    [Theory, Logs("damaged or missing")]
    [InlineData(false)]
    [InlineData(true)]
    public void A_download_that_was_damaged_is_told_of_and_fetched_again(bool isGone)
    {
        // Serves as preparation: it leaves downloaded bundles on disk and the player in Debut.
        New_content_is_fetched_before_the_login();
        string file = Directory.GetFiles(AssetsManager.GetLocalBundlePath(), "mesh_city*.bundle", SearchOption.AllDirectories).Single();
        byte[] whole = File.ReadAllBytes(file);
        File.Delete(file);
        // Zeroes the last 100 bytes but keeps the length, so the file's size alone does not give
        // the damage away.
        if (!isGone) File.WriteAllBytes(file, [.. whole[..^100], .. new byte[100]]);
        Restart();
        Until(() => Objects.FindFirst<BootMgr>() is { popShow.Active: true }, "the message");
        Assert.Contains("mesh_city", Objects.FindFirst<BootMgr>()!.popShowContent.Text);
        Objects.FindFirst<BootMgr>()!.CB_onButtonClick_yes();
        AgreeAndEnter();
        // Entering asks about the update again, because the bundle has to be fetched once more.
        Open<UI_PopConfirm>(Name_UI.UI_PopConfirm).CB_OnButtonClick_yes();
        Until(() => World == WorldType.Debut, "character");
        Assert.Equal(whole, File.ReadAllBytes(file));
    }

    /// <summary>Gives the server the content of the package with the city's meshes under another hash.</summary>
    void PublishContent(string version)
    {
        string content = Path.Combine(_server.Folder, "content");
        Directory.Delete(content);  // the link
        // Turns the link into a real folder whose subfolders are links. The same is then done to
        // bundles, so that the manifest written below lands here and not in the built content that
        // other tests use.
        Link(Content, content);
        Directory.Delete(Path.Combine(content, "bundles"));
        Link(Path.Combine(Content, "bundles"), Path.Combine(content, "bundles"));
        JsonNode manifest = JsonNode.Parse(File.ReadAllText(Path.Combine(Content, "bundles", ResBundleInfo.FileName)))!;
        manifest["version"] = version;
        // Just this entry gets a new hash, here "2999", so the other bundles still match what the
        // client has.
        manifest["main"]!.AsArray().Single(bundle => (string?)bundle!["name"] == "mesh_city_@")!["hash"] = version;
        File.WriteAllText(Path.Combine(content, "bundles", ResBundleInfo.FileName), manifest.ToJsonString());

        static void Link(string from, string to)
        {
            Directory.CreateDirectory(to);
            // Links folders but not loose files, so the new bundles folder has no manifest until
            // one is written.
            foreach (string folder in Directory.GetDirectories(from)) Directory.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(folder)), folder);
        }
    }
}
