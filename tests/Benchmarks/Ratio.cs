using System.Diagnostics;

namespace Kazro.Benchmarks;

/// <summary>Holds a piece of work against a bare loop that does the same, in the same run.</summary>
static class Ratio
{
    const int FewestRounds = 15;
    /// <summary>Long enough for the runtime to have compiled the work for good.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>True once any piece of work was slower than its limit.</summary>
    public static bool AnyOver { get; private set; }

    /// <summary>Prints name, ratio and limit, and whether the ratio keeps it.</summary>
    public static void Report(string name, double limit, Action measured, Action bare, Action? clear = null)
    {
        // The two take turns, and the best of each counts: what else the machine does hits both alike.
        double best = double.MaxValue, bareBest = double.MaxValue;
        long began = Stopwatch.GetTimestamp();
        for (int i = 0; i < FewestRounds || Stopwatch.GetElapsedTime(began) < Patience; i++)
        {
            bareBest = Math.Min(bareBest, Time(bare));
            clear?.Invoke();
            best = Math.Min(best, Time(measured));
            clear?.Invoke();
        }
        Print(name, best / bareBest, limit);
    }

    /// <summary>
    /// Prints the shortest time of the work in milliseconds; with a <paramref name="scale"/>, in another unit or of a part of it.
    /// </summary>
    public static void ReportTime(string name, double limit, Action measured, double scale = 1) =>
        Print(name, BestTime(measured) * scale, limit);

    /// <summary>Milliseconds.</summary>
    public static double BestTime(Action measured)
    {
        double best = double.MaxValue;
        long began = Stopwatch.GetTimestamp();
        for (int i = 0; i < FewestRounds || Stopwatch.GetElapsedTime(began) < Patience; i++)
            best = Math.Min(best, Time(measured));
        return best;
    }

    /// <summary>Counts the bytes that the work allocates once it has settled: more than none is over.</summary>
    public static void ReportAllocation(string name, Action measured)
    {
        for (int i = 0; i < FewestRounds; i++) measured();
        long before = GC.GetAllocatedBytesForCurrentThread();
        measured();
        Print(name, GC.GetAllocatedBytesForCurrentThread() - before, 0);
    }

    public static void Print(string name, double ratio, double limit)
    {
        AnyOver |= ratio > limit;
        Console.WriteLine(
            FormattableString.Invariant($"{name,-26} {ratio,8:0.00} {limit,6:0.##} {(ratio <= limit ? "ok" : "over")}"));
    }

    static double Time(Action action)
    {
        GC.Collect();
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
