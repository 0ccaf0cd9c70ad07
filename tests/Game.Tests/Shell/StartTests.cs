using System.Diagnostics;
using System.Text.Json.Nodes;
using Kazro.Server;

namespace Kazro.Game.Tests;

/// <summary>The way from the first frame to the city, whatever comes in between.</summary>
public sealed class StartTests
{
    const string NewVersion = "2999";

    static BootMgr Boot => Objects.FindFirst<BootMgr>()!;
    static bool BootAsks => Objects.FindFirst<BootMgr>() is { popShow.Active: true };

    // A restart gives up the request that is on its way.
    [Fact, Logs("Given up")]
    public void Restarts_at_any_moment_lead_to_the_city_and_leave_nothing_behind()
    {
        using RealGame game = new("newcomer");
        string name = game.Master.Name;
        List<(int Components, int Assets)> left = [];
        List<long> bytes = [];
        for (int i = 0; i < 20; i++)
        {
            // From anywhere: the city, the boot screen, the title.
            game.Frames(i * 17);
            game.Restart();
            if (i % 5 != 4) continue;
            // At the title nothing comes and goes.
            game.UntilScreen(Name_UI.UI_ChooseServer);
            game.Settle();  // other threads may still load what stands behind it
            game.Frames(100);
            for (int time = 0; time < 2; time++)
            {
                // The second finds everything, also what another one had its hands on.
                EngineOperation unload = Assets.UnloadUnused();
                game.Until(() => unload.IsDone);
            }
            left.Add((Objects.FindAll<Component>().Count,
                Assets.Used.Split(", ").Sum(static kind => int.Parse(kind.Split(' ')[0]))));
            bytes.Add(GC.GetTotalMemory(forceFullCollection: true));
            game.Arrive();
            game.Frames(200);
        }
        Assert.Equal(name, game.Master.Name);
        // Whatever a restart leaves behind adds up, and ten of them lie between the second and the last weighing. The first may
        // come before all of the title is there, and fills what is kept for good.
        Assert.True(left[^1].Components < left[1].Components + 10 && left[^1].Assets < left[1].Assets + 10,
            string.Join('\n', left));
        // 2 MB come and go. A world that stays is 10 MB.
        Assert.InRange(bytes[^1] - bytes[1], long.MinValue, 3 << 20);
    }

    [Fact, Logs("Request Error")]
    public void Without_a_server_the_boot_asks_and_goes_on_when_it_is_back()
    {
        using RealGame game = new(null);
        game.Server.Stop();
        game.Until(() => BootAsks);
        game.StartServer();
        Boot.CB_onButtonClick_yes();
        game.UntilScreen(Name_UI.UI_Agreement);
    }

    [Fact, Logs("running")]
    public void A_folder_that_cannot_be_written_is_named_until_it_can()
    {
        using RealGame game = new(null);
        string folder = game.Platform.Files.Data, obstacle = Path.Combine(folder, "running");
        Directory.CreateDirectory(obstacle);
        game.Until(() => BootAsks);
        Assert.Contains(folder, Boot.popShowContent.Text);
        Boot.CB_onButtonClick_yes();
        game.Frames(3);
        Assert.True(BootAsks);
        Directory.Delete(obstacle);
        Boot.CB_onButtonClick_yes();
        game.UntilScreen(Name_UI.UI_Agreement);
    }

