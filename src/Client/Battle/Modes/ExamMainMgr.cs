namespace Kazro.Client.Battle;

/// <summary>
/// Runs a rank exam: a level that is won only when its challenge is met too, with the exam's own team if it has one.
/// </summary>
public sealed class ExamMainMgr : LevelMainMgr
{
    /// <summary>Kept: when the game starts anew, the player is gone before his world.</summary>
    ClearanceSystem _rank;

    protected override void Init()
    {
        _rank = Master.ClearanceSubSystem;
        _rank.GoChallengeLevel(LevelSwitchMgr.GetLevelContext()?.LevelId ?? 0);
        base.Init();
    }

    protected override void Term()
    {
        base.Term();
        _rank.OutChallengeLevel();
    }

    protected override Team TeamToFight() => _rank.NowChallengeTeam ?? base.TeamToFight();

    protected override void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        bool bossIsDown = Holds(EnumLevelEndConditionType.BossDie, conditionFlag);
        if (bossIsDown) KillCombatersByCamp(Camp.Blue);
        if (bossIsDown || Holds(EnumLevelEndConditionType.GroupDie, conditionFlag))
            win = Singleton<ClearanceChallengeManager>.Get().IsNowClearanceLevelChallengeSuccess();
        if (win) StartSuccessProc(VictorySeconds);
        else StartFailProc(false);
    }

    protected override bool ShowsPose(GameData_Level level) => true;
}
