using System.Globalization;

namespace Kazro.Client.Framework;

// Unix seconds are counted from the universal clock and shown with the zone's offset at that instant, so that daylight
// saving time doesn't shift them.
public static partial class Misc
{
    public static DateTime LocalDateTime() => Clock.LocalNow;

    /// <summary>1970-01-01 in universal time, as the local clock showed it.</summary>
    public static DateTime LocalDateTime197011() => Timestamp2DateTime(0);

    /// <summary>Unix seconds as a local date and time.</summary>
    public static DateTime Timestamp2DateTime(long timestamp) =>
        DateTime.SpecifyKind(TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(timestamp), GameLoop.Platform.Zone),
            DateTimeKind.Local);

    public static string Timestamp2FormattedString(long timestamp, string format) =>
        Timestamp2DateTime(timestamp).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Today at a time of day such as "05:00:00"; the smallest date when it can't be read.</summary>
    public static DateTime TimeString2DataTime(string time) =>
        DateTime.TryParse(LocalDateTime().ToString("yyyy/MM/dd ", CultureInfo.InvariantCulture) + time,
            CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime result)
            ? DateTime.SpecifyKind(result, DateTimeKind.Local) : DateTime.MinValue;

    public static string TimeString2FormartedString(string time, string format) =>
        TimeString2DataTime(time).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>A countdown in hours and minutes, a begun minute counted whole.</summary>
    public static string SecondsFormattedString(long seconds)
    {
        long minutes = (seconds + 59) / 60;
        return $"{minutes / 60:00}:{minutes % 60:00}";
    }

    /// <summary>The device's clock in Unix seconds.</summary>
    public static long GetTimestamp() => GetTimestamp(0);

    public static long GetTimestamp(long offset) =>
        (Clock.UtcNow - DateTime.UnixEpoch + TimeSpan.FromMilliseconds(offset)).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>The server's clock in Unix seconds.</summary>
    public static long GetServerTime_tsSec() => Singleton<GameOnlineManager>.Get().ApiServerTimeSec;

    /// <summary>The same seconds in milliseconds.</summary>
    public static long GetServerTime_tsMs() => Singleton<GameOnlineManager>.Get().ApiServerTimeMs;

    /// <summary>The server's clock as the local date and time.</summary>
    public static DateTime GetServerTime_dt() => Timestamp2DateTime(GetServerTime_tsSec());

    /// <summary>How many milliseconds a time in Unix milliseconds lies ahead of the device's clock.</summary>
    public static long GetTimeOffset(long ms) =>
        (DateTime.UnixEpoch.AddMilliseconds(ms) - Clock.UtcNow).Ticks / TimeSpan.TicksPerMillisecond;

    public static bool CheckTimeBetween(DateTime dt, DateTime time0, DateTime time1) => time0 <= dt && dt <= time1;

    public static bool CheckTimeBetween(DateTime dt, long startTimeStamp, long endTimeStamp) =>
        CheckTimeBetween(dt, Timestamp2DateTime(startTimeStamp), Timestamp2DateTime(endTimeStamp));

    public static bool CheckTimeSpanBetween(TimeSpan ts, TimeSpan time0, TimeSpan time1) => time0 <= ts && ts <= time1;
}
