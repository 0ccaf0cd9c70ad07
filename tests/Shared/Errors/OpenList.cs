/*
 * Reads the names from the table in docs/open.md once and excuses errors about them.
 */
using System.Text.RegularExpressions;

namespace Kazro.Tests;

/// <summary>What docs/open.md lists as not built yet: only that may be missing without failing a test or a road.</summary>
public static partial class OpenList
{
    /// <summary>
    /// Must stay above Names, since static fields are initialised in the order of the text.
    /// </summary>
    public static readonly string Root = FindRoot();

    /// <summary>
    /// A row that begins "| `ruri`" gives "ruri"; other lines give an empty group and are dropped.
    /// </summary>
    static readonly HashSet<string> Names =
        [.. File.ReadLines(Path.Combine(Root, "docs", "open.md")).Select(line => Listed().Match(line).Groups[1].Value).Where(name => name.Length > 0)];

    public static bool Has(string name) => Names.Contains(name);

    /// <summary>
    /// The last word is looked up: "missing picture ruri" asks for "ruri", and case counts.
    /// </summary>
    public static bool Excuses(string error) => error.StartsWith("missing ", StringComparison.Ordinal) && Has(error[(error.LastIndexOf(' ') + 1)..]);

    static string FindRoot()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "Kazro.slnx"))) folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("Tests must stay in the project's folder.");
    }

    [GeneratedRegex(@"^\| `([^`]+)`")]
    private static partial Regex Listed();
}
