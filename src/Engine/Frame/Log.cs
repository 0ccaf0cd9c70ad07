namespace Kazro.Engine;

/// <summary>All above information are errors: they fail every test and road that has not announced them.</summary>
public enum LogLevel { Information, Warning, Exception }

/// <summary>The engine's log: standard error and whoever listens. Any thread may write.</summary>
public static class Log
{
    const int SecretsKept = 8;
    /// <summary>Masking a shorter one would only garble the log.</summary>
    const int ShortestSecret = 6;

    static readonly Lock Gate = new();
    static readonly HashSet<(string Kind, string Name)> Missed = [];
    static string[] _secrets = [];

    /// <summary>Told of every line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Information(string text) => Write(LogLevel.Information, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Exception(string where, Exception e) => Write(LogLevel.Exception, $"{where}: {e}");

    /// <summary>
    /// Something that the content should have was asked for in vain; the game goes on without it. Told once a run.
    /// </summary>
    public static void Missing(string kind, string name)
    {
        bool isNew;
        lock (Gate) isNew = Missed.Add((kind, name));
        if (isNew) Warning($"missing {kind} {name}");
    }

    internal static void Forget()
    {
        lock (Gate) Missed.Clear();
    }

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
        char mark = level switch { LogLevel.Information => ' ', LogLevel.Warning => '!', _ => 'X' };
        lock (Gate) WriteOut($"{DateTime.Now:HH:mm:ss.fff} {mark} {text}");
        Written?.Invoke(level, text);
    }

    static void WriteOut(string line)
    {
        try { Console.Error.WriteLine(line); }
        catch (IOException) { }  // it may go into a file on a full disk: the game goes on without it
    }
}
