namespace Kazro.Engine;

/// <summary>Where the game keeps its files.</summary>
/// <param name="Data">Kept: settings, database, downloaded content.</param>
/// <param name="Cache">May be emptied at any time.</param>
/// <param name="Package">Read only: what came with the program.</param>
public sealed record Folders(string Data, string Cache, string Package)
{
    /// <summary>The user's own folders, made when missing. XDG_DATA_HOME and XDG_CACHE_HOME move them.</summary>
    public static Folders OfUser(string name)
    {
        string data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        string? moved = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
        string cache = Path.IsPathRooted(moved) ? moved
            : OperatingSystem.IsWindows() ? Path.Combine(data, "Cache")
            : OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches")
            : Path.Combine(home, ".cache");
        return new Folders(
            Directory.CreateDirectory(Path.Combine(data, name)).FullName,
            Directory.CreateDirectory(Path.Combine(cache, name)).FullName,
            AppContext.BaseDirectory);
    }
}
