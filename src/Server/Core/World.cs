namespace Kazro.Server;

/// <summary>What all modules share.</summary>
public sealed class World : IDisposable
{
    const int DefaultDayHour = 5;

    public ServerOptions Options { get; }
    public Database Database { get; }
    public GameTables Tables { get; }
    public BattleServer Battles { get; }
    public Gate Gate { get; }
    public Pace Pace { get; } = new();

    /// <summary>
    /// What clients scramble the report of a won level with. It comes with the content; without one, reports stay unread.
    /// </summary>
    public string LevelReportKey { get; } = "";

    /// <summary>Where clients find pictures and pages.</summary>
    public string ContentAddress { get; set; } = "";

    public string ApiAddress { get; set; } = "";

    public World(ServerOptions options)
    {
        Options = options;
        Tables = new GameTables(options.ContentFolder, LogError);
        if (options.ContentFolder is { } content && Path.Combine(content, "server", nameof(LevelReportKey)) is var key
            && File.Exists(key))
        {
            LevelReportKey = File.ReadAllText(key);
        }
        Database = new Database(options.DataFolder, Tables, LogError);
        PartnerProcess.Clear(options.PartnerFolder);
        Battles = new BattleServer(this);
        Gate = new Gate(this);
        Battles.Start();
        Gate.Start();
    }

    public void Dispose()
    {
        Gate.Dispose();
        Battles.Dispose();
        Database.Dispose();
    }

    /// <summary>He plays on the installation that the server comes with.</summary>
    public bool IsOwner(int player) =>
        Options.Owner is { } installation && Database.Run(() => Database.FindAccount(installation)) == player;

    public DateTimeOffset Now => Options.Clock.GetUtcNow();
    public long Seconds => Now.ToUnixTimeSeconds();
    public long Milliseconds => Now.ToUnixTimeMilliseconds();

    /// <summary>Number of the game day, which begins at the configured hour of the local time.</summary>
    public int Day
    {
        get
        {
            DateTime local = TimeZoneInfo.ConvertTime(Now, Options.Clock.LocalTimeZone).DateTime;
            return (int)(local.AddHours(-DayHour) - DateTime.UnixEpoch).TotalDays;
        }
    }

    int DayHour => Tables.Config("GLOBAL_CONFIG_ALL_DAY_REFRESH_TIME", DefaultDayHour);

    /// <summary>When a game day begins, in Unix milliseconds.</summary>
    public long BeginOf(DateTime day) => MillisecondsOf(day.AddHours(DayHour));

    /// <summary>A time of the local clock, in Unix milliseconds.</summary>
    public long MillisecondsOf(DateTime time)
    {
        DateTime local = DateTime.SpecifyKind(time, DateTimeKind.Unspecified);
        return new DateTimeOffset(local, Options.Clock.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeMilliseconds();
    }

    public void Log(string line) => Options.Log("[server] " + line);
    public void LogError(string line) => Options.LogError("[server] " + line);
}
