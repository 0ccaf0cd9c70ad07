using System.Runtime.InteropServices;

namespace Kazro.Desktop;

static class Program
{
    const string ApplicationName = "KAZRO";

    static FileStream? _claim;

    static int Main(string[] arguments)
    {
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
                : new SdlPlatform(facts, options.Size) { SecondsPerFrame = options.Record is null ? 0 : Recorder.Seconds });
        }
        catch (PlatformException e)
        {
            return Refuse(e.Message);
        }
        using PosixSignalRegistration terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        if (Environment.GetEnvironmentVariable("KAZRO_INSPECT") is { Length: > 0 } socket) Inspector.Start(socket);
        if (options.Show is (string kind, string name)) Showing.Start(kind, name, options.Record);
        else if (Assets.LoadBuiltIn<SceneObject>("BootMgr") == null) return Refuse("The game's content is missing: ./play builds it.");
        else if (!IsAlone()) return Refuse("The game is running already.");
        else if (options.Preview is { } cast) StartPreview(cast, options.BoutFile);
        else if (options.Arena) StartArena();
        else StartGame(options.Account);
        GameLoop.Run();
        OnlineSide.Stop();
        return Environment.ExitCode;
    }

    static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }

    /// <summary>Two games would write over each other's progress. The claim ends with the program.</summary>
    static bool IsAlone()
    {
        try
        {
            _claim = new FileStream(Path.Combine(GameLoop.Platform.Folders.Data, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    static void StartGame(string? account)
    {
        OnlineSide.StartIfWanted(account);
        CompiledAhead.CompileRest();
        Scenes.Load("Start");
        if (account is not null) Arrival.Begin();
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
