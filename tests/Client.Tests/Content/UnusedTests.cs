using System.Text.RegularExpressions;
using Kazro.ContentTool;
using Kazro.Tests;

namespace Kazro.Client.Tests;

public sealed partial class UnusedTests
{
    /// <summary>When this fails, something has found its place in the content, or lost it: say so in docs/unused.md.</summary>
    [Fact]
    public void The_list_of_what_no_content_uses_is_true()
    {
        string Folder(params string[] path) => Path.Combine([Checkout.Root, .. path]);
        IEnumerable<string> found = Unused.Lines(Unused.List(SourceFile.All(Folder("content")), Folder("src", "Client")));
        IEnumerable<string> told = Line().Matches(File.ReadAllText(Folder("docs", "unused.md")))
            .GroupBy(static line => line.Groups[1].Value, static line => line.Groups[2].Value)
            .Select(static group => $"{group.Key}: {string.Join(' ', group)}");
        Assert.Equal(Sorted(found), Sorted(told));

        static string[] Sorted(IEnumerable<string> lines) =>
            [.. lines.SelectMany(static line => line.Split(": ")[1].Split(' ', StringSplitOptions.RemoveEmptyEntries),
                static (line, name) => $"{line.Split(": ")[0]} {name}").Order(StringComparer.Ordinal)];
    }

    [GeneratedRegex(@"^\| ([\w ]+) \| `([^`]+)` \|", RegexOptions.Multiline)]
    private static partial Regex Line();
}
