using Xunit.Abstractions;

namespace Kazro.Game.Tests;

/// <summary>
/// A new account is played from the first start to the end, with nothing but clicks and keys. The output is its diary.
/// </summary>
public sealed class LifeTests(ITestOutputHelper output)
{
    const int EasyCoop = 801, HardCoop = 802;

    [Fact]
    public void A_new_player_comes_through_the_story_and_does_all_else_once()
    {
        using RealGame game = new(null, prologue: true, server: static options => options with { BattlePace = 8 });
        Life life = new(game, output.WriteLine);
        life.ByKeys = true;
        life.Begin();
        life.FollowTheStory();
        Assert.True(life.Day == 1, "the story has made him wait for stamina");

        life.Buy();
        life.Sell();
        life.MakeAFriend();
        life.JoinAGuild();
        life.RiseToRank(4);
        life.FightTheGuildsBoss();
        life.FightTheWorldBoss();
        Assert.True(life.FightTogether(EasyCoop) || life.FightTogether(EasyCoop), "the fight with partners is lost twice");
        life.PlayTheTrials();
        life.ClimbTheTower();
        life.FightInTheArena();
        life.GoOnTheRuns();
        life.TakeTheMail();
        life.RiseToRank(5);
        life.FightTogether(HardCoop);  // close at his strength, and closer where the partners lag
        game.AssertAgreesWithServer();
        output.WriteLine($"{life.Minutes:F0} minutes of play, on {life.Day} days");
    }
}
