using System.Diagnostics;

namespace Kazro.Tour;

/// <summary>An X server that draws into memory, on a display number that nobody else uses.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly Process _server;

    public string Display { get; }

    public VirtualScreen(int width, int height)
    {
        _server = Process.Start(Child.Of("Xvfb",
            ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-nolisten", "tcp", "-noreset"]))!;
        // Nobody reads what the server complains about, but it must not stall on a full pipe.
        _server.BeginErrorReadLine();
        string? number = _server.StandardOutput.ReadLine();
        if (string.IsNullOrEmpty(number)) throw new TourException("Xvfb, the virtual screen, did not start.");
        Display = ":" + number.Trim();
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }
}
