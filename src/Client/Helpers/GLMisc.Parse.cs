using System.Globalization;

namespace Kazro.Client.Helpers;

public static partial class GLMisc
{
    /// <summary>The numbers of a text; what can't be read is 0, empty pieces are left out. Fills <paramref name="retArray"/> when given.</summary>
    public static List<int> ParseIntFromStr(string in_str, char in_splitChar, List<int>? retArray = null)
    {
        retArray ??= [];
        retArray.Clear();
        foreach (string part in in_str.Split(in_splitChar, StringSplitOptions.RemoveEmptyEntries))
            retArray.Add(int.TryParse(part, CultureInfo.InvariantCulture, out int number) ? number : 0);
        return retArray;
    }
}
