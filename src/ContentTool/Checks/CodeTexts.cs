using System.Text.RegularExpressions;

namespace Kazro.ContentTool;

/// <summary>Finds the keys of texts that the game's code names and the content lacks.</summary>
static partial class CodeTexts
{
    /// <param name="content">Faults name their files from here, as all do.</param>
    /// <param name="isOther">Whether something else bears that name: a screen, a clip, a sprite.</param>
    public static IEnumerable<string> Faults(string code, string content, IEnumerable<string> texts, Func<string, bool> isOther)
    {
        SortedSet<string> keys = new(texts, StringComparer.Ordinal);
        foreach (SourceFile file in SourceFile.All(code)
            .Where(static file => file.Path.EndsWith(".cs", StringComparison.Ordinal)))
        {
            // The names of screens and rows look like keys.
            if (file.Name is "Name_UI" or "Name_UIComponent") continue;
            string[] lines = file.ReadText().Split('\n');
            for (int i = 0; i < lines.Length; i++)
                foreach (string key in Key().Matches(lines[i]).Select(static match => match.Groups[1].Value))
                    // One that the code continues with a number or a word need only begin some key.
                    if (keys.GetViewBetween(key, key + char.MaxValue).Min is not { } first
                        || first != key && IsWhole(lines[i], key))
                    {
                        if (!isOther(key))
                        {
                            yield return new ContentFault(Path.GetRelativePath(content, file.FullPath), i + 1,
                                $"there is no text {key}").Message;
                        }
                    }
        }
    }

    static bool IsWhole(string line, string key) => line.Contains($"Get(\"{key}\")", StringComparison.Ordinal);

    [GeneratedRegex("""(?:(?<=Localization\.Get\(\$?)"|"(?=Code_|FloatText_|UI_\w+_|UIComponent_\w+__))([A-Za-z]\w*_\w*)["{]""")]
    private static partial Regex Key();
}
