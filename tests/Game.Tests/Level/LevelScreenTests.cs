using static Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

/// <summary>The screens before and in a level.</summary>
public class LevelScreenTests
{
    [Fact]
    public void The_map_keeps_the_player_from_what_is_not_open_and_remembers_his_choice()
    {
        using RealGame game = new("newcomer");
        HelperGotoUI.Go("挑战", true);
        game.Click("Level_2");
        Assert.Contains("1-1 さざ波の小径", game.Told());
        game.Click("Hard");
        Assert.Contains("ノーマル", game.Told());

        game.Click("Level_1");
        game.Click("Burn");
        game.Click("Times1");
        game.Click("Chosen");
        UI_Chapter map = game.UntilScreen<UI_Chapter>(Name_UI.UI_Chapter);
        Assert.Equal((1, 1), (map.Mutip, map.NowPanel));
        game.Click("Sweep");
        Assert.Equal(Localization.Get(Name_FloatText.StarNoEnough), game.Told());
        game.Press(Key.Escape);
        Assert.Equal((0, true), (map.NowPanel, map.IsVisible));
        game.Press(Key.Escape);
        game.Settle();
        Assert.Equal(1101, Singleton<PlayerDataCacheManager>.Get().Load<PLCL>().Single().levelId);
    }

    [Fact]
    public void A_multiplier_and_the_bonuses_of_the_team_change_cost_and_reward_alike_on_both_sides()
    {
        using RealGame game = new("veteran");
        int stamina = game.Master.Stamina;
        int gold = game.Master.Gold;
        HelperGotoUI.Go("挑战/1/1104", true);
        game.Click("Burn");
        game.Click("Times2");
        game.Click("Chosen");
        Assert.Equal("x32", game.Text("Reduced"));
        game.Click("Start");
        game.UntilLevel(1104);
        Assert.Equal(stamina - 32, game.Master.Stamina);
        game.Win();
        Assert.Equal(gold + 4 * 1800, game.Master.Gold);
    }

    [Fact]
    public void A_multiplier_is_only_for_the_level_that_it_was_chosen_for()
    {
        using RealGame game = new("veteran");
        HelperGotoUI.Go("挑战/1/1104", true);
        game.Click("Burn");
        game.Click("Times2");
        game.Click("Chosen");
        game.Begin(701);
    }

    [Fact]
    public void Seats_are_swapped_and_emptied_but_never_all_and_the_server_keeps_team_and_name()
    {
        using RealGame game = new("veteran");
        UI_Team.Open(1101, null);
        game.Click("Team1");
        UI_Team screen = game.UntilScreen<UI_Team>(Name_UI.UI_Team);
        int[] first = Seats();
        Join(0, first[2]);
        Assert.Equal([first[2], first[1], first[0]], Seats());
        Join(1, first[1]);
        Join(0, first[2]);
        Join(2, first[0]);
        Join(1, 7);
        Assert.Equal([0, 7, first[0]], Seats());

        foreach (string name in (string[])["六文字の名前", "七文字の名前だ", "[red]", ""])
        {
            screen.uiInput_name.Value = name;
            screen.uiInput_name.Submit.Invoke(name);  // Return, in the field
            Assert.Equal("六文字の名前", screen.uiInput_name.Value);
        }
        screen.uiInput_name.Value = "夜の部";
        game.Press(Key.Escape);
        game.Settle();
        game.SignInAgain();
        Team saved = game.Master.TeamSubSystem.GetTeam(2)!;
        Assert.Equal(("夜の部", 7, 2), (saved.GetTeamName(), saved[0]!.ID, saved.Count));

        int[] Seats() => [.. screen.NowBuddyList.Select(buddy => buddy?.ID ?? 0)];

        void Join(int seat, int buddy)
        {
            screen.CallBack_SetTeam(seat);
            game.UntilScreen(Name_UI.UI_Character).closeMe();
            screen.CallBack_JoininTeam(buddy);
            game.Settle();
        }
    }

    [Fact]
    public void A_level_with_limits_is_fought_by_whom_it_names()
    {
        using RealGame game = new("veteran");
        GameData_Level level = LevelRows.Find(603)!;
        level.lockNumber = 2;
        level.lockUserBuddyId = "6";
        level.forbidBuddyId = "2";
        UI_Team.Open(level.ID, null);
        game.Click("Seat2");
        Assert.False(game.IsOpen(Name_UI.UI_Character));
        game.Click("Fight");
        game.UntilLevel(level.ID);
        Assert.Equal([6, 3], Levels.Team.BindTeam.Standings.OfType<Buddy>().Select(buddy => buddy.ID));
    }

    [Fact]
    public void A_stars_prize_looks_like_what_it_brings()
    {
        string[] prizes = ["blue_crystal", "ticket_summon2", "blue_crystal"];
        using RealGame game = new("newcomer");
        LevelRows.Find(1101)!.StarAt(1)!.rewardItem = "602 1 1 1";
        HelperGotoUI.Go("挑战/1/1101", true);
        UI_Chapter map = game.UntilScreen<UI_Chapter>(Name_UI.UI_Chapter);
        Assert.Equal(prizes, map.uiArrSprite_starPrize.Select(icon => icon.Source?.Name));
        game.Click("Start");
        game.UntilLevel(1101);
        game.Click("Pause");
        UI_LevelQuit pause = game.UntilScreen<UI_LevelQuit>(Name_UI.UI_LevelQuit);
        Assert.Equal(prizes, pause.uiArrSprite_icon.Select(icon => icon.Source?.Name));
    }

