/*
 * Climbs from the test binaries to the folder that holds Kazro.slnx.
 */
namespace Kazro.Tests;

/// <summary>The project's folder, in which the tests were built.</summary>
public static class Checkout
{
    public static readonly string Root = FindRoot();

    static string FindRoot()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "Kazro.slnx"))) folder = Path.GetDirectoryName(folder);
        // Above the file system's root GetDirectoryName gives null, which ends the climb.
        return folder ?? throw new DirectoryNotFoundException("Tests must stay in the project's folder.");
    }
}
