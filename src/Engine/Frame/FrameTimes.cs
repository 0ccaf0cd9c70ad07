using System.Runtime;
using System.Runtime.InteropServices;
using System.Text;

namespace Kazro.Engine;

/// <summary>
/// Tells where frames go: with KAZRO_FRAMES set, each second the log gets the processor time of every phase and camera, and
/// each frame over the limit a line of its own. Processor time of this thread, since the clock on the wall also counts what
/// other programs do; on a quiet machine KAZRO_FRAMES=wall goes by that clock, and so shows what the thread waits for.
/// </summary>
static unsafe partial class FrameTimes
{
    const int WallTime = 1, ThreadTime = 3;
    /// <summary>Milliseconds from which a frame is told of alone, and a phase named in it.</summary>
    const double LongFrame = 25, LongPhase = 2;

    static readonly string? Way = Environment.GetEnvironmentVariable("KAZRO_FRAMES");

    public static readonly bool IsOn = OperatingSystem.IsLinux() && Way is { Length: > 0 };

    static readonly int TimeKind = Way is "wall" or "drawn" ? WallTime : ThreadTime;
    /// <summary>With KAZRO_FRAMES=drawn each phase lasts until its last pixel is there.</summary>
    static readonly bool WaitsForPixels = Way == "drawn";

    static readonly List<Phase> Phases = [];
    static readonly List<(string Name, double Milliseconds)> Parts = [];
    static readonly StringBuilder Text = new();
    static double _last, _told, _longest, _sum;
    static int _frames, _collections;
    static long _allocated, _calls, _figures;
    static double _compiled, _paused;

    /// <summary>Bending figures that cameras drew since the start.</summary>
    public static long Figures { get; set; }

    sealed class Phase(string name)
    {
        public readonly string Name = name;
        public double Sum, InFrame;
    }

    /// <summary>The wait for this frame's turn is no part of it.</summary>
    public static void BeginFrame() { if (IsOn) _last = Now(); }

    /// <summary>What ran since the last mark was this phase.</summary>
    public static void Mark(string phase)
    {
        if (!IsOn) return;
        if (WaitsForPixels && Gpu.Ready()) Gpu.Gl.Finish();
        double now = Now();
        Find(phase).InFrame += now - _last;
        _last = Now();
    }

    /// <summary>Where a piece of work begins that <see cref="EndPart"/> names.</summary>
    public static double BeginPart() => IsOn ? Now() : 0;

    /// <summary>A long frame's line names the work that a phase was long by: a picture, a shader.</summary>
    public static void EndPart(double began, string kind, object? name)
    {
        if (!IsOn) return;
        double took = Now() - began;
        if (took >= LongPhase) Parts.Add(($"{kind} {name}", took));
    }

    static Phase Find(string name)
    {
        foreach (Phase phase in Phases) if (phase.Name == name) return phase;
        var made = new Phase(name);
        Phases.Add(made);
        return made;
    }

    public static void EndFrame()
    {
        if (!IsOn) return;
        double frame = 0;
        foreach (Phase phase in Phases) frame += phase.InFrame;
        double compiled = JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds;
        double paused = GC.GetTotalPauseDuration().TotalMilliseconds;
        if (frame > LongFrame)
        {
            Tell($"frame {Clock.Frame} took {frame:0.0} ms, {compiled - _compiled:0.0} of them for compiling C#, "
                + $"{paused - _paused:0.0} for collecting:", static phase => phase.InFrame >= LongPhase
                ? phase.InFrame
                : 0);
            foreach ((string name, double milliseconds) in Parts) Log.Information($"    {milliseconds:0.0} {name}");
        }
        Parts.Clear();
        _compiled = compiled;
        _paused = paused;
        foreach (Phase phase in Phases)
        {
            phase.Sum += phase.InFrame;
            phase.InFrame = 0;
        }
        _frames++;
        _sum += frame;
        _longest = Math.Max(_longest, frame);
        if (Clock.RealTime - _told >= 1) TellAll();
    }

    static void TellAll()
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread(), calls = Gpu.Calls;
        int collections = GC.CollectionCount(0);
        Tell($"{_frames} frames, {_sum / _frames:0.00} ms each, longest {_longest:0.0}, "
            + $"{(allocated - _allocated) / _frames} bytes and "
            + $"{(calls - _calls) / _frames} calls a frame, {(Figures - _figures) / _frames} figures, "
                + $"{collections - _collections} collections:",
            static phase => phase.Sum / _frames);
        foreach (Phase phase in Phases) phase.Sum = 0;
        _frames = 0;
        _sum = 0;
        _longest = 0;
        _told = Clock.RealTime;
        _collections = collections;
        _calls = calls;
        _figures = Figures;
        _allocated = GC.GetAllocatedBytesForCurrentThread();
        Log.Information(MemoryUse.Tell());
    }

    static void Tell(string what, Func<Phase, double> time)
    {
        Text.Clear().Append(what);
        foreach (Phase phase in Phases)
            if (time(phase) is >= 0.02 and double milliseconds) Text.Append($" {phase.Name} {milliseconds:0.00}");
        Log.Information(Text.ToString());
    }

    static double Now()
    {
        (long Seconds, long Nanoseconds) time;
        return GetTime(TimeKind, &time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : 0;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, void* time);
}