    [Fact]
    public void A_sweep_is_paid_once_counts_down_and_gives_all_even_when_the_screen_is_closed_early()
    {
        using RealGame game = new("veteran");
        int stamina = game.Master.Stamina;
        int gold = game.Master.Gold;
        int exp = game.Master.BuddySubSystem.Main!.Exp;
        HelperGotoUI.Go("挑战/1/1101", true);
        game.Click("Sweep");
        UI_Sweep screen = game.UntilScreen<UI_Sweep>(Name_UI.UI_Sweep);
        screen.CB_sweep();
        screen.CB_sweep();
        game.Until(() => screen.uiCtrl_rewardList.Rows is [.., { Object.Active: true }] && screen.uiObj_btnSweep.Active);
        Assert.Contains("29/30", screen.uiLabel_count.Text);

        screen.Proto_Sweep();
        screen.CB_close();
        game.Settle();
        var expected = (stamina - 20, gold + 2400, exp + 240, 2);
        Assert.Equal(expected, Figures());
        game.SignInAgain();
        Assert.Equal(expected, Figures());

        (int, int, int, int) Figures() =>
            (game.Master.Stamina, game.Master.Gold, game.Master.BuddySubSystem.Main!.Exp, Records.GetLevelSweepCount(1101));
    }

    [Fact]
    public void What_another_run_lacks_is_offered_while_the_fight_stands_still_and_not_taken_unseen()
    {
        using RealGame game = new("veteran");
        game.Enter(1101);
        game.Click("Pause");
        UI_LevelQuit pause = game.UntilScreen<UI_LevelQuit>(Name_UI.UI_LevelQuit);
        float time = GLMisc.GetFrameTime();
        game.Master.Stamina = 0;
        game.Press(Key.Enter);
        Interface.Selected = pause.uiObj_btnRetry;
        for (int i = 0; i < 5; i++) game.PressAtOnce(Key.Enter, 0.2);
        Assert.Equal((true, time), (game.IsOpen(Name_UI.UI_Tooltip_use), GLMisc.GetFrameTime()));
        game.Seconds(1);
        game.PressAtOnce(Key.Enter);
        game.UntilScreen(Name_UI.UI_ItemReward);
    }

    [Fact]
    public void Pause_help_and_the_question_about_the_aid_hold_the_battle()
    {
        using RealGame game = new("veteran");
        game.Enter(1101);
        foreach ((string button, string screen) in (ValueTuple<string, string>[])
            [("Pause", Name_UI.UI_LevelQuit), ("Help", Name_UI.UI_LevelQuit_help), ("Assist", Name_UI.UI_AssistCombat_confirm)])
        {
            game.Click(button);
            game.UntilScreen(screen);
            float time = GLMisc.GetFrameTime();
            game.Seconds(1);
            Assert.Equal(time, GLMisc.GetFrameTime());
            if (button == "Help")
                Assert.All(Objects.FindAll<UIComponent_skillTutorial>(), row => Assert.Contains("\u3000", row.uiLabel_desc.Text));
            if (button == "Assist") game.Click("NoMore");
            game.Press(Key.Escape);
            game.Until(() => GLMisc.GetFrameTime() > time);
        }
        Assert.False(Singleton<DCombatSetting>.Get().InAidedBattle);
        game.Click("Assist");
        Assert.True(Singleton<DCombatSetting>.Get().InAidedBattle);
    }

    [Fact]
    public void The_winner_is_not_faded_for_standing_before_the_place_where_he_fought()
    {
        using RealGame game = new("newcomer");
        game.Enter(1101);
        Vector3 stage = Objects.FindAll<WorldMarker>()
            .Single(marker => marker.Object.Name == "Level_Victory_Marker").Transform.Position;
        Fight.Place(Levels.Team.GetStagedCombater()!, stage.X, stage.Z + 1.5f, 0);
        game.Win();
        game.Seconds(2);
        SceneObject winner = Objects.FindAll<PlacedModel>().Single(model => model.Object.Name == "Winner").Object;
        Assert.All(winner.GetComponentsBelow<SkinnedRenderer>().SelectMany(skin => skin.Materials),
            paint => Assert.Equal(1, paint.GetColor("_Color").A));
    }

    [Fact]
    public void Notices_of_one_goal_replace_each_other_and_others_wait()
    {
        using RealGame game = new("newcomer");
        UI_LevelChallengeStarNotify.Tell(1, "first");
        game.Frames(2);
        foreach ((int type, string text) in (ValueTuple<int, string>[])[(2, "stale"), (1, "again"), (2, "second")])
            UI_LevelChallengeStarNotify.Tell(type, text);
        Assert.Equal("again", game.Text("Line"));
        game.Seconds(2.2);
        Assert.Equal("second", game.Text("Line"));
        game.Seconds(2.2);
        Assert.False(game.IsOpen(Name_UI.UI_LevelChallengeStarNotify));
    }
}
