using Xunit.Abstractions;
using static Kazro.Game.Tests.Modes;

namespace Kazro.Game.Tests;

public sealed class GroupRiskTests(ITestOutputHelper output)
{
    const int Gold = 2;

    [Theory]
    [InlineData(LongRun, 4, 45_000)]
    [InlineData(Defence, 3, 30_000)]
    public void A_run_is_played_to_its_end_with_a_buff_and_a_reward_for_each_dungeon(int level, int dungeons, int pays)
    {
        using RealGame game = new("veteran");
        int gold = GLMisc.GetMyItemNumber(Gold);
        game.Begin(level);
        Aid(true);
        game.GoOnUntil(Name_UI.UI_GroupRisk_levelEnd, () =>
        {
            if (Foes().Count > 3 && game.Shows("Charge") && game.Text("Charge") == "100") game.Click("Weapon");
            // Aided battle now and then lets too many by.
            if (level == Defence && Risk.BaseHp < 4) Foes().FindAll(foe => foe.BindChar!.Position.Length() < 4).ForEach(Slay);
        });
        output.WriteLine($"{Levels.Run.LevelPassTime} s, {Levels.Team.Hp} HP left, base {Risk.BaseHp}");
        Assert.Equal((true, dungeons, dungeons - 1),
            (Levels.Run.IsWin, Risk.GetLongLevelTutorialCount(),
                Risk.GetBuffListByCombater(Levels.Team.GetStagedCombater()).Count));
        Assert.NotEmpty(game.UntilScreen<UI_GroupRisk_levelEnd>(Name_UI.UI_GroupRisk_levelEnd).uiCtrl_nowRewardList.Cells);
        game.Press(Key.Escape);
        game.UntilCity();
        Assert.Equal(gold + pays, GLMisc.GetMyItemNumber(Gold));
    }

