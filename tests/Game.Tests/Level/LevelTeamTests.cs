using Kazro.Game.Tests.EveryDay;
using Kazro.Server;
using Levels = Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

public sealed class LevelTeamTests
{
    const int Shion = 3, Gaku = 4, Ruri = 5, Kagero = 6, LentKagero = 106;

    [Theory]
    [InlineData(601, LentKagero, Shion, Ruri)]
    [InlineData(602, Gaku, Shion, Ruri)]
    public void Who_belongs_to_a_story_comes_along_and_those_who_fought_are_paid(int level, params int[] fighters)
    {
        using RealGame game = new("veteran");
        BuddySystem owned = game.Master.BuddySubSystem;
        foreach ((int seat, int id) in ((int[])[Shion, Ruri, Kagero]).Index())
            game.Master.TeamSubSystem.Current!.AddBuddy(seat, owned.GetBuddy(id));
        Dictionary<int, int> before = owned.Collection!.ToDictionary(static buddy => buddy.ID, static buddy => buddy.Exp);

        UI_Team.EnterLevel(level, UI_Team.GetNowLevelTeam(level), null, ActivityType.End, null, 1, false);
        game.UntilLevel(level);
        Assert.Equal(fighters, game.Master.TeamSubSystem.Current!.Standings.Select(static buddy => buddy!.ID));
        game.Win();
        game.SignInAgain();

        Assert.Equal(fighters.Where(static id => id != LentKagero).Order(),
            game.Master.BuddySubSystem.Collection!.Where(buddy => buddy.Exp > before[buddy.ID])
                .Select(static buddy => buddy.ID).Order());
    }

    [Fact]
    public void The_chosen_team_stays_chosen_after_each_start_and_is_paid()
    {
        const int Stage = 1101, Lending = 601, OfGaku = 602, Newcomer = 7;
        using RealGame game = new("veteran");
        Choose("Team1", Stage);
        UIMgr.GetUI<UI_Team>(Name_UI.UI_Team)!.CallBack_SetTeam(0);
        game.UntilScreen(Name_UI.UI_Character).closeMe();
        UIMgr.GetUI<UI_Team>(Name_UI.UI_Team)!.CallBack_JoininTeam(Newcomer);
        game.Settle();
        game.Click("Fight");
        (string After, int Team, Action Fight)[] starts =
        [
            ("a level begun on the screen of the teams", 2, () => game.UntilLevel(Stage)),
            ("one begun past it", 2, () => game.Enter(Stage)),
            ("one that lends somebody", 2, () => game.Enter(Lending)),
            ("another choice for such a level", 4, () =>
            {
                Choose("Team3", OfGaku);
                game.Click("Fight");
                game.UntilLevel(OfGaku);
            }),
        ];
        foreach ((string after, int team, Action fight) in starts)
        {
            fight();
            int exp = Exp();
            game.Win();
            game.SignInAgain();
            Assert.True(team == game.Master.TeamSubSystem.Act, after);
            Assert.Equal(game.Master.TeamSubSystem.GetTeam(team), game.Master.TeamSubSystem.Current);
            Assert.True(team == 2 == Exp() > exp, after);
        }

        int Exp() => game.Master.BuddySubSystem.GetBuddy(Newcomer)!.Exp;

        void Choose(string team, int level)
        {
            UI_Team.Open(level, null);
            game.Click(team);
            game.UntilScreen(Name_UI.UI_Team);
        }
    }

    [Fact]
    public void An_empty_seat_is_filled_by_who_has_none_whatever_the_strip_leaves_out()
    {
        using RealGame game = new("veteran");
        UI_Team.Open(1101, null);
        game.Do("Seat1", "Join", "Seat2", "Join");  // these two leave
        game.Do("Seat1", "Join", "Seat2", "Sort", "Class1", "Sorted", "Join");
        int[] team = [.. game.Master.TeamSubSystem.Current!.Standings.Select(static buddy => buddy?.ID ?? 0)];
        Assert.Equal((game.Hero.ID, 3), (team[0], team.Where(static id => id > 0).Distinct().Count()));
    }

    [Theory]
    [InlineData(0.03)]  // the sheet still closes
    [InlineData(0.3)]
    public void A_double_press_fills_a_seat_and_begins_no_level(double pause)
    {
        using RealGame game = new("veteran");
        UI_Team.Open(1101, null);
        game.Do("Seat1", "Join", "Seat1");
        game.UntilScreen(Name_UI.UI_Character);
        game.Press(Key.Down);  // shows the frame
        game.PressAtOnce(Key.Enter);
        game.Seconds(pause);
        game.PressAtOnce(Key.Enter);
        game.Settle();
        Assert.NotNull(game.Master.TeamSubSystem.Current!.Standings[1]);
        game.UntilScreen(Name_UI.UI_Team);
    }

    [Fact]
    public void A_core_answers_a_critical_hit_of_its_wearer()
    {
        const int HawkCore = 2223, Stronger = 13, Stage = 1105;
        using RealGame game = new("veteran");
        game.OnServer(call => call.Player.Buddies.Find(Shion)!.core2 = Items.Give(call, [new Reward(HawkCore, 1)])
            .Single().itemId);
        game.SignInAgain();
        foreach ((int seat, int id) in ((int[])[Shion, Ruri, Gaku]).Index())
            game.Master.TeamSubSystem.Current!.AddBuddy(seat, game.Master.BuddySubSystem.GetBuddy(id));
        game.Enter(Stage);
        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(true);
        game.Until(() => Levels.Team.GetStagedCombater()?.HasBuff(Stronger) == true, "a critical hit", seconds: 90);
    }
}
