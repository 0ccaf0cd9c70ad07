namespace Kazro.Server;

/// <summary>Periods after which counts begin anew, numbered as the shop and exchange tables have them.</summary>
public enum Period { Forever = 0, Day = 1, Week = 2, Month = 3 }

/// <summary>How often a player did something, by name and period: purchases, entries, gifts.</summary>
public sealed class Tally : IRecord
{
    static string IRecord.Name => "Tally";

    public Dictionary<string, int[]> counts = [];

    public int Get(World world, string name, Period period) =>
        counts.TryGetValue(name, out int[]? count) && count[0] == Number(world, period) ? count[1] : 0;

    public int Add(World world, string name, Period period, int number = 1)
    {
        int sum = Get(world, name, period) + number;
        counts[name] = [Number(world, period), sum];
        return sum;
    }

    public void Reset(string name) => counts.Remove(name);

    static DateTime Today(World world) => DateTime.UnixEpoch.AddDays(world.Day);

    static int Number(World world, Period period) => period switch
    {
        Period.Day => world.Day,
        Period.Week => (world.Day + 3) / 7,  // day 0 was a Thursday, weeks begin on Monday
        Period.Month => Today(world).Year * 12 + Today(world).Month,
        _ => 0,
    };

    /// <summary>When the counts of a period begin anew, in Unix milliseconds; 0 for never.</summary>
    public static long End(World world, Period period)
    {
        DateTime today = Today(world);
        return period switch
        {
            Period.Day => world.BeginOf(today.AddDays(1)),
            Period.Week => world.BeginOf(today.AddDays(7 - (world.Day + 3) % 7)),
            Period.Month => world.BeginOf(today.AddDays(1 - today.Day).AddMonths(1)),
            _ => 0,
        };
    }
}