    [Theory]
    [InlineData(1.32f, 6.78f, -29.4f)]  // a pillar stands where he could hit it from
    [InlineData(-1.06f, 6.58f, -31.67f)]  // he doesn't see that far
    public void Aided_battle_goes_to_the_last_enemy_wherever_it_stands(float from, float x, float z)
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        game.GoOnUntil(Name_UI.UI_LevelQuit_help);
        game.Click("Window/Close");
        game.Until(static () => Foes().Count > 1);
        DCombater last = Foes()[0], hero = Levels.Team.GetStagedCombater()!;
        Foes().FindAll(foe => foe != last).ForEach(Slay);
        last.Core.DropTree();
        Fight.Place(last, x, z);
        Fight.Place(hero, from, -18.577f);
        Aid(true);
        game.Until(() => hero.BindChar!.Distance(last.BindChar) < 3, seconds: 15);
    }

    [Fact]
    public void The_fallen_leave_their_seats_others_take_them_and_the_last_may_revive_or_give_up()
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        game.GoOnUntil(Name_UI.UI_LevelQuit_help);
        Assert.Empty(Foes());  // it comes first
        game.Click("Window/Close");
        Buddy third = Risk.GetRiskGroupTeam()!.Standings[2]!;
        Slay(Levels.Team.GetStagedCombater());
        game.Seconds(4);
        game.GoOnUntil(Name_UI.UI_GroupRisk_buff, () => Foes().ForEach(Slay));

        // What lies over the choice doesn't set the battle going when it closes.
        foreach ((string button, string screen) in new[] { ("Help", Name_UI.UI_LevelQuit_help), ("Team", Name_UI.UI_GroupRisk) })
        {
            game.Click(button);
            game.UntilScreen(screen);
            game.Press(Key.Escape);
            game.UntilNoScreen(screen);
            game.Seconds(1);
            Assert.True(Battle.Paused, screen);
        }
        game.TakeBuff();
        game.Until(() => !Battle.Paused);
        foreach (string screen in new[] { Name_UI.UI_GroupRisk_dungeonEnd, Name_UI.UI_GroupRisk })
        {
            LevelSwitchMgr.Open(screen);
            game.UntilScreen(screen);
            Assert.True(Battle.Paused, screen);
            game.Press(Key.Escape);
            game.Until(() => !Battle.Paused, $"the battle after {screen}");
        }

        // With a seat emptied, a switch still calls the right one.
        Assert.Null(Risk.GetRiskGroupTeam()!.Standings[0]);
        game.Press(Levels.Team.GetBindCharInQueue(1) == third.BindChar ? Key.D1 : Key.D2);
        game.Until(() => Levels.Team.GetStagedCombater()!.BindChar == third.BindChar);
        Assert.Same(third, Risk.GetRiskGroupTeam()!.Active);

        FallAndRefill(game);
        game.Click("Revival");
        game.Click("Revive");
        game.Until(() => game.Shows("Buy") || Risk.GetCurrentRiskGroup()!.TrueForAll(fighter => fighter.Hp > 0));
        if (game.Shows("Buy")) game.Click("Buy");
        game.Until(() => game.Shows("Fight"));
        FallAndRefill(game);
        game.Click("Retreat");
        game.Click("Yes");
        game.UntilScreen(Name_UI.UI_GroupRisk_levelEnd);
        Assert.Equal((false, "1"), (Levels.Run.IsWin, game.Text("Passed")));
        game.Click("Quit");
        game.UntilCity();
    }

    [Fact]
    public void Who_gives_up_at_once_sees_the_result_and_nothing_over_it()
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        game.GoOnUntil(Name_UI.UI_LevelQuit_help);
        game.Click("Window/Close");
        Signals.Find<Signal_Level__PlayerCancel>()?.Invoke();
        game.Until(() => Levels.Run.IsRecordStopped);
        Signals.Find<Signal_Play_GroupRisk__ShowLevelHelp>()?.Invoke(1, 0);  // a story that had begun before
        game.UntilResult();
        Assert.False(game.IsOpen(Name_UI.UI_LevelQuit_help));
        Signals.Find<Signal_Level__GroupRiskDungeonEnd>()?.Invoke(1, 1, false);  // his last blow has landed only now
        game.Settle();
        Assert.False(game.IsOpen(Name_UI.UI_PopConfirm));
    }

    [Fact]
    public void Return_takes_a_buff_and_with_the_arrows_leads_others_into_the_fight()
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        game.GoOnUntil(Name_UI.UI_GroupRisk_buff, () => Foes().ForEach(Slay));
        Press(Key.LeftShift, Key.Enter, Key.Enter);
        game.UntilNoScreen(Name_UI.UI_GroupRisk_buff);
        Assert.Single(Risk.GetBuffListByCombater(Levels.Team.GetStagedCombater()));

        int[] first = Seated();
        game.GoOnUntil(Name_UI.UI_GroupRisk, () => Slay(Levels.Team.GetStagedCombater()));
        Press(Key.LeftShift, Key.Enter, Key.Down, Key.Enter, Key.Down, Key.Enter, Key.Enter);
        game.Until(() => !Battle.Paused);
        Assert.Equal(Team.Seats, Seated().Except(first).Count());

        int[] Seated() => [.. Risk.GetRiskGroupTeam()!.Standings.OfType<Buddy>().Select(static buddy => buddy.ID)];

        // The first only shows the frame.
        void Press(params Key[] keys)
        {
            foreach (Key key in keys)
            {
                game.Seconds(1);  // he looks first
                game.Press(key);
            }
        }
    }

    [Fact]
    public void Who_seats_the_last_that_can_fight_is_led_into_the_fight_though_a_seat_stays_empty()
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        UntilRoster().uiCtrl_memberList.Rows[^1].callback_join();
        game.Click("Fight");
        game.UntilNoScreen(Name_UI.UI_GroupRisk);
        UI_GroupRisk roster = UntilRoster();
        foreach (UIComponent_DCombater row in roster.uiCtrl_memberList.Rows) row.callback_join();
        Assert.Equal(roster.uiObj_btnBack, Interface.Selected);

        UI_GroupRisk UntilRoster()
        {
            game.GoOnUntil(Name_UI.UI_GroupRisk, () => Slay(Levels.Team.GetStagedCombater()));
            return game.UntilScreen<UI_GroupRisk>(Name_UI.UI_GroupRisk);
        }
    }

    /// <summary>Until nobody is left.</summary>
    static void FallAndRefill(RealGame game)
    {
        while (true)
        {
            game.GoOnUntil(Name_UI.UI_GroupRisk,
                () => Slay(Levels.Team.GetStagedCombater() is { Alive: true } fighter ? fighter : null));
            UI_GroupRisk roster = game.UntilScreen<UI_GroupRisk>(Name_UI.UI_GroupRisk);
            if (game.Shows("Retreat")) return;
            game.Press(Key.Escape);
            Assert.Equal(Localization.Get(Name_FloatText.TeamEmpty), game.Told());
            foreach (UIComponent_DCombater row in roster.uiCtrl_memberList.Rows) row.callback_join();
            game.Click("Fight");
            game.UntilNoScreen(Name_UI.UI_GroupRisk);
        }
    }

    [Fact]
    public void The_weapon_clears_the_ways_and_charges_only_while_the_battle_runs_and_an_unguarded_base_falls()
    {
        using RealGame game = new("veteran");
        game.Begin(Defence);
        game.GoOnUntil(Name_UI.UI_LevelQuit_help);
        Assert.Empty(Foes());
        game.Click("Window/Close");
        game.Until(() => Foes().Count == 3);
        game.Press(Key.G);
        game.Seconds(3);
        Assert.Equal((0, 10), (Foes().Count, Risk.BaseHp));

        game.Click("Roster");
        game.Click("Seat0/Fighter/Leave");
        game.Seconds(30);
        game.Press(Key.Escape);
        game.UntilNoScreen(Name_UI.UI_GroupRisk);
        Assert.InRange(int.Parse(game.Text("Charge")), 2, 5);
        Assert.Same(Levels.Team.GetStagedCombater(), Singleton<DCombatManager>.Get().GetManualCombater());

        Levels.Team.Reposition(new(7, 0, 7), System.Numerics.Quaternion.Identity);
        game.Until(() => Levels.Run.IsRecordStopped, seconds: 200);
        Assert.True(Risk.BaseHp < 1 && !Levels.Run.IsWin);
        game.UntilResult();
        LevelSwitchMgr.Open(Name_UI.UI_GroupRisk_levelEnd);
        game.Until(() => game.Shows(Localization.Get("UI_GroupRisk_baseFallen")));
    }

    [Fact, Logs("Response error")]
    public void A_refused_reward_or_result_is_asked_for_again()
    {
        using RealGame game = new("veteran");
        game.Begin(LongRun);
        game.GoOnUntil(Name_UI.UI_LevelQuit_help);
        game.Click("Window/Close");
        int gold = GLMisc.GetMyItemNumber(Gold), me = game.Master.UserID;
        SetPlaying(0);
        game.GoOnUntil(Name_UI.UI_PopConfirm, () => Foes().ForEach(Slay));
        SetPlaying(LongRun);
        game.Click("Yes");
        game.UntilScreen(Name_UI.UI_GroupRisk_buff);
        Assert.Equal(gold + 5000, GLMisc.GetMyItemNumber(Gold));

        SetPlaying(0);
        game.Click("Retreat");
        game.Click("Yes");
        game.Until(() => game.Shows(Localization.Get("UI_RunRetry__again")));
        SetPlaying(LongRun);
        game.Click("Yes");
        game.UntilScreen(Name_UI.UI_GroupRisk_levelEnd);

        void SetPlaying(int level) =>
            game.Server.Run(world => world.Database.Player(me).Part<Server.Levels.History>().playing = level);
    }
}
