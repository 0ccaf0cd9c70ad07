/*
 * Sets up a goal for each star of a level that the player hasn't earned, when the run is created.
 * The constructor goes through the star slots of the level's row, and createLevelStar turns a
 * star's type into its goal class and hands it to Add with the run, the id and the parameters.
 */
namespace Kazro.Client.World;

/// <summary>What a star can ask for.</summary>
public enum EnumLevelStarType
{
    /// <summary>
    /// The numbers are those in the star rows, which are cast to this enum, so a new name in the
    /// middle would shift the meaning of all that follow it without a number.
    /// </summary>
    PlayerParry = 1, PlayerTeamDead, PlayerBeHit, PlayerCombo, LevelClearTime, LevelRank, PlayerDamageInSec,
    PlayerBePunchBack, TeamHasBuddy,
    /// <summary>
    /// PlayerUseOugiSkill is 10 and the next is set to 12; a row with 11 matches no class.
    /// </summary>
    PlayerUseOugiSkill, PlayerBeHitByTrap = 12, PlayerHitWithFly, KillEnemyInSec, TeamHasCharacter,
}

/// <summary>The stars that are still to be earned in a level. Exams have none.</summary>
public sealed class LevelContext_levelStarModule : LevelGoalModule
{
    public LevelContext_levelStarModule(LevelContext in_lc, GameData_Level in_data)
    {
        // An exam's goal comes from LevelContext_clearanceChallengeModule instead.
        if (in_data.Kind == EnumLevelType.Clearance) return;
        // Empty slots and earned stars are skipped one by one, so a gap doesn't hide the stars
        // behind it.
        for (int i = 0; i < UI_Chapter.MAX_LEVEL_CHALLENGE; i++)
            if (in_data.StarAt(i) is { } star && !in_data.HasEarned(star))
                createLevelStar(in_lc, star.ID, star.type, star.parameter, star.time);
    }

    /// <summary>
    /// The amount comes first and the time second, the order that Add expects.
    /// </summary>
    public void createLevelStar(LevelContext in_lc, int in_id, int in_type, int in_param1, int in_param2) =>
        Add(Make((EnumLevelStarType)in_type), in_lc, in_id, in_type, in_param1, in_param2);

    /// <summary>
    /// Gives null for an unknown type, which is passed to Add as it is.
    /// </summary>
    static LevelContext_levelStar? Make(EnumLevelStarType type) => type switch
    {
        EnumLevelStarType.PlayerParry => new LevelContext_levelStar__playerParry(),
        EnumLevelStarType.PlayerTeamDead => new LevelContext_levelStar__playerTeamDead(),
        EnumLevelStarType.PlayerBeHit => new LevelContext_levelStar__playerBeHit(),
        EnumLevelStarType.PlayerCombo => new LevelContext_levelStar__playerCombo(),
        EnumLevelStarType.LevelClearTime => new LevelContext_levelStar__levelClearTime(),
        EnumLevelStarType.LevelRank => new LevelContext_levelStar__levelRank(),
        EnumLevelStarType.PlayerDamageInSec => new LevelContext_levelStar__playerDamageInSec(),
        EnumLevelStarType.PlayerBePunchBack => new LevelContext_levelStar__playerBePunchBack(),
        EnumLevelStarType.TeamHasBuddy => new LevelContext_levelStar__teamHasBuddy(),
        EnumLevelStarType.PlayerUseOugiSkill => new LevelContext_levelStar__playerUseOugiSkill(),
        EnumLevelStarType.PlayerBeHitByTrap => new LevelContext_levelStar__playerBeHitByTrap(),
        EnumLevelStarType.PlayerHitWithFly => new LevelContext_levelStar__playerHitWithFly(),
        EnumLevelStarType.KillEnemyInSec => new LevelContext_levelStar__killEnemyInSec(),
        EnumLevelStarType.TeamHasCharacter => new LevelContext_levelStar__teamHasCharacter(),
        _ => null,
    };
}
