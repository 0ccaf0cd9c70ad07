using Kazro.Client.App;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Client.Ui;
using Kazro.Engine;

namespace Kazro.Client.Tests;

/// <summary>The game on the headless engine: its application object, a fake server, and a record of log lines and screen commands.</summary>
public sealed class TestGame : IDisposable
{
    public const string Server = "http://game.test/api", Directory = "http://dir.test";

    readonly List<string> _log = [];

    public TestGame()
    {
        GameLoop.Start(Platform);
        Platform.Files = new Folders(Data, Path.Combine(Data, "cache"), Path.Combine(Data, "package"));
        WebRequest.Transport = Web;
        Log.Written += Listen;
        UIMgr.CommandSent += Note;
        Singleton<AssetsManager>.Get();  // once made, it answers for all assets: the test's content comes after it
        Assets.Source = (path, _) => Content.GetValueOrDefault(path);
        Content["Bytes/GameData_GlobalConf"] = new TextAsset([]);
        Content["GameVersion"] = new GameVersion
        {
            httpProtoVer = 7, requestKey = "0123456789abcdef", scriptKey = "fedcba9876543210",
            envInfos = [new EnvInfo { dirDomain = Directory }],
        };

        SceneObject main = new("KZMain") { Active = false };
        Main = main.AddComponent<KZMain>();
        Misc.SetFieldRefl("_gameVersionAsset", Main, new AssetPath("GameVersion"));
        main.Active = true;
        Main.IpFromDir = Server;
        Frames(5);
    }

    public HeadlessPlatform Platform { get; } = new();
    public FakeServer Web { get; } = new();
    public KZMain Main { get; }
    /// <summary>What the asset manager finds, by path.</summary>
    public Dictionary<string, EngineObject> Content { get; } = [];
    public string Data { get; } = System.IO.Directory.CreateTempSubdirectory("kazro-test").FullName;
    public List<(string Name, object?[] Args)> Commands { get; } = [];
    public GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    /// <summary>Every log line so far.</summary>
    public string LogText => string.Join('\n', _log);

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++) GameLoop.RunFrame();
    }

    /// <summary>Lets time pass in frames of a tenth of a second.</summary>
    public void Seconds(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
        {
            Platform.Advance(0.1);
            GameLoop.RunFrame();
        }
    }

    /// <summary>Steps frames, in which no time passes, while I/O threads are at work.</summary>
    public void Until(Func<bool> condition)
    {
        double perFrame = Platform.SecondsPerFrame;
        Platform.SecondsPerFrame = 0;
        for (int i = 0; !condition(); i++)
        {
            if (i == 2000) throw new TimeoutException($"it never came to that; log:\n{LogText}");
            Thread.Sleep(1);
            GameLoop.RunFrame();
        }
        Platform.SecondsPerFrame = perFrame;
    }

    /// <summary>Makes the interface root, without which nobody can be asked.</summary>
    public void ShowInterface()
    {
        SceneObject dialog = SceneObject.Detached(Name_UI.UI_PopConfirm);
        dialog.AddComponent<Panel>();
        dialog.AddComponent<UI_EmptyNew>();
        Content["Prefab/UI/" + dialog.Name] = dialog;
        new SceneObject("UI").AddComponent<UIMgr>();
    }

    public void Dispose()
    {
        Singleton<StateManager>.Get().PopAllState();
        SingletonPool.DestroyAll();
        GameTimer.Clear(true);
        GameTimer.ClearAllNameTimer();
        SceneSingleton<GameMain>.Set(null);
        SceneSingleton<KZMain>.Set(null);
        GameLoop.Shutdown();
        Log.Written -= Listen;
        UIMgr.CommandSent -= Note;
        System.IO.Directory.Delete(Data, true);
    }

    void Listen(LogLevel level, string text)
    {
        lock (_log) _log.Add($"{level}: {text}");
    }

    void Note(string name, object?[] args) => Commands.Add((name, args));
}
