using Kazro.Client.App;
using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.Ui;
using Kazro.Engine;
using Kazro.Tables;
using Xunit;

namespace Kazro.Server.Tests;

/// <summary>The client's own way in, against this server: server list, login, character, gate connection.</summary>
public sealed class ClientLoginTests : IDisposable
{
    readonly TestServer _server = new();
    readonly KZMain _main;
    readonly List<int> _results = [];

    public ClientLoginTests()
    {
        string data = Path.Combine(_server.Folder, "client");
        Directory.CreateDirectory(data);
        GameLoop.Start(new HeadlessPlatform { Files = new Folders(data, data, data), Utc = DateTime.UtcNow, SecondsPerFrame = 0.001 });
        EnvInfo.Local = () => new EnvInfo { dirDomain = _server.Server.DirectoryAddress, cdnDomain = _server.Server.ContentAddress };
        Singleton<AssetsManager>.Create();
        Assets.Source = (path, _) => path switch
        {
            "GameVersion" => new GameVersion { envInfos = [new EnvInfo()] },
            _ when path.StartsWith("Bytes/") => new TextAsset(new TableWriter().ToArray()),
            _ => null,
        };
        SceneObject main = new("KZMain") { Active = false };
        _main = main.AddComponent<KZMain>();
        Misc.SetFieldRefl("_gameVersionAsset", _main, new AssetPath("GameVersion"));
        main.Active = true;
        new SceneObject("UI").AddComponent<UIMgr>();
    }

    public void Dispose()
    {
        Singleton<StateManager>.Get().PopAllState();
        SingletonPool.DestroyAll();
        GameTimer.ClearAllNameTimer();
        EnvInfo.Local = null;
        GameLoop.Shutdown();
        _server.Dispose();
    }

    static void Until(Func<bool> condition)
    {
        for (int i = 0; !condition(); i++)
        {
            if (i == 10_000) throw new TimeoutException();
            Thread.Sleep(1);
            GameLoop.RunFrame();
        }
    }

    void Login()
    {
        _results.Clear();
        Singleton<GameOnlineManager>.Get().RetryHttpRequest = false;
        LoginProcess.Start(new KZMain.AccountInfo("ulvar", "kazro", "device", "JA", "2", "2", "device", """{"uuid":"one","store":2,"deviceName":"test"}"""), 1, _results.Add);
    }

    [Fact]
    public void A_new_player_gets_from_the_server_list_to_the_gate_and_finds_back()
    {
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        Until(() => _main.Version.envInfos.Length > 0);
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        _main.PushToken = "NA";
        online.DirRequest<Proto_GetServerStatus>(Proto_GetServerStatus.GetUrl("app", "1"), (body, _) => _main.IpFromDir = body.DATA![0].gs_http);
        Until(() => _main.Ip.Length > 0);

        // The account has no character yet: after the tables the game would go to where he is made.
        bool tablesLoaded = false, registered = false;
        Singleton<SignalManager>.Get().Subscribe<Signal_Net__HttpResponse>((_, url) => tablesLoaded |= url.Contains("/XbossReward/"));
        Login();
        Until(() => tablesLoaded);
        online.ApiRequest<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl(), (body, _) => registered = body.RESULT == 1, 2, "アオイ", "", 1, 1);
        Until(() => registered);
        LoginProcess.Continue(_results.Add);
        Until(() => _results.Count > 0);
        Assert.Equal([1], _results);
        Assert.Equal("アオイ", Singleton<PlayerManager>.Get().Master.Name);
        Until(() => Singleton<MessageManager>.Get().LineID != -1);

        online.Reset();
        Login();
        Until(() => _results.Count > 0);
        Assert.Equal([1], _results);
        Until(() => online.IsSocketConnected(SocketType.Gate));
        Assert.DoesNotContain(_server.Log, line => line.Contains("asked without a session"));
    }
}
