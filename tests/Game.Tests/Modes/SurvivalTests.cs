using Xunit.Abstractions;
using static Kazro.Game.Tests.Modes;

namespace Kazro.Game.Tests;

public sealed class SurvivalTests(ITestOutputHelper output)
{
    const string Result = Name_UI.UI_Activity_Survival_result;
    const int Medal = 510, Gem = 5;

    [Fact]
    public void The_tower_rises_to_its_top_pays_each_stage_and_the_months_place_and_can_be_begun_anew()
    {
        using RealGame game = new("veteran");
        int medals = GLMisc.GetMyItemNumber(Medal);
        game.Begin(Tower);
        Aid(true);
        List<long> strengths = [];
        for (int stage = 1; stage <= Climb.MaxLv; stage++)
        {
            game.Until(() => !Levels.Run.IsRecordStopped && Foes().Count > 0, $"stage {stage}");
            strengths.Add(Foes().Sum(foe => foe.MaxHp));
            game.Until(() => game.Shows("Pause"));
            // The last two are meant for stronger teams.
            if (stage > 8) Foes().ForEach(Slay);
            game.Until(() => Levels.Run.IsRecordStopped, $"the end of stage {stage}", seconds: 320);
            output.WriteLine($"stage {stage}: {strengths[^1]} HP in {Levels.Run.LevelPassTime} s, {Levels.Team.Hp} left");
            game.UntilScreen(Result);
            Assert.Equal((stage + 1, true), (Climb.NowNeedPassLv, Climb.IsLvRewardGot(stage)));
            if (stage < Climb.MaxLv) game.Click("GoOn");
        }
        Assert.Equal(strengths.Order(), strengths);
        Assert.False(game.Shows("GoOn"));
        game.Click("Quit");
        game.UntilCity();
        Assert.Equal(medals + 40, GLMisc.GetMyItemNumber(Medal));

        int gems = GLMisc.GetMyItemNumber(Gem);
        game.OpenPage(Tower);
        game.Click("Buttons/Reset");
        game.Click("Window/Do");
        game.Settle();
        Assert.Equal((1, 1, false, gems - 20),
            (Climb.NowNeedPassLv, Climb.ResetCount, Climb.IsLvRewardGot(1), GLMisc.GetMyItemNumber(Gem)));

        // The best climb keeps its place through a reset, and the next month knows of neither.
        game.Click("Ranking");
        game.UntilScreen(Name_UI.UI_SurvivalRankTip);
        Assert.Equal(("1", 10, 100), (game.Text("MyPlace"), Climb.ArrRank![0].lvl, Climb.ArrRank.Length));
        Assert.Equal(0, game.Mails("塔のランキングの報酬"));
        game.Days(31);
        game.SignInAgain();
        game.OpenPage(Tower);
        Assert.Equal((1, 0, true), (game.Mails("塔のランキングの報酬"), Climb.ResetCount, Climb.OpenStatus));
    }

    [Fact, Logs("RESULT")]
    public void A_lost_stage_passes_nothing_shows_the_place_and_ends_the_attempt()
    {
        using RealGame game = new("veteran");
        List<int> passed = [];
        using SignalListener signals = new();
        signals.Listen<Signal_Play_Survival__PassLevel>(passed.Add);
        game.Begin(Tower);
        game.Until(() => Foes().Count > 0);
        Foes().ForEach(Slay);
        game.Click("GoOn");
        game.Until(() => Foes().Count > 0);
        game.Fall();
        game.UntilScreen(Result);
        game.Until(() => game.Shows("rank") && game.Text("rank") != "0");
        Assert.Equal([1], passed);
        Assert.Equal(("2", $"{Climb.ArrRank!.Single(row => row.user_id == game.Master.UserID).pos + 1}"),
            (game.Text("result"), game.Text("rank")));

        // Neither another stage nor a result is taken without a new entry; the refusal leaves a way out.
        Climb.CallBack_lvBegin();
        game.UntilScreen(Name_UI.UI_PopConfirm);
        Climb.CallBack_lvEnd(true);
        game.Settle();
        Assert.Equal(2, Climb.NowNeedPassLv);
        game.Press(Key.Escape);
        game.UntilCity();
    }
    [Fact]
    public void A_team_that_falls_with_the_last_monster_wins_that_stage_and_ends_at_the_next()
    {
        using RealGame game = new("veteran");
        game.Begin(Tower);
        game.Until(() => Foes().Count > 0);
        game.Until(() =>
        {
            Slay(Levels.Team.GetStagedCombater());
            return Levels.Team.Hp == 0;
        });
        double slowed = 0;
        using SignalListener signals = new();
        signals.Listen<Signal_Level__EndState>((_, _) => slowed = Slowed());
        Foes().ForEach(Slay);
        game.UntilScreen(Result);
        Assert.Equal(2, Climb.NowNeedPassLv);
        Assert.InRange(Slowed() - slowed, -0.5, 0.5);  // the pose is shown at full speed
        game.Click("GoOn");
        game.UntilScreen(Result);
        Assert.Equal((2, true, false), (Climb.NowNeedPassLv, Levels.Run.IsRecordStopped, Levels.Run.IsWin));
        game.Click("Quit");
        game.UntilCity();

        // By how much the battle's time has fallen behind.
        double Slowed() => game.Platform.Seconds - GLMisc.GetFrameTime();
    }
}
