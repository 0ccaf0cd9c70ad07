using System.Diagnostics;

namespace Kazro.Game.Tests;

/// <summary>The script ./play, with a compiler that takes for built whatever lies there.</summary>
[Trait("Category", "Window")]  // where there is no bash, there is no virtual screen either
public sealed class PlayTests : IDisposable
{
    const string Mark = "artifacts/bin/Desktop/release/content/built", Source = "src/Game.cs";
    const string Compiler = """
        #!/usr/bin/env bash
        if [ "$1" != build ]; then echo 10.0.100; exit; fi
        echo once >>builds
        [ ! -e slow ] || sleep 2
        mkdir -p artifacts/obj artifacts/bin/Desktop/release/content
        [ -e artifacts/obj/half ] || echo whole >artifacts/obj/half
        cd artifacts/bin/Desktop/release
        [ -e Kazro.Client.dll ] || cp ../../../obj/half Kazro.Client.dll
        printf '%s\n' '#!/bin/sh' 'cat "${0%/*}/Kazro.Client.dll"' >Kazro.Desktop
        chmod +x Kazro.Desktop
        touch content/built
        """;

    readonly string _folder = Directory.CreateTempSubdirectory("kazro-play-").FullName;

    public PlayTests()
    {
        foreach (string script in new[] { "play", "tests/machine.sh" })
            Write(script, File.ReadAllText(Path.Combine(Checkout.Root, script)));
        Write("dotnet", Compiler);
        Write(Source, "");
        Write("content/one.txt", "");
    }

    public void Dispose() => Directory.Delete(_folder, true);

    string At(string path) => Path.Combine(_folder, path);

    void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(At(path))!);
        File.WriteAllText(At(path), text);
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(At(path), (UnixFileMode)0b111_101_101);
    }

    /// <summary>Gives how many builds there have been.</summary>
    int Play()
    {
        ProcessStartInfo start = new(At("play"))
        {
            RedirectStandardOutput = true,
            Environment = { ["PATH"] = $"{_folder}:{Environment.GetEnvironmentVariable("PATH")}", ["DISPLAY"] = ":0" },
        };
        using Process play = Process.Start(start)!;
        Assert.EndsWith("whole\n", play.StandardOutput.ReadToEnd());
        return File.ReadAllLines(At("builds")).Length;
    }

    [Fact]
    public void What_is_damaged_or_changed_is_built_once()
    {
        Assert.Equal((1, 1), (Play(), Play()));
        File.Delete(At(Mark));  // the game has found its content damaged
        Assert.Equal((2, 2), (Play(), Play()));
        File.SetLastWriteTimeUtc(At(Source), DateTime.UtcNow.AddDays(1));  // unpacked in another time zone
        Assert.Equal((3, 3), (Play(), Play()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_power_cut_leaves_of_a_build_goes(bool isItsNumberTaken)
    {
        Write("artifacts/obj/half", "");
        Write("artifacts/play.building", isItsNumberTaken ? $"{Environment.ProcessId}" : "");
        Assert.Equal((1, 1), (Play(), Play()));
    }

    [Fact]
    public async Task Who_starts_it_again_while_it_builds_waits_for_that()
    {
        Write("slow", "");
        Task<int> first = Task.Run(Play);
        while (!File.Exists(At("builds"))) await Task.Delay(20);
        Assert.Equal((1, 1), (Play(), await first));
    }
}
