/*
 * Stages the same fight three times with the desktop program: headless, headless with the
 * runtime's hardware intrinsics off, and in a window on a virtual screen. The runs share one
 * folder and one log path, so their order matters.
 */
using System.Diagnostics;
using Xunit;

namespace Kazro.Tour;

[Trait("Category", "Window")]
public class BoutTests
{
    [Fact]
    public void A_bout_is_the_same_without_a_window_with_one_and_on_another_processor()
    {
        string folder = Directory.CreateTempSubdirectory("bout").FullName;
        try
        {
            using VirtualScreen screen = new(640, 360);
            Fight(folder, ["--headless"]);
            Fight(folder, ["--headless"], ("DOTNET_EnableHWIntrinsic", "0"));
            Fight(folder, ["--size", "640x360"], ("DISPLAY", screen.Display), ("WAYLAND_DISPLAY", ""));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>The first writes the battle's log, and the others must agree with it.</summary>
    static void Fight(string folder, string[] options, params (string Name, string Value)[] environment)
    {
        string log = Path.Combine(folder, "log.json");
        ProcessStartInfo start = Child.Of(Tour.ProgramFile("Desktop"),
            [.. options, "--preview", "ren,shion,ruri", "noise_slime*2,noise_hound,noise_caster,noise_assassin,rust_guardian",
                "--bout", "5", log], folder);
        // Data and cache go to the temporary folder too, which keeps the user's own out of the
        // fight.
        foreach ((string name, string value) in environment.Concat([("XDG_DATA_HOME", folder), ("XDG_CACHE_HOME", folder)]))
            start.Environment[name] = value;
        using Process game = Process.Start(start)!;
        // Output is drained in the background while this thread reads the errors; otherwise a full
        // pipe could block the game.
        game.BeginOutputReadLine();
        string[] said = game.StandardError.ReadToEnd().Split('\n');
        game.WaitForExit();
        // The program's exit code carries the verdict; the test itself only looks whether the log
        // exists.
        Assert.True(game.ExitCode == 0 && File.Exists(log),
            $"{string.Join(' ', options)}: {string.Join('\n', said.TakeLast(5))}");
    }
}
