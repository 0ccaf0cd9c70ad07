using System.Diagnostics;
using Kazro.ContentTool;

namespace Kazro.Client.Tests;

/// <summary>
/// The game on the headless engine: its application object, a fake server, and a record of log lines and screen commands.
/// </summary>
public sealed class TestGame : IDisposable
{
    public const string Server = "http://game.test/api", Directory = "http://dir.test";

    /// <summary>For what other threads do: a busy machine lets them wait.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Built once for all tests.</summary>
    static readonly Lazy<string> Package = new(BuildContent);

    readonly List<string> _log = [];

    public TestGame()
    {
        Errors.Expect("missing ");  // it has next to no content
        GameLoop.Start(Platform);
        Platform.Files = new Folders(Data, Path.Combine(Data, "cache"), Package.Value);
        WebRequest.Transport = Web;
        Log.Written += Listen;
        UIMgr.CommandSent += Note;
        Singleton<AssetsManager>.Get();  // once made, it answers for all assets: the test's content comes after it
        SceneObject main = new("KZMain") { Active = false };
        Main = main.AddComponent<KZMain>();
        Misc.SetFieldRefl("_gameVersionAsset", Main, new AssetPath("GameVersion"));
        Misc.SetFieldRefl("_blackWordsAsset", Main, new AssetPath("Words"));
        main.Active = true;
        Main.IpFromDir = Server;
        Frames(5);
        Func<string, Type, EngineObject?> packaged = Assets.Source!;
        Assets.Source = (path, type) => Content.GetValueOrDefault(path) ?? packaged(path, type);
    }

    public HeadlessPlatform Platform { get; } = new();
    public FakeServer Web { get; } = new();
    public KZMain Main { get; }
    /// <summary>Assets beside those of the test content, by path.</summary>
    public Dictionary<string, EngineObject> Content { get; } = [];
    public string Data { get; } = System.IO.Directory.CreateTempSubdirectory("kazro-test").FullName;
    public List<(string Name, object?[] Args)> Commands { get; } = [];
    public GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    /// <summary>Every log line so far.</summary>
    public string LogText
    {
        get { lock (_log) return string.Join('\n', _log); }
    }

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
        for (long began = Stopwatch.GetTimestamp(); !condition();)
        {
            if (Stopwatch.GetElapsedTime(began) > Patience) throw new TimeoutException($"it never came to that; log:\n{LogText}");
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
        GameStatics.Reset();
        Log.Written -= Listen;
        UIMgr.CommandSent -= Note;
        System.IO.Directory.Delete(Data, true);
    }

    static string BuildContent()
    {
        string root = System.IO.Directory.CreateTempSubdirectory("kazro-content").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => System.IO.Directory.Delete(root, true);
        void Write(string path, string text)
        {
            string file = Path.Combine(root, "content", path);
            System.IO.Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Write("builtin/GameVersion.xml", $"""
            <GameVersion httpProtoVer="7" requestKey="0123456789abcdef" scriptKey="fedcba9876543210">
              <Record field="envInfos[]" dirDomain="{Directory}"/>
            </GameVersion>
            """);
        Write("data/Words.txt", "ab\nばか");
        Write("texts/all.csv", "key,ja-jp");
        foreach (Type table in typeof(DataBase).Assembly.GetTypes())
            if (table.Name.StartsWith("GameData_")) Write($"tables/{table.Name}.csv", "ID");
        Write("scripts/Combat/equation.lua", "function Double(x) return x * 2 end calls = (calls or 0) + 1");
        Write("scripts/Plain.lua", "value = other or 'own' function Self() return self.name .. require('Module.lua').value end");
        Write("scripts/Module.lua", "return { value = '!' }");

        var build = new ContentBuild(Path.Combine(root, "content"), Path.Combine(root, "built"), Builders.All);
        if (!build.Run(writes: true)) throw new InvalidOperationException(string.Join('\n', build.Faults));
        return Path.Combine(root, "built");
    }

    void Listen(LogLevel level, string text)
    {
        lock (_log) _log.Add($"{level}: {text}");
    }

    void Note(string name, object?[] args) => Commands.Add((name, args));
}
