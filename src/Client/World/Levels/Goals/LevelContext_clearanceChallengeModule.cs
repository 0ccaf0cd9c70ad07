/*
 * Sets up the goal of a rank exam when a level run is created. The constructor takes the exam's
 * challenge from the player's ClearanceSubSystem, and createClearanceChallenge turns its type into
 * a goal and hands it to Add with the run and the parameters.
 */
namespace Kazro.Client.World;

/// <summary>The challenge that is attempted in a rank exam; other levels have none.</summary>
public sealed class LevelContext_clearanceChallengeModule : LevelGoalModule
{
    public LevelContext_clearanceChallengeModule(LevelContext in_lc, GameData_Level in_data)
    {
        // Both must hold: the level is an exam and a challenge is set for it. Otherwise the module
        // stays without a goal.
        if (in_data.Kind == EnumLevelType.Clearance
            && Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.NowLevelCCData is { } exam)
        {
            // The second parameter goes first, because Add takes the amount before the time
            // window, just as DecidingGoalModule passes z before y. A row with challengeParam1 10
            // and challengeParam2 3 gives an amount of 3 and a window of 10.
            createClearanceChallenge(in_lc, exam.ID, exam.challengeType, exam.challengeParam2, exam.challengeParam1);
        }
    }

    /// <summary>
    /// The type is used twice: as an enum it picks the class, as a number it goes on to Add. The id
    /// lets the goal find its NotifySpan.
    /// </summary>
    public void createClearanceChallenge(LevelContext in_lc, int in_id, int in_type, int in_param1, int in_param2) =>
        Add(Make((EnumClearanceChallengeType)in_type), in_lc, in_id, in_type, in_param1, in_param2);

    /// <summary>
    /// A type without a case gives null, and that is what Add then receives.
    /// </summary>
    static LevelContext_clearanceChallenge? Make(EnumClearanceChallengeType type) => type switch
    {
        EnumClearanceChallengeType.PlayerParry => new LevelContext_clearanceChallenge__playerParry(),
        EnumClearanceChallengeType.PlayerTeamDead => new LevelContext_clearanceChallenge__playerTeamDead(),
        EnumClearanceChallengeType.PlayerBeHit => new LevelContext_clearanceChallenge__playerBeHit(),
        EnumClearanceChallengeType.PlayerCombo => new LevelContext_clearanceChallenge__playerCombo(),
        EnumClearanceChallengeType.LevelClearTime => new LevelContext_clearanceChallenge__levelClearTime(),
        EnumClearanceChallengeType.PlayerDamageInSec => new LevelContext_clearanceChallenge__playerDamageInSec(),
        EnumClearanceChallengeType.PlayerBePunchBack => new LevelContext_clearanceChallenge__playerBePunchBack(),
        EnumClearanceChallengeType.PlayerUseOugiSkill => new LevelContext_clearanceChallenge__playerUseOugiSkill(),
        EnumClearanceChallengeType.PlayerBeHitByTrap => new LevelContext_clearanceChallenge__playerBeHitByTrap(),
        EnumClearanceChallengeType.PlayerHitWithFly => new LevelContext_clearanceChallenge__playerHitWithFly(),
        EnumClearanceChallengeType.KillEnemyInSec => new LevelContext_clearanceChallenge__killEnemyInSec(),
        EnumClearanceChallengeType.BreakArmor => new LevelContext_clearanceChallenge__breakArmor(),
        EnumClearanceChallengeType.UseQTE => new LevelContext_clearanceChallenge__useQte(),
        _ => null,
    };
}
