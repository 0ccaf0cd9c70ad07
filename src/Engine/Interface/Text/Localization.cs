using System.Text;

namespace Kazro.Engine;

/// <summary>Texts by key in the player's language.</summary>
public static class Localization
{
    static readonly Dictionary<string, string[]> Texts = [];
    static readonly List<string> Languages = [];
    static int _column;

    /// <summary>A column of the table, like "ja-jp".</summary>
    public static string Language
    {
        get;
        set { field = value; Changed(); }
    } = "ja-jp";

    /// <summary>Grows when texts or language change, so that labels read their keys anew.</summary>
    internal static int Version { get; private set; }

    /// <summary>Replaces the texts: a CSV whose first line names the languages, behind the column of keys.</summary>
    public static void Load(ReadOnlySpan<byte> csv)
    {
        Texts.Clear();
        Languages.Clear();
        List<string> line = [];
        string text = Encoding.UTF8.GetString(csv).TrimStart('\uFEFF');
        int at = 0;
        while (ReadLine(text, ref at, line))
        {
            if (line.Count == 0 || line[0].Length == 0 && line.Count == 1) continue;
            if (Languages.Count == 0) Languages.AddRange(line[1..]);
            else Texts[line[0]] = line[1..].ToArray();
        }
        Changed();
    }

    static void Changed()
    {
        _column = Math.Max(0, Languages.FindIndex(static name => name.Equals(Language, StringComparison.OrdinalIgnoreCase)));
        Version++;
        InterfaceMeasure.AllChanged();
    }

    /// <summary>The text, or the key itself when there is none.</summary>
    public static string Get(string key)
    {
        if (Texts.TryGetValue(key, out string[]? texts) && _column < texts.Length) return texts[_column];
        // Finished texts pass through here too; a key is one word with an underscore.
        if (Texts.Count > 0 && key.Contains('_') && key.All(static c => c == '_' || char.IsAsciiLetterOrDigit(c)))
            Log.Missing("text", key);
        return key;
    }

    /// <summary>One line of comma-separated cells; quoted ones may hold commas, line breaks and doubled quotes.</summary>
    static bool ReadLine(string text, ref int at, List<string> cells)
    {
        cells.Clear();
        if (at >= text.Length) return false;
        var cell = new StringBuilder();
        bool quoted = false;
        for (; at < text.Length; at++)
        {
            char c = text[at];
            if (quoted)
            {
                if (c != '"') cell.Append(c);
                else if (at + 1 < text.Length && text[at + 1] == '"') { cell.Append('"'); at++; }
                else quoted = false;
            }
            else if (c == '"') quoted = true;
            else if (c == ',') { cells.Add(cell.ToString()); cell.Clear(); }
            else if (c == '\n') { at++; break; }
            else if (c != '\r') cell.Append(c);
        }
        cells.Add(cell.ToString());
        return true;
    }
}
