namespace Kazro.Engine;

/// <summary>The data folder belongs to one running game at a time: two would write over each other's progress.</summary>
public static class DataFolder
{
    /// <summary>A disk with less room is as good as full.</summary>
    const int LeastRoom = 1 << 20;

    /// <summary>Whatever a system calls a file that another program has claimed.</summary>
    static readonly int[] InUse = [11, 35, unchecked((int)0x80070020)];

    static readonly byte[] Part = new byte[1 << 14];
    static FileStream? _claim;

    /// <summary>Another game holds the folder.</summary>
    public static bool IsTaken { get; private set; }

    /// <summary>
    /// Claims the folder until the program ends. Says what keeps the game from writing there; none when it can.
    /// </summary>
    public static string? Claim(Folders folders)
    {
        string path = Path.Combine(folders.Data, "running");
        try
        {
            Directory.CreateDirectory(folders.Data);
            if (_claim?.Name != path)
            {
                _claim?.Dispose();
                _claim = null;
                _claim = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
            }
            _claim.Position = 0;
            for (int written = 0; written < LeastRoom; written += Part.Length) _claim.Write(Part);
            _claim.SetLength(0);
            IsTaken = false;
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            IsTaken = InUse.Contains(e.HResult);
            return e.Message;
        }
    }
}
