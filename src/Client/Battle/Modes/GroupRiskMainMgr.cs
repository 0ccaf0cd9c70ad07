using System.Collections;

namespace Kazro.Client.Battle;

/// <summary>
/// Runs a run of dungeons: a level in which all buddies take turns, with help pages and, at a base, its weapon.
/// </summary>
public sealed class GroupRiskMainMgr : LevelMainMgr
{
    const string ASSIST_TRIGGER_PATH = "Drama_Triggers/Player_Weapon/Red_Weapon/red_Weapon";
    /// <summary>Seconds of charge to which a weapon falls back that is full while it is switched off.</summary>
    const float ChargeWhileOff = 29.9f;

    IEnumerator? _cShowHelp;
    /// <summary>The player has given up: a fallen team now ends the level.</summary>
    bool _levelEnd;
    SceneObject? _assistSwitch;
    WorldTrigger? _assistTrigger;
    float _processTime, _currentTime;
    bool _isCoolDown;
    int _assistCd;

    static GroupRiskPlayManager Play => Singleton<GroupRiskPlayManager>.Get();

    public void startCoolDown()
    {
        _isCoolDown = true;
        _currentTime = (float)Clock.RealTime;
        _processTime = 0;
    }

    protected override void Init()
    {
        base.Init();
        _signals.Listen<Signal_Play_GroupRisk__ShowLevelHelp>(Callback_ShowLevelHelp);
        _signals.Listen<Signal_Level__GroupRiskLevelCancel>(() => _levelEnd = true);
        _signals.Listen<Signal_Play_GroupRisk__StartAssist>(CallBack_Signal_StartAssist);
    }

    protected override void Term()
    {
        if (Singleton<GroupRiskPlayManager>.Valid())
        {
            Play.ClearAllBuff();
            Play.ClearLongLevelTutorial();
        }
        base.Term();
    }

    protected override Team TeamToFight() => Play.SetRiskGroupTeam(Master.TeamSubSystem.Current?.Standings) ?? base.TeamToFight();

    protected override void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        // First: only then is the scene switched on.
        base.Callback_WorldLoadEnd(id, initParam);
        _assistCd = Play.AssistCD;
        _assistSwitch = Objects.Find(ASSIST_TRIGGER_PATH);
        _assistTrigger = _assistSwitch?.GetComponent<WorldTrigger>();
    }

    protected override void Callback_CombatRemoveCombater(DCombater combater)
    {
        Play.ClearCombaterBuff(combater);
        base.Callback_CombatRemoveCombater(combater);
    }

    protected override void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        if (win) base.Callback_EndConditionResult(win, conditionFlag);
        else if (Holds(EnumLevelEndConditionType.PlayerDie, conditionFlag) && !_levelEnd)
            LevelSwitchMgr.Open(Name_UI.UI_GroupRisk);
        else StartFailProc(false);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (_isCoolDown) updateCoolDown();
    }

    void CallBack_Signal_StartAssist()
    {
        if (_assistSwitch == null || _assistTrigger == null || _playerTeam is null || _isCoolDown) return;
        _assistTrigger!.InvokeTrigger(_playerTeam.GetBindCharInQueue(0), null);
        startCoolDown();
    }

    void updateCoolDown()
    {
        float now = (float)Clock.RealTime;
        if (DCombatFramePlayer.Current?.Paused != true) _processTime += now - _currentTime;
        _currentTime = now;
        if (_processTime >= _assistCd)
        {
            if (_assistSwitch.OrNull()?.IsActiveInTree == true) _isCoolDown = false;
            else _processTime = ChargeWhileOff;
        }
        Signals.Find<Signal_Play_GroupRisk__UpdateAssist>()?.Invoke(_processTime, _assistCd);
    }

    void Callback_ShowLevelHelp(int in_dungeonId, float in_delay)
    {
        if (_cShowHelp is not null) EndTask(_cShowHelp);
        BeginTask(_cShowHelp = ShowLevelHelp(in_dungeonId, in_delay));
    }

    static IEnumerator ShowLevelHelp(int dungeonId, float delay)
    {
        yield return Wait.Seconds(delay);
        if (Singleton<PlayerDataCacheManager>.Get().Load<GR_LevelHelp>() is [{ openSwitch: 1 }, ..]) yield break;
        if (SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType == WorldType.GroupRisk
            && LevelSwitchMgr.GetLevelContext() is { IsRecordStopped: false })
        {
            UI_LevelQuit_help.OpenAtDungeon(dungeonId);
        }
    }
}
