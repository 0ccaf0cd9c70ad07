namespace Kazro.Game.Tests;

/// <summary>
/// A battle with the real content, without window or server, that moves only when it is stepped:
/// <c>using Fight fight = new("ren,aoi", "noise_slime*2"); fight.Press(ControlButton.X); fight.Steps(10);</c>
/// </summary>
public sealed class Fight : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("kazro-fight-").FullName;

    /// <param name="costs">Skills cool and cost as in the game; in the actor preview they don't.</param>
    public Fight(string players, string targets, int seed = 1, bool costs = true)
    {
        GameLoop.Start(new HeadlessPlatform
        {
            Files = new Folders(_folder, _folder, RealGame.Content),
            SecondsPerFrame = 1.0 / 30,
        });
        try
        {
            Again(players, targets, seed, costs);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public DCombatFramePlayer Loop => Bout.Loop;
    public DCombatManager Combat => Bout.Combat;
    public DCombatTeam Team => Combat.GetManualCombatTeam()!;
    /// <summary>The one on stage.</summary>
    public DCombater Player => Combat.GetManualCombater() ?? Loop.GetManualCombater(0)!;
    /// <summary>Monsters and whatever is summoned, as far as they are still there.</summary>
    public IReadOnlyList<DCombater> Targets => SceneSingleton<ActorPreviewMainMgr>.Get()!.Targets;
    public DCombater Target => Targets[0];

    /// <summary>Another battle in the same game: much faster than a new one.</summary>
    public void Again(string players, string targets, int seed = 1, bool costs = true) =>
        Bout.StageNow(new PreviewCast(players, targets, seed, costs));

    public void Steps(int count = 1)
    {
        for (int i = 0; i < count; i++) Loop.UpdateFrame(DCombatFramePlayer.StepSeconds);
    }

    /// <summary>Steps until it holds, and tells how many that took.</summary>
    public int Until(Func<bool> condition, int most = 600,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        int steps = 0;
        for (; !condition(); steps++)
        {
            Assert.True(steps < most, $"not within {most} steps: {what}");
            Steps();
        }
        return steps;
    }

    /// <summary>The command runs in the second step from now.</summary>
    public void Press(ControlButton button, bool down = true) => Combat.ManualAttack(Player, (int)button, down);

    /// <summary>Puts a fighter there, looking along z.</summary>
    public static void Place(DCombater fighter, float x, float z, float yaw = 0) =>
        fighter.BindChar!.SetLocation(new Vector3(x, 0, z), Rotations.AngleAxis(yaw, Vector3.UnitY));

    /// <summary>Monsters stand and take it.</summary>
    public void Calm()
    {
        foreach (DCombater target in Targets) target.Core.DropTree();
    }

    /// <summary>The player's characters fight by their trees.</summary>
    public void Aid()
    {
        DCombatSetting setting = Singleton<DCombatSetting>.Get();
        setting.EnableAidedBattle(true);
        setting.ToggleAidedBattle(true);
    }

    public void Dispose()
    {
        GameStatics.Reset();
        Directory.Delete(_folder, true);
    }
}
