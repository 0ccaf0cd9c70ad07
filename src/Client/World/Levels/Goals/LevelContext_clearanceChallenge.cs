/*
 * Ties each challenge of a rank exam to the GoalKind that LevelGoal works with, so the classes
 * differ only in the kind they hand to their base. LevelContext_clearanceChallengeModule picks the
 * class by the challenge's type and passes on its id and parameters.
 */
namespace Kazro.Client.World;

/// <summary>What a rank exam asks for. The exam judges what it reports.</summary>
public abstract class LevelContext_clearanceChallenge(GoalKind kind) : LevelGoal(kind)
{
    /// <summary>
    /// Looked up by Id at each reading, as the constructor knows only the kind. A challenge without
    /// a row gets 0.
    /// </summary>
    protected override int NotifySpan => Singleton<DataHub>.Get().GetData<GameData_ClearanceChallenge>(Id)?.showNotifySpan ?? 0;
}

public sealed class LevelContext_clearanceChallenge__playerParry() : LevelContext_clearanceChallenge(GoalKind.Parry);
/// <summary>
/// The kind is used as it stands here, whereas DecidingGoal gives TeamDead, BeHit and BePunchBack
/// the StayBelow pattern.
/// </summary>
public sealed class LevelContext_clearanceChallenge__playerTeamDead() : LevelContext_clearanceChallenge(GoalKind.TeamDead);
public sealed class LevelContext_clearanceChallenge__playerBeHit() : LevelContext_clearanceChallenge(GoalKind.BeHit);
public sealed class LevelContext_clearanceChallenge__playerCombo() : LevelContext_clearanceChallenge(GoalKind.Combo);
public sealed class LevelContext_clearanceChallenge__levelClearTime() : LevelContext_clearanceChallenge(GoalKind.ClearTime);
public sealed class LevelContext_clearanceChallenge__playerDamageInSec() : LevelContext_clearanceChallenge(GoalKind.DamageInSec);
public sealed class LevelContext_clearanceChallenge__playerBePunchBack() : LevelContext_clearanceChallenge(GoalKind.BePunchBack);
public sealed class LevelContext_clearanceChallenge__playerUseOugiSkill()
    : LevelContext_clearanceChallenge(GoalKind.UseOugiSkill);
public sealed class LevelContext_clearanceChallenge__playerBeHitByTrap() : LevelContext_clearanceChallenge(GoalKind.BeHitByTrap);
public sealed class LevelContext_clearanceChallenge__playerHitWithFly() : LevelContext_clearanceChallenge(GoalKind.HitWithFly);
public sealed class LevelContext_clearanceChallenge__killEnemyInSec() : LevelContext_clearanceChallenge(GoalKind.KillEnemyInSec);
/// <summary>
/// This kind and UseQte have no counterpart among the star types.
/// </summary>
public sealed class LevelContext_clearanceChallenge__breakArmor() : LevelContext_clearanceChallenge(GoalKind.BreakArmor);
public sealed class LevelContext_clearanceChallenge__useQte() : LevelContext_clearanceChallenge(GoalKind.UseQte);
