using System.Diagnostics;

namespace Kazro.Game.Tests;

/// <summary>The script ./play, with a compiler that takes for built whatever lies there.</summary>
[Trait("Category", "Window")]  // where there is no bash, there is no virtual screen either
public sealed class PlayTests : IDisposable
{
    const string Release = "artifacts/bin/Desktop/release/", Library = Release + "Kazro.Client.dll";
    const string Compiler = """
        #!/usr/bin/env bash
        if [ "$1" != build ]; then echo 10.0.100; exit; fi
        echo once >>builds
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
        Write("src/Game.cs", "");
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

    [Theory]
    [InlineData("")]
    [InlineData(Release + "content/built")]  // the game has found its content damaged
    [InlineData(Library)]
    [InlineData("artifacts/play.built")]
    [InlineData("src/Game.cs")]
    public void What_is_damaged_or_changed_is_built_once(string file)
    {
        Assert.Equal(1, Play());
        Assert.Equal(1, Play());
        if (file.EndsWith("/built", StringComparison.Ordinal)) File.Delete(At(file));
        else if (file.Length > 0) File.WriteAllBytes(At(file), new byte[6]);
        if (file.StartsWith("src/", StringComparison.Ordinal))
            File.SetLastWriteTimeUtc(At(file), DateTime.UtcNow.AddDays(1));  // unpacked in another time zone
        int builds = file.Length > 0 ? 2 : 1;
        Assert.Equal(builds, Play());
        Assert.Equal(builds, Play());
    }

    [Fact]
    public void What_a_power_cut_leaves_of_a_build_goes()
    {
        Write("artifacts/obj/half", "");
        Write("artifacts/play.building", "");
        Assert.Equal(1, Play());
        Assert.Equal(1, Play());
    }
}
