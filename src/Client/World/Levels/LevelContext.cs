namespace Kazro.Client.World;

/// <summary>
/// The record of the level run being played: its clock, statistics, goals and result. All times are battle time.
/// </summary>
public class LevelContext : IDisposable
{
    /// <summary>How long the notice stays that time is running out.</summary>
    const float NoticeSeconds = 4;

    readonly GameData_Level _levelGameData;
    readonly ActivityType _activityType;
    readonly ProtoData_Activity_ActivityData? _activity;
    readonly int _levelTimeLimit;
    readonly LevelContext_battleStatisticModule _bsm;
    readonly LevelContext_levelStarModule _lsm;
    readonly LevelContext_clearanceChallengeModule _ccm;
    readonly DecidingGoalModule _deciding;
    readonly LevelContext_endConditionMonitor _ecm;
    readonly List<GameData_LongLevelReward>? _listGroupRiskReward;
    readonly SignalListener _signals = new();
    float _levelEnterTime, _recordStopTime, _btPauseTime, _lastFrameTime;
    bool _isWin, _notifyTimeRunOut, _begin, _btPause;
    /// <summary>The server has been told how the run ended.</summary>
    bool _isReported;
    Proto_Level_result? _levelResultProto;
    Action? _whenAnswered;
    int _groupRiskPassedDungeonId, _groupRiskNowDungeonId, _groupRiskDungeonPart;

    public LevelContext(GameData_Level in_data, ActivityType in_activityType, ProtoData_Activity_ActivityData? in_activity)
    {
        (_levelGameData, _activityType, _activity) = (in_data, in_activityType, in_activity);
        _levelTimeLimit = GLMisc.GetNowLevelTimeLimit(in_data);
        _signals.Listen<Signal_Combat__RemoveCombater>(callback_CombatRemoveCombater);
        _signals.Listen<Signal_World__LoadEnd>(callback_WorldLoadEnd);
        _signals.Listen<Signal_Level__GroupRiskDungeonEnd>(callback_GroupRiskDungeonEnd);
        // The statistics first: the others ask them for listeners.
        _bsm = new LevelContext_battleStatisticModule(this);
        _lsm = new LevelContext_levelStarModule(this, in_data);
        _ccm = new LevelContext_clearanceChallengeModule(this, in_data);
        _deciding = new DecidingGoalModule(this, in_data);  // before the monitor: the last count is told, then the level ends
        _ecm = new LevelContext_endConditionMonitor(in_data);
        _listGroupRiskReward = GLMisc.GetLongLevelReward(in_data.ID);
        _groupRiskNowDungeonId = _listGroupRiskReward?.FirstOrDefault()?.ID ?? 0;
    }

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;

    public GameData_Level LevelGameData => _levelGameData;
    public int LevelId => _levelGameData.ID;
    public int LevelType => _levelGameData.type;
    public ActivityType ActivityType => _activityType;
    public ProtoData_Activity_ActivityData? Activity => _activity;
    public int ActivityId => _activity?.act_id ?? -1;
    public bool IsWin => _isWin;
    public bool IsRecordStopped => _recordStopTime != 0;
    /// <summary>What the server said to the result; none before that.</summary>
    public Proto_Level_result? LevelResultProto => _levelResultProto;
    /// <summary>Of the main character, who may have been unable to take all experience.</summary>
    public int LevelBeforeReward { get; private set; }
    public int GroupRiskPassedDungeonId => _groupRiskPassedDungeonId;
    public int GroupRiskDungeonId => _groupRiskNowDungeonId;
    public int GroupRiskDungeonPart => _groupRiskDungeonPart;

    /// <summary>Whole seconds played, without those that stories took.</summary>
    public int LevelPassTime =>
        (int)Math.Max(0, (IsRecordStopped ? _recordStopTime : GLMisc.GetFrameTime()) - _levelEnterTime - _btPauseTime);

