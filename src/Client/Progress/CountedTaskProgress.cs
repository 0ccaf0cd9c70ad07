namespace Kazro.Client.Progress;

/// <summary>Counts events; its goal is a number of them.</summary>
public abstract class CountedTaskProgress : TaskProgress
{
    protected void AddIf(bool counts) => Add(counts ? 1 : 0);

    protected void Add(int amount)
    {
        if (amount > 0) Propose(known => known + amount);
    }

    /// <summary>The highest value counts.</summary>
    protected void Best(int value) => Propose(known => Math.Max(value, known));

    void Propose(Func<int, int> next)
    {
        // One blow fells many, and each is reported before the server has agreed to the first.
        bool awaitsAnswers = Singleton<GameOnlineManager>.Get().HasRequests;
        List<VecStrIntStrInt>? list = null;
        foreach (tpInfo step in _dictInfo.Values)
        {
            int known = awaitsAnswers ? Math.Max(step.Progress, step.Reported) : step.Progress;
            if (known >= step.Goal || next(known) is var count && count <= known) continue;
            step.Reported = count;
            (list ??= []).Add(new VecStrIntStrInt(step.AcquireId, Trait.x, Trait.y, count));
        }
        proto_task_updateProgress(list);
    }

    protected override void callBack_afterUpdateProgress(List<VecStrIntStrInt> in_list)
    {
        bool reached = false;
        foreach (VecStrIntStrInt entry in in_list)
        {
            if (Of(entry.a) is not { } step) continue;
            int count = Math.Min(entry.d, step.Goal);
            addProgressNotify(step, step.Progress, count);
            step.Progress = count;
            reached |= count == step.Goal;
        }
        if (reached) CheckAutoComplete();
    }
}

public sealed class TaskProgress_kill : CountedTaskProgress
{
    public TaskProgress_kill() =>
        Listen<Signal_Combat__RemoveCombater>(fighter => AddIf(IsMonster(fighter.Data) && fighter.Data!.ID == _yInt));

    /// <summary>Of any rank; buddies and objects don't count.</summary>
    internal static bool IsMonster(GameData_Character? row) =>
        (TagEnum?)row?.type is TagEnum.Monster or TagEnum.MonsterElite or TagEnum.BOSS;
}

public sealed class TaskProgress_killGroup : CountedTaskProgress
{
    public TaskProgress_killGroup() => Listen<Signal_Combat__RemoveCombater>(fighter => AddIf(fighter.Data?.alias == _yStr));
}

public sealed class TaskProgress_killAny : CountedTaskProgress
{
    public TaskProgress_killAny() =>
        Listen<Signal_Combat__RemoveCombater>(fighter => AddIf(TaskProgress_kill.IsMonster(fighter.Data)));
}

public sealed class TaskProgress_combo : CountedTaskProgress
{
    public TaskProgress_combo() => Listen<Signal_Level__Combo>(Best);
}

/// <summary>The most hits taken in a level, also in a lost one.</summary>
public sealed class TaskProgress_levelBeHit : CountedTaskProgress
{
    public TaskProgress_levelBeHit() => Listen<Signal_Level__Result>((_, _, hits, _) => Best(hits));
}

public sealed class TaskProgress_levelPassOfId : CountedTaskProgress
{
    public TaskProgress_levelPassOfId() => Listen<Signal_Level__Result>((win, id, _, _) => AddIf(win && Row(id)?.ID == _yInt));

    internal static GameData_Level? Row(int level) => Singleton<DataHub>.Get().GetData<GameData_Level>(level);
}

public sealed class TaskProgress_levelPassOfDungeon : CountedTaskProgress
{
    public TaskProgress_levelPassOfDungeon() =>
        Listen<Signal_Level__Result>((win, id, _, _) => AddIf(win && TaskProgress_levelPassOfId.Row(id)?.dungeonId == _yInt));
}

public sealed class TaskProgress_levelPassOfDiff : CountedTaskProgress
{
    public TaskProgress_levelPassOfDiff() =>
        Listen<Signal_Level__Result>((win, id, _, _) => AddIf(win && TaskProgress_levelPassOfId.Row(id)?.difficulty == _yInt));
}

public sealed class TaskProgress_levelPassOfAny : CountedTaskProgress
{
    public TaskProgress_levelPassOfAny() => Listen<Signal_Level__Result>((win, _, _, _) => AddIf(win));
}

public sealed class TaskProgress_levelFailOfId : CountedTaskProgress
{
    public TaskProgress_levelFailOfId() => Listen<Signal_Level__Result>((win, id, _, _) => AddIf(!win && id == _yInt));
}

public sealed class TaskProgress_levelFailOfAny : CountedTaskProgress
{
    public TaskProgress_levelFailOfAny() => Listen<Signal_Level__Result>((win, _, _, _) => AddIf(!win));
}

