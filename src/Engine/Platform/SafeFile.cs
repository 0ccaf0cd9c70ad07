namespace Kazro.Engine;

/// <summary>
/// Replaces a file in one step: whoever reads it finds the old content or the new, also after a crash or a full disk.
/// </summary>
public static class SafeFile
{
    const UnixFileMode ReadByOthers = UnixFileMode.GroupRead | UnixFileMode.OtherRead;

    /// <param name="isPrivate">No other user of the machine may read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool isPrivate = false)
    {
        FileStreamOptions options = new() { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        string fresh = $"{path}.{Environment.ProcessId}.new";
        try
        {
            using (FileStream file = new(fresh, options))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    /// <summary>On Windows, a user's folders are his own.</summary>
    public static bool IsPrivate(string path) => OperatingSystem.IsWindows() || (File.GetUnixFileMode(path) & ReadByOthers) == 0;
}
