using System.Globalization;

namespace Kazro.Server;

/// <summary>Something to be given or paid, as tables write it: "id count star level".</summary>
public readonly record struct Reward(int Item, int Count, int Star = 1, int Level = 1, Item? Piece = null)
{
    public static List<Reward> Parse(string text) =>
        [.. TableText.Groups(text)
            .Select(group => new Reward(group[0], group.ElementAtOrDefault(1) is > 0 and int count ? count : 1,
                group.ElementAtOrDefault(2), group.ElementAtOrDefault(3))).Where(reward => reward.Item > 0)];
}

/// <summary>The compact texts of the tables: groups of numbers separated by blanks, with "|" between the groups.</summary>
static class TableText
{
    public static IEnumerable<int[]> Groups(string text) =>
        text.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(Numbers).Where(group => group.Length > 0);

    static int[] Numbers(string group) =>
        [.. group.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out int number) ? number : 0)];
}
