namespace Kazro.Client.Progress;

/// <summary>Which class answers which kind of condition.</summary>
static class TaskProgressKinds
{
    public static TaskProgress? Make(EnumStepProgressType type) => type switch
    {
        EnumStepProgressType.Kill => new TaskProgress_kill(),
        EnumStepProgressType.Item => new TaskProgress_item(),
        EnumStepProgressType.Parameter => new TaskProgress_parameter(),
        EnumStepProgressType.KillGroup => new TaskProgress_killGroup(),
        EnumStepProgressType.LevelPassOfId => new TaskProgress_levelPassOfId(),
        EnumStepProgressType.LevelPassOfDungeon => new TaskProgress_levelPassOfDungeon(),
        EnumStepProgressType.LevelPassOfDiff => new TaskProgress_levelPassOfDiff(),
        EnumStepProgressType.LevelPassOfAny => new TaskProgress_levelPassOfAny(),
        EnumStepProgressType.KillAny => new TaskProgress_killAny(),
        EnumStepProgressType.Combo => new TaskProgress_combo(),
        EnumStepProgressType.LevelNotBeHit => new TaskProgress_levelNotBeHit(),
        EnumStepProgressType.CharacterNumber => new TaskProgress_characterNumber(),
        EnumStepProgressType.PlayerLevel => new TaskProgress_playerLevel(),
        EnumStepProgressType.BuddyLevel => new TaskProgress_buddyLevel(),
        EnumStepProgressType.SkillLevelUp => new TaskProgress_skillLevelUp(),
        EnumStepProgressType.SkillLevel => new TaskProgress_skillLevel(),
        EnumStepProgressType.StepCompleteOfId => new TaskProgress_stepCompleteOfId(),
        EnumStepProgressType.StepCompleteOfType => new TaskProgress_stepCompleteOfType(),
        EnumStepProgressType.ActivityJoinOfType => new TaskProgress_activityJoinOfType(),
        EnumStepProgressType.ActivityPassOfType => new TaskProgress_activityPassOfType(),
        EnumStepProgressType.GachaOfType => new TaskProgress_gachaOfType(),
        EnumStepProgressType.GachaOfAny => new TaskProgress_gachaOfAny(),
        EnumStepProgressType.SendFriendPoint => new TaskProgress_sendFriendPoint(),
        EnumStepProgressType.UseStaminia => new TaskProgress_useStaminia(),
        EnumStepProgressType.LevelFailOfId => new TaskProgress_levelFailOfId(),
        EnumStepProgressType.LevelFailOfAny => new TaskProgress_levelFailOfAny(),
        EnumStepProgressType.ActivityFailOfType => new TaskProgress_activityFailOfType(),
        EnumStepProgressType.LevelBeHit => new TaskProgress_levelBeHit(),
        EnumStepProgressType.ShopBuy => new TaskProgress_shopBuy(),
        EnumStepProgressType.ShopExchange => new TaskProgress_shopExchange(),
        EnumStepProgressType.LevelRankPassOfAny => new TaskProgress_levelRankPassOfAny(),
        EnumStepProgressType.LevelGetChallengeStar => new TaskProgress_levelGetChallengeStar(),
        EnumStepProgressType.SignInTimes => new TaskProgress_signInTimes(),
        EnumStepProgressType.UpgradeEquipTypeP1TimesP2 => new TaskProgress_upgradeEquipTypeP1TimesP2(),
        EnumStepProgressType.RerollGemTimes => new TaskProgress_rerollGemTimes(),
        EnumStepProgressType.GotSalaryTimes => new TaskProgress_gotSalaryTimes(),
        EnumStepProgressType.ClearanceLevel => new TaskProgress_clearanceLevel(),
        EnumStepProgressType.AddTalentPointNumber => new TaskProgress_addTalentPointNumber(),
        EnumStepProgressType.ItemTypeP1GotP2 => new TaskProgress_itemTypeP1GotP2(),
        EnumStepProgressType.CoreAttackLevelP1HaveP2 => new TaskProgress_coreAttackLevelP1HaveP2(),
        EnumStepProgressType.CoreLifeLevelP1HaveP2 => new TaskProgress_coreLifeLevelP1HaveP2(),
        EnumStepProgressType.GemTriangleLevelP1HaveP2 => new TaskProgress_gemTriangleLevelP1HaveP2(),
        EnumStepProgressType.GemSquareLevelP1HaveP2 => new TaskProgress_gemSquareLevelP1HaveP2(),
        EnumStepProgressType.ForceLevelP1HaveP2 => new TaskProgress_forceLevelP1HaveP2(),
        EnumStepProgressType.BuddyTopLevel => new TaskProgress_buddyTopLevel(),
        EnumStepProgressType.SkillLevelP1HaveP2 => new TaskProgress_skillLevelP1HaveP2(),
        EnumStepProgressType.LevelStarNumber => new TaskProgress_levelStarNumber(),
        EnumStepProgressType.CompleteTaleStoryNumber => new TaskProgress_completeTaleStoryNumber(),
        _ => null,
    };
}

/// <summary>A level won with at most as many hits taken as the goal says. The count is the fewest so far.</summary>
public sealed class TaskProgress_levelNotBeHit : TaskProgress
{
    public TaskProgress_levelNotBeHit() => Listen<Signal_Level__Result>((win, _, hits, _) =>
    {
        if (win)
        {
            proto_task_updateProgress([.. _dictInfo.Values.Where(step => step.Progress > step.Goal && step.Progress > hits)
                .Select(step => new VecStrIntStrInt(step.AcquireId, Trait.x, Trait.y, hits))]);
        }
    });

    protected override bool HasFigure => false;

    public override bool IsComplete(string in_acquireId) => Of(in_acquireId) is { } step && step.Progress <= step.Goal;

    protected override void callBack_afterUpdateProgress(List<VecStrIntStrInt> in_list)
    {
        bool reached = false;
        foreach (VecStrIntStrInt entry in in_list)
        {
            if (Of(entry.a) is not { } step) continue;
            step.Progress = Math.Min(step.Progress, entry.d);
            reached |= step.Progress <= step.Goal;
        }
        if (reached) CheckAutoComplete();
    }
}

/// <summary>A story has set a value: that one, not a higher one.</summary>
public sealed class TaskProgress_parameter : TaskProgress
{
    protected override bool HasFigure => false;

    public override bool IsComplete(string in_acquireId) =>
        Of(in_acquireId) is { } step && Singleton<TaskManager>.Get().Param_get(_yStr) == step.Goal;
}

/// <summary>Another step is done.</summary>
public sealed class TaskProgress_stepCompleteOfId : TaskProgress
{
    protected override bool HasFigure => false;

    public override bool IsComplete(string in_acquireId) =>
        Singleton<TaskManager>.Valid()
        && Singleton<TaskManager>.Get()
            .GetLocalStepStatus(GLMisc.GetCommonTaskUniIDByStepId(_yInt)) == (int)EnumTaskStepStatus.Completed;
}