    [Theory, Logs("is damaged or missing", "Request Error", "bundle ", "there is no", "ResBundleInfo")]
    [InlineData("server/GameData_Task")]
    [InlineData("Bundle/data/bytes_.bundle")]
    [InlineData("Bundle/main/string_string.bundle")]
    [InlineData("Bundle/ResBundleInfo.json")]
    [InlineData("ResBundleInfo.json")]
    public void A_damaged_file_of_the_game_is_named_before_the_server_touches_anything(string name)
    {
        using RealGame game = new(null, host: "http://127.0.0.1:0");
        string package = Path.Combine(game.Folder, "package"), file = Path.Combine(package, name);
        CopyLinked(RealGame.Content, package, name);
        // As after a power cut: the length is right, the rest is zeros.
        using (FileStream half = File.OpenWrite(file))
        {
            long length = half.Length;
            half.SetLength(length / 2);
            half.SetLength(length);
        }
        game.Platform.Files = game.Platform.Files with { Package = package };
        OnlineSide.StartIfWanted(null, null);
        try
        {
            game.Until(() => BootAsks);
            Assert.Contains("展開", Boot.popShowContent.Text);
            Assert.Contains(name, Boot.popShowContent.Text);
            Assert.False(Directory.Exists(Path.Combine(game.Platform.Files.Data, "server")));
            Assert.False(File.Exists(Path.Combine(package, "built")));  // so that ./play builds it anew

            File.Copy(Path.Combine(RealGame.Content, name), file, overwrite: true);
            Boot.CB_onButtonClick_no();
            game.UntilScreen(Name_UI.UI_Agreement);
        }
        finally { OnlineSide.Stop(); }

        // Only what leads to the one file is copied.
        static void CopyLinked(string from, string to, string name)
        {
            Directory.CreateDirectory(to);
            string first = name.Split('/')[0];
            foreach (string entry in Directory.GetFileSystemEntries(from))
            {
                string copy = Path.Combine(to, Path.GetFileName(entry));
                if (Path.GetFileName(entry) != first) File.CreateSymbolicLink(copy, entry);
                else if (name == first) File.Copy(entry, copy);
                else CopyLinked(entry, copy, name[(first.Length + 1)..]);
            }
        }
    }

