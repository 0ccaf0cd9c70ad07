namespace Kazro.Engine;

/// <summary>
/// Replaces a file in one step: whoever reads it finds the old content or the new, also after a crash or a full disk.
/// </summary>
public static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string fresh = $"{path}.{Environment.ProcessId}.new";
        try
        {
            using (FileStream file = new(fresh, FileMode.Create, FileAccess.Write))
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
}
