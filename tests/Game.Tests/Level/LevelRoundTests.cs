using static Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

/// <summary>From the city into a level and back.</summary>
public class LevelRoundTests
{
    [Fact]
    public void The_first_stage_is_fought_by_the_aid_and_pays_what_the_server_keeps()
    {
        using RealGame game = new("newcomer");
        Buddy hero = game.Master.BuddySubSystem.Main!;
        (int stamina, int gold, int exp, Vector3 place) = (game.Master.Stamina, game.Master.Gold, hero.Exp, hero.BindChar!.Position);
        HelperGotoUI.Go("挑战", true);
        game.Click("Level_1");
        game.Click("Start");
        game.UntilLevel(1101);
        Assert.Equal(stamina - 10, game.Master.Stamina);

        Singleton<DCombatSetting>.Get().EnableAidedBattle(true);
        Singleton<DCombatSetting>.Get().ToggleAidedBattle(true);
        game.Until(() => Run.IsRecordStopped, seconds: 300);
        Assert.True(Run is { IsWin: true, MasterCombo: > 1 }, $"{Run.LevelPassTime} s, {Levels.Team.Hp} hp, combo {Run.MasterCombo} {hero.BindChar.Position}");
        game.UntilResult();
        game.OpenRewards();
        game.Click("Quit");
        game.UntilCity();

        Assert.True(game.IsOpen(Name_UI.UI_Chapter));
        Assert.True(Vector3.Distance(place, hero.BindChar.Position) < 0.1f);
        Assert.Equal((gold + 1200, exp + 120), (game.Master.Gold, hero.Exp));
        var shown = Belongings();
        game.SignInAgain();
        Assert.Equal(shown, Belongings());

        (int, int, int, bool, int) Belongings() => (game.Master.Gold, game.Master.Gem, game.Master.BuddySubSystem.Main!.Exp,
            Records.IsLevelPassed(1101), Records.GetLevelChallengeStar(1101).Count);
    }
}
