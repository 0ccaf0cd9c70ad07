using Kazro.Server;
using static Kazro.Game.Tests.EveryDay.Daily;
using Served = Kazro.Server.Programmes;

namespace Kazro.Game.Tests.EveryDay;

public sealed class ProgrammeTests : IDisposable
{
    const int Gems = 1, Crystals = 5;

    readonly RealGame _game = new("veteran");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Through_35_days_every_reset_comes_once_and_the_pass_is_finished()
    {
        const int AnewOn = 12, PageOpenOn = 2, WeekCardDays = 7, LimitedDays = 7;
        int[] skipped = [4, 5, 19, 30];
        int played = 0, checkIns = 1;
        for (int day = 1; day <= 35; day++)
        {
            if (day == PageOpenOn) _game.Follow("目标/限时签到/1");
            _game.Days(1);
            if (RealGame.Beginning.AddDays(day).Day == 1) checkIns = 0;
            if (skipped.Contains(day)) continue;
            played++;
            // Before the client knows of the day.
            DoTheDaysWork();
            if (day == AnewOn) _game.SignInAgain();
            else _game.HearFromServer();
            if (day == PageOpenOn) Assert.True(_game.Shows("SignLimited"));
            _game.CloseAll();

            Assert.Equal((day, played + 1, 0, checkIns),
                (day, Daily.Programmes.NowDay, Daily.Programmes.NowActiveScore, Daily.Programmes.MonthCheckInInfo!.COUNT));
            Assert.Equal((day, true, true, false, played <= LimitedDays, day < WeekCardDays),
                (day, Dot("everyday/MonthCheckIn"), Dot("everyday/active/task"), Dot("everyday/active/reward"),
                    CanSign(1), Dot("everyday2/WeekCard")));

            _game.Follow("目标/签到");
            _game.Claim("SignIn");
            checkIns++;
            if (played <= LimitedDays)
            {
                _game.Click("LimitedSign");
                _game.Claim("SignLimited");
            }
            else Assert.DoesNotContain("旅立ちの七日間", ScreenSearch.Reachable().Select(static seen => seen.Text));
            _game.Click("Active");
            while (Dot("everyday/active/task")) _game.Claim("ClaimStep");
            Assert.True(Daily.Programmes.NowActiveScore == 100 && Dot("everyday/active/reward"));
            for (int chest = 0; chest < UI_TaskEveryDay_pageActive.NUMBER_REWARD; chest++)
            {
                _game.Click($"Chest{chest}");
                _game.Claim("Do");
            }
            _game.CloseAll();
            if (day < WeekCardDays)
            {
                _game.Click("GoCards");
                _game.Click("WeekCard");
                _game.Claim("ClaimCard");
                _game.CloseAll();
            }
            Assert.DoesNotContain((string[])["everyday/MonthCheckIn", "everyday/active", "everyday2/WeekCard",
                "everyday/bussinessTask/reward"], Dot);
            _game.Refuses(Served.SignIn);
            _game.Refuses(Served.SignInLimited, 1);
            _game.Refuses(Served.ClaimDaily, 100);
            _game.Refuses(Cards.ClaimWeek);
        }

        Assert.False(Dot("everyday/7day/reward"));
        _game.Follow("目标/活跃度/赛季任务");
        _game.Click("Upgrade");
        _game.Click("Upgrade1");
        _game.Claim("ClaimAll");
        Assert.Equal(("Lv.50", false, false), (_game.Text("PassLevel"), _game.Shows("BuyLevel"), Dot("everyday/SeasonCard")));
        _game.OnServer(call => Assert.All((int[])[Gems, 2, Crystals, 601],
            item => Assert.Equal(call.Player.Inventory.Count(item), GLMisc.GetMyItemNumber(item))));

        _game.Days(31);
        _game.OnServer(call =>
        {
            Served.PassInfo(call);
            Assert.True(call.Player.Part<Served.Progress>() is { passExp: < 600, betterPass: false, passRewards: [] },
                "an emptied pass begins anew");
        });

        static bool CanSign(int id) =>
            Array.Find(Daily.Programmes.LimitedSignInfo!, sign => sign.id == id) is { flag: true, count: < LimitedDays };
    }

