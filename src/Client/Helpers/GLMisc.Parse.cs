using System.Globalization;

namespace Kazro.Client.Helpers;

public static partial class GLMisc
{
    /// <summary>The numbers of a text; what can't be read is 0, empty pieces are left out. Fills <paramref name="retArray"/> when given.</summary>
    public static List<int> ParseIntFromStr(string in_str, char in_splitChar, List<int>? retArray = null)
    {
        retArray ??= [];
        retArray.Clear();
        foreach (string part in in_str.Split(in_splitChar, StringSplitOptions.RemoveEmptyEntries)) retArray.Add(ToInt(part));
        return retArray;
    }

    /// <summary>The pairs of a text such as "1001 2|1002 1"; what is no pair is 0 0.</summary>
    public static List<VecInt2> ParseMultiVec2FromStr(string in_str) => [.. in_str.Split('|').Select(entry =>
        entry.Split(' ') is [var x, var y] ? new VecInt2(ToInt(x), ToInt(y)) : VecInt2.zero)];

    /// <summary>The triples of a text; what is no triple is 0 0 0.</summary>
    public static List<VecInt3> ParseMultiVec3FromStr(string in_str, char in_splitChar) => [.. in_str.Split('|').Select(entry =>
        entry.Split(in_splitChar) is [var x, var y, var z] ? new VecInt3(ToInt(x), ToInt(y), ToInt(z)) : VecInt3.zero)];

    static int ToInt(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
