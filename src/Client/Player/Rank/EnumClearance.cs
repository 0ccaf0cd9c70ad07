namespace Kazro.Client.Players;

/// <summary>Kinds of rank challenges by what they prove; END stands for all.</summary>
public enum EnumClearanceChallengeGroup { Ability = 1, Skill, Experence, END }

/// <summary>How far a challenge is, as the server counts.</summary>
public enum EnumClearanceChallengeStatus_server { CLOSE, READY_FINISH, PROCESSING, FINISH }

/// <summary>How far a challenge is, as screens ask.</summary>
public enum EnumClearanceChallengeStatus_client { None = 0, Processing = 1, Completed = 3, NotComplete = 4 }

/// <summary>What a rank challenge counts.</summary>
public enum EnumClearanceChallengeType
{
    PlayerLevel = 1,
    SkillLevel = 2,
    AttackCoreLevelP1HaveP2 = 4,
    LifeCoreLevelP1HaveP2 = 5,
    TalentScore = 8,
    AwakeLevel = 10,
    SigninDays = 11,
    CreateDays = 12,
    SkillLevelP1HaveP2 = 13,
    TriangleGemLevelP1HaveP2 = 14,
    SquareGemLevelP1HaveP2 = 15,
    ForceLevelP1HaveP2 = 16,

    // Measured while a level is played.
    PlayerParry = 51,
    PlayerTeamDead = 52,
    PlayerBeHit = 53,
    PlayerCombo = 54,
    LevelClearTime = 55,
    PlayerDamageInSec = 56,
    PlayerBePunchBack = 57,
    PlayerUseOugiSkill = 58,
    PlayerBeHitByTrap = 59,
    KillEnemyInSec = 60,
    PlayerHitWithFly = 61,
    BreakArmor = 63,
    UseQTE = 64,

    LevelStarNumber = 101,
    CompleteLevelIdP1TimesP2 = 102,
    CompleteTaleStory = 103,
    CompleteTaskTypeP1TimesP2 = 104,
    EveryDayActivePointHistory = 105,
    CompleteTaskP1TimesP2 = 107,
    CompleteLevelTypeP1TimesP2 = 108,
    TopSurvivalLevel = 109,
    JoinWorldBossTimes = 110,
    UseStaminiaHistory = 111,
}
