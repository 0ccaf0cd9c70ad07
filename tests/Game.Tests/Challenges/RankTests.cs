using Kazro.Game.Tests.EveryDay;
using Kazro.Protocol;
using Kazro.Server;

namespace Kazro.Game.Tests;

public class RankTests
{
    const int Exam = 10003, ExamLevel = 503;

    static ClearanceSystem Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem;

    static List<GameData_ClearanceChallenge> Exams(EnumClearanceChallengeType kind)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> all);
        return all.FindAll(row => row.challengeType == (int)kind);
    }

    static void BeginExam(RealGame game, int level = ExamLevel)
    {
        game.UntilLevel(level);
        game.UntilScreen(Name_UI.UI_ClearanceDialog);
        game.Until(() =>
        {
            UIMgr.GetUI<UI_ClearanceDialog>(Name_UI.UI_ClearanceDialog)?.CB_clickBG();
            return !game.IsOpen(Name_UI.UI_ClearanceDialog) && DCombatFramePlayer.Current!.Played;
        }, "the examiner's last word");
    }

    [Fact]
    public void An_exam_is_failed_then_passed_and_its_points_raise_the_rank()
    {
        using RealGame game = new("veteran");
        game.Sample(Name_UI.UI_Clearance_challenge);
        game.Click($"UIComponent_clearanceChallenge_{Exam}");
        game.Click("TakeExam");
        BeginExam(game);
        Assert.All(Exams(EnumClearanceChallengeType.LevelClearTime),
            static exam => Assert.Equal(exam.challengeParam2,
                GLMisc.GetNowLevelTimeLimit(Singleton<DataHub>.Get().GetData<GameData_Level>(exam.levelId))));
        game.Fall();
        game.Until(() => game.Shows("Failed/Again"));
        game.Click("Again");
        game.UntilNoScreen(Name_UI.UI_ClearanceLevelResult);
        BeginExam(game);
        Levels.Purge();
        game.Until(() => game.Shows("Passed/Quit"));
        game.Click("Quit");
        game.UntilCity();

        game.Click("TakePoints");
        game.UntilScreen(Name_UI.UI_ClearanceLevelUp);
        Assert.True(Rank.IsChallengeScoreGot(Exam));
        Assert.Equal(11, Rank.Level);
        game.UntilNoScreen(Name_UI.UI_ClearanceLevelUp);
        int gold = game.Master.Gold;
        game.Click("LevelReward");
        game.UntilScreen<UI_PopRewardDetail>(Name_UI.UI_PopRewardDetail).CB_btn();
        game.UntilScreen(Name_UI.UI_ItemReward);
        Assert.Equal(gold + 20000, game.Master.Gold);
    }

    [Fact]
    public void The_second_exam_lends_its_team_and_beating_all_is_not_enough_without_its_challenge()
    {
        const int InTime = 3003, InTimeLevel = 502, Combo = 7003, ComboLevel = 501;
        using RealGame game = new("veteran");
        var own = game.Master.TeamSubSystem.Current!.Standings.ToList();
        game.Sample(Name_UI.UI_Clearance_challenge);
        Take(InTime, InTimeLevel, () => Modes.Aid(true), "Passed/Quit");
        Take(Combo, ComboLevel, () => Modes.Foes().ForEach(Modes.Slay), "Failed/Quit");
        Assert.Equal(own, game.Master.TeamSubSystem.Current!.Standings);

        void Take(int exam, int level, Action fight, string verdict)
        {
            UIMgr.CmdUI<UICmd_UI_Clearance_challenge__focusOnChallenge>.Send(exam / 1000, exam);
            game.Click("TakeExam");
            BeginExam(game, level);
            Assert.All(Levels.Team.BindTeam.Standings, buddy => Assert.True(buddy!.IsVirtual));
            game.Until(() =>
            {
                if (!Levels.Run.IsRecordStopped) fight();
                return game.IsOpen(Name_UI.UI_ClearanceLevelResult);
            }, "the verdict", seconds: 200);
            game.Click(verdict);
            game.UntilCity();
        }
    }

    [Fact]
    public void The_first_books_of_a_character_meet_a_challenge_and_light_its_dot()
    {
        const int Book = 23, FifthLevel = 1001;
        using RealGame game = new("newcomer");
        game.OnServer(static call => Items.Give(call, [new Reward(Book, 5)]));
        game.Bag.Request_Package__getItem(Book, static () => { });
        game.OpenSheet(game.Hero.ID);
        bool isLit = false;
        Signals.Subscribe<Signal_Player__HintObjectInstigated>((path, state) =>
            isLit = path == HintUIManager.HINT_LEAF_PATH_CLEARANCE__CHALLENGE_REWARD ? state : isLit);
        Assert.Equal(0, game.Hero.Exp);
        game.Do("GoLevel", "OneKey", "Materials/Confirm");
        Assert.Equal((EnumClearanceChallengeStatus_client.Completed, true), (Rank.GetChallengeStatus(FifthLevel), isLit));
    }

    [Fact]
    public void The_salary_is_paid_once_a_week()
    {
        using RealGame game = new("veteran");
        foreach ((int days, int paid) in new[] { (0, 12_000), (1, 0), (7, 12_000) })
        {
            game.Days(days);
            game.SignInAgain();
            int gold = game.Master.Gold;
            game.Sample(Name_UI.UI_Clearance_intro);
            game.Click("Salary");
            game.UntilScreen<UI_PopRewardDetail>(Name_UI.UI_PopRewardDetail).CB_btn();
            game.Settle();
            Assert.Equal((gold + paid, true), (game.Master.Gold, Rank.SalaryGot));
        }
    }

    [Fact]
    public void The_server_refuses_challenges_that_it_sees_unmet_and_the_ladder_reaches_its_top()
    {
        using RealGame game = new("newcomer");
        foreach (int unmet in new[] { 1001, 1003, 1004 })
        {
            int result = 0;
            Singleton<GameOnlineManager>.Get().ApiRequest<Proto_ClearanceAbilityFinish>(Proto_ClearanceAbilityFinish.GetUrl(),
                (body, _) => result = body.RESULT, unmet, 0, 0, 99);
            game.Until(() => result != 0);
            Assert.Equal(Code.NotAllowed, result);
        }
        int[] counted = [1004, 3005, 5005, 6005, 7005];
        foreach (int id in counted) Rank.Proto_ClearanceExperenceUpdateOrFinish([id], 0, 0, 9999);
        game.Settle();
        Assert.DoesNotContain(counted, id => Rank.GetChallengeStatus(id) == EnumClearanceChallengeStatus_client.Completed);

        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> challenges);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceLevel> ranks);
        Assert.All(ranks,
            rank => Assert.True(challenges.Where(row => row.openLevel <= rank.ID).Sum(row => row.rewardExp) >= rank.levelExp));
    }

    [Fact]
    public void Signing_in_does_not_count_the_days_activity_again()
    {
        using RealGame game = new("newcomer");
        game.Server.Run(world => Programmes.AddScore(new Call(world, game.Master.UserID), new GameData_Task { ext2 = "40" }));
        game.SignInAgain();
        game.Settle();
        Assert.Equal(40, Singleton<EveryDayTaskManager>.Get().NowActiveScore);
        Assert.Equal(0, Singleton<ClearanceChallengeManager>.Get().GetProgress(3005));  // any report would bring the server's 40
    }

    [Fact]
    public void A_board_has_few_rows_for_its_hundred_places_and_its_title_is_worn_and_taken_off()
    {
        using RealGame game = new("veteran");
        game.Sample(Name_UI.UI_Rank);
        UI_Rank_combat page = game.UntilScreen<UI_Rank>(Name_UI.UI_Rank).uiRank_Combat;
        game.Click("UIComponent_rankTabSlot_2");
        game.Settle();
        Assert.Equal((100, 10), (page.uiCtrl_BattleRankList.GetCount(), page.uiCtrl_BattleRankList.Rows.Count()));
        game.Click("Wear");
        game.Until(() => game.Master.TitleID == 303);
        game.Click("Wear");
        game.Until(() => game.Master.TitleID == -1);
    }

    [Fact]
    public void The_damage_board_shows_the_hardest_hit_of_a_won_level()
    {
        using RealGame game = new("newcomer");
        game.SetOut(1101);
        game.Play();
        game.Sample(Name_UI.UI_Rank);
        UI_Rank_combat page = game.UntilScreen<UI_Rank>(Name_UI.UI_Rank).uiRank_Combat;
        game.Click("UIComponent_rankTabSlot_2");
        game.Settle();
        Assert.InRange(int.Parse(page.uiLable_batValue.PlainText.Split(':')[1]), 100, 2000);
    }

    [Theory, InlineData(57, 3), InlineData(3, 4)]
    public void The_players_own_row_is_listed_only_where_it_follows_the_others(int own, int lines) =>
        Assert.Equal(lines,
            UI_SurvivalRankTip.Top([new() { pos = 1 }, new() { pos = 0 }, null, new() { pos = 2 },
                new() { pos = own, user_id = 7 }], 7).Count);
}
