namespace Kazro.Engine;

public enum LogLevel { Information, Warning, Exception }

/// <summary>The engine's log: standard error and whoever listens. Any thread may write.</summary>
public static class Log
{
    const int SecretsKept = 8;
    /// <summary>Masking a shorter one would only garble the log.</summary>
    const int ShortestSecret = 6;

    static readonly Lock Gate = new();
    static string[] _secrets = [];

    /// <summary>Told of every line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Information(string text) => Write(LogLevel.Information, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Exception(string where, Exception e) => Write(LogLevel.Exception, $"{where}: {e}");

    /// <summary>From now on a secret, such as a session's token, shows as *** in every line.</summary>
    public static void Hide(string secret)
    {
        if (secret.Length >= ShortestSecret && !_secrets.Contains(secret)) _secrets = [secret, .. _secrets.Take(SecretsKept - 1)];
    }

    /// <summary>The text as it may leave the program.</summary>
    public static string Mask(string text)
    {
        foreach (string secret in _secrets) text = text.Replace(secret, "***");
        return text;
    }

    static void Write(LogLevel level, string text)
    {
        text = Mask(text);
        lock (Gate)
            Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level switch { LogLevel.Information => ' ', LogLevel.Warning => '!', _ => 'X' }} {text}");
        Written?.Invoke(level, text);
    }
}
