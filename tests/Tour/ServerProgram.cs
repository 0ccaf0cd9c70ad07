using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Kazro.Tour;

/// <summary>The server as a program of its own, which can fall silent, die and come back under the game.</summary>
sealed class ServerProgram : IDisposable
{
    const int Ports = 3, Tries = 10;

    readonly string _data = Directory.CreateTempSubdirectory("tour-server").FullName;
    readonly string _program;
    readonly string[] _arguments;
    readonly StringBuilder _log = new();
    int _port;
    Process? _process;

    public ServerProgram(string program, string content, IEnumerable<string> options)
    {
        _program = program;
        _arguments = ["--data", _data, "--content", content, .. options];
        // Between the look for free ports and the server's start somebody else may take one.
        for (int i = 0; !TryStart(_port = FreePorts()); i++)
            if (i == Tries) throw new TourException($"The server doesn't start.\n{Log}");
    }

    public string Address => $"http://127.0.0.1:{_port}";

    /// <summary>What the program has written so far.</summary>
    public string Log { get { lock (_log) return _log.ToString(); } }

    public void Start()
    {
        if (_process is null && !TryStart(_port)) throw new TourException($"The server doesn't start again.\n{Log}");
    }

    /// <summary>Takes what it is sent and answers nothing, until it is killed.</summary>
    public void Freeze()
    {
        if (_process is not null) Process.Start("kill", ["-STOP", $"{_process.Id}"]).WaitForExit();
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

    bool TryStart(int port)
    {
        _process = new Process { StartInfo = Child.Of(_program, ["--port", $"{port}", .. _arguments], _data) };
        _process.ErrorDataReceived += Keep;
        _process.Start();
        _process.BeginErrorReadLine();
        // It says where it is to be found once it listens.
        if (_process.StandardOutput.ReadLine() is not null) return true;
        Kill();
        return false;
    }

    // Below those that the system gives to anybody who connects: while the server is down nobody takes its place.
    static int FreePorts()
    {
        while (true)
        {
            int first = Random.Shared.Next(10_000, 32_000);
            if (Enumerable.Range(first, Ports).All(IsFree)) return first;
        }
    }

    static bool IsFree(int port)
    {
        using TcpListener listener = new(IPAddress.Loopback, port);
        try
        {
            listener.Start();
            return true;
        }
        catch (SocketException) { return false; }
    }

    void Keep(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is null) return;
        lock (_log) _log.AppendLine(line.Data);
    }
}
