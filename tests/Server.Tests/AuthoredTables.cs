/*
 * Fills the "server" folder of a test server from the repository's content: ready files are copied
 * without their extension, and CSV tables are encoded by the row class that their file name
 * selects.
 */
using Kazro.Tables;

namespace Kazro.Server.Tests;

/// <summary>The game's own tables, for a server that serves nothing else.</summary>
static class AuthoredTables
{
    /// <summary>As the content tool does it.</summary>
    public static void Write(string folder)
    {
        // Climbs from the test binaries until content/tables is found; above the root the path
        // becomes null and Path.Combine throws, so the search ends.
        string content = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(content, "content", "tables"))) content = Path.GetDirectoryName(content)!;
        string target = Directory.CreateDirectory(Path.Combine(folder, "server")).FullName;
        foreach (string file in Directory.GetFiles(Path.Combine(content, "content", "server")))
            File.Copy(file, Path.Combine(target, Path.GetFileNameWithoutExtension(file)));
        foreach (string file in Directory.GetFiles(Path.Combine(content, "content", "tables")))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            File.WriteAllBytes(Path.Combine(target, name),
                TableCsv.Read(TableCsv.RowClass(name)!, File.ReadAllText(file), file).Encode());
        }
    }
}
