using static Kazro.Game.Tests.Levels;

namespace Kazro.Game.Tests;

/// <summary>What Return does where the player hasn't moved the frame yet.</summary>
public class KeysTests
{
    [Fact]
    public void Escape_then_Return_leaves_the_game_nowhere()
    {
        using RealGame game = new(null);
        game.Frames(5);
        Decline(game, "the boot screen");
        PressUntil(game, Key.Enter, () => game.IsOpen(Name_UI.UI_ChooseServer));
        Decline(game, "the title");
        PressUntil(game, Key.Enter, () => game.Shows("Register"));
        Decline(game, "the registration");
    }

    [Fact]
    public void Nor_does_it_in_the_city_in_a_talk_and_in_a_fight()
    {
        using RealGame game = new("newcomer");
        Decline(game, "the city");
        game.Click("Auto");
        game.Until(() => !UI_AutoMove.AutoMove);
        game.Press(Key.E);
        game.UntilScreen(Name_UI.UI_Dialog);
        Decline(game, "a talk");
        PressUntil(game, Key.E, () => game.Shows("Menu") && !game.IsOpen(Name_UI.UI_Dialog));
        game.Enter(1101);
        game.Seconds(2);
        Decline(game, "a fight");
    }

    static void PressUntil(RealGame game, Key key, Func<bool> done) => game.Until(() =>
    {
        if (!done()) game.Press(key, 0.2);
        return done();
    }, $"pressing {key}", seconds: 300);

    static void Decline(RealGame game, string where)
    {
        game.Seconds(1);  // what has just appeared may still wait for its world
        game.Press(Key.Escape);
        game.Until(() => Interface.Selected?.Name == "No", $"the frame on no, {where}");
        game.Press(Key.Enter);
        game.Until(() => !game.Shows("No"), $"no question any more, {where}");
        Assert.False(GameLoop.IsQuitting, where);
    }

    [Fact]
    public void A_stage_is_entered_by_Return()
    {
        using RealGame game = new("newcomer");
        HelperGotoUI.Go("挑战", true);
        game.Click("Level_1");
        game.Press(Key.Enter);
        game.Until(() => Interface.Selected?.Name == "Start");
        game.Press(Key.Enter);
        game.UntilLevel(1101);
    }
}
