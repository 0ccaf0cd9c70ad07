/*
 * Ties each unearned star to the GoalKind that LevelGoal works with. Most classes only name their
 * kind. The last three are Unwatched and override GetResult, so their result is worked out from
 * the run or the current team when it is asked for. LevelContext_levelStarModule creates them and
 * supplies id and parameters.
 */
namespace Kazro.Client.World;

/// <summary>A star of the level that isn't earned yet. The server judges what it reports.</summary>
public abstract class LevelContext_levelStar(GoalKind kind) : LevelGoal(kind)
{
    /// <summary>
    /// Read by Id each time, since the constructor gets only the kind; a star without a row gives
    /// 0.
    /// </summary>
    protected override int NotifySpan => Singleton<DataHub>.Get().GetData<GameData_LevelStar>(Id)?.showNotifySpan ?? 0;

    /// <summary>The goal itself when it is the id of somebody in the player's team, else 0.</summary>
    protected int GoalIfInTeam(Func<Buddy, int?> idOf) =>
        Singleton<PlayerManager>.Get().Master.TeamSubSystem.Current is { } team
            && Enumerable.Range(0, team.Count).Any(i => idOf(team[i]!) == _param1)
            ? _param1
            : 0;
}

public sealed class LevelContext_levelStar__playerParry() : LevelContext_levelStar(GoalKind.Parry);
public sealed class LevelContext_levelStar__playerTeamDead() : LevelContext_levelStar(GoalKind.TeamDead);
public sealed class LevelContext_levelStar__playerBeHit() : LevelContext_levelStar(GoalKind.BeHit);
public sealed class LevelContext_levelStar__playerCombo() : LevelContext_levelStar(GoalKind.Combo);
public sealed class LevelContext_levelStar__levelClearTime() : LevelContext_levelStar(GoalKind.ClearTime);
public sealed class LevelContext_levelStar__playerDamageInSec() : LevelContext_levelStar(GoalKind.DamageInSec);
public sealed class LevelContext_levelStar__playerBePunchBack() : LevelContext_levelStar(GoalKind.BePunchBack);
public sealed class LevelContext_levelStar__playerUseOugiSkill() : LevelContext_levelStar(GoalKind.UseOugiSkill);
public sealed class LevelContext_levelStar__playerBeHitByTrap() : LevelContext_levelStar(GoalKind.BeHitByTrap);
public sealed class LevelContext_levelStar__playerHitWithFly() : LevelContext_levelStar(GoalKind.HitWithFly);
public sealed class LevelContext_levelStar__killEnemyInSec() : LevelContext_levelStar(GoalKind.KillEnemyInSec);

/// <summary>
/// Reports the rank as a number in which less is better, from 1 for SSS to 7 for D. Without a run
/// it reports D.
/// </summary>
public sealed class LevelContext_levelStar__levelRank() : LevelContext_levelStar(GoalKind.Unwatched)
{
    public override int GetResult() => LC?.GetLevelRank() ?? (int)EnumLevelRank.D;
}

/// <summary>
/// Reports the wanted id itself, not a yes or no: for a goal of 12 the result is 12 if a buddy with
/// that ID is in the team, and 0 if not or if there is no current team.
/// </summary>
public sealed class LevelContext_levelStar__teamHasBuddy() : LevelContext_levelStar(GoalKind.Unwatched)
{
    public override int GetResult() => GoalIfInTeam(static buddy => buddy.ID);
}

public sealed class LevelContext_levelStar__teamHasCharacter() : LevelContext_levelStar(GoalKind.Unwatched)
{
    /// <summary>
    /// A buddy without a bound character or its data yields null, which equals no goal, so he is
    /// passed over.
    /// </summary>
    public override int GetResult() => GoalIfInTeam(static buddy => buddy.BindChar.OrNull()?.Data?.ID);
}
