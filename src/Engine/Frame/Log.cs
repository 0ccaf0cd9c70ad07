namespace Kazro.Engine;

public enum LogLevel { Information, Warning, Exception }

/// <summary>The engine's log: standard error and whoever listens. Any thread may write.</summary>
public static class Log
{
    static readonly Lock Gate = new();

    /// <summary>Told of every line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Information(string text) => Write(LogLevel.Information, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Exception(string where, Exception e) => Write(LogLevel.Exception, $"{where}: {e}");

    static void Write(LogLevel level, string text)
    {
        lock (Gate) Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level switch { LogLevel.Information => ' ', LogLevel.Warning => '!', _ => 'X' }} {text}");
        Written?.Invoke(level, text);
    }
}
