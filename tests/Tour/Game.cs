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

/// <param name="Count">Of the touches that have ended.</param>
/// <param name="Path">Of what took the last one.</param>
sealed record Touched(int Count, string? Path);

/// <summary>How the game stands.</summary>
/// <param name="FrameMilliseconds">What a frame costs, as a mean of the last second.</param>
/// <param name="LongestMilliseconds">The slowest of them.</param>
/// <param name="IsStill">No screen opens, closes or fades.</param>
/// <param name="IsBusy">A seasoned account is on its way to the city, or a sample is being set up.</param>
sealed record State(
    int Frame, int Width, int Height, double FrameMilliseconds, double LongestMilliseconds, bool IsStill, bool IsBusy,
    string[] Screens, string World);

/// <summary>The real program in a data folder of its own. It is played with mouse and keys, and asked what it shows.</summary>
sealed class Game : IDisposable
{
    static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web);

    static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(10), LongestEnd = TimeSpan.FromMinutes(1);

    readonly string _folder = Directory.CreateTempSubdirectory("tour").FullName;
    readonly ProcessStartInfo _start;
    readonly StringBuilder _log = new();
    Process _process;
    StreamReader? _answers;
    StreamWriter? _questions;

    public Game(string program, string display, string? server, IEnumerable<string> arguments)
    {
        _start = Child.Of(program, arguments, _folder);
        _start.Environment["DISPLAY"] = display;
        _start.Environment["WAYLAND_DISPLAY"] = "";
        _start.Environment["XDG_DATA_HOME"] = Path.Combine(_folder, "data");
        _start.Environment["XDG_CACHE_HOME"] = Path.Combine(_folder, "cache");
        _start.Environment["XDG_CONFIG_HOME"] = Path.Combine(_folder, "config");
        _start.Environment["KAZRO_INSPECT"] = SocketPath;
        _start.Environment["KAZRO_SERVER"] = server;
        _process = Begin();
    }

    Process Begin()
    {
        Process process = new() { StartInfo = _start };
        process.OutputDataReceived += Keep;
        process.ErrorDataReceived += Keep;
        Begun = Stopwatch.GetTimestamp();
        process.Start();
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return process;
    }

    /// <summary>Ends the program as a player's desktop does, and starts it again with what it has saved.</summary>
    /// <param name="account">Instead it starts with nothing saved, as this seasoned account.</param>
    public void StartAgain(string? account = null)
    {
        if (!End()) throw new TourException("The game doesn't end.");
        if (account is not null)
        {
            _start.Environment["XDG_DATA_HOME"] =
                Directory.CreateDirectory(Path.Combine(_folder, Path.GetRandomFileName())).FullName;
            _start.ArgumentList.Add("--account");
            _start.ArgumentList.Add(account);
        }
        _process.Dispose();
        _answers?.Dispose();
        _answers = null;
        File.Delete(SocketPath);
        _process = Begin();
    }

    bool End()
    {
        using (Process kill = Process.Start("kill", ["-TERM", $"{_process.Id}"])) kill.WaitForExit();
        return _process.WaitForExit(LongestEnd);
    }

    string SocketPath => Path.Combine(_folder, "inspect");

    /// <summary>When the program was started last.</summary>
    public long Begun { get; private set; }

    public double Megabytes
    {
        get
        {
            _process.Refresh();
            return _process.WorkingSet64 / 1048576.0;
        }
    }

    public bool HasEnded => _process.HasExited;

    /// <summary>What the program has written so far.</summary>
    public string Log { get { lock (_log) return _log.ToString(); } }

    public State State() => Ask<State>("state");
    /// <summary>Milliseconds of the slowest frame from that one on.</summary>
    public double LongestSince(int frame) => Ask<double>($"longest {frame}");
    /// <summary>Unwatched, the game draws only now and then.</summary>
    public void Watch(bool watched) => Ask<bool>($"watch {watched}");
    /// <summary>The last frames lacked no picture and no character.</summary>
    public bool IsWhole() => Ask<bool>("whole");
    public Touched Touches() => Ask<Touched>("touches");
    /// <summary>
    /// Until the game has seen all that was done so far. It answers once a frame, the first time perhaps in one that had begun
    /// before.
    /// </summary>
    public void PassFrame()
    {
        Touches();
        Touches();
    }

    /// <summary>Where the trail or the guide leads, to the right and ahead; empty when it leads nowhere.</summary>
    public double[] Way() => Ask<double[]>("way");
    /// <summary>Holds these on its pad, which is plugged in by the first call, and lets go of all others.</summary>
    public void HoldPad(params string[] held) => Ask<string>("pad " + string.Join(' ', held));
    public void UnplugPad() => Ask<string>("unplug");
    public Seen[] Find(string nameOrText) => Ask<Seen[]>("find " + nameOrText);
    /// <summary>All that can be clicked now.</summary>
    public Seen[] Reachable() => Ask<Seen[]>("reachable");

    public string[] Samples() => Ask<string[]>("samples");
    public void ShowSample(string name) =>
        _ = Ask<string?>("sample " + name) ?? throw new TourException($"there is no sample {name}");
    public void ShowPreview(string players, string targets) =>
        _ = Ask<string?>($"preview {players} {targets}") ?? throw new TourException("the road doesn't begin with 'preview'");
    public void Spar(string[] words) => Ask<string>($"spar {string.Join(' ', words)}");
    public void Provoke(string skill, string metres) => Ask<string>($"provoke {skill} {metres}");
    public void BeginStrip(string file, int count, int every) => Ask<string>($"strip {count} {every} {file}");
    /// <summary>Has a model's pictures written, and says how many triangles it has.</summary>
    public string Portray(string model, string[] clips, string folder) =>
        Ask<string?>($"figure {model} {string.Join(',', clips)} {folder}")
        ?? throw new TourException("there is no such model or clip");
    public void View(string place, string angles) => Ask<string>($"view {place} {angles}");
    public bool IsAwaitingAttack() => Ask<bool>("awaiting");
    public bool IsFilming() => Ask<bool>("filming");
    public void Suffer(string mishap) => Ask<string>(mishap);
    /// <summary>Moves the clock of the server that the game has brought along.</summary>
    public void PassDays(string days) => Ask<string>("days " + days);

    public void Dispose()
    {
        _answers?.Dispose();
        if (!_process.HasExited && !End())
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
                if (waited.Elapsed > LongestStart)
                    throw new TourException($"The game has not opened its window for {LongestStart.TotalMinutes} minutes.");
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
