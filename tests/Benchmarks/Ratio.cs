using System.Diagnostics;

namespace Kazro.Benchmarks;

/// <summary>Holds a piece of work against a bare loop that does the same, in the same run.</summary>
static class Ratio
{
    const int Rounds = 600;

    public static void Report(string name, double limit, Action measured, Action bare, Action? clear = null)
    {
        // The two take turns, and the best of each counts: what else the machine does hits both alike.
        double best = double.MaxValue, bareBest = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            bareBest = Math.Min(bareBest, Time(bare));
            clear?.Invoke();
            best = Math.Min(best, Time(measured));
            clear?.Invoke();
        }
        double ratio = best / bareBest;
        Console.WriteLine(FormattableString.Invariant($"{name} {ratio:0.00} {limit} {(ratio <= limit ? "ok" : "over")} ({best:0.000} ms, bare {bareBest:0.000} ms)"));
    }

    static double Time(Action action)
    {
        GC.Collect();
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
