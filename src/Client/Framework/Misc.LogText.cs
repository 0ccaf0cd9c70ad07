using System.Text;

namespace Kazro.Client.Framework;

public static partial class Misc
{
    /// <summary>A growing text that can be written to a file.</summary>
    public sealed class LogText
    {
        internal readonly StringBuilder _logText = new();

        public string Read() => _logText.ToString();
    }

    public static LogText CreateLogText() => new();

    public static void Record(LogText logText, string format, params object?[] text) =>
        logText._logText.AppendFormat(format, text);

    /// <summary>Replaces the file <paramref name="name"/> in a folder, the game's data folder unless given.</summary>
    public static void Print(LogText? logText, string name, string? path)
    {
        if (logText is null) return;
        path ??= GameLoop.Platform.Folders.Data;
        Directory.CreateDirectory(path);
        File.WriteAllText(Path.Combine(path, name), logText.Read());
    }
}
