namespace Kazro.Client.World;

/// <summary>What can decide a level.</summary>
public enum EnumLevelEndConditionType
{
    BossDie = 1, GroupDie, BehaviourWin, ParryNumber, ComboNumber, FloatNumber, OugiUseNumber, KillEnemyInSec,
    DamageInSec, DeathCharacterNumber,
    BeHitNumber, BePunchBack, BeHitByTrap, LowSpInSec, PlayerDie, TimeOut, QteNumber, PlayerCancel, BaseDestroy, RedDie,
}

/// <summary>What a kind of condition means. The kind says whether it wins or loses, not the column in which it stands.</summary>
/// <param name="IsWinOverCondition">The level is over when it holds.</param>
/// <param name="FlagToken">Its bit in a verdict.</param>
public readonly record struct LevelEndConditionTypeAttribute(bool IsWinOverCondition, bool IsWinCondition, int FlagToken)
{
    public static LevelEndConditionTypeAttribute Of(EnumLevelEndConditionType type) => new(
        type <= EnumLevelEndConditionType.BehaviourWin,
        type is <= EnumLevelEndConditionType.DamageInSec or EnumLevelEndConditionType.QteNumber,
        1 << ((int)type - 1));
}
