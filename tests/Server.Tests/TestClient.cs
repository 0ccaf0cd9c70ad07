using System.Diagnostics;
using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Players;
using Kazro.Client.Ui;
using Kazro.Engine;
using Kazro.Tests;

namespace Kazro.Server.Tests;

/// <summary>
/// The client itself without a window, connected to a server. One after another can use the same data folder, as the program
/// does.
/// </summary>
sealed class TestClient : IDisposable
{
    /// <summary>A busy machine lets the server's threads wait.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly KZMain _main;
    readonly string _installation;
    readonly List<int> _results = [];

    public TestClient(TestServer server)
        : this(server.Folder, "client", server.Server.DirectoryAddress, server.Server.ContentAddress)
    {
    }

    /// <param name="folder">The server's, with the tables that it was started with.</param>
    /// <param name="installation">Names this client's own folder there, and its account.</param>
    public TestClient(string folder, string installation, string directory, string content)
    {
        _installation = installation;
        string data = Path.Combine(folder, installation), tables = Path.Combine(folder, "content", "server");
        Directory.CreateDirectory(data);
        Platform = new HeadlessPlatform { Files = new Folders(data, data, data), Utc = DateTime.UtcNow, SecondsPerFrame = 0.001 };
        GameLoop.Start(Platform);
        EnvInfo.Local = () => new EnvInfo { dirDomain = directory, cdnDomain = content };
        Singleton<AssetsManager>.Create();
        Assets.Source = (path, _) => path switch
        {
            "GameVersion" => new GameVersion { envInfos = [new EnvInfo()] },
            _ when path.StartsWith("Bytes/") =>
                new TextAsset(Path.Combine(tables, path[6..]) is var file && File.Exists(file) ? File.ReadAllBytes(file) : []),
            _ => null,
        };
        SceneObject main = new("KZMain") { Active = false };
        _main = main.AddComponent<KZMain>();
        Misc.SetFieldRefl("_gameVersionAsset", _main, new AssetPath("GameVersion"));
        main.Active = true;
        new SceneObject("UI").AddComponent<UIMgr>();

        Until(() => _main.Version.envInfos.Length > 0);
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        _main.PushToken = "NA";
        Online.DirRequest<Proto_GetServerStatus>(Proto_GetServerStatus.GetUrl("app", "1"),
            (body, _) => _main.IpFromDir = body.DATA![0].gs_http);
        Until(() => _main.Ip.Length > 0);
    }

    public HeadlessPlatform Platform { get; }
    public GameOnlineManager Online => Singleton<GameOnlineManager>.Get();
    public MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    /// <summary>How long a frame takes, beside what is done in it.</summary>
    public static int MillisecondsPerFrame { get; set; } = 1;

    public static void Until(Func<bool> condition)
    {
        for (long began = Stopwatch.GetTimestamp(); !condition();)
        {
            if (Stopwatch.GetElapsedTime(began) > Patience) throw new TimeoutException();
            Thread.Sleep(MillisecondsPerFrame);
            GameLoop.RunFrame();
        }
    }

    /// <summary>Signs in to an account that has no character yet, and makes one.</summary>
    public void Register(string name)
    {
        // After the tables the game would go to where characters are made.
        bool tablesLoaded = false, registered = false;
        Signals.Subscribe<Signal_Net__HttpResponse>((_, url) => tablesLoaded |= url.Contains("/XbossReward/"));
        Start();
        Until(() => tablesLoaded);
        Online.ApiRequest<Proto_Buddy_selectMainBuddy>(Proto_Buddy_selectMainBuddy.GetUrl(),
            (body, _) => registered = body.RESULT == 1, 2, name, "", 1, 1);
        Until(() => registered);
        LoginProcess.Continue(_results.Add);
        Arrive();
    }

    public void Login()
    {
        Start();
        Arrive();
    }

    /// <summary>Sends a request that must succeed, and waits for its answer.</summary>
    public T Send<T>(string url, params object[] form) where T : Proto_Base, new()
    {
        T? answer = null;
        Online.ApiRequest<T>(url, (body, _) => answer = body, form);
        Until(() => answer != null);
        return answer!.RESULT == 1 ? answer : throw new InvalidOperationException($"{typeof(T).Name}: {answer.RESULT}");
    }

    public void Dispose() => GameStatics.Reset();

    void Start()
    {
        _results.Clear();
        Online.RetryHttpRequest = false;
        LoginProcess.Start(new KZMain.AccountInfo("ulvar", "kazro", "device", "JA", "2", "2", "device",
            $$"""{"uuid":"{{_installation}}","store":2,"deviceName":"test"}"""), 1, _results.Add);
    }

    void Arrive()
    {
        Until(() => _results.Count > 0);
        if (_results is not [1]) throw new InvalidOperationException("the login ends with " + string.Join(' ', _results));
    }
}
