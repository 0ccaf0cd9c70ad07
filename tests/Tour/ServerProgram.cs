using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Kazro.Tour;

/// <summary>The server as a program of its own, which can die and come back under the game.</summary>
sealed class ServerProgram(string program, string content, IEnumerable<string> options) : IDisposable
{
    readonly string _data = Directory.CreateTempSubdirectory("tour-server").FullName;
    readonly int _port = FreePort();
    Process? _process;

    public string Address => $"http://127.0.0.1:{_port}";

    public void Start()
    {
        if (_process is not null) return;
        _process = Process.Start(new ProcessStartInfo(program, ["--port", $"{_port}", "--data", _data, "--content", content, .. options]) { RedirectStandardOutput = true })!;
        if (_process.StandardOutput.ReadLine() is null) throw new TourException("The server doesn't start.");
    }

    /// <summary>As a crash does: nothing is told to anybody.</summary>
    public void Kill()
    {
        _process?.Kill();
        _process?.WaitForExit();
        _process?.Dispose();
        _process = null;
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(_data, true);
    }

    // Two more follow; the system gives out free ports from all over its range.
    static int FreePort()
    {
        using TcpListener listener = new(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
