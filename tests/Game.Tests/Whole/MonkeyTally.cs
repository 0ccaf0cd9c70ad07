using System.Text.RegularExpressions;

namespace Kazro.Game.Tests;

/// <summary>How often the monkey has pressed, and where.</summary>
sealed partial class MonkeyTally
{
    readonly Dictionary<string, int> _things = [], _screens = [], _places = [];

    public int Presses { get; private set; }

    public int TouchesOf(string path) => _things.GetValueOrDefault(KindOf(path));

    /// <param name="place">A kind of world, or a level.</param>
    /// <param name="path">Of what is touched; a key has none.</param>
    public void Count(string place, string? path)
    {
        Presses++;
        Add(_places, place);
        foreach (string screen in UIMgr.GetUIOpenedOrPrepareOpen()) Add(_screens, screen);
        if (path is not null) Add(_things, KindOf(path));
    }

    public override string ToString() =>
        $"{Presses} presses, on {_things.Count} different things\nplaces: {List(_places)}\nscreens: {List(_screens)}";

    /// <summary>
    /// The rows of a list are alike: each as a thing of its own, they would keep the monkey from the buttons around them.
    /// </summary>
    static string KindOf(string path) => RowNumber().Replace(path, "_");

    [GeneratedRegex(@"_\d+(\(\d+\))?(?=/|$)")]
    private static partial Regex RowNumber();

    static void Add(Dictionary<string, int> counts, string key) => counts[key] = counts.GetValueOrDefault(key) + 1;

    static string List(Dictionary<string, int> counts) =>
        string.Join(", ",
            counts.OrderByDescending(static count => count.Value).Select(static count => $"{count.Key} {count.Value}"));
}
