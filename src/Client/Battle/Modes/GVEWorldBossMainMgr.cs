using System.Collections;
using static Kazro.Client.World.EnumLevelEndConditionType;

namespace Kazro.Client.Battle;

/// <summary>
/// Runs a level that several players fight in lockstep: it waits until all have loaded, puts their teams side by side, and lets
/// one who has fallen watch the others. Whatever it does to a fighter, it does on every client in the same step.
/// </summary>
public sealed class GVEWorldBossMainMgr : LevelMainMgr
{
    const float _LOAD_WAIT_SEC = 300, SecondsOfNotice = 2.5f;
    /// <summary>Steps after which a command of the team that hasn't come back is sent again.</summary>
    const int RepeatSteps = 90;

    static readonly Vector3 _START_POS_OFFSET = new(3, 0, 0);
    static readonly string[] BattleScreens = [Name_UI.UI_DungeonGain_Level, Name_UI.UI_PlayerHPHead, Name_UI.UI_PlayerHP,
        Name_UI.UI_PlayerHeadInfo, Name_UI.UI_AssistCombat, Name_UI.UI_Level];

    readonly SortedDictionary<int, DCombatTeam> _listOtherTeam = [];
    /// <summary>Where hidden screens were.</summary>
    readonly Dictionary<string, int> _uiLayer = [];
    Team? _viewTeam;
    GameData_World? _world;
    TaskHandle? _coLoadWaitTimer;
    bool _isReviving, _isDecided;
    int _stepsWaited;

    static MultiGroupPlayManager Room => Singleton<MultiGroupPlayManager>.Get();
    static int Me => Singleton<PlayerManager>.Get().Master.UserID;

    /// <summary>The one that the camera follows.</summary>
    public Team? GetCurrentTeam() => _viewTeam;

    protected override void Init()
    {
        base.Init();
        _signals.Listen<Signal_Play__AllPlayerLoaded>(Callback_StartPvp);
        _signals.Listen<Signal_Play__SwitchView>(Callback_EnterWatchMode);
        _signals.Listen<Signal_Play__CheckDCombatTeamAlive>(Callback_CheckTeamStatus);
        _signals.Listen<Signal_Combat__SetBattleUIVisible>(Callback_SetUIVisible);
        _signals.Listen<Signal_Combat__RefreshWatchBattleUI>(own => _isReviving &= !own);
        _signals.Listen<Signal_Combat__BOSSFail>(Callback_BossFail);
        _signals.Listen<Signal_UI__SuccessReconnect>(WatchIfFallen);
        DCombatFramePlayer.Current!.EnterLockstep();
        DCombatFramePlayer.Current.Stepped += RepeatLostCommand;
        // A frame may hold many steps, and the time must be up in the same one for all.
        DCombatFramePlayer.Current.Stepped += static () => LevelSwitchMgr.GetLevelContext()?.UpdateMe();
        Combat.SetSerialBase(0);
        if (Room.IsReplay) Combat.LevelID = Room.ReplayLevel;
        _viewTeam = Room.GetAllPlayerData().Find(static player => player.UserID == Me)?.TeamSubSystem.Chosen;
    }

    protected override void Term()
    {
        base.Term();
        foreach (DCombatTeam team in _listOtherTeam.Values) team.BindTeam.Deactivate(false);
        Room.ExitRoom();
        Room.IsReplay = false;
    }

    protected override void Callback_WorldLoadEnd(int id, WorldSceneInitParam? initParam)
    {
        Object.Active = true;
        _world = Singleton<DataHub>.Get().GetData<GameData_World>(id);
        if (Room.IsReplay) dcombaterPretreatment();
        else _coLoadWaitTimer = CallLater(_LOAD_WAIT_SEC, Callback_StartPvp);
    }

    // It may be said again, by one who was late or has come back.
    void Callback_StartPvp()
    {
        if (_levelLoaded || _world is null) return;
        dcombaterPretreatment();
        Room.SendReq_startPvp();
        _coLoadWaitTimer?.Stop();
        BeginTask(TellWhileCutOff());
    }

