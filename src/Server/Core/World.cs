namespace Kazro.Server;

/// <summary>What all modules share.</summary>
public sealed class World(ServerOptions options) : IDisposable
{
    public ServerOptions Options => options;
    public Database Database { get; } = new(options.DataFolder);
    public GameTables Tables { get; } = new(options.ContentFolder, options.Log);

    public DateTimeOffset Now => options.Clock.GetUtcNow();
    public long Seconds => Now.ToUnixTimeSeconds();
    public long Milliseconds => Now.ToUnixTimeMilliseconds();

    /// <summary>Number of the game day, which begins at the configured hour of the local time.</summary>
    public int Day
    {
        get
        {
            DateTime local = TimeZoneInfo.ConvertTime(Now, options.Clock.LocalTimeZone).DateTime;
            return (int)(local.AddHours(-Tables.Config("GLOBAL_CONFIG_ALL_DAY_REFRESH_TIME")) - DateTime.UnixEpoch).TotalDays;
        }
    }

    public void Log(string line) => options.Log("[server] " + line);

    public void Dispose() => Database.Dispose();
}
