namespace Kazro.Client.Tests.Battles;

/// <summary>What makes all clients of a battle agree.</summary>
public sealed class OrderTests
{
    [Fact]
    public void A_map_gives_a_new_entry_the_slot_that_was_freed_last()
    {
        SlotMap<int, string> map = new() { [1] = "a", [2] = "b", [3] = "c", [4] = "d" };
        map.Remove(1);
        map.Remove(3);
        map[5] = "e";
        map[2] = "B";
        map[6] = "f";
        map[7] = "g";
        string walked = "";
        foreach (string value in map.Values) walked += value;
        Assert.Equal("fBedg", walked);
    }

    // The numbers are fixed for good: saved battles and other clients rely on them.
    [Theory]
    [InlineData(0, 7262, 8173, 7680), InlineData(42, 6681, 1409, 1255), InlineData(-42, 6681, 1409, 1255)]
    public void A_seed_always_gives_the_same_numbers(int seed, params int[] first)
    {
        SeededRandom random = new(seed);
        Assert.Equal(first, first.Select(_ => random.Next(0, 10000)));
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(random.Next(-3, 4), -3, 3));
    }
}
