using Kazro.Game.Tests.EveryDay;
using static Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

/// <summary>From the city into a level and back.</summary>
public class LevelRoundTests
{
    const int Feather = 542;

    [Fact]
    public void The_first_stage_is_fought_by_the_aid_and_pays_what_the_server_keeps()
    {
        using RealGame game = new("newcomer");
        Buddy hero = game.Master.BuddySubSystem.Main!;
        int stamina = game.Master.Stamina;
        int gold = game.Master.Gold;
        int exp = hero.Exp;
        Vector3 place = hero.BindChar!.Position;
        Dictionary<int, int> begun = TaskCounts();
        HelperGotoUI.Go("挑战", true);
        game.Click("Level_1");
        game.Click("Start");
        game.UntilLevel(1101);
        Assert.Equal(stamina - 10, game.Master.Stamina);

        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(true);
        game.Until(() => Run.IsRecordStopped, seconds: 300);
        Assert.True(Run is { IsWin: true, MasterCombo: > 1 });
        game.UntilResult();
        game.OpenRewards();
        game.Click("Quit");
        game.UntilCity();

        Assert.True(game.IsOpen(Name_UI.UI_Chapter));
        Assert.True(Vector3.Distance(place, hero.BindChar.Position) < 0.1f);
        Assert.Equal((gold + 1200, exp + 120), (game.Master.Gold, hero.Exp));
        var shown = Belongings();
        Dictionary<int, int> counted = TaskCounts();
        Assert.NotEqual(begun, counted);
        game.SignInAgain();
        Assert.Equal(shown, Belongings());
        Assert.Empty(counted.Except(TaskCounts()));

        static Dictionary<int, int> TaskCounts() => Enum.GetValues<EnumTaskType>()
            .SelectMany(type => Singleton<TaskManager>.Get().GetLocalStepListOfTaskType(type, false, ""))
            .DistinctBy(step => step.Data.uniID)
            .ToDictionary(step => step.Data.uniID, step => Singleton<TaskManager>.Get().GetStepProgressNumber(step.AcquireId).x);

        (int, int, int, bool, int) Belongings() => (game.Master.Gold, game.Master.Gem, game.Master.BuddySubSystem.Main!.Exp,
            Records.IsLevelPassed(1101), Records.GetLevelChallengeStar(1101).Count);
    }

    [Fact]
    public void Whoever_has_gone_ahead_of_the_story_wins_none_of_its_levels_twice()
    {
        const int First = 1101, Fourth = 1104, Last = 1105, Fountain = 102, NextChapter = 1201;
        using RealGame game = new("newcomer");
        game.SkimTheStory(level =>
        {
            if (level == First)
                for (int ahead = First; ahead <= Last; ahead++) game.Skip(ahead);
            if (level == Fountain) game.Skip(level);
            if (level != Fourth) return;
            // An older save has counted nothing.
            game.OnServer(static call =>
                call.Player.Part<Server.Tasks.Journal>().steps.ForEach(
                    static step => step.conditions.ForEach(static condition => condition.value = 0)));
            game.SignInAgain();
        }, until: NextChapter);
    }

    [Theory]
    [InlineData(Key.None, false, false)]
    [InlineData(Key.None, true, false)]
    [InlineData(Key.None, true, true)]
    [InlineData(Key.Enter, true, true)]
    [InlineData(Key.Escape, true, true)]
    public void Who_presses_all_the_time_sees_all_that_a_won_level_has_brought(Key key, bool rises, bool findsFriend)
    {
        const int Friend = 3003, Level = 10;
        using RealGame game = new("newcomer");
        Buddy hero = game.Master.BuddySubSystem.Main!;
        game.Enter(1101);
        // Who can't rise any more takes no experience either.
        int exp = rises ? GLMisc.GetBuddyLevelExp(hero.ID, Level) - 1 : int.MaxValue;
        game.OnServer(call => Server.Buddies.AddExp(call.Tables, call.Player.Buddies.Find(hero.ID)!, exp));
        hero.Exp = exp;
        if (findsFriend) UI_LevelResult_pageWinReward2.ShowNewBuddyItemId = Friend;
        game.Win();
        Dictionary<string, double> seen = [];
        double last = game.Platform.Seconds;
        for (string shown = "figures"; shown != ""; last = game.Platform.Seconds, shown = Shown())
        {
            if (key != Key.None) game.PressAtOnce(key);
            else game.Touch(ScreenSearch.Find("Ok").Concat(ScreenSearch.Find("Quit")).Select(game.MiddleOf).FirstOrDefault());
            seen[shown] = seen.GetValueOrDefault(shown) + game.Platform.Seconds - last;
        }
        List<string> wanted = ["figures", "rewards"];
        if (rises) wanted.Add("level");
        if (findsFriend) wanted.Add("friend");
        Assert.Equal(wanted.Order(), seen.Where(static page => page.Value > 0.7).Select(static page => page.Key).Order());
        if (key != Key.Enter) return;
        int stamina = game.Master.Stamina;
        game.UntilCity();
        for (int i = 0; i < 8; i++) game.PressAtOnce(key, 0.3);
        Assert.Equal(stamina, game.Master.Stamina);  // he begins no other run

        static string Shown()
        {
            if (UIMgr.GetUI<UI_RewardShow>(Name_UI.UI_RewardShow) is { IsVisible: true }) return "friend";
            if (UIMgr.GetUI<UI_LevelUp>(Name_UI.UI_LevelUp) is { IsVisible: true }) return "level";
            if (UIMgr.GetUI<UI_LevelResult>(Name_UI.UI_LevelResult) is not { IsVisible: true } result) return "";
            return result.uiScript_pageWin.Object.Active ? "figures" : "rewards";
        }
    }

