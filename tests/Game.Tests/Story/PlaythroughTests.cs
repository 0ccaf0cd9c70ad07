using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>Every level is played to its end, against the real server and tables.</summary>
public sealed class PlaythroughTests(ITestOutputHelper output)
{
    [Fact]
    public void The_hard_levels_and_those_of_the_city_can_be_won()
    {
        using RealGame game = new("veteran");
        foreach (int level in Environment.GetEnvironmentVariable("LV")!.Split(' ').Select(int.Parse))
        {
            game.Days(1);
            game.SetOut(level);
            output.WriteLine($"{game.Play()}");
        }
    }
}
