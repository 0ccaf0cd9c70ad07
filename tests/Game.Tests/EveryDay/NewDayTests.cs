using System.Reflection;
using Kazro.Server;
using static Kazro.Game.Tests.EveryDay.Daily;

namespace Kazro.Game.Tests.EveryDay;

/// <summary>The day turns while the game runs: afterwards it is as after a new sign-in.</summary>
public sealed class NewDayTests : IDisposable
{
    readonly RealGame _game = new("veteran");

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(26)]
    public void Everything_is_as_after_a_new_sign_in(int days)
    {
        Handler[] deeds = [Clearance.ClaimSalary, GuildWork.TakeWage, GuildWork.TakeCoin];
        foreach (Handler deed in deeds) _game.OnServer(call => deed(call));
        _game.SignInAgain();
        _game.Days(days);
        _game.HearFromServer();
        _game.CloseAll();
        string[] shown = Shown();
        _game.SignInAgain();
        _game.CloseAll();
        Assert.Equal(string.Join('\n', Shown()), string.Join('\n', shown));
    }

    [Fact]
    public void What_the_guild_owes_for_yesterday_comes_by_mail()
    {
        const int GuildCoin = 505;
        int score = 0;
        _game.OnServer(call =>
        {
            score = Guilds.Mine(call).score;
            Tasks.Count(call, TaskGoal.FriendGift);
        });
        _game.Days(1);
        _game.HearFromServer();
        _game.OnServer(call =>
        {
            Assert.Contains(call.Player.Part<Mails.Mailbox>().list, mail => mail.itemlist.Exists(IsCoin));
            Assert.True(Guilds.Mine(call).score > score);
        });

        static bool IsCoin(Mails.MailItem item) => item.item_id == GuildCoin;
    }

    [Fact, Logs("Response error", "report :TCF")]
    public void A_claim_in_the_first_minutes_of_a_day_brings_that_day()
    {
        const int GiftReward = 504;
        _game.OnServer(static call => Tasks.Count(call, TaskGoal.FriendGift));
        _game.SignInAgain();
        _game.CloseAll();
        _game.Follow("目标/活跃度");
        _game.Platform.Utc = RealGame.Beginning.Date.AddDays(1).AddHours(5).AddSeconds(30);
        _game.Click("ClaimStep");
        _game.UntilToast("FloatText__newDay");
        _game.Settle();
        Assert.False(_game.Shows("ClaimStep"));
        Assert.Equal(10, _game.Mailed(GiftReward));
    }

    [Fact, Logs("Response error", "report :TCF", "batch has fail", "report :BHF")]
    public void An_errand_in_the_first_minutes_of_a_day_brings_that_day()
    {
        const int Delivery = 30091;
        _game.SignInAgain();
        _game.CloseAll();
        _game.Platform.Utc = RealGame.Beginning.Date.AddDays(1).AddHours(5).AddSeconds(30);
        BehaviourMgr stories = SceneSingleton<BehaviourMgr>.Get()!;
        stories.CreateDramaSelectorAgent("City/smith");
        _game.Until(() =>
        {
            _game.Press(Key.Enter);
            return stories.GetNowBTAgentCount() == 0;
        });
        _game.UntilToast("FloatText__newDay");
        _game.Until(static () => Daily.Steps.GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(Delivery))
            == (int)EnumTaskStepStatus.Processing);
    }

    [Fact]
    public void A_day_that_begins_on_the_way_from_the_login_to_the_city_is_there_too()
    {
        _game.Platform.Utc = RealGame.Beginning.Date.AddDays(1).AddHours(4);
        _game.Restart();
        Arrival.Begin();
        _game.Until(static () => Today().Length > 0, "yesterday's steps");
        string[] yesterday = Today();
        _game.Days(0.1);
        _game.Until(() => Arrival.IsOver, "the city", seconds: 600);
        _game.HearFromServer();
        Assert.Empty(Today().Intersect(yesterday));

        static string[] Today() => [.. Daily.Steps.GetLocalStepListOfTaskType(EnumTaskType.DailyActive, false, "")
            .Select(static step => step.AcquireId)];
    }

    [Fact]
    public void Who_signs_in_by_himself_is_not_led_there_again()
    {
        _game.Follow("目标/活跃度");
        _game.Days(1);
        _game.HearFromServer();
        _game.Seconds(3);
        _game.Click("CheckIn");
        _game.Claim("SignIn");
        _game.Press(Key.Escape);
        _game.UntilScreen(Name_UI.UI_Announce).closeMe();
        _game.Seconds(3);
        Assert.False(_game.IsOpen(Name_UI.UI_TaskEveryDay));
    }

    [Fact]
    public void A_new_day_covers_no_question_and_its_news_lead_nobody_on_who_still_presses()
    {
        _game.Press(Key.Escape);
        _game.UntilScreen(Name_UI.UI_PopConfirm);
        _game.Days(1);
        _game.HearFromServer();
        _game.Seconds(5);
        Assert.True(UIMgr.GetUI<UIBase>(Name_UI.UI_PopConfirm)!.IsUIContentShow());
        _game.Press(Key.Escape);
        _game.Until(() => _game.IsOpen(Name_UI.UI_TaskEveryDay));
        _game.PressAtOnce(Key.Escape, 0.1);
        _game.UntilScreen(Name_UI.UI_TaskEveryDay).closeMe();
        _game.Until(() => _game.IsOpen(Name_UI.UI_Announce));
        for (int i = 0; i < 8; i++) _game.PressAtOnce(Key.Enter, 0.2);
        Assert.Equal(Name_UI.UI_Announce, UIMgr.GetNowTopUINameInNotFrontMostLayer());
    }

    /// <summary>All red dots, and what the player has done in this day, week and month.</summary>
    static string[] Shown()
    {
        var nodes = (Dictionary<string, HintObject>)typeof(HintManager).GetField("_hintPool", (BindingFlags)~0)!
            .GetValue(Singleton<HintManager>.Get())!;
        return
        [
            // The map's chance encounters change by the minute.
            .. nodes.Where(static node => node.Value.CheckState() && !node.Key.StartsWith("clearance/map"))
                .Select(static node => node.Key).Order(),
            .. Singleton<GachaDataManager>.Get().Pool.Select(static pool => $"pool {pool.id} {pool.freeflag}"),
            $"signed in {Daily.Programmes.MonthCheckInInfo!.COUNT}",
            $"salary {Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.SalaryGot}",
        ];
    }
}