    void DoTheDaysWork() => _game.OnServer(call =>
    {
        foreach (TaskGoal kind in (TaskGoal[])[TaskGoal.AnyLevel, TaskGoal.Stamina, TaskGoal.ActivityWon, TaskGoal.Purchase,
            TaskGoal.FriendGift, TaskGoal.LevelRank,
            TaskGoal.KillAny])
        {
            foreach (Tasks.Step step in DailySteps(call, kind)) step.conditions[0].value = step.conditions[0].goal;
        }

        static IEnumerable<Tasks.Step> DailySteps(Call call, TaskGoal kind)
        {
            Tasks.Count(call, kind, add: 0);
            return call.Player.Part<Tasks.Journal>().steps.Where(
                step => step.step_id / 1000 == 30 && step.conditions[0].kind == (int)kind);
        }
    });

    [Fact]
    public void What_a_day_earned_and_nobody_claimed_comes_once_by_mail()
    {
        const int Gold = 2, Greeting = 1000, Patrol = 1500, FirstChest = 3000;
        _game.OnServer(static call => Tasks.Count(call, TaskGoal.AnyLevel, add: 3));
        foreach (int days in (int[])[3, 1])
        {
            _game.Days(days);
            _game.HearFromServer();
            _game.OnServer(static call => Assert.Equal((Greeting + Patrol + FirstChest, 30),
                (call.Player.Part<Mails.Mailbox>().list.Where(mail => mail.title == "受け取り忘れの報酬").SelectMany(mail => mail.itemlist)
                    .Where(item => item.item_id == Gold).Sum(item => item.item_num),
                        call.Player.Part<Served.Progress>().passExp)));
        }
    }

    [Fact]
    public void What_an_errand_earns_in_the_street_opens_chests_and_levels_of_the_pass_at_once()
    {
        const int Patrol = 30002, Earned = 20, SecondLevelOfPass = 60;
        _game.OnServer(static call =>
        {
            Tasks.Count(call, TaskGoal.AnyLevel, add: 3);
            Served.ClaimPass(call);
            call.Player.Part<Served.Progress>().passExp = SecondLevelOfPass - Earned;
        });
        _game.SignInAgain();
        _game.CloseAll();
        Assert.False(Dot("everyday/active/reward") || Dot("everyday/SeasonCard"));
        Assert.True(Daily.Steps.TryCompleteLocalStep(GLMisc.GetCommonTaskUniIDByStepId(Patrol), true));
        _game.CloseAll();
        Assert.Equal((Earned, true, true),
            (Daily.Programmes.NowActiveScore, Dot("everyday/active/reward"), Dot("everyday/SeasonCard")));
    }

    [Fact]
    public void A_day_of_the_first_week_and_of_the_season_pays_once_when_all_its_steps_are_done()
    {
        _game.OnServer(call =>
        {
            foreach (TaskGoal kind in (TaskGoal[])[TaskGoal.AnyLevel, TaskGoal.Stamina, TaskGoal.LevelRank])
                Tasks.Count(call, kind, add: 60);
        });
        _game.SignInAgain();
        foreach ((string link, string dots) in ((string, string)[])[("目标/七日", "everyday/7day"),
            ("目标/活动每日任务/2", "everyday/bussinessTask")])
        {
            _game.Follow(link);
            Assert.Equal(("0/3", false), (_game.Text("DayProgress"), Dot(dots + "/reward")));
            while (Dot(dots + "/task")) _game.Claim("ClaimStep");
            Assert.Equal(("3/3", true), (_game.Text("DayProgress"), Dot(dots + "/reward")));
            _game.Claim("ClaimDay");
            Assert.False(Dot(dots) || _game.Shows("ClaimDay"));
            _game.Click("Day1");
            Assert.False(_game.Shows("DayProgress"));
        }
        _game.Refuses(Served.ClaimSevenDay, 1);
        _game.Refuses(Served.ClaimSeason, 1, 2);
    }

