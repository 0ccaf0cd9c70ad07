namespace Kazro.Client.Players;

/// <summary>Counts what the signed-in player does, for all challenges that count the same. The server keeps the count.</summary>
public abstract class ClearanceChallenge2 : SignalListener
{
    /// <summary>The challenges, which differ in their goals only.</summary>
    public List<int> Ids = [];
    public int Type, Param1, Param0;
    /// <summary>The count that the server told last.</summary>
    public int Progress;

    /// <summary>None for a type of another kind.</summary>
    public static ClearanceChallenge2? Create(List<int> ids, int type, int param0, int param1, int progress)
    {
        ClearanceChallenge2? challenge = (EnumClearanceChallengeType)type switch
        {
            EnumClearanceChallengeType.LevelStarNumber => new ClearanceChallenge2__LevelStarNumber(),
            EnumClearanceChallengeType.CompleteLevelIdP1TimesP2 => new ClearanceChallenge2__CompleteLevelIdP1TimesP2(),
            EnumClearanceChallengeType.CompleteTaleStory => new ClearanceChallenge2__CompleteTaleStory(),
            EnumClearanceChallengeType.CompleteTaskTypeP1TimesP2 => new ClearanceChallenge2__CompleteTaskTypeP1TimesP2(),
            EnumClearanceChallengeType.EveryDayActivePointHistory => new ClearanceChallenge2__EveryDayActivePointHistory(),
            EnumClearanceChallengeType.CompleteTaskP1TimesP2 => new ClearanceChallenge2__CompleteTaskP1TimesP2(),
            EnumClearanceChallengeType.CompleteLevelTypeP1TimesP2 => new ClearanceChallenge2__CompleteLevelTypeP1TimesP2(),
            EnumClearanceChallengeType.TopSurvivalLevel => new ClearanceChallenge2__TopSurvivalLevel(),
            EnumClearanceChallengeType.JoinWorldBossTimes => new ClearanceChallenge2__JoinWorldBossTimes(),
            EnumClearanceChallengeType.UseStaminiaHistory => new ClearanceChallenge2__UseStaminiaHistory(),
            _ => null,
        };
        if (challenge is not null)
        {
            challenge.Ids = ids;
            challenge.Type = type;
            challenge.Param0 = param0;
            challenge.Param1 = param1;
            challenge.Progress = progress;
        }
        return challenge;
    }

    /// <summary>Reports what was done; nothing when that is nothing.</summary>
    protected void Add(int amount)
    {
        if (amount > 0)
        {
            Singleton<PlayerManager>.Get().Master.ClearanceSubSystem.Proto_ClearanceExperenceUpdateOrFinish(Ids,
                Param0, Param1, amount);
        }
    }

    protected void AddOneIf(bool done) => Add(done ? 1 : 0);
}

public sealed class ClearanceChallenge2__LevelStarNumber : ClearanceChallenge2
{
    public ClearanceChallenge2__LevelStarNumber() => Listen<Signal_Level__getNewLevelChallengeStar>(Add);
}

public sealed class ClearanceChallenge2__CompleteLevelIdP1TimesP2 : ClearanceChallenge2
{
    public ClearanceChallenge2__CompleteLevelIdP1TimesP2() =>
        Listen<Signal_Level__Result>((win, levelId, _, _) => AddOneIf(win && levelId == Param1));
}

public sealed class ClearanceChallenge2__CompleteTaleStory : ClearanceChallenge2
{
    public ClearanceChallenge2__CompleteTaleStory() =>
        Listen<Signal_Task__TaleComplete>(
            taleId => AddOneIf(Singleton<TaleManager>.Get().GetTaleStatus(taleId, -1) == EnumTaleStatus.Completed));
}

public sealed class ClearanceChallenge2__CompleteTaskTypeP1TimesP2 : ClearanceChallenge2
{
    public ClearanceChallenge2__CompleteTaskTypeP1TimesP2() =>
        Listen<Signal_Task__StepComplete>(uniId => AddOneIf(GLMisc.GetTaskDataByUniID(uniId)?.taskType == Param1));
}

public sealed class ClearanceChallenge2__EveryDayActivePointHistory : ClearanceChallenge2
{
    public ClearanceChallenge2__EveryDayActivePointHistory() =>
        Listen<Signal_Task__GetNewTaskAvtivePoint>((old, now) => Add(now - old));
}

public sealed class ClearanceChallenge2__CompleteTaskP1TimesP2 : ClearanceChallenge2
{
    public ClearanceChallenge2__CompleteTaskP1TimesP2() =>
        Listen<Signal_Task__StepComplete>(uniId => AddOneIf(GLMisc.GetStepIdByUniID(uniId) == Param1));
}

public sealed class ClearanceChallenge2__CompleteLevelTypeP1TimesP2 : ClearanceChallenge2
{
    public ClearanceChallenge2__CompleteLevelTypeP1TimesP2() => Listen<Signal_Level__Result>((win, levelId, _, _) =>
        AddOneIf(win && Singleton<DataHub>.Get().GetData<GameData_Level>(levelId)?.type == Param1));
}

/// <summary>Each survival level above the highest so far.</summary>
public sealed class ClearanceChallenge2__TopSurvivalLevel : ClearanceChallenge2
{
    public ClearanceChallenge2__TopSurvivalLevel() =>
        Listen<Signal_Play_Survival__PassLevel>(level => AddOneIf(level > Progress));
}

public sealed class ClearanceChallenge2__JoinWorldBossTimes : ClearanceChallenge2
{
    public ClearanceChallenge2__JoinWorldBossTimes() =>
        Listen<Signal_Activity__JoinTimeIncrease>((_, baseData, _) => AddOneIf(baseData?.type == (int)ActivityType.WorldBoss));
}

public sealed class ClearanceChallenge2__UseStaminiaHistory : ClearanceChallenge2
{
    public ClearanceChallenge2__UseStaminiaHistory() =>
        Listen<Signal_Player__MasterDataChangeStamina>((now, old) => Add(old - now));
}