    /// <summary>Without that file there is no screen that could say anything.</summary>
    [Theory]
    [InlineData(0.01)]
    [InlineData(0.5)]
    [InlineData(0.99)]
    public void A_cut_first_screen_is_refused_in_words(double part)
    {
        string folder = Directory.CreateTempSubdirectory("kazro-cut-").FullName, content = Path.Combine(folder, "content");
        try
        {
            CopyFiles(Path.GetDirectoryName(RealGame.Program)!, folder);
            CopyFiles(RealGame.Content, content);
            using (FileStream cut = File.OpenWrite(Path.Combine(content, Assets.BuiltInFile)))
                cut.SetLength((long)(cut.Length * part));
            ProcessStartInfo start = new(Path.Combine(folder, Path.GetFileName(RealGame.Program)), "--headless")
            {
                RedirectStandardError = true,
                Environment = { ["XDG_DATA_HOME"] = folder, ["XDG_CACHE_HOME"] = folder },
            };
            using Process game = Process.Start(start)!;
            Assert.Contains($"{Assets.BuiltInFile} is damaged", game.StandardError.ReadToEnd());
            game.WaitForExit();
            Assert.Equal(1, game.ExitCode);
            Assert.False(File.Exists(Path.Combine(content, "built")));
        }
        finally { Directory.Delete(folder, true); }

        static void CopyFiles(string from, string to)
        {
            Directory.CreateDirectory(to);
            foreach (string file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        }
    }

    [Fact, Logs("Request Error", "can be saved", "stumble")]
    public void A_disk_that_cannot_be_written_is_named_and_the_game_goes_on_when_it_can()
    {
        using RealGame game = new("newcomer");
        game.Server.Run(static world => world.Database.Execute("PRAGMA query_only = ON"));
        bool isSigned = false;
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_SignIn_sign>(Proto_SignIn_sign.GetUrl(), (body, _) => isSigned = body.RESULT == 1);
        UI_PopConfirm question = game.UntilScreen<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        Assert.Contains("保存", question.uiLabel_text.Text);
        game.Server.Run(static world => world.Database.Execute("PRAGMA query_only = OFF"));
        question.CB_OnButtonClick_yes();
        game.Until(() => isSigned);
    }

    [Fact, Logs("is damaged")]
    public void A_damaged_table_is_named_before_the_game_begins()
    {
        using RealGame game = new(null);
        Func<string, Type, EngineObject?> whole = Assets.Source!;
        Assets.Source = (path, type) => path == "Bytes/GameData_Skill" ? new TextAsset([1, 0, 0]) : whole(path, type);
        game.Until(() => BootAsks);
        Assert.Contains("Bytes/GameData_Skill: row 1 is damaged", Boot.popShowContent.Text);

        Boot.CB_onButtonClick_yes();
        game.UntilScreen(Name_UI.UI_Agreement);
    }

    [Theory, Logs("Request Error", "Login Error", "Socket [")]
    [InlineData("/user/login/")]
    [InlineData("/SortConfig/")]
    [InlineData("/user/item/list")]
    [InlineData("/task/ext/info")]
    public void A_server_that_dies_amid_the_login_is_found_again(string last)
    {
        using RealGame game = new("newcomer");
        game.Restart();
        bool isDead = false;
        Signals.Subscribe<Signal_Net__HttpRequest>(url =>
        {
            if (isDead || !url.Contains(last)) return;
            isDead = true;
            game.Server.Stop();
        });
        Arrival.Begin();
        game.Until(() => isDead);
        UI_PopConfirm question = game.UntilScreen<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        game.StartServer();
        question.CB_OnButtonClick_yes();
        game.Until(() => Arrival.IsOver, seconds: 600);
    }

    [Fact, Logs("Response error", "Socket [")]
    public void Who_signs_in_elsewhere_ends_the_game_here_and_can_come_back()
    {
        using RealGame game = new("newcomer");
        int player = game.Master.UserID;
        game.Server.Run(world =>
        {
            world.Database.StartSession(player);
            world.Gate.Kick(player);
        });
        game.Master.proto_checkstamina();
        game.UntilScreen<UI_PopConfirm>(Name_UI.UI_PopConfirm).CB_OnButtonClick_yes();
        game.UntilWorld(WorldType.Title);
        game.Arrive();
    }

    [Fact]
    public void New_content_is_fetched_before_the_login()
    {
        using RealGame game = new(null, server: WithNewContent);
        Fetch(game);
        Assert.NotEmpty(Directory.GetFiles(AssetsManager.GetLocalBundlePath(), "*.bundle", SearchOption.AllDirectories));
        Assert.True(Assets.Load<Mesh>("Mesh/City/Ground") != null, "an updated bundle hides another");
    }

    [Theory, Logs("damaged or missing")]
    [InlineData(false)]
    [InlineData(true)]
    public void A_download_that_was_damaged_is_told_of_and_fetched_again(bool isGone)
    {
        using RealGame game = new(null, server: WithNewContent);
        Fetch(game);
        string file = Directory.GetFiles(AssetsManager.GetLocalBundlePath(), "mesh_city*.bundle", SearchOption.AllDirectories)
            .Single();
        byte[] whole = File.ReadAllBytes(file);
        File.Delete(file);
        if (!isGone) File.WriteAllBytes(file, [.. whole[..^100], .. new byte[100]]);
        game.Restart();
        game.Until(() => BootAsks);
        Assert.Contains("mesh_city", Boot.popShowContent.Text);
        Boot.CB_onButtonClick_yes();
        Fetch(game);
        Assert.Equal(whole, File.ReadAllBytes(file));
    }

    /// <summary>Agrees to the download, and goes on into the city.</summary>
    static void Fetch(RealGame game)
    {
        Arrival.Begin();
        UI_PopConfirm question = game.UntilScreen<UI_PopConfirm>(Name_UI.UI_PopConfirm);
        Assert.NotEqual(NewVersion, Singleton<AssetsManager>.Get().GetBundleVersion());
        question.CB_OnButtonClick_yes();
        game.Until(() => Arrival.IsOver, seconds: 600);
        Assert.Equal(NewVersion, Singleton<AssetsManager>.Get().GetBundleVersion());
    }

    /// <summary>The server has the content of the package, but the city's meshes under another hash.</summary>
    static ServerOptions WithNewContent(ServerOptions options)
    {
        const string Manifest = ResBundleInfo.FileName;
        string content = Path.Combine(Path.GetDirectoryName(options.DataFolder)!, "content");
        string bundles = Path.Combine(RealGame.Content, "bundles");
        LinkFolders(RealGame.Content, content);
        Directory.Delete(Path.Combine(content, "bundles"));
        LinkFolders(bundles, Path.Combine(content, "bundles"));
        JsonNode manifest = JsonNode.Parse(File.ReadAllText(Path.Combine(bundles, Manifest)))!;
        manifest["version"] = NewVersion;
        manifest["main"]!.AsArray().Single(bundle => (string?)bundle!["name"] == "mesh_city_@")!["hash"] = NewVersion;
        File.WriteAllText(Path.Combine(content, "bundles", Manifest), manifest.ToJsonString());
        return options with { ContentFolder = content, Account = "newcomer" };

        static void LinkFolders(string from, string to)
        {
            Directory.CreateDirectory(to);
            foreach (string folder in Directory.GetDirectories(from))
                Directory.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(folder)), folder);
        }
    }
}
