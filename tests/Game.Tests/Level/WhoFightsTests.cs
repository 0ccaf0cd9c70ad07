namespace Kazro.Game.Tests;

/// <summary>Levels with limits, exams and runs all have teams of their own: none may find what another has left.</summary>
public sealed class WhoFightsTests
{
    const int Exam = 10003, ExamLevel = 503, LentExam = 3003, LentExamLevel = 502, BossLevel = 821, ChapterLevel = 1101;

    [Fact]
    public void Each_fight_has_its_own_team_whatever_came_before()
    {
        using RealGame game = new("veteran");
        Buddy[] own = [.. game.Master.TeamSubSystem.Current!.Standings.OfType<Buddy>()];
        (string What, Action Fight, Func<bool> IsRight)[] evening =
        [
            ("an exam after a look at the guild's boss", () =>
            {
                game.Sample("UI_Guild__boss");
                Take(Exam, ExamLevel);
            }, () => Fighting().SequenceEqual(own)),
            ("an exam that lends its team", () => Take(LentExam, LentExamLevel), () => Fighting().All(buddy => buddy.IsVirtual)),
            ("the guild's boss after that", FightBoss, () => Fighting().SequenceEqual(own[..2])),
            ("a run through several dungeons", () => game.Begin(Modes.LongRun), () => Fighting().Count() > 3),
            ("the guild's boss after that", FightBoss, () => Fighting().SequenceEqual(own[..2])),
            ("the guild's boss with another team", () =>
            {
                UI_Team.Open(ChapterLevel, null);
                game.UntilScreen<UI_Team>(Name_UI.UI_Team).CallBack_SetTeam(0);
                UIMgr.GetUI<UI_Team>(Name_UI.UI_Team)!.CallBack_JoininTeam(own[2].ID);
                game.Settle();
                FightBoss();
            }, () => Fighting().SequenceEqual([own[2], own[1]])),
            ("an ordinary level", () => game.Enter(ChapterLevel), () => Fighting().SequenceEqual([own[2], own[1], own[0]])),
        ];
        foreach ((string what, Action fight, Func<bool> isRight) in evening)
        {
            fight();
            Assert.True(isRight(), $"{what}: {string.Join(' ', Fighting().Select(static buddy => buddy.ID))}");
            LevelSwitchMgr.QuitLevel(true);
            game.UntilCity();
        }

        static IEnumerable<Buddy> Fighting() =>
            Enumerable.Range(0, Levels.Team.BindTeam.Count).Select(static i => Levels.Team.BindTeam[i]!);

        void Take(int exam, int level)
        {
            game.Sample(Name_UI.UI_Clearance_challenge);
            UIMgr.CmdUI<UICmd_UI_Clearance_challenge__focusOnChallenge>.Send(exam / 1000, exam);
            game.Click("TakeExam");
            game.UntilLevel(level);
        }

        void FightBoss()
        {
            game.Sample("UI_Guild__boss");
            if (game.Shows("OpenBoss")) game.Click("OpenBoss");
            game.Click("Start");
            game.UntilLevel(BossLevel);
        }
    }

    [Fact]
    public void A_buddy_gained_while_the_team_is_formed_fights_and_gets_the_experience()
    {
        const int Shards = 3107, Newcomer = 7;
        using RealGame game = new("newcomer");
        game.Server.Run(world => Server.Items.Give(new Server.Call(world, game.Master.UserID), [new Server.Reward(Shards, 60)]));
        game.SignInAgain();
        Assert.Null(game.Master.BuddySubSystem.GetBuddy(Newcomer));
        UI_Team.Open(ChapterLevel, null);
        UI_Team screen = game.UntilScreen<UI_Team>(Name_UI.UI_Team);
        game.Click("Team1");  // the second: the server has the first as current
        screen.CallBack_SetTeam(1);
        game.UntilScreen(Name_UI.UI_Character);
        UI_Tooltip_use.Offer(Shards);
        UI_Tooltip_use offer = game.UntilScreen<UI_Tooltip_use>(Name_UI.UI_Tooltip_use);
        Assert.DoesNotContain('^', offer.uilabel_desc.Text);
        offer.CB_max();
        offer.CB_use();
        game.Until(() => game.Master.BuddySubSystem.GetBuddy(Newcomer) is not null);
        game.Click("Ok");
        game.UntilNoScreen(Name_UI.UI_RewardShow);
        game.UntilScreen(Name_UI.UI_Character).closeMe();
        game.Settle();
        screen.CallBack_JoininTeam(Newcomer);
        game.Click("Fight");
        game.UntilLevel(ChapterLevel);
        Buddy newcomer = game.Master.BuddySubSystem.GetBuddy(Newcomer)!;
        int exp = newcomer.Exp;
        Assert.Contains(newcomer, Levels.Team.BindTeam.Standings);
        game.Win();
        Assert.True(newcomer.Exp > exp);
        game.SignInAgain();
        Assert.True(game.Master.BuddySubSystem.GetBuddy(Newcomer)!.Exp > exp, "only the game knew of it");
    }
}
