using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>
/// Whatever is pressed, and whatever the network does, nothing fails and there is a way back to the city.
/// For a long run: KAZRO_MONKEY="SEED PRESSES" ./test Monkey
/// </summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const int UsualSeed = 1, UsualPresses = 600, Outing = 120, MostRetreats = 400, OutingsAGame = 12;

    /// <summary>The server refuses what the monkey types for a name, and the game logs that.</summary>
    const string BadName = "\"RESULT\":-10201", BadGuildName = "\"RESULT\":-10271";

    /// <summary>Samples that show a level's screen in the city, where its buttons have no level to leave.</summary>
    static readonly string[] OutOfPlace = [Name_UI.UI_ClearanceLevelResult];

    /// <summary>By the path of what was pressed.</summary>
    readonly Dictionary<string, int> _pressed = [];
    /// <summary>Each with the way that first led to it.</summary>
    readonly Dictionary<string, string> _faults = [];

    [Theory, Logs("Request Error", "Login Error", "Socket [", "the answer is lost", "Service Unavailable", BadName, BadGuildName)]
    [InlineData("newcomer")]
    [InlineData("veteran")]
    public void A_monkey_breaks_nothing(string account)
    {
        (int seed, int presses) = Environment.GetEnvironmentVariable("KAZRO_MONKEY")?.Split(' ') is [var first, var second]
            ? (int.Parse(first), int.Parse(second)) : (UsualSeed, UsualPresses);
        Random random = new(seed);
        using MoodyLink link = new(seed);
        for (int left = presses / Outing; left > 0;) left -= Live(account, link, random, Math.Min(left, OutingsAGame));
        output.WriteLine($"seed {seed}: {presses} presses, on {_pressed.Count} different things");
        if (_faults.Count > 0) Assert.Fail($"seed {seed}:\n{string.Join('\n', _faults.Select(static fault => $"{fault.Key}\n    {fault.Value}"))}");
    }

    /// <summary>How many outings one run of the game has lasted: the monkey may end it.</summary>
    int Live(string account, MoodyLink link, Random random, int outings)
    {
        using RealGame game = new(account) { TimePasses = () => link.Holds };
        Monkey monkey = new(game, random, _pressed);
        string[] samples = [.. Gallery.Names.Where(static name => !OutOfPlace.Any(name.StartsWith))];
        for (int outing = 1; outing <= outings; outing++)
        {
            // By itself it would seldom get to what lies deep.
            if (account == "veteran" && random.Next(3) > 0) BeginAt(game, samples[random.Next(samples.Length)]);
            link.IsMoody = true;
            for (int i = 0; i < Outing && !GameLoop.IsQuitting; i++) Do(monkey.Press, monkey);
            link.IsMoody = false;
            for (int i = 0; i < MostRetreats && !GameLoop.IsQuitting && !monkey.IsHome; i++) Do(monkey.Retreat, monkey);
            if (!GameLoop.IsQuitting && !monkey.IsHome) Note($"no way back from {Place()}", $"{game.Explain("the city")}\n{monkey.Trail}");
            if (GameLoop.IsQuitting || !monkey.IsHome) return outing;
        }
        return outings;
    }

    /// <summary>A sample counts on an account that nobody has played with: where it fails now, that is no fault of the game.</summary>
    static void BeginAt(RealGame game, string sample)
    {
        const double MostSeconds = 30;
        double end = game.Platform.Seconds + MostSeconds;
        Gallery.Show(sample);
        game.Until(() => !Gallery.IsBusy || game.Platform.Seconds > end);
        Gallery.Stop();
        Errors.Take();
    }

    void Do(Action deed, Monkey monkey)
    {
        string place = Place();
        deed();
        foreach (string error in Errors.Take()) Note(error, $"in {place}, after {monkey.Trail}");
    }

    static string Place() => string.Join(' ', UIMgr.GetUIOpenedOrPrepareOpen());

    void Note(string fault, string way) => _faults.TryAdd(fault, way);
}
