using Kazro.Protocol;
using Kazro.Tests;

namespace Kazro.Game.Tests;

/// <summary>Client processes stay in step, whatever the line does to them.</summary>
public sealed class LockstepTests
{
    const int HardDungeon = 802;

    [Fact]
    public void Three_clients_agree_in_every_step_through_a_cut_and_a_death_and_so_does_the_replay()
    {
        using SharedBattle battle = new(RealGame.Content, HardDungeon, 3, pace: 5);
        battle.WaitFor(450);
        battle.Cut(1);
        battle.WaitFor(900);
        battle.Kill(2);
        battle.WaitFor(3000);
        string saved = battle.End();
        Assert.Empty(battle.Errors);
        string? difference = battle.FirstDifference();
        Assert.True(difference is null, difference);
        Assert.True(battle.Steps > 1000, $"only {battle.Steps} steps");
        Assert.Superset(new HashSet<CombatCmdType> { CombatCmdType.Move, CombatCmdType.Attack, CombatCmdType.Switch },
            battle.Commands().ToHashSet());

        const int Replayed = 900;
        using RealGame game = new("newcomer");
        GLMisc.SaveInfoPath = saved;
        Singleton<MultiGroupPlayManager>.Get().Replay(GLMisc.GetGameSaveInfo());
        game.Click("Pause");
        game.Click("Quit");
        game.UntilCity();

        Singleton<MultiGroupPlayManager>.Get().Replay(GLMisc.GetGameSaveInfo());
        game.Until(() => DCombatFramePlayer.InLockstep);
        List<ulong> hashes = [];
        DCombatFramePlayer.Current!.Stepped += () => hashes.Add(StepHash.Of(Singleton<DCombatManager>.Get()));
        game.Until(() => hashes.Count >= Replayed);
        Assert.Equal(battle.Hashes(0)[..Replayed], hashes[..Replayed]);
        game.Until(() => game.Worlds.CurrentWorldType == WorldType.City, seconds: 400);
    }

    [Fact]
    public void Two_clients_fight_a_duel_alike()
    {
        using SharedBattle duel = new(RealGame.Content, SharedBattle.Duel, 2, pace: 5);
        duel.WaitFor(900);
        Assert.Contains(CombatCmdType.Attack, duel.Commands());
        Assert.Empty(duel.Errors);
        string? difference = duel.FirstDifference();
        Assert.True(difference is null, difference);
        Assert.True(duel.Steps >= 900);
    }
}