    // Without the server's frames the battle stands still, which would look like a hang.
    IEnumerator TellWhileCutOff()
    {
        while (true)
        {
            yield return Wait.Until(static () => Room.IsCutOff);
            if (_isDecided) yield break;
            if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_PopConfirm)) UI_FloatText.Tell("UI_GVE_reconnecting");
            yield return Wait.RealSeconds(SecondsOfNotice);
        }
    }

    void dcombaterPretreatment()
    {
        Combat.SetRandomSeed(Room.RandomSeed);  // what begins with a fighter may draw
        Combat.SetAllyCamp(Camp.Red);
        Signals.Find<Signal_World__ModeChangeRequest>()?.Invoke(WorldMode.WorldB, WorldChangeMode.Mode1, true);
        Transform start = MarkerOf(_world!.playerMarker)?.CachedTrans ?? Transform;
        List<Player> players = [.. Room.GetAllPlayerData().Where(static player => player.TeamSubSystem.Chosen is not null)
            .OrderBy(static player => player.UserID)];
        _viewTeam = (players.Find(static player => player.UserID == Me) ?? players.FirstOrDefault())?.TeamSubSystem.Chosen;
        for (int i = 0; i < players.Count; i++)
        {
            int user = players[i].UserID;
            Vector3 place = start.Position + _START_POS_OFFSET * (i - (players.Count - 1) / 2f);
            DCombatTeam team = Combat.CreateCombatTeam(user, players[i].TeamSubSystem.Chosen!, Camp.Red,
                user == Me, place, start.Rotation);
            if (team.InManual) _playerTeam = team;
            else _listOtherTeam[user] = team;
            createStatistics(user);
        }
        Cradle.ChangeRouter(SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldStartRouter, 0, 0);
        _levelLoaded = true;
        if (Room.IsReplay) DCombatFramePlayer.Current?.RePlay();
    }

    static void createStatistics(int teamID)
    {
        foreach (EnumBattleStatisticListenerType kind in (ReadOnlySpan<EnumBattleStatisticListenerType>)
            [EnumBattleStatisticListenerType.Combo, EnumBattleStatisticListenerType.BeHit, EnumBattleStatisticListenerType.Harm])
        {
            Signals.Find<Signal_BattleStatistic__createStatistic>()?.Invoke((int)kind, teamID);
        }
    }

    bool OthersFight => _listOtherTeam.Values.Any(static team => team.Hp > 0);

    /// <summary>Nobody stands any more.</summary>
    bool checkTeamstatus() => !OthersFight && _playerTeam is not { Hp: > 0 };

    void Callback_CheckTeamStatus(DCombater combater)
    {
        if (checkTeamstatus()) Signals.Find<Signal_Level__RedDie>()?.Invoke();
    }

    // Elsewhere the boss's bar tells this; but the bar goes by frames, and a client without screens has none.
    void Callback_BossFail()
    {
        if (!Combat.GetCombaterPool().Exists(static fighter => fighter.Hp > 0 && fighter.BindChar!.Trait.Check(TagEnum.BOSS)))
            Signals.Find<Signal_Level__EndEvent>()?.Invoke(LevelEndEvent.BossDead);
    }

    protected override void Callback_EndConditionResult(bool win, int conditionFlag)
    {
        if (_isDecided) return;  // a verdict may come again, and not on all clients
        bool lost = Holds(RedDie) || Holds(TimeOut) || Holds(PlayerCancel);
        // One who lies on the ground when the others win has won too.
        win |= Holds(PlayerDie) && !lost && (Holds(BossDie) || Holds(GroupDie) || Holds(BehaviourWin));
        _isDecided = win || lost || !Holds(PlayerDie);
        if (win) base.Callback_EndConditionResult(win, conditionFlag);
        else if (_isDecided) StartFailProc(false);
        else if (checkTeamstatus()) Signals.Find<Signal_Level__RedDie>()?.Invoke();
        else WatchIfFallen();

        bool Holds(EnumLevelEndConditionType type) => LevelContext_endConditionMonitor.IsConditionTrue(type, conditionFlag);
    }

    // One who comes back runs through his former falls: only how he stands at the end of them is shown.
    void WatchIfFallen()
    {
        if (_isDecided || _playerTeam is not { Hp: 0 } || DCombatFramePlayer.Current!.InRelink
            || UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_WatchBattle))
        {
            return;
        }
        Callback_SetUIVisible(false);
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_WatchBattle);
        UIMgr.CmdUI<UICmd_UI_WatchBattle__setContent>.Send(Room.NowDungeonId);
    }

    protected override void Callback_WorldLevelEndState(int levelId, bool win)
    {
        if (!Room.IsReplay) base.Callback_WorldLevelEndState(levelId, win);
    }

    void Callback_EnterWatchMode(int userId)
    {
        if (_listOtherTeam.GetValueOrDefault(userId)?.GetStagedCombater() is not { Team: { } team } watched) return;
        _viewTeam = team.BindTeam;
        Singleton<CharacterManager>.Get().SetTargetCharacter(watched.BindChar);
    }

    protected override void Callback_TeamSwitchActivate(Team team, Buddy? active)
    {
        // One who is revived looks through his own eyes again.
        if (team == _viewTeam || team == _playerTeam?.BindTeam || Room.IsReplay)
        {
            _viewTeam = team;
            Singleton<CharacterManager>.Get().SetTargetCharacter(active?.BindChar);
        }
        if (_levelLoaded) GiveSwitchBuff(team, active);
    }

    // A revival that was refused loses nothing while others fight on.
    protected override void Callback_CombatRespawnTeam(bool in_success)
    {
        if (!in_success && OthersFight) return;
        _isReviving = in_success;
        _stepsWaited = 0;
        RespawnFromFail(in_success ? _playerTeam : null, true);
    }

    // Each client has another player: so it is all of their side who are brought in.
    protected override void Callback_WorldPlaySandEnter()
    {
        if (WorldPlaySand.Current.OrNull() is not { } area) return;
        List<DCombater> allies = [];
        Combat.GetValidCombatersByCamp(Camp.Red, allies);
        for (int i = 0; i < allies.Count; i++)
            if (allies[i].BindChar is { } ally && !area.InBox(ally)) area.GetMarker(i)?.Locate(ally);
    }

    /// <summary>With a connection, the call for the next member or a paid revival may have been lost.</summary>
    void RepeatLostCommand()
    {
        bool waits = _isReviving || _playerTeam is { Hp: > 0 } team && team.GetStagedCombater() is null;
        // While this client lags, the command may be in a frame that it hasn't run yet.
        _stepsWaited = waits && DCombatFramePlayer.Current!.CanInput() ? _stepsWaited + 1 : 0;
        if (_stepsWaited < RepeatSteps) return;
        _stepsWaited = 0;
        if (_isReviving) Combat.CreateRespawnCmd(_playerTeam!.ID);
        else Combat.ManualSwitchNext(_playerTeam!.ID);
    }

    void Callback_SetUIVisible(bool visible)
    {
        foreach (string name in BattleScreens)
        {
            if (UIMgr.GetUI<UIBase>(name)?.Object is not { } screen) continue;
            if (!visible) _uiLayer.TryAdd(name, screen.Layer);
            Misc.SetLayer(screen, visible ? _uiLayer.GetValueOrDefault(name, Layers.MiddleUI) : Layers.Hidden);
        }
    }
}
