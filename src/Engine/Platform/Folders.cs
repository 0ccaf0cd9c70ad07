namespace Kazro.Engine;

/// <summary>Where the game keeps its files.</summary>
/// <param name="Data">Kept: settings, database, downloaded content.</param>
/// <param name="Cache">May be emptied at any time.</param>
/// <param name="Package">Read only: what came with the program.</param>
public sealed record Folders(string Data, string Cache, string Package)
{
    /// <summary>
    /// The user's own folders, made when missing. XDG_DATA_HOME and XDG_CACHE_HOME move them. Where they can't be made the game
    /// still begins, and says so in its window: see <see cref="DataFolder"/>.
    /// </summary>
    public static Folders OfUser(string name)
    {
        // .NET heeds the first of them on Linux alone.
        string data = Moved("XDG_DATA_HOME") ?? Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile,
            Environment.SpecialFolderOption.DoNotVerify);
        string cache;
        if (Moved("XDG_CACHE_HOME") is { } moved) cache = moved;
        else if (OperatingSystem.IsWindows()) cache = Path.Combine(data, "Cache");
        else if (OperatingSystem.IsMacOS()) cache = Path.Combine(home, "Library", "Caches");
        else cache = Path.Combine(home, ".cache");
        return new Folders(Make(Path.Combine(data, name)), Make(Path.Combine(cache, name)),
            Path.Combine(AppContext.BaseDirectory, "content"));
    }

    static string? Moved(string variable) =>
        Environment.GetEnvironmentVariable(variable) is { } folder && Path.IsPathRooted(folder) ? folder : null;

    static string Make(string folder)
    {
        try
        {
            string made = Directory.CreateDirectory(folder).FullName;
            // What the player has written and the key to his account are nobody else's business.
            const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
            if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(made) != OwnerOnly) File.SetUnixFileMode(made, OwnerOnly);
            return made;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{folder} can't be made: {e.Message}");
            return folder;
        }
    }
}
