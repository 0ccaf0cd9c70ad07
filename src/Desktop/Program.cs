using System.Runtime.InteropServices;

namespace Kazro.Desktop;

static class Program
{
    const string ApplicationName = "KAZRO";
    /// <summary>One of those that get everything.</summary>
    const string GoodCard = "GeForce RTX 3060";
    /// <summary>In English: the system's message box may have no other letters.</summary>
    const string MissingContent =
        $"{Assets.BuiltInFile} is damaged or missing. Please unpack the game anew, or build it with ./play.";

    static int Main(string[] arguments)
    {
        Allocator.ShareArenas();
        if (Options.Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine(Options.Usage);
            return 2;
        }
        try
        {
            CompiledAhead.Replay(Path.Combine(Folders.OfUser(ApplicationName.ToLowerInvariant()).Cache, "code"));
            ApplicationFacts facts = new("com.kazro.client", ApplicationName, "1.0.0");
            GameLoop.Start(options.Headless
                ? new HeadlessPlatform { Program = facts, Files = Folders.OfUser(ApplicationName.ToLowerInvariant()) }
                : new SdlPlatform(facts, options.Size)
                {
                    SecondsPerFrame = options.Record is null ? 0 : Recorder.Seconds,
                    PosesAs = options.Card ? GoodCard : null,
                });
        }
        catch (PlatformException e)
        {
            return Refuse(e.Message);
        }
        using PosixSignalRegistration terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        if (Environment.GetEnvironmentVariable("KAZRO_INSPECT") is { Length: > 0 } socket) Inspector.Start(socket);
        if (options.Show is (string kind, string name)) Showing.Start(kind, name, options.Record);
        else if (Assets.LoadBuiltIn<SceneObject>("BootMgr") == null)
            return RefuseInWindow(options, MissingContent);
        else if (options.Partner) return Partner.Run(options);
        else if (IsRunningAlready()) return RefuseInWindow(options, "The game is running already.");
        else if (options.Preview is { } cast) StartPreview(cast, options.BoutFile);
        else if (options.Arena) StartArena();
        else StartGame(options);
        GameLoop.Run();
        OnlineSide.Stop();
        return Environment.ExitCode;
    }

    static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }

    /// <summary>Nobody reads what a program says that was started from an icon.</summary>
    static int RefuseInWindow(Options options, string reason)
    {
        bool isFromIcon = !options.Headless && (OperatingSystem.IsWindows() || Console.IsErrorRedirected);
        if (isFromIcon) SdlPlatform.ShowMessage(ApplicationName, reason);
        return Refuse(reason);
    }

    static bool IsRunningAlready() => DataFolder.Claim(GameLoop.Platform.Folders) is not null && DataFolder.IsTaken;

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
