namespace Kazro.Client.Progress;

/// <summary>
/// Compares something that the player has or is with the goal. Complete as soon as that is so, also between events.
/// </summary>
public abstract class LiveTaskProgress : TaskProgress
{
    protected static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    protected abstract int Value { get; }
    protected virtual bool Notifies => true;

    protected override int getProgress(string in_acquireId) => Value;

    protected void RefreshIf(bool changed)
    {
        if (!changed) return;
        bool reached = false;
        foreach (tpInfo step in _dictInfo.Values)
        {
            if (step.Progress >= step.Goal) continue;
            int now = Value;
            if (Notifies) addProgressNotify(step, step.Progress, now);
            step.Progress = now;
            reached |= now >= step.Goal;
        }
        if (reached) CheckAutoComplete();
    }
}

public sealed class TaskProgress_item : LiveTaskProgress
{
    public TaskProgress_item()
    {
        Listen<Signal_Item__Increase>((id, _) => RefreshIf(GLMisc.GetItemCsvId(id) == _yInt));
        Listen<Signal_Item_Parameter__Increase>((csvId, _) => RefreshIf(csvId == _yInt));
    }

    protected override int Value => GetV(_yInt);

    public static int GetV(int in_csvId) => Master.PackageSubSystem.GetItemNumber(in_csvId);
}

/// <summary>Unlocked characters of all buddies.</summary>
public sealed class TaskProgress_characterNumber : LiveTaskProgress
{
    public TaskProgress_characterNumber() => Listen<Signal_Buddy__CheckCharacterUnlock>(() => RefreshIf(true));

    protected override bool HasFigure => false;
    protected override bool Notifies => false;
    protected override int Value => GetV();

    public static int GetV() => (Master.BuddySubSystem.Collection ?? []).Sum(static buddy => buddy.UnlockedChars.Length);
}

public sealed class TaskProgress_playerLevel : LiveTaskProgress
{
    public TaskProgress_playerLevel() =>
        Listen<Signal_Buddy__ExpChange>((buddyId, _) => RefreshIf(buddyId == Master.BuddySubSystem.Main?.ID));

    protected override bool HasFigure => false;
    protected override int Value => GetV();

    public static int GetV() => Master.Level;
}

public sealed class TaskProgress_buddyLevel : LiveTaskProgress
{
    public TaskProgress_buddyLevel() => Listen<Signal_Buddy__ExpChange>((buddyId, _) => RefreshIf(buddyId == _yInt));

    protected override bool HasFigure => false;
    protected override int Value => GetV(_yInt);

    public static int GetV(int in_buddyId) => Master.BuddySubSystem.GetBuddy(in_buddyId)?.Level ?? 0;
}

/// <summary>Different skills of at least that level.</summary>
public sealed class TaskProgress_skillLevel : LiveTaskProgress
{
    public TaskProgress_skillLevel() => Listen<Signal_Player__MasterSkillLevelUp>((_, level) => RefreshIf(level >= _yInt));

    protected override bool HasFigure => false;
    protected override int Value => GetV(_yInt);

    public static int GetV(int in_level) => SkillsOf(in_level).DistinctBy(static skill => skill.Data?.ID).Count();

    internal static IEnumerable<Skill> SkillsOf(int level) =>
        (Master.BuddySubSystem.Collection ?? []).SelectMany(static buddy => buddy.UnlockedChars)
            .SelectMany(static character => GLMisc.GetSkillOfCharacter(character, null, true))
            .Where(skill => skill.RawLevel >= level);
}

/// <summary>The same, where a skill counts once for each character that has it.</summary>
public sealed class TaskProgress_skillLevelP1HaveP2 : LiveTaskProgress
{
    public TaskProgress_skillLevelP1HaveP2() =>
        Listen<Signal_Player__MasterSkillLevelUp>((_, level) => RefreshIf(level >= _yInt));

    protected override int Value => TaskProgress_skillLevel.SkillsOf(_yInt).Count();
}

public sealed class TaskProgress_clearanceLevel : LiveTaskProgress
{
    public TaskProgress_clearanceLevel() => Listen<Signal_Player__ClearanceLevelUp>(_ => RefreshIf(true));

    protected override bool HasFigure => false;
    protected override int Value => Master.ClearanceSubSystem.Level;
}

public sealed class TaskProgress_buddyTopLevel : LiveTaskProgress
{
    public TaskProgress_buddyTopLevel() => Listen<Signal_Buddy__LevelChange>((_, old, now) => RefreshIf(now > old));

    protected override bool HasFigure => false;
    protected override int Value =>
        (Master.BuddySubSystem.Collection ?? []).Select(static buddy => buddy.Level).DefaultIfEmpty().Max();
}

public sealed class TaskProgress_levelStarNumber : LiveTaskProgress
{
    public TaskProgress_levelStarNumber() => Listen<Signal_Level__getNewLevelChallengeStar>(stars => RefreshIf(stars >= 1));

    protected override int Value => Singleton<LevelDataManager>.Get().GetAllLevelStarNumber();
}

public sealed class TaskProgress_completeTaleStoryNumber : LiveTaskProgress
{
    public TaskProgress_completeTaleStoryNumber() =>
        Listen<Signal_Task__TaleComplete>(
            tale => RefreshIf(Singleton<TaleManager>.Get().GetTaleStatus(tale, -1) == EnumTaleStatus.Completed));

    protected override int Value
    {
        get
        {
            Singleton<TaleManager>.Get().GetTotalStatus(out _, out int complete);
            return complete;
        }
    }
}

/// <summary>Pieces of equipment of one type that have at least a level.</summary>
public abstract class ItemLevelProgress : LiveTaskProgress
{
    readonly EnumItemType _type;

    protected ItemLevelProgress(EnumItemType type)
    {
        _type = type;
        Listen<Signal_Item__Increase>((id, _) => RefreshIf(Counts(GLMisc.GetItem(Master, id))));
        Listen<Signal_Equip__upgrade>((id, _, _) => RefreshIf(Counts(GLMisc.GetItem(Master, id))));
    }

    protected override int Value => Master.PackageSubSystem.ListPlayerItem.Count(Counts);

    bool Counts(ProtoData_Item? item) => item?.Csv?.itemType == (int)_type && item.level >= _yInt;
}

public sealed class TaskProgress_forceLevelP1HaveP2() : ItemLevelProgress(EnumItemType.Force);
public sealed class TaskProgress_coreAttackLevelP1HaveP2() : ItemLevelProgress(EnumItemType.CoreAttack);
public sealed class TaskProgress_coreLifeLevelP1HaveP2() : ItemLevelProgress(EnumItemType.CoreLife);
public sealed class TaskProgress_gemTriangleLevelP1HaveP2() : ItemLevelProgress(EnumItemType.GemTriangle);
public sealed class TaskProgress_gemSquareLevelP1HaveP2() : ItemLevelProgress(EnumItemType.GemSquare);
