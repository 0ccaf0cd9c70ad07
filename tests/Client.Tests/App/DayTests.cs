/*
 * Drives the day change and the stamina notice with clocks the tests set by hand.
 * CrossDayUpdateManager is handed Unix milliseconds, and its effect is read from the requests that
 * PlayerGame receives. The stamina test moves the platform's time instead and counts the notices.
 * Configuration and managers are shared statics, so each test works on its own PlayerGame and
 * disposes it afterwards.
 */
namespace Kazro.Client.Tests.App;

/// <summary>What happens by the clock: the refresh of a new day, and notices for a player who looks elsewhere.</summary>
public sealed class DayTests : IDisposable
{
    readonly PlayerGame _game = new PlayerGame().Begin();

    public void Dispose() => _game.Dispose();

    static void Configure(string name, int value) =>
        GlobalConfig.Refresh([new CSV_BusinessGlobalConf { enum_name = name, mvalue = value }]);
    static long Ms(DateTime time) => new DateTimeOffset(time).ToUnixTimeMilliseconds();

    /// <summary>
    /// Both cases land exactly on 5:00: 4:58 plus 2 minutes, and 5:10 plus 1430 minutes, which is
    /// 5:00 of the next day.
    /// </summary>
    [Theory]
    [InlineData(4, 58, 2)]
    [InlineData(5, 10, 23 * 60 + 50)]
    public void A_new_day_refreshes_the_city_once(int hour, int minute, int minutesToNewDay)
    {
        Configure(GlobalConfigKey.GLOBAL_CONFIG_ALL_DAY_REFRESH_TIME, 5);
        DateTime now = new(2026, 3, 1, hour, minute, 0, DateTimeKind.Utc);
        _game.Game.Platform.Utc = now;
        CrossDayUpdateManager days = Singleton<CrossDayUpdateManager>.Get();

        days.UpdateTime(Ms(now));
        days.UpdateTime(Ms(now.AddMinutes(minutesToNewDay)));
        // Reaching the hour has sent nothing so far, and a Level must hold the refresh back. The
        // same time given again in the City then releases a single request.
        _game.World = WorldType.Level;
        days.UpdateTime(Ms(now.AddMinutes(minutesToNewDay + 4)));
        _game.ExpectSilence();
        _game.World = WorldType.City;
        days.UpdateTime(Ms(now.AddMinutes(minutesToNewDay + 4)));
        _game.Next("/");
        _game.ExpectSilence();
    }

    [Fact]
    public void A_clock_that_was_ahead_keeps_no_new_day_away()
    {
        DateTime now = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        _game.Game.Platform.Utc = now.AddDays(400);
        CrossDayUpdateManager days = Singleton<CrossDayUpdateManager>.Get();
        days.UpdateTime(Ms(now.AddDays(400)));
        _game.ExpectSilence();
        // The time falls back 400 days, so a day remembered from the first call must not block
        // this refresh.
        days.UpdateTime(Ms(now));
        _game.Next("/");
    }

    [Fact]
    public void A_player_who_looks_elsewhere_is_told_once_that_the_stamina_is_full()
    {
        Configure(GlobalConfigKey.GLOBAL_CONFIG_STAMINA_RESTORE_TIME, 360);
        Singleton<StateManager>.Get().PushState<InGameState>();
        HeadlessPlatform platform = _game.Game.Platform;
        _ = new SceneObject("notices").AddComponent<PushNotificationMgr>();
        long now = Ms(platform.Utc) / 1000;
        // Two points are missing: the first comes after 30 seconds, the second 360 later, so
        // stamina is full at 390. The checks at 380 and 410 seconds lie on either side.
        _game.Answer("/buddy/checkstamina",
            $$$"""{"CURRENT_TIME":{{{now * 1000}}},"STAMINA_DATA":{"curStamina":98,"maxStamina":100,"nextTime":{{{now + 30}}}}}""");

        // Losing focus three times must not queue three notices.
        for (int look = 0; look < 3; look++)
        {
            GameLoop.ReportFocus(false);
            _game.Game.Frames(2);
        }
        platform.Utc = platform.Utc.AddSeconds(380);
        _game.Game.Frames();
        Assert.Empty(platform.Notices);
        platform.Utc = platform.Utc.AddSeconds(30);
        _game.Game.Frames(2);
        Assert.Single(platform.Notices);
    }
}