    public int MasterCombo => GetDCombatTeamCombo(Master.UserID);
    public int MasterComboScore => MasterCombo * GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_LEVEL_COMBO_SCORE);
    public int MasterBeHit => _bsm.GetValue(EnumBattleStatisticListenerType.BeHit);
    public int MasterBeHitScore => MasterBeHit * GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_LEVEL_HIT_SCORE);
    public int LevelTimeScore =>
        Math.Max(0,
            GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_LEVEL_CLEAR_TIME_SCORE)
                * (_levelGameData.timeStandard - LevelPassTime));

    public void BeginTimeCount()
    {
        _begin = true;
        _levelEnterTime = GLMisc.GetFrameTime();
    }

    /// <summary>Stops the level's clock while a story plays.</summary>
    public void BtPause(bool in_pause) => _btPause = in_pause;

    public void UpdateMe()
    {
        if (!_begin || IsRecordStopped) return;
        float now = GLMisc.GetFrameTime();
        if (_btPause && _lastFrameTime != 0) _btPauseTime += now - _lastFrameTime;
        _lastFrameTime = now;
        if (_levelTimeLimit >= 1) WatchTimeLimit();
        _bsm.UpdateMe();
        _lsm.UpdateMe();
        _ccm.UpdateMe();
    }

    void WatchTimeLimit()
    {
        int played = LevelPassTime;
        if (played >= _levelTimeLimit) Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.TimeOut);
        else if (!_notifyTimeRunOut && _levelTimeLimit - _levelGameData.endNotifySec <= played)
        {
            _notifyTimeRunOut = true;
            UIMgr.CmdUI<UICmd_UI_LevelTime__SetTime>.Send(NoticeSeconds);
        }
    }

    /// <summary>Stops the clock for good, and withdraws an offer of revival.</summary>
    public void StopRecord(bool in_win)
    {
        _isWin = in_win;
        _recordStopTime = GLMisc.GetFrameTime();
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Respawn);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_RespawnBuy);
    }

    public int GetTotalScore() => Math.Max(0, MasterComboScore + LevelTimeScore - MasterBeHitScore);

    /// <summary>An <see cref="EnumLevelRank"/>: that of the first threshold that the score reaches.</summary>
    public int GetLevelRank()
    {
        if (LevelRows.Find(LevelId) is { notShowRank: 1 }) return (int)EnumLevelRank.None;
        int total = GetTotalScore();
        int reached = Array.FindIndex(_levelGameData.rankScore.Split('|'), threshold => total >= GLMisc.ToInt(threshold));
        return reached < 0 ? (int)EnumLevelRank.D : reached + 1;
    }

    /// <summary>The score of a season's level: its share of the boss's health.</summary>
    public int GetLevelIntegral()
    {
        if (_activityType != ActivityType.Integral || _activity is null) return 0;
        if (_bsm.GetListener(
            EnumBattleStatisticListenerType.LevelReportInto) is not LevelContext_battleStatisticListener__levelReportInfo report)
        {
            return 0;
        }
        if (ClientCsvCacheSystem.GetAll_activityBoss()
            .FirstOrDefault(row => row.actid == _activity.act_id) is not { bossblood: > 0 } boss)
        {
            return 0;
        }
        return (int)((float)Math.Min(report.GetCumulativeDamage(), boss.bossblood) / boss.bossblood * boss.param);
    }

    public string GetLevelReportJsonStr() => _bsm.GetLevelReportJsonStr();

    /// <summary>The star conditions not earned before, each with what was reached.</summary>
    public List<VecInt2> GetLevelStarNeedReport() => _lsm.GetLevelChallengeNeedReport();

    /// <summary>The challenge of a rank exam, with what was reached.</summary>
    public List<VecInt2> GetClearanceChallengeNeedReport() => _ccm.GetLevelChallengeNeedReport();

    public int GetDCombatTeamCombo(int in_userId) => _bsm.GetValue(EnumBattleStatisticListenerType.Combo, in_userId);
    public int GetDCombatTeamBeHit(int in_userId) => _bsm.GetValue(EnumBattleStatisticListenerType.BeHit, in_userId);
    public long GetDCombatHarm(int in_userId) =>
        (_bsm.GetListener(EnumBattleStatisticListenerType.Harm, in_userId) as LevelContext_battleStatisticListener__harm)
            ?.GetTotalHarm() ?? 0;

    /// <summary>Runs an action once the server has answered to the result: at once, or later.</summary>
    public void WhenAnswered(Action action)
    {
        if (_levelResultProto is null) _whenAnswered = action;
        else action();
    }

    /// <summary>Keeps the server's answer, and gives the player what it says.</summary>
    public void SetLevelResult(Proto_Level_result? in_result)
    {
        _isReported = true;
        _levelResultProto = in_result;
        if (in_result is null) return;
        LevelBeforeReward = Master.BuddySubSystem.Main?.Level ?? 0;
        TakeReward(in_result.REWARD);
        Action? waiting = _whenAnswered;
        _whenAnswered = null;
        waiting?.Invoke();
    }

    static void TakeReward(ProtoData_LevelResultReward? reward)
    {
        if (reward is null) return;
        if (reward.gold >= 1) Master.Gold += reward.gold;
        if (reward.exp >= 1 && Master.TeamSubSystem.Current is { } team)
            for (int i = 0; i < team.Count; i++) team[i]!.Exp += reward.exp;
        foreach (ProtoData_Item[]? items in (ProtoData_Item[]?[])[reward.userRewardList, reward.starRewardList,
            reward.vipRewardList, reward.effectRewardList])
        {
            if (items is not null) Master.PackageSubSystem.UpdateData_numIncrease(items);
        }
    }

    public virtual void Dispose()
    {
        _signals.Dispose();
        _bsm.Dispose();
        _lsm.Dispose();
        _ccm.Dispose();
        _deciding.Dispose();
        _ecm.Dispose();
    }

    void callback_WorldLoadEnd(int in_id, WorldSceneInitParam? initParam) => BeginTimeCount();

    void callback_CombatRemoveCombater(DCombater? in_destroyed)
    {
        if (in_destroyed is null) return;
        if (in_destroyed.InManual)
        {
            if (Singleton<DCombatManager>.Get().GetManualCombatTeam() is { Hp: 0 })
                Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.PlayerDead);
        }
        else if (in_destroyed is { Camp: Camp.Red, Team.Hp: 0 })
            Signals.Find<Signal_Play__CheckDCombatTeamAlive>()?.Invoke(in_destroyed);
    }

    void callback_GroupRiskDungeonEnd(int in_dungeonId, int in_dungeonPart, bool b_isWin)
    {
        if (_isReported) return;  // he gave up with the last blow, and its victim lands only now: the server pays no more
        if (_groupRiskNowDungeonId <= 0 || in_dungeonId != _groupRiskNowDungeonId || _listGroupRiskReward is null) return;
        _groupRiskPassedDungeonId = in_dungeonId;
        // Counted from 1, a dungeon's place is the index of the next.
        if (_listGroupRiskReward.ElementAtOrDefault(GLMisc.GetLongLevelDungeonIndex(in_dungeonId)) is { } next)
            _groupRiskNowDungeonId = next.ID;
        _groupRiskDungeonPart = Math.Max(_groupRiskDungeonPart, in_dungeonPart);
        Singleton<GroupRiskPlayManager>.Get().Proto_FinishNowDungeon(LevelId, _groupRiskPassedDungeonId, b_isWin);
    }
}
