using Kazro.Server;

namespace Kazro.Game.Tests;

public class RankTests
{
    const int Exam = 10003, ExamLevel = 501;

    static ClearanceSystem Rank => Singleton<PlayerManager>.Get().Master.ClearanceSubSystem;

    static void BeginExam(RealGame game)
    {
        game.UntilLevel(ExamLevel);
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

        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceChallenge> challenges);
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ClearanceLevel> ranks);
        Assert.All(ranks, rank => Assert.True(challenges.Where(row => row.openLevel <= rank.ID).Sum(row => row.rewardExp) >= rank.levelExp));
    }

    [Fact]
    public void Signing_in_does_not_count_the_days_activity_again()
    {
        using RealGame game = new("newcomer");
        game.Server.Run(world => world.Database.Player(game.Master.UserID).Part<Programmes.Progress>().score = 40);
        game.SignInAgain();
        game.Settle();
        Assert.Equal(40, Singleton<EveryDayTaskManager>.Get().NowActiveScore);
        Assert.Equal(0, Singleton<ClearanceChallengeManager>.Get().GetProgress(3005));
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

    [Theory, InlineData(57, 3), InlineData(3, 4)]
    public void The_players_own_row_is_listed_only_where_it_follows_the_others(int own, int lines) =>
        Assert.Equal(lines, UI_SurvivalRankTip.Top([new() { pos = 1 }, new() { pos = 0 }, null, new() { pos = 2 }, new() { pos = own, user_id = 7 }], 7).Count);
}
