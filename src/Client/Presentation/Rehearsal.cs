using System.Collections;
using System.Diagnostics;

namespace Kazro.Client.Presentation;

/// <summary>
/// Goes through every way of drawing that the game has, behind the boot screen. A graphics driver prepares each when it is first
/// used, and the game would stall for that amid a fight.
/// </summary>
public static class Rehearsal
{
    /// <summary>Of a frame, so that the boot screen goes on moving.</summary>
    const double MostMilliseconds = 12;

    static TaskHandle? _task;

    public static bool IsOver => _task is not { IsDone: false };

    public static void Begin()
    {
        if (IsOver && GameLoop.Platform is not HeadlessPlatform) _task = GameMain.RunTask(Run());
    }

    static IEnumerator Run()
    {
        long began = Stopwatch.GetTimestamp();
        foreach (string way in Assets.LoadBuiltIn<TextAsset>("DrawWays")!.Text.Split('\n'))
        {
            // Where nobody looks, nobody sees a stall.
            if (!GameLoop.IsWatched) yield break;
            DrawWays.Rehearse(way);
            if (Stopwatch.GetElapsedTime(began).TotalMilliseconds < MostMilliseconds) continue;
            yield return null;
            began = Stopwatch.GetTimestamp();
        }
    }
}
