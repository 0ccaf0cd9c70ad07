using System.Collections;

namespace Kazro.Desktop;

/// <summary>
/// A fight in the actor preview that is stepped by hand, and is the same each time for the same seed. A player who presses at
/// random can fight it.
/// </summary>
sealed class Bout(int seed)
{
    readonly RandomPlayer _player = new(seed);

    public static DCombatFramePlayer Loop => DCombatFramePlayer.Current!;
    public static DCombatManager Combat => Singleton<DCombatManager>.Get();

    /// <summary>The world of a cast stands.</summary>
    public static bool IsReady =>
        SceneSingleton<WorldSceneMgr>.Get() is { CurrentWorldType: WorldType.ActorPreview, IsIdle: true };

    /// <summary>Starts the game in the preview, or loads that anew with another cast.</summary>
    public static void Stage(PreviewCast cast)
    {
        ActorPreviewMainMgr.Cast = cast;
        KZMain.BootModeOverride = KZMain.Mode.Dev_ActorPreview;
        if (SceneSingleton<WorldSceneMgr>.Get() is { } worlds) worlds.LoadWorld(worlds.CurrentWorldID);
        else Scenes.Load("Start");
    }

    /// <summary>
    /// Fights for a while and ends the program. The first run writes its log to the file; later ones must agree with that.
    /// </summary>
    public IEnumerator Prove(string file)
    {
        const int Steps = 900, StepsPerFrame = 10;
        while (!IsReady) yield return null;
        CombateLogger log = DCombatFramePlayer.Logger;
        log.Play();
        for (int i = 1; i <= Steps; i++)
        {
            Step();
            if (i % StepsPerFrame == 0) yield return null;
        }
        log.Stop();
        if (!File.Exists(file)) log.SerializationJson("", file);
        else if (CombateLogger.FirstDifference(CombateLogger.Read(file), log.listFrameLog) is { } difference)
        {
            Console.Error.WriteLine(difference);
            Environment.ExitCode = 1;
        }
        GameLoop.Quit();
    }

    /// <summary>One step after what the player may press; gives its hash.</summary>
    public ulong Step()
    {
        _player.Act();
        Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
        return StepHash.Of(Combat);
    }
}
