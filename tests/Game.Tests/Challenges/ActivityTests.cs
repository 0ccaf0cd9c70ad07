using Kazro.Game.Tests.EveryDay;
using Kazro.Server;
using static Kazro.Game.Tests.Modes;

namespace Kazro.Game.Tests;

public class ActivityTests
{
    static ProtoData_Activity_ActivityData Activity(int id) => Singleton<ActivityManager>.Get().GetActivityData(id)!;

    static T Ask<T>(RealGame game, string url, params object[] form) where T : Proto_Base, new()
    {
        T? answer = null;
        Singleton<GameOnlineManager>.Get().ApiRequest<T>(url, (body, _) => answer = body, form);
        game.Until(() => answer is not null);
        return answer!;
    }

    [Theory, InlineData(701, true), InlineData(702, true), InlineData(703, true), InlineData(704, false)]
    public void A_trial_is_played_from_the_hub_and_leads_back_to_it(int trial, bool wins)
    {
        using RealGame game = new("veteran");
        game.Begin(trial);
        if (wins) Aid(true);
        else game.Fall();
        game.Until(() => game.IsOpen(Name_UI.UI_LevelResult), "the result", 240);
        game.UntilResult();
        Assert.Equal(wins, Levels.Records.IsLevelPassed(trial));

        LevelSwitchMgr.QuitLevel(true);
        game.UntilCity();
        UI_Activity hub = game.UntilScreen<UI_Activity>(Name_UI.UI_Activity);
        game.Settle();
        Assert.Equal(Activity(trial).name, hub.uiScript_activityNowDetail_level.uiLabel_title.Text);
        Assert.Equal(1, Activity(trial).u_day_limit);
    }

    [Fact]
    public void Who_plays_for_years_still_finds_every_activity_open()
    {
        using RealGame game = new("veteran");
        game.Days(3650);
        game.SignInAgain();
        game.OpenPage(Season);
        ActivityManager activities = Singleton<ActivityManager>.Get();
        Assert.All(activities.ActivityDataList, row => Assert.True(activities.IsValidInCurrentTime(row), row.name));
    }

    [Fact]
    public void The_hub_shows_the_picture_of_what_was_chosen_last_in_whatever_order_they_come()
    {
        using RealGame game = new("veteran");
        game.UntilCity();
        game.Click("GoRaidBoss");
        UI_Activity hub = game.UntilScreen<UI_Activity>(Name_UI.UI_Activity);
        game.Settle();
        Assert.Contains("worldboss", hub.uiScript_activityNowIntro.uiTexture_iconBg.Texture!.Name);
    }

    [Fact]
    public void A_trial_with_all_its_stars_is_swept_as_often_as_it_may_be_entered()
    {
        const int Trial = 701, Gold = 12_000;
        using RealGame game = new("veteran");
        game.OpenPage(Trial);
        game.Click("Sweep");
        Assert.Equal(Localization.Get(Name_FloatText.StarNoEnough), game.Told());
        game.Click("Start");
        game.UntilLevel(Trial);
        game.Until(() => Foes().Count > 0);
        game.Win();
        LevelSwitchMgr.QuitLevel(true);
        game.UntilCity();
        int gold = game.Master.Gold;

        game.Click("Sweep");
        for (int press = 0; press < 2; press++)
        {
            game.Click("Window/Go");
            game.Seconds(3);
        }
        Assert.Equal(gold + 2 * Gold, game.Master.Gold);
        UI_Sweep sweep = game.UntilScreen<UI_Sweep>(Name_UI.UI_Sweep);
        Assert.Contains("]0[-]/3", sweep.uiLabel_count.Text);

        game.Days(1);
        game.HearFromServer();
        Assert.Contains("3/3", sweep.uiLabel_count.Text);
        game.Click("Window/Go");
        game.Seconds(3);
        Assert.Equal(gold + 3 * Gold, game.Master.Gold);
    }

    [Fact]
    public void Rank_hours_and_the_days_limit_close_an_activity_on_both_sides()
    {
        using RealGame game = new("newcomer");
        UI_Activity hub = game.OpenPage(702);
        Assert.True(hub.uiScript_activityNowIntro.uiObj_lock.Active);
        Assert.False(game.Shows("Start"));
        Assert.NotEqual(1, Participate(702));

        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => Participate(701) == 1));
        hub.closeMe();
        game.UntilNoScreen(Name_UI.UI_Activity);
        game.OpenPage(701);
        game.Click("Start");
        Assert.Equal(Localization.Get("Code_UI_FloatText__activityLimitDay"), game.Told());

        game.Server.Run(
            world => world.Tables.Rows<ServerData_Activity>().Find(row => row.act_id == 701)!.daily_start_date1 = "20:00:00");
        Assert.NotEqual(1, Ask<Proto_Level_enter>(game, Proto_Level_enter.GetUrl(701, 1)).RESULT);

        int Participate(int id) => Ask<Proto_Activity_Participate>(game, Proto_Activity_Participate.GetUrl(), id).RESULT;
    }

    [Fact]
    public void The_seasons_bonus_doubles_one_run_and_points_and_places_are_paid_by_mail()
    {
        using RealGame game = new("veteran");
        UI_Activity hub = game.OpenPage(Season);
        game.Click("BuyBonus");
        game.Click("Yes");
        game.Until(() => game.Shows("Bonus"));
        Assert.Contains("2000", game.Text("Worth"));

        game.Server.Run(world =>
        {
            Call call = new(world, game.Master.UserID);
            Seasons.Score(call, Season, 999_999);
            Seasons.Score(call, Season, 400);
        });
        Assert.Equal(2400, Points());
        Assert.Equal(1, game.Mails("累計ポイントの報酬"));
        Assert.Equal(0, game.Mails("シーズンの報酬"));

        game.Days(31);
        game.HearFromServer();
        Assert.Equal(ActivityType.Integral, hub.CurrentActivityType);  // with the new season
        game.SignInAgain();
        Assert.Equal(0, Points());
        Assert.Equal(1, game.Mails("シーズンの報酬"));
        Assert.Equal(ActivityType.Integral, game.OpenPage(Season).CurrentActivityType);

        int Points() => Ask<Proto_IntegralActivity__data>(game, Proto_IntegralActivity__data.GetUrl(), Season).DATA!.score;
    }
}
