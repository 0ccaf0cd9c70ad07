/*
 * Checks when an activity counts as open and which requests follow when a player enters one. The
 * first test sets the platform's clock and zone and asks ActivityManager directly. The second
 * plays the server: it lets the manager send a request, answers it by path, and reads the outcome
 * from the log, the signals or the next request.
 */
namespace Kazro.Client.Tests.Players;

public sealed class ActivityTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Begin();
    /// <summary>
    /// Field initialisers run from top to bottom, so the game has begun before the manager is
    /// fetched.
    /// </summary>
    readonly ActivityManager _activities = Singleton<ActivityManager>.Get();

    public void Dispose()
    {
        // The hint's list is static and would carry over into the next test.
        HintObject_Activity.RefreshActivityList([]);
        _game.Dispose();
    }

    // 2026-01-03 was a Saturday; the device's zone is nine hours ahead.
    [Theory, Logs("activity day of week error")]
    [InlineData("03 01:00:00", "0|0|0|0|0|0|1", "10:00:00-12:00:00", true)]
    [InlineData("03 03:00:00", "0|0|0|0|0|0|1", "10:00:00-12:00:00", true)]
    [InlineData("03 03:00:01", "0|0|0|0|0|0|1", "10:00:00-12:00:00", false)]
    [InlineData("03 16:00:00", "0|0|0|0|0|0|1", "00:00:00-23:59:59", false)]
    [InlineData("03 03:00:00", "", "23:00:00-13:00:00", false)]
    [InlineData("02 15:00:00", "", "-", true)]
    [InlineData("02 15:00:01", "", "-", false)]
    [InlineData("03 03:00:00", "1|1|1", "00:00:00-23:59:59", false)]
    [InlineData("05 03:00:00", "", "00:00:00-23:59:59", false)]
    public void Activities_are_open_on_their_days_in_their_hours(string utc, string week, string hours, bool open)
    {
        // Days and hours are judged in local time: 03:00 UTC on the 3rd is noon on Saturday, still
        // open at a closing time of 12:00:00, and 16:00 UTC is already Sunday, the first of the
        // week's flags. Three flags do not reach Saturday, so that activity stays closed.
        _game.Game.Platform.LocalZone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), "East", "East");
        _game.Game.Platform.Utc = DateTime.Parse("2026-01-" + utc, System.Globalization.CultureInfo.InvariantCulture,
            System.Globalization.DateTimeStyles.AdjustToUniversal | System.Globalization.DateTimeStyles.AssumeUniversal);
        // "-" splits into two empty strings, and such a window covers midnight alone: 15:00:00 UTC
        // is open, a second later is not.
        string[] window = hours.Split('-');
        // The first window starts after it ends and must not wrap past midnight, or it would open
        // the activity at 12:00:01. The start and end dates are UTC seconds, so the 5th lies
        // outside them.
        var activity = new ProtoData_Activity_ActivityData
        {
            week_n = week,
            daily_start_date1 = "05:00:00",
            daily_end_date1 = "04:00:00",
            daily_start_date2 = window[0],
            daily_end_date2 = window[1],
            start_date = (int)new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(),
            end_date = (int)new DateTimeOffset(2026, 1, 4, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(),
        };
        Assert.Equal(open, _activities.IsValidInCurrentTime(activity));
    }

    [Fact, Logs("Activity ")]
    public void The_entry_tells_what_kind_is_entered()
    {
        List<string> joined = PlayerGame.Hear<Signal_Activity__JoinTimeIncrease>();
        _activities.RequestActivity(4);
        _game.ExpectSilence();
        // The callback runs before the manager stores the list, so the lookup still finds nothing
        // there. Afterwards the later of the two rows with id 4 wins, with sort 9.
        _activities.RequestDataList(list => Assert.True(list.Length == 3 && _activities.GetActivityData(4) is null), null);
        _game.Answer("/activity/list", """{"ACTIVITY_LIST":[{"act_id":4,"type":1},{"act_id":5,"type":2},{"act_id":4,"type":3,"sort":9}]}""");
        Assert.Equal(9, _activities.GetActivityData(4)!.sort);

        _activities.RequestActivity(4);
        _game.Answer("/activity/participate", """{"ACTIVITY_DATA":{"type":3,"status":2}}""");
        Assert.Contains("Activity = 4 Ended.", _game.Game.LogText);
        _activities.RequestActivity(4);
        _game.Answer("/activity/participate", """{"ACTIVITY_DATA":{"type":6}}""");
        // Activity 5 is listed with type 2, so its entry goes to the world boss path instead of
        // the common one.
        _activities.RequestActivity(5);
        Assert.EndsWith("/5", _game.Answer("/room/worldboss/enterWorldBoss", """{"ACTIVITY_DATA":{"type":2,"status":2},"CT":false}""").Address);
        Assert.Contains("Activity = 5 Failed.", _game.Game.LogText);
        // Three entries have been answered by now, but only one counted as joined.
        Assert.Single(joined);
        _activities.RequestActivity(4);
        // Type 3 with status 1 leads on to two more requests, and the second is sent only after
        // the first is answered.
        _game.Answer("/activity/participate", """{"ACTIVITY_DATA":{"type":3,"status":1}}""");
        _game.Answer("/survival/participate", "{}");
        _game.Answer("/survival/begin", "{}");
    }
}
