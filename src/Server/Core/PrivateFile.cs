namespace Kazro.Server;

/// <summary>Files that hold accounts: no other user of the machine may read them.</summary>
static class PrivateFile
{
    /// <summary>Closes a file to others, and makes it empty when there is none.</summary>
    public static void Make(string path)
    {
        if (OperatingSystem.IsWindows()) return;  // a user's folders are his own there
        const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            // One that is there isn't opened: SQLite's locks on it would end with that.
            if (File.Exists(path)) File.SetUnixFileMode(path, OwnerOnly);
            else
            {
                new FileStream(path, new FileStreamOptions
                {
                    Mode = FileMode.CreateNew,
                    Access = FileAccess.Write,
                    UnixCreateMode = OwnerOnly,
                }).Dispose();
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A disk that knows no such rights, or a file that can't be written: whoever opens it will tell.
        }
    }
}
