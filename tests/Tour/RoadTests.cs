using Xunit;

namespace Kazro.Tour;

/// <summary>Every road, in the real program with its server and window. Those in folders are parts of others.</summary>
[Trait("Category", "Window")]
public class RoadTests
{
    /// <summary>A road mostly waits, and needs about half a processor.</summary>
    static readonly SemaphoreSlim Lanes = new(Math.Clamp(Environment.ProcessorCount * 3 / 2, 2, 12));

    /// <summary>The first case sets all of them going, each on a thread of its own: a road's programs end with that.</summary>
    static readonly Lazy<Dictionary<string, Task<string>>> Walks = new(static () => Tour.Roads.ToDictionary(static road => road,
        static road => Task.Factory.StartNew(() => Walk(road), TaskCreationOptions.LongRunning)));

    public static TheoryData<string> Roads => [.. Tour.Roads];

    [Theory, MemberData(nameof(Roads))]
    public async Task The_road_is_open(string road)
    {
        string failures = await Walks.Value[road];
        if (failures.Length > 0) Assert.Fail(failures);
    }

    static string Walk(string road)
    {
        Lanes.Wait();
        try { return new Tour([road, "1280x720"]) { IsSparing = true }.Run(); }
        finally { Lanes.Release(); }
    }
}
