using System.Runtime.InteropServices;

namespace Kazro.Desktop;

static class Program
{
    const string ApplicationName = "KAZRO";
    /// <summary>One of those that get everything.</summary>
    const string GoodCard = "GeForce RTX 3060";
    /// <summary>In English: the system's message box may have no other letters.</summary>
    const string MissingContent =
        $"{Assets.BuiltInFile} is damaged or missing. Please start the game again. If that doesn't help, unpack it anew.";

    /// <summary>The screen is only in memory: a small window would wait there for ever.</summary>
    static bool IsUnseen => Environment.GetEnvironmentVariable("KAZRO_UNSEEN") is { Length: > 0 };

    static string? InspectorSocket =>
        Environment.GetEnvironmentVariable("KAZRO_INSPECT") is { Length: > 0 } socket ? socket : null;

    static int Main(string[] arguments)
    {
        Allocator.ShareArenas();
        Terminal.Join();
        if (Options.Parse(arguments) is not { } options)
        {
            Refuse(Options.Usage);
            return 2;
        }
        Folders folders = Folders.OfUser(ApplicationName.ToLowerInvariant());
        if (options is { Show: null, Partner: false } && IsTaken(folders)) return Refuse("The game is running already.", options);
        try
        {
            CompiledAhead.Replay(Path.Combine(folders.Cache, "code"));
            ApplicationFacts facts = new("com.kazro.client", ApplicationName, "1.0.0");
            GameLoop.Start(options.Headless
                ? new HeadlessPlatform { Program = facts, Files = folders }
                : new SdlPlatform(facts, options.Size)
                {
                    SecondsPerFrame = options.Record is null ? 0 : Recorder.Seconds,
                    PosesAs = options.Card ? GoodCard : null,
                });
        }
        catch (PlatformException e)
        {
            return Refuse(e.Message, options);
        }
        if (options.Show is null && (AssetsManager.IsBuiltInDamaged() || Assets.LoadBuiltIn<SceneObject>("BootMgr") == null))
        {
            OnlineSide.BuildAnew();
            return Refuse(MissingContent, options);
        }
        using PosixSignalRegistration terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        if (InspectorSocket is { } socket) Inspector.Start(socket);
        if (options.Show is (string kind, string name)) Showing.Start(kind, name, options.Record);
        else if (options.Partner) return Partner.Run(options);
        else if (options.Preview is { } cast) StartPreview(cast, options.BoutFile);
        else if (options.Arena) StartArena();
        else StartGame(options);
        GameLoop.Run();
        OnlineSide.Stop();
        return Environment.ExitCode;
    }

    /// <summary>Nobody reads what a program writes that was started from an icon: a small window tells it.</summary>
    static int Refuse(string reason, Options? options = null)
    {
        GameLoop.Shutdown();
        Console.Error.WriteLine(reason);
        bool isFromIcon = Console.IsErrorRedirected && !IsUnseen && options is not { Headless: true } && InspectorSocket is null;
        if (isFromIcon) SdlPlatform.ShowMessage(ApplicationName, reason);
        return 1;
    }

    static bool IsTaken(Folders folders) => DataFolder.Claim(folders) is not null && DataFolder.IsTaken;

    static void StartGame(Options options)
    {
        OnlineSide.StartIfWanted(options.Account, options.SaveFolder);
        CompiledAhead.CompileRest();
        Scenes.Load("Start");
        if (options.Account is not null) Arrival.Begin();
        if (options.Replay is { } file) ReplayInCity(file);
    }

    static void ReplayInCity(string file)
    {
        GLMisc.SaveInfoPath = file;
        Signals.Subscribe<Signal_World__LoadEnd>(Loaded);

        static void Loaded(int world, WorldSceneInitParam? arrival)
        {
            if (SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType != WorldType.City) return;
            Signals.Unsubscribe<Signal_World__LoadEnd>(Loaded);
            GameMain.RunTask(Replay());
        }

        static System.Collections.IEnumerator Replay()
        {
            while (!SceneSingleton<WorldSceneMgr>.Get()!.IsIdle || !Arrival.IsOver) yield return null;
            if (GLMisc.GetGameSaveInfo() is { } save) Singleton<MultiGroupPlayManager>.Get().Replay(save);
            else Log.Missing("saved battle", GLMisc.SaveInfoPath!);
        }
    }

    static void StartPreview(PreviewCast cast, string? boutFile)
    {
        CompiledAhead.CompileRest();
        Bout.Stage(cast);
        if (boutFile is not null) GameMain.RunTask(new Bout(cast.Seed!.Value).Prove(boutFile));
    }

    static void StartArena()
    {
        KZMain.BootModeOverride = KZMain.Mode.Standalone_Arena;
        Scenes.Load("Start");
    }

    static void QuitInOrder(PosixSignalContext signal)
    {
        signal.Cancel = true;
        GameLoop.Quit();
    }
}