/// <summary>Levels won with that rank or a better one. The best rank has the lowest number.</summary>
public sealed class TaskProgress_levelRankPassOfAny : CountedTaskProgress
{
    const int LowestRank = 7;

    public TaskProgress_levelRankPassOfAny() =>
        Listen<Signal_Level__Result>((win, _, _, rank) => AddIf(win && rank <= _yInt && _yInt <= LowestRank));
}

public sealed class TaskProgress_levelGetChallengeStar : CountedTaskProgress
{
    public TaskProgress_levelGetChallengeStar() => Listen<Signal_Level__getNewLevelChallengeStar>(Add);
}

public sealed class TaskProgress_skillLevelUp : CountedTaskProgress
{
    public TaskProgress_skillLevelUp() => Listen<Signal_Player__MasterSkillLevelUp>((_, _) => Add(1));
}

public sealed class TaskProgress_stepCompleteOfType : CountedTaskProgress
{
    public TaskProgress_stepCompleteOfType() =>
        Listen<Signal_Task__StepComplete>(uniId => AddIf(GLMisc.GetTaskDataByUniID(uniId)?.taskType == _yInt));
}

public sealed class TaskProgress_activityJoinOfType : CountedTaskProgress
{
    public TaskProgress_activityJoinOfType() =>
        Listen<Signal_Activity__JoinTimeIncrease>((_, activity, _) => AddIf(activity?.task_type == _yInt));
}

public sealed class TaskProgress_activityPassOfType : CountedTaskProgress
{
    public TaskProgress_activityPassOfType() => Listen<Signal_Activity__Result>((type, win) => AddIf(win && type == _yInt));
}

public sealed class TaskProgress_activityFailOfType : CountedTaskProgress
{
    public TaskProgress_activityFailOfType() => Listen<Signal_Activity__Result>((type, win) => AddIf(!win && type == _yInt));
}

public sealed class TaskProgress_gachaOfType : CountedTaskProgress
{
    public TaskProgress_gachaOfType() => Listen<Signal_Gacha__lottery>((pool, draws) => Add(pool == _yInt ? draws : 0));
}

public sealed class TaskProgress_gachaOfAny : CountedTaskProgress
{
    public TaskProgress_gachaOfAny() => Listen<Signal_Gacha__lottery>((_, draws) => Add(draws));
}

public sealed class TaskProgress_sendFriendPoint : CountedTaskProgress
{
    public TaskProgress_sendFriendPoint() => Listen<Signal_Friend__sendFriendPoint>(() => Add(1));
}

public sealed class TaskProgress_useStaminia : CountedTaskProgress
{
    public TaskProgress_useStaminia() => Listen<Signal_Player__MasterDataChangeStamina>((now, old) => Add(old - now));
}

public sealed class TaskProgress_shopBuy : CountedTaskProgress
{
    public TaskProgress_shopBuy() => Listen<Signal_Shop__buy>(_ => Add(1));
}

public sealed class TaskProgress_shopExchange : CountedTaskProgress
{
    public TaskProgress_shopExchange() => Listen<Signal_Shop__buy>(AddIf);
}

public sealed class TaskProgress_signInTimes : CountedTaskProgress
{
    public TaskProgress_signInTimes() => Listen<Signal_Player__MasterSignIn>(_ => Add(1));
}

public sealed class TaskProgress_upgradeEquipTypeP1TimesP2 : CountedTaskProgress
{
    public TaskProgress_upgradeEquipTypeP1TimesP2() =>
        Listen<Signal_Equip__upgrade>(
            (_, csvId, _) => AddIf(Singleton<DataHub>.Get().GetData<GameData_Item>(csvId)?.itemType == _yInt));
}

public sealed class TaskProgress_rerollGemTimes : CountedTaskProgress
{
    public TaskProgress_rerollGemTimes() => Listen<Signal_Equip__gemReroll>(_ => Add(1));
}

public sealed class TaskProgress_gotSalaryTimes : CountedTaskProgress
{
    public TaskProgress_gotSalaryTimes() => Listen<Signal_Player__GotSalary>(() => Add(1));
}

public sealed class TaskProgress_addTalentPointNumber : CountedTaskProgress
{
    public TaskProgress_addTalentPointNumber() => Listen<Signal_Player__ActiveTalent>(Add);
}

/// <summary>Each time that some are gained, however many.</summary>
public sealed class TaskProgress_itemTypeP1GotP2 : CountedTaskProgress
{
    public TaskProgress_itemTypeP1GotP2() =>
        Listen<Signal_Item__Increase>(
            (id, _) => AddIf(GLMisc.GetItem(Singleton<PlayerManager>.Get().Master, id)?.Csv?.itemType == _yInt));
}
