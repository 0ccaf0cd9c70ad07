using System.Globalization;

namespace Kazro.Client.Helpers;

// The compact texts of tables: entries between "|", their fields between blanks. What can't be read is 0, an entry with
// another number of fields an empty record.
public static partial class GLMisc
{
    /// <summary>The numbers of a text; empty pieces are left out. Fills <paramref name="retArray"/> when given.</summary>
    public static List<int> ParseIntFromStr(string? in_str, char in_splitChar, List<int>? retArray = null)
    {
        retArray ??= [];
        retArray.Clear();
        foreach (string part in (in_str ?? "").Split(in_splitChar, StringSplitOptions.RemoveEmptyEntries))
            retArray.Add(ToInt(part));
        return retArray;
    }

    /// <summary>The three texts of an entry, or none.</summary>
    public static string[]? ParseStr3FromStr(string? in_str) => Fields(in_str, ' ', 3);

    public static VecIntIntStr ParseVecIISFromStr(string? in_str) =>
        Fields(in_str, ' ', 3) is [var x, var y, var z] ? new VecIntIntStr(ToInt(x), ToInt(y), z) : VecIntIntStr.zero;

    public static VecInt3 ParseVec3FromStr(string? in_str, char in_splitChar = ' ') =>
        Fields(in_str, in_splitChar, 3) is [var x, var y, var z] ? new VecInt3(ToInt(x), ToInt(y), ToInt(z)) : VecInt3.zero;

    public static VecInt2 ParseVec2FromStr(string? in_str) =>
        Fields(in_str, ' ', 2) is [var x, var y] ? new VecInt2(ToInt(x), ToInt(y)) : VecInt2.zero;

    /// <summary>An entry that isn't three texts is none.</summary>
    public static List<string[]?> ParseMultiStr3FromStr(string? in_str) =>
        string.IsNullOrEmpty(in_str) ? [] : [.. in_str.Split('|').Select(ParseStr3FromStr)];

    public static List<VecInt3> ParseMultiVec3FromStr(string? in_str, char in_splitChar = ' ') =>
        [.. (in_str ?? "").Split('|').Select(entry => ParseVec3FromStr(entry, in_splitChar))];

    public static List<VecInt2> ParseMultiVec2FromStr(string? in_str) => [.. (in_str ?? "").Split('|').Select(ParseVec2FromStr)];

    public static List<List<int>> ParseMultiIntFromStr(string? in_str) =>
        [.. (in_str ?? "").Split('|').Select(entry => ParseIntFromStr(entry, ' '))];

    /// <summary>Adds to each reward of a list what kind of reward it is.</summary>
    public static List<List<int>>? ParseRewardsType(List<List<int>>? in_rewards, LevelRewardType e_type)
    {
        foreach (List<int>? reward in in_rewards ?? []) reward?.Add((int)e_type);
        return in_rewards;
    }

    /// <summary>The third number of the entry that begins with the two given; 0 without one.</summary>
    public static int GetVec3ZInStr(string in_ori, int in_x, int in_y) => FindZ(in_ori, in_x, field => ToInt(field) == in_y);

    public static int GetVec3ZInStr(string in_ori, int in_x, string in_y) => FindZ(in_ori, in_x, field => field == in_y);

    /// <summary>Replaces that third number.</summary>
    public static string ChangeVec3InStr(string in_ori, int in_x, int in_y, int in_newZ) =>
        ReplaceEntry(in_ori, $"{in_x} {in_y} {GetVec3ZInStr(in_ori, in_x, in_y)}", $"{in_x} {in_y} {in_newZ}") ?? in_ori;

    /// <summary>Adds to that third number, or appends an entry with it.</summary>
    public static string AddVec3InStr(string in_ori, int in_x, int in_y, int in_newZ) =>
        AddVec3InStr(in_ori, in_x, $"{in_y}", GetVec3ZInStr(in_ori, in_x, in_y), in_newZ);

    public static string AddVec3InStr(string in_ori, int in_x, string in_y, int in_newZ) =>
        AddVec3InStr(in_ori, in_x, in_y, GetVec3ZInStr(in_ori, in_x, in_y), in_newZ);

    static string AddVec3InStr(string ori, int x, string y, int z, int newZ)
    {
        string changed = $"{x} {y} {z + newZ}";
        return ReplaceEntry(ori, $"{x} {y} {z}", changed) ?? ori + "|" + changed;
    }

    // Whole entries only: "1 2 3" also ends "11 2 3".
    static string? ReplaceEntry(string ori, string old, string changed)
    {
        string[] entries = ori.Split('|');
        return entries.Contains(old) ? string.Join('|', entries.Select(entry => entry == old ? changed : entry)) : null;
    }

    static int FindZ(string ori, int x, Func<string, bool> isY)
    {
        foreach (string[]? entry in ParseMultiStr3FromStr(ori))
            if (entry is not null && ToInt(entry[0]) == x && isY(entry[1])) return ToInt(entry[2]);
        return 0;
    }

    static string[]? Fields(string? text, char separator, int count)
    {
        if (string.IsNullOrEmpty(text)) return null;
        string[] fields = text.Split(separator);
        return fields.Length == count ? fields : null;
    }

    /// <summary>The number that a text says, 0 for any other text.</summary>
    public static int ToInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}

/// <summary>Why a level gives a reward.</summary>
public enum LevelRewardType { Common, Vip, Extra, Act }