    [Fact]
    public void An_open_task_that_asks_for_something_else_since_an_update_begins_anew_and_an_earned_one_stays_earned()
    {
        const int WellFought = 30007, Noises = 30008, OfSeason = 60103;
        _game.OnServer(static call =>
        {
            foreach ((int id, int chain) in ((int, int)[])[(WellFought, 12), (Noises, 30), (OfSeason, 12)])
                Held(call, id).conditions = [new() { kind = (int)TaskGoal.Combo, name = "0", goal = 30, value = chain }];
        });
        _game.SignInAgain();
        _game.OnServer(static call =>
            Assert.Equal([(TaskGoal.LevelRank, false), (TaskGoal.KillAny, true), (TaskGoal.LevelRank, false)],
                new[] { WellFought, Noises, OfSeason }.Select(id => Held(call, id).conditions.Single())
                    .Select(static asked => ((TaskGoal)asked.kind, asked.value == asked.goal))));

        static Tasks.Step Held(Call call, int id)
        {
            Tasks.Journal journal = call.Player.Part<Tasks.Journal>();
            return journal.steps.Concat(journal.business).First(step => step.step_id == id);
        }
    }

    [Fact]
    public void The_server_hands_out_only_what_is_due_and_pays_only_what_is_earned()
    {
        const int SecondDayAndMet = 50201, LaterParcel = 30092, ThreeLevels = 30002, SecondTaleStep = 20102, Commission = 40001;
        foreach (int step in (int[])[SecondDayAndMet, LaterParcel, SecondTaleStep, Commission])
            _game.Refuses(Tasks.Acquire, step);
        foreach (int step in (int[])[SecondDayAndMet, ThreeLevels, 30009, 31012])
        {
            int acquired = 0;
            _game.OnServer(call => acquired = Tasks.Accept(call, call.Player, step).acquire_id);
            _game.Refuses(Tasks.Complete, acquired);
        }
        _game.Refuses(Tasks.CompleteTale, SecondTaleStep);
        _game.Refuses(Mails.SendPrepared, 2);
    }

    [Fact]
    public void A_month_card_comes_out_of_the_bag_and_the_fund_pays_each_goal_once_however_often_it_is_pressed()
    {
        const int MonthCard = 407, CardFrame = 5002;
        _game.Click("GoCards");
        _game.Settle();
        Assert.False(_game.Shows("ClaimCard") || _game.Shows("DaysLeft"));
        _game.CloseAll();
        _game.Master.PackageSubSystem.Request_Package__consume(MonthCard, 1);
        _game.Settle();
        Assert.True(GLMisc.CheckPortraitIsOwn(CardFrame));
        _game.Click("GoCards");
        _game.Claim("ClaimCard");
        Assert.Equal(("残り30日", false), (_game.Text("DaysLeft"), _game.Shows("ClaimCard")));

        _game.Click("GrowthFund");
        _game.Settle();
        int crystals = GLMisc.GetMyItemNumber(Crystals);
        UICtrl_growthReward ranks = Objects.FindFirst<UI_TaskEveryDay_pageGrowthFund>()!.uiCtrl_growthRewards[0];
        ranks.CB_GetReward();
        ranks.CB_GetReward();
        _game.Settle();
        Assert.Equal(crystals + 100, GLMisc.GetMyItemNumber(Crystals));
        Assert.EndsWith("班長", ranks.uiLabel_cond.Text);
    }

    [Fact]
    public void An_achievement_is_claimed_over_the_task_list_which_then_takes_its_commands_back()
    {
        _game.Follow("任务");
        _game.Follow("成就");
        Assert.StartsWith("0/", _game.Text("Earned"));
        _game.Claim("ClaimStep");
        Assert.StartsWith("1/", _game.Text("Earned"));
        _game.Until(() => UIBase.GetDelegateFuncUI(nameof(UICmd_UI_Task__RefreshList)) == Name_UI.UI_Achievement);
        _game.UntilScreen(Name_UI.UI_Achievement).closeMe();
        _game.Until(() => UIBase.GetDelegateFuncUI(nameof(UICmd_UI_Task__RefreshList)) == Name_UI.UI_Task);
    }

    [Fact]
    public void The_banners_take_turns_and_a_press_opens_the_one_that_shows()
    {
        UI_Banner banner = _game.UntilScreen<UI_Banner>(Name_UI.UI_Banner);
        foreach (int offset in (int[])[520, 1040, 0])
            _game.Until(() => banner.uiPanel_banner.ClipOffset.X == offset, seconds: 16);
        _game.Click("Banner0");
        _game.UntilScreen(Name_UI.UI_Gacha);
    }
}
