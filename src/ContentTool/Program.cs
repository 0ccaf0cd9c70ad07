/*
 * Runs one of three commands over the game's content and tells the caller the outcome by exit
 * code: 0 done, 1 faults in the content, 2 wrong usage. Build and check share one path through
 * ContentBuild.Run and differ in the flag passed to it; unused branches off before that and only
 * prints a list. Faults and usage go to the error stream, results to standard output.
 */
using System.Diagnostics;

namespace Kazro.ContentTool;

static class Program
{
    const string Usage = """
        usage: build [--content DIR] [--out DIR]   turns content/ into bundles
               check [--content DIR] [--out DIR]   only looks for faults; counts the rows of the tables, and names items without a source or a use
               unused                               what the game reads or can do and no content asks for; docs/unused.md says why
        """;

    static int Main(string[] arguments)
    {
        // A command followed by name and value pairs makes an odd count: "build --out x" is 3,
        // while "build --out" is 2 and gets the usage text.
        if (arguments.Length == 0 || arguments[0] is not ("build" or "check" or "unused") || arguments.Length % 2 == 0)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }
        // Above 0 rules out both -1, for an option not given, and the command itself at 0. Of an
        // option given twice, the first counts.
        string Option(string name, string standard) =>
            Array.IndexOf(arguments, name) is > 0 and var at ? arguments[at + 1] : standard;
        string root = FindRoot(), content = Option("--content", Path.Combine(root, "content")),
            target = Option("--out", Path.Combine(root, "artifacts", "content"));
        if (arguments[0] == "unused")
        {
            foreach (string line in Unused.Lines(Unused.List(SourceFile.All(content), Path.Combine(root, "src", "Client"))))
                Console.WriteLine(line);
            return 0;
        }
        long began = Stopwatch.GetTimestamp();
        bool writes = arguments[0] == "build";
        var build = new ContentBuild(content, target, Builders.All) { Code = Path.Combine(root, "src", "Client") };
        if (!build.Run(writes))
        {
            foreach (string fault in build.Faults)
                Console.Error.WriteLine($"{Path.GetRelativePath(Environment.CurrentDirectory, content)}/{fault}");
            Console.Error.WriteLine($"{build.Faults.Count} faults in the content");
            return 1;
        }
        // Reached only without faults; remarks leave the exit code at 0.
        if (!writes)
        {
            foreach ((string table, int rows) in build.Tables) Console.WriteLine($"{rows,6} rows in {table}");
            List<SourceFile> files = SourceFile.All(content);
            foreach (string remark in ItemWays.Remarks(files, Sheet.CellsOf(files), Path.Combine(root, "src")))
                Console.WriteLine(remark);
        }
        Console.WriteLine(
            $"content is right: {build.Built} parts built anew in {Stopwatch.GetElapsedTime(began).TotalSeconds:0.0} s");
        return 0;
    }

    // The tool runs from anywhere inside the repository.
    static string FindRoot()
    {
        for (DirectoryInfo? folder = new(Environment.CurrentDirectory); folder is not null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Kazro.slnx"))) return folder.FullName;
        // With no Kazro.slnx in any folder above, the default paths start from the current one.
        return Environment.CurrentDirectory;
    }
}
