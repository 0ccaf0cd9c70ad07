using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Kazro.Tour;

/// <summary>Something on the game's screen, in pixels from the window's top left.</summary>
/// <param name="Reachable">A touch in its middle would land on it.</param>
sealed record Seen(string Name, string Path, string Text, double X, double Y, double Width, double Height, bool Reachable)
{
    public override string ToString() => Text.Length > 0 ? $"{Name} \"{Text}\"" : Name;
}

/// <summary>How the game stands.</summary>
/// <param name="FrameMilliseconds">What a frame costs, as a mean of the last second.</param>
/// <param name="LongestMilliseconds">The slowest of them.</param>
sealed record State(int Frame, int Width, int Height, double FrameMilliseconds, double LongestMilliseconds, string[] Screens, string World);

/// <summary>The real program in a data folder of its own. It can be asked what it shows, never told anything.</summary>
sealed class Game : IDisposable
{
    static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    readonly string _folder = Directory.CreateTempSubdirectory("tour").FullName;
    readonly Process _process;
    readonly StringBuilder _log = new();
    StreamReader? _answers;
    StreamWriter? _questions;

    public Game(string program, string display, IEnumerable<string> arguments)
    {
        ProcessStartInfo start = new(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = display;
        start.Environment["WAYLAND_DISPLAY"] = "";
        start.Environment["XDG_DATA_HOME"] = Path.Combine(_folder, "data");
        start.Environment["XDG_CACHE_HOME"] = Path.Combine(_folder, "cache");
        start.Environment["XDG_CONFIG_HOME"] = Path.Combine(_folder, "config");
        start.Environment["KAZRO_INSPECT"] = SocketPath;
        _process = new Process { StartInfo = start };
        _process.OutputDataReceived += Keep;
        _process.ErrorDataReceived += Keep;
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    string SocketPath => Path.Combine(_folder, "inspect");

    public bool HasEnded => _process.HasExited;

    /// <summary>What the program has written so far.</summary>
    public string Log { get { lock (_log) return _log.ToString(); } }

    public State State() => Ask<State>("state");
    public Seen[] Find(string nameOrText) => Ask<Seen[]>("find " + nameOrText);
    /// <summary>All that can be clicked now.</summary>
    public Seen[] Reachable() => Ask<Seen[]>("reachable");

    public void Dispose()
    {
        _answers?.Dispose();
        if (!_process.HasExited)
        {
            _process.Kill(entireProcessTree: true);
            _process.WaitForExit();
        }
        _process.Dispose();
        Directory.Delete(_folder, true);
    }

    T Ask<T>(string question)
    {
        try
        {
            Connect();
            _questions!.WriteLine(question);
            if (_answers!.ReadLine() is { } answer) return JsonSerializer.Deserialize<T>(answer, Json)!;
        }
        catch (IOException) { }
        throw new TourException("The game has ended.");
    }

    void Connect()
    {
        if (_answers is not null) return;
        Stopwatch waited = Stopwatch.StartNew();
        while (true)
        {
            if (HasEnded) throw new TourException("The game has ended before it showed anything.");
            Socket socket = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
            try
            {
                socket.Connect(new UnixDomainSocketEndPoint(SocketPath));
                NetworkStream stream = new(socket, ownsSocket: true) { ReadTimeout = 60_000 };
                _answers = new StreamReader(stream);
                _questions = new StreamWriter(stream) { AutoFlush = true };
                return;
            }
            catch (SocketException)
            {
                socket.Dispose();
                if (waited.Elapsed.TotalSeconds > 60) throw new TourException("The game has not opened its window for a minute.");
                Thread.Sleep(50);
            }
        }
    }

    void Keep(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is null) return;
        lock (_log) _log.AppendLine(line.Data);
    }
}