    [Theory]
    [InlineData(0.2, 0.2)]
    [InlineData(0.2, 0.5)]
    [InlineData(0.5, 0.5)]
    [InlineData(0.8, 0.8)]
    public void Whoever_still_fights_when_his_team_falls_pays_for_nothing(double pause, double next)
    {
        using RealGame game = new("chapter1");
        int gems = game.Master.Gem;
        game.Enter(1101);
        game.Fall();
        game.Until(() => game.Shows("GiveUp"));
        Vector2 revive = game.MiddleOf(ScreenSearch.Find("Revive")[0]);
        for (double end = game.Platform.Seconds + 2.2; game.Platform.Seconds < end;)
        {
            game.Touch(revive);
            game.Seconds(pause);
            game.PressAtOnce(Key.E);
            game.Seconds(next);
            Assert.True(game.IsOpen(Name_UI.UI_Respawn));
        }
        game.Seconds(1);
        game.PressAtOnce(Key.E);
        game.UntilScreen(Name_UI.UI_RespawnBuy);
        game.Settle();
        game.PressAtOnce(Key.E);
        game.UntilNoScreen(Name_UI.UI_RespawnBuy);
        game.Settle();
        game.Seconds(1);
        Assert.Equal("GiveUp", Interface.Selected?.Name);  // else Return leads in a circle
        game.Touch(revive);
        game.UntilScreen(Name_UI.UI_RespawnBuy);
        game.Touch(revive);
        game.UntilNoScreen(Name_UI.UI_RespawnBuy);
        game.Settle();
        Assert.Equal(gems, game.Master.Gem);
    }

    [Fact]
    public void A_fallen_team_is_revived_for_gems_once_and_then_gives_up_and_follows_a_tip()
    {
        using RealGame game = new("chapter1");
        int gems = game.Master.Gem, feathers = GLMisc.GetMyItemNumber(Feather);
        Assert.Equal(0, feathers);
        game.Enter(1101);
        game.Fall();
        game.Click("Revive");
        game.UntilScreen(Name_UI.UI_RespawnBuy);
        game.Press(Key.Escape);
        game.Click("Revive");
        UI_RespawnBuy offer = game.UntilScreen<UI_RespawnBuy>(Name_UI.UI_RespawnBuy);
        offer.CB_buy();
        offer.CB_buy();
        game.Until(() => Levels.Team.Hp > 0 && Levels.Team.GetStagedCombater() is { Alive: true });
        game.Settle();
        Assert.Equal(gems - 20, game.Master.Gem);

        game.Fall();
        game.Until(() => game.Shows("GiveUp"));
        Assert.Equal("2/3", game.Text("Count"));
        game.Click("GiveUp");
        game.Click("Tip0/Go");
        game.UntilCity();
        Assert.True(game.IsOpen(Name_UI.UI_FirstStepIntro));
    }

    [Fact]
    public void A_team_that_falls_while_the_victory_is_shown_has_won()
    {
        using RealGame game = new("newcomer");
        LevelRows.Find(1101)!.canRespawn = 0;
        game.Enter(1101);
        bool hasFallen = false;
        Signals.Subscribe<Signal_Combat__RemoveCombater>(fighter => hasFallen |= fighter.InManual && !Run.IsRecordStopped);
        Levels.Team.GetStagedCombater()!.CreateBuff(DCombatDefine.BuffTerminate, -1, null);
        game.Seconds(1);
        Purge();
        game.Until(() => Run.IsRecordStopped);
        Assert.Equal((true, true), (hasFallen, Run.IsWin));
    }

    [Fact]
    public void A_win_opens_the_next_chapter_with_a_dot()
    {
        using RealGame game = new("newcomer");
        List<int> steps = [];
        Signals.Subscribe<Signal_Net__LoadingStep>((_, step) => steps.Add(step));
        LevelRows.Find(1201)!.preLevel = 1101;
        game.Enter(1101);
        Assert.Equal([22, 46, 82, 100], steps);
        game.Win();
        Assert.Equal(2, Singleton<PlayerDataCacheManager>.Get().Load<RD_Dungeon>().Single().dungeonId);
        game.LeaveResult();
        game.Click("UIComponent_chapterSlot_1/Chapter");
        Assert.Empty(Singleton<PlayerDataCacheManager>.Get().Load<RD_Dungeon>());
    }

