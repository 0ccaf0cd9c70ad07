namespace Kazro.Client.Progress;

/// <summary>Kinds of conditions of task steps. P1 is the condition's parameter, P2 its goal.</summary>
public enum EnumStepProgressType
{
    None,
    Kill, Item, Parameter, KillGroup, LevelPassOfId, LevelPassOfDungeon, LevelPassOfDiff, LevelPassOfAny,
    KillAny, Combo, LevelNotBeHit,
    CharacterNumber, PlayerLevel, BuddyLevel, SkillLevelUp, SkillLevel, StepCompleteOfId, StepCompleteOfType,
    ActivityJoinOfType, ActivityPassOfType,
    GachaOfType, GachaOfAny,
    SendFriendPoint = 30, UseStaminia, LevelFailOfId, LevelFailOfAny, ActivityFailOfType, LevelBeHit, ShopBuy,
    ShopExchange, LevelRankPassOfAny,
    LevelGetChallengeStar = 40,
    SignInTimes = 1001, UpgradeEquipTypeP1TimesP2, RerollGemTimes, GotSalaryTimes, ClearanceLevel,
    AddTalentPointNumber, ItemTypeP1GotP2,
    CoreAttackLevelP1HaveP2 = 2002, CoreLifeLevelP1HaveP2, GemTriangleLevelP1HaveP2, GemSquareLevelP1HaveP2, ForceLevelP1HaveP2,
    BuddyTopLevel = 2020, SkillLevelP1HaveP2 = 2040, LevelStarNumber = 2060, CompleteTaleStoryNumber = 2080,
}
