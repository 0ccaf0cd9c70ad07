/*
 * Runs the benchmark groups named on the command line, or all of them when none is named, and sums
 * up the outcome in the exit code: 0 when all limits were kept, 1 when any was passed.
 */
namespace Kazro.Benchmarks;

/// <summary>Prints a line for each measured piece of work: name, ratio, limit, "ok" or "over".</summary>
static class Program
{
    static readonly (string Name, Action Run)[] Groups =
    [
        ("engine", static () => { EngineBenchmarks.Run(); ContentBenchmarks.Run(); DrawingBenchmarks.Run(); }),
        ("network", NetworkBenchmarks.Run),
        ("data", static () => { DataBenchmarks.Run(); PlayerBenchmarks.Run(); }),
        ("world", static () => { PhysicsBenchmarks.Run(); ModelBenchmarks.Run(); CityBenchmarks.Run(); }),
        ("interface", InterfaceBenchmarks.Run),
        ("battle", BattleBenchmarks.Run),
        ("lockstep", LockstepBenchmarks.Run),
        ("screens", ScreenBenchmarks.Run),
    ];

    static int Main(string[] names)
    {
        // Names are checked before anything runs, so a misspelt one costs no time and ends with 2.
        if (names.FirstOrDefault(name => !Groups.Any(group => group.Name == name)) is { } unknown)
        {
            Console.Error.WriteLine($"no group {unknown}; there are {string.Join(", ", Groups.Select(group => group.Name))}");
            return 2;
        }
        // Groups run in the order of the table, whatever the order of the names, and a repeated
        // name runs its group once.
        foreach ((string name, Action run) in Groups)
            if (names.Length == 0 || names.Contains(name)) run();
        return Ratio.AnyOver ? 1 : 0;
    }
}