    [Fact]
    public void Return_leads_from_a_chapters_last_win_into_the_next_chapter()
    {
        using RealGame game = new("chapter1");
        Records.UpdateLevelHistory(1105, 0, 0, 0, 0, null);
        HelperGotoUI.Go("挑战/1/1105", true);
        game.Click("Start");
        game.UntilLevel(1105);
        LevelSwitchMgr.DoLevelEnd(true);
        game.UntilResult();
        game.LeaveResult();
        Follow("Chapter");
        game.Until(() => Interface.Selected?.Name == "Level_1");
        game.PressUntil(Key.Escape, () => !game.IsOpen(Name_UI.UI_Chapter));

        // What he has looked at is there again.
        HelperGotoUI.Go("挑战", true);
        Follow("Level_1");
        Follow("Start");
        game.UntilLevel(1201);

        void Follow(string framed)
        {
            game.Until(() => Interface.Selected?.Name == framed);
            game.Press(Key.Enter);
        }
    }

    [Fact, Logs("Request Error", "Socket [Gate]")]
    public void Lost_answers_and_a_server_that_dies_cost_nothing_twice()
    {
        using RealGame game = new("chapter1");
        using LosingLink link = new();
        int stamina = game.Master.Stamina;
        int gold = game.Master.Gold;
        link.LoseNext("/dungeon/enter");
        game.Enter(1101);
        link.LoseNext("/dungeon/end");
        game.Win();
        Assert.Equal(2, link.Lost);

        LevelSwitchMgr.LevelAgain();
        LevelSwitchMgr.LevelAgain();
        game.UntilLevel(1101);
        game.Server.Stop();
        Purge();
        game.UntilScreen(Name_UI.UI_PopConfirm);
        game.StartServer();
        game.Click("Yes");
        game.UntilResult();
        Assert.Equal((stamina - 20, gold + 2400), (game.Master.Stamina, game.Master.Gold));
        game.SignInAgain();
        Assert.Equal((stamina - 20, gold + 2400), (game.Master.Stamina, game.Master.Gold));
    }

    [Fact, Logs("Response error")]
    public void A_retry_that_the_server_refuses_leads_back_to_the_city()
    {
        using RealGame game = new("newcomer");
        game.Enter(1101);
        game.Fall();
        game.UntilResultGivingUp();
        // The client believes that it is free, after the server's stamina is gone.
        LevelRows.Find(1101)!.succ_itemnum = 0;
        for (int i = 0; i < 20; i++)
            Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Level_enter>(Proto_Level_enter.GetUrl(1101, 1), (_, _) => { });
        LevelSwitchMgr.LevelAgain();
        game.UntilWorld(WorldType.City);
    }

    [Fact]
    public void Thirty_levels_leave_everything_as_three_did()
    {
        // Without citizens nothing comes and goes in the city.
        using RealGame game = new("veteran", server: static options => options with { Citizens = 0 });
        List<(long Bytes, Dictionary<string, int> Counts)> weights = [];
        for (int round = 1; round <= 10; round++)
        {
            game.Enter(601);
            game.Seconds(5);
            game.Fall();
            game.UntilResultGivingUp();
            game.Click("CityLose/Ways/Again");
            game.UntilLevel(601);
            game.Seconds(5);
            game.Win();
            game.LeaveResult();
            game.Platform.Utc += TimeSpan.FromMinutes(20);  // what was won is closed until then
            game.Enter(602);
            game.Seconds(5);
            game.Click("Pause");
            game.Click("Quit");
            game.UntilCity();
            game.Seconds(10);
            weights.Add((GC.GetTotalMemory(true), Count()));
        }
        // What has leaked is there in each of the last rounds; a buffer that the server has just borrowed isn't.
        var (early, late) = (weights[..3], weights[^3..]);
        Assert.Empty(late[^1].Counts.Keys.Where(key => late.Min(Of(key)) > early.Max(Of(key)))
            .Select(key => $"{key}: {string.Join(' ', weights.Select(Of(key)))}"));
        Assert.InRange(late.Min(one => one.Bytes), 0, early[0].Bytes + 3_000_000);

        static Func<(long, Dictionary<string, int> Counts), int> Of(string key) => one => one.Counts.GetValueOrDefault(key);

        static Dictionary<string, int> Count()
        {
            Dictionary<string, int> counts = GalleryTests.Count();
            List<Component> all = Objects.FindAll<Component>();
            foreach ((string kind, int count) in all.CountBy(static one => one.GetType().Name)) counts[kind] = count;
            counts["all"] = all.Count;
            return counts;
        }
    }
}
