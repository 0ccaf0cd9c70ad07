using static Kazro.Client.World.EnumLevelEndConditionType;

namespace Kazro.Client.World;

/// <summary>What wins or loses the level besides its end, told on the way as a star is. The end conditions judge it.</summary>
public sealed class DecidingGoal(GoalKind kind) : LevelGoal(kind)
{
    /// <summary>Added to the condition's type: its lines replace none of a star that counts the same.</summary>
    public const int NoticeType = 100;

    const int MostLines = 10;

    protected override int NotifySpan => Math.Max(1, _param1 / MostLines);

    protected override string Stake => Localization.Get(Texts + (IsToBeReached ? "must" : "limit"));

    public static DecidingGoal? Make(EnumLevelEndConditionType type) => type switch
    {
        ParryNumber => new(GoalKind.Parry),
        ComboNumber => new(GoalKind.Combo),
        FloatNumber => new(GoalKind.HitWithFly),
        OugiUseNumber => new(GoalKind.UseOugiSkill),
        KillEnemyInSec => new(GoalKind.KillEnemyInSec),
        DamageInSec => new(GoalKind.DamageInSec),
        QteNumber => new(GoalKind.UseQte),
        DeathCharacterNumber => new(GoalKind.TeamDead with { Pattern = GoalPattern.StayBelow, Notice = 2 }),
        BeHitNumber => new(GoalKind.BeHit with { Pattern = GoalPattern.StayBelow }),
        BePunchBack => new(GoalKind.BePunchBack with { Pattern = GoalPattern.StayBelow }),
        BeHitByTrap => new(GoalKind.BeHitByTrap),
        _ => null,
    };
}

/// <summary>The counted conditions of the level's row.</summary>
public sealed class DecidingGoalModule : LevelGoalModule
{
    public DecidingGoalModule(LevelContext run, GameData_Level level)
    {
        foreach (string entry in level.winCondition.Split('|').Concat(level.loseCondition.Split('|')))
        {
            VecIntIntStr condition = GLMisc.ParseVecIISFromStr(entry);
            Add(DecidingGoal.Make((EnumLevelEndConditionType)condition.x), run, 0, DecidingGoal.NoticeType + condition.x,
                GLMisc.ToInt(condition.z), condition.y);
        }
    }
}
