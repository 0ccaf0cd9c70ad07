using System.Collections;
using Google.Protobuf;

namespace Kazro.Client.Battle;

// The battle of a room: loading side by side, the server's frames, the result.
public sealed partial class MultiGroupPlayManager
{
    const float _WAITFOR_GVERESULT_TIME = 120;
    /// <summary>The step of loading at which a member stands in the world.</summary>
    const int _COMPLETE_STEP = 100;
    /// <summary>
    /// Seconds without a sign of the battle server after which the player is told, the line is made anew, and all is given up.
    /// </summary>
    const int ShortSilence = 2, LongSilence = 8, LongestSilence = 30;
    /// <summary>Seconds of loading after which the server has begun without those who are late, if it ever begins.</summary>
    const int LongestLoading = 330;
    // By name: unnamed timers stand still with the battle when no frames come.
    const string ResultTimer = "GVEResult", WatchTimer = "GVEWatch";

    readonly SocketListener _battle = new();
    readonly SignalListener _loadingSteps = new();
    readonly List<Player> _listGroupPlayerData = [];
    readonly Dictionary<int, bool> _dictLoaded = [];
    /// <summary>The members as the loading screen shows them, and their teams in the same order.</summary>
    List<GVETeam_player> _listGVEPlayer = [];
    List<Buddy?[]?> _listBuddys = [];
    bool _connected, _sentReady, _resultPosted, _abandonRes;
    int _lastStep, _silentSeconds, _loadingSeconds;
    BATTLE_CS_PvpOver? _report;

    public int RandomSeed { get; private set; }
    /// <summary>The number that the server expects of this client's next commands.</summary>
    public long StepId { get; private set; }
    /// <summary>The line is lost, or has fallen silent.</summary>
    public bool IsCutOff => _silentSeconds > ShortSilence || !Online.IsSocketConnected(SocketType.Battle);
    public bool AllLoaded => _dictLoaded.Count > 0 && !_dictLoaded.ContainsValue(false);

    static DCombatFramePlayer? Loop => DCombatFramePlayer.Current;

    /// <summary>Everybody in the battle, the own player too, as the battle server has described him.</summary>
    public List<Player> GetAllPlayerData() => _listGroupPlayerData;

    /// <summary>Begins what is to load, and shows who loads.</summary>
    public void StartLoading(List<GVETeam_player>? listPlayer, List<Buddy?[]?>? listBuddy,
        Action<List<GVETeam_player>> finish, bool b_reconnect)
    {
        if (listPlayer is null || listBuddy is null) return;
        // The screen first: what can't begin takes it away again.
        Open(Name_UI.UI_GVETeam_Loading);
        UIMgr.CmdUI<UICmd_UI_GVETeam__loading>.Send(listPlayer, listBuddy, b_reconnect);
        finish(listPlayer);
    }

    public void loader_common(List<GVETeam_player> playerList)
    {
        foreach (GVETeam_player player in playerList) _dictLoaded[player.userId] = false;
    }

    /// <summary>The others are fighting already.</summary>
    public void loader_reconnect(List<GVETeam_player> playerList)
    {
        foreach (GVETeam_player player in playerList) _dictLoaded[player.userId] = player.userId != Master.UserID;
    }

    /// <summary>Opens the battle connection.</summary>
    /// <param name="addr">Host and port.</param>
    public void EnterRoom(string? addr, Action<bool>? success)
    {
        if (addr?.Split(':') is not [var host, var number] || !int.TryParse(number, out int port))
        {
            GiveUp();
            return;
        }
        _sentReady = false;
        _resultPosted = false;
        _abandonRes = false;
        _report = null;
        _lastStep = 0;
        _silentSeconds = 0;
        _loadingSeconds = 0;
        WatchServer();
        Online.ConnectSocket(SocketType.Battle, host, port, result =>
        {
            if (result != NetworkConnectResult.Succeed)
            {
                success?.Invoke(false);
                GiveUp();
                return;
            }
            if (!_connected) ListenToBattle();
            success?.Invoke(true);
        });
    }

    /// <summary>Closes the battle connection and forgets the battle. Nobody is left who would end its loading screen.</summary>
    public void ExitRoom()
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_GVETeam_Loading);
        GameTimer.Clear(ResultTimer, true);
        GameTimer.Clear(WatchTimer, true);
        _battle.Dispose();
        _loadingSteps.Dispose();
        if (Singleton<GameOnlineManager>.Valid() && (_connected || _dictLoaded.Count > 0))
            Online.DestorySocket(SocketType.Battle);
        if (_reconnect && Loop is null) Singleton<GveReLinkManager>.Destroy();
        _connected = _reconnect = false;
        _dictLoaded.Clear();
        _listGVEPlayer = [];
        _listBuddys = [];
        DisposePlayers();
    }

    /// <summary>The fighters stand: frames may come.</summary>
    public void SendReq_startPvp()
    {
        _sentReady = true;
        Online.SendMsg(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });
    }

    /// <summary>Tells the server how the battle has ended, and waits a while for its word on that.</summary>
    public void SendReq_pvpOver(int in_userId, bool in_isWin, List<VecDCombatStatistic>? in_data)
    {
        _abandonRes = true;
        GameTimer.Create(ResultTimer, _WAITFOR_GVERESULT_TIME, null, abandonLevelResult);
        if (in_data is not { Count: > 0 }) return;
        _report = new BATTLE_CS_PvpOver { UserID = in_userId, WinnerID = in_isWin ? 1 : 0 };
        foreach (VecDCombatStatistic figures in in_data)
            if (figures.v1 != 0)
                _report.Scores[figures.v1] = new() { Harm = figures.v2, Combo = figures.v3, Hit = figures.v4, Mvp = figures.v5 };
        Online.SendMsg(Cmd.BattleCsPvpOver, _report);
    }

    void network_teamStart(GATE_SC_TeamStart body)
    {
        if (!_reconnect && RoomScreen is { } room)
        {
            _listGVEPlayer = room.Callback_getCurrentPlayer();
            _listBuddys = room.Callback_getCurrentTeam();
        }
        StartLoading(_listGVEPlayer, _listBuddys,
            players => Connect(players, body.ActID, body.Addr, paid: _reconnect), _reconnect);
    }

    /// <param name="paid">The level is entered without asking the server.</param>
    void Connect(List<GVETeam_player> players, int actID, string addr, bool paid)
    {
        if (_reconnect)
        {
            Singleton<GveReLinkManager>.Get().Relink();
            loader_reconnect(players);
        }
        else loader_common(players);
        _dictLoaded.TryAdd(Master.UserID, false);
        EnterRoom(addr, connected =>
        {
            if (connected) EnterLevel(actID, paid);
        });
    }

    void EnterLevel(int actID, bool paid)
    {
        NowDungeonId = actID;
        if (DungeonOf(actID) is not var (activity, level))
        {
            UI_FloatText.Tell("FloatText__server14003");
            ExitRoom();
        }
        else if (!paid) ActivityDetail__Level.EnterActivityLevel(activity);
        else GameMain.RunTask(GoBack(activity, level));
    }

    IEnumerator GoBack(ProtoData_Activity_ActivityData activity, GameData_Level level)
    {
        // While another world is coming, the order to load this one would be lost.
        while (!SceneSingleton<WorldSceneMgr>.Get()!.CanLoadWorld()) yield return null;
        if (_dictLoaded.Count == 0) yield break;  // the battle was given up meanwhile
        Singleton<LevelDataManager>.Get().Callback_updateLevelLimit(level.ID);
        GLMisc.SavePlayerCityPosition();
        LevelSwitchMgr.Reconnect(activity);
        Signals.Find<Signal_Level__Start>()?.Invoke(level.ID, activity);
    }

    void ListenToBattle()
    {
        _connected = true;
        _battle.Listen<BATTLE_SC_EnterPvpScene>(Cmd.BattleScEnterPvp, network_EnterPvpScene);
        _battle.Listen<BATTLE_SC_PvpStart>(Cmd.BattleScGamestart, network_PvpStart);
        _battle.Listen<BATTLE_SC_PackedFrame>(Cmd.BattleScPackedframe, network_FrameResponse);
        _battle.Listen<BATTLE_SC_PvpOver>(Cmd.BattleScPvpOver, network_pvpOver);
        _battle.Listen<BATTLE_SC_Loading>(Cmd.BattleScPvpLoading, network_pvpLoading);
        _loadingSteps.Listen<Signal_Net__LoadingStep>(callback_submitStep);
    }

    // It comes again after each lost connection, and the server has forgotten then how far this client is.
    void network_EnterPvpScene(BATTLE_SC_EnterPvpScene body)
    {
        StepId = body.StepID;
        RandomSeed = body.RandomSeed;
        CombateLogger.SceneID = body.SceneID;
        if (!_sentReady) _silentSeconds = 0;  // in the fight, only frames are a sign
        if (_lastStep > 0) callback_submitStep(Master.UserID, _lastStep);
        if (_abandonRes && _report is not null) Online.SendMsg(Cmd.BattleCsPvpOver, _report);
        if (_sentReady)
        {
            SendReq_startPvp();
            return;  // the players that there are have their fighters
        }
        DisposePlayers();
        foreach (Protocol.CombatPlayer player in body.Players) AddPlayer(player.UserId, player.PlayerData);
    }

    /// <summary>One whose data can't be used is left out, by every client alike.</summary>
    void AddPlayer(int userId, ByteString json)
    {
        var data = new Proto_Buddy_getUserData_userData();
        try { Parser.FillObject(data, json.ToStringUtf8()); }
        catch (Exception e)
        {
            Debug.LogError($"The data of player {userId} can't be read: {e.Message}");
            return;
        }
        if (data is { TEAM_DATA.TEAM_LIST: not null, BUDDY_LIST: not null } && GLMisc.CreatePlayer(userId, data) is { } player)
            _listGroupPlayerData.Add(player);
    }

    void DisposePlayers()
    {
        foreach (Player player in _listGroupPlayerData) player.Dispose();
        _listGroupPlayerData.Clear();
    }

    void network_PvpStart(BATTLE_SC_PvpStart body)
    {
        if (Loop is not { ServerFrameReceived: 0 } loop) return;  // one who comes back is told again
        loop.SetBehaviourControl(true);
        loop.SetStartTime(0);
        Singleton<DCombatManager>.Get().SetRandomSeed(RandomSeed);
    }

    void network_FrameResponse(BATTLE_SC_PackedFrame body)
    {
        _silentSeconds = 0;
        if (Loop is not { } loop || body.FrameInfo is not { } frame) return;
        GveReLinkManager relink = Singleton<GveReLinkManager>.Get();
        if (relink.InRelink || frame.FrameId != loop.ServerFrameReceived + 1)
        {
            relink.CacheServerFrameInfo(frame);
            return;
        }
        loop.SubmitServerFrameInfo(frame);
        Signals.Find<Signal_UI__endLoading>()?.Invoke();
    }

    void callback_submitStep(int in_userId, int in_step)
    {
        _lastStep = Math.Max(_lastStep, in_step);
        _silentSeconds = 0;
        Online.SendMsg(Cmd.BattleCsPvpLoading, new BATTLE_CS_Loading { UserID = in_userId, Step = in_step });
    }

    void network_pvpLoading(BATTLE_SC_Loading body)
    {
        UIMgr.GetUI<UI_GVETeam_Loading>(Name_UI.UI_GVETeam_Loading)?.Callback_updateProg(body.UserID, body.Step);
        if (body.Step != _COMPLETE_STEP || !_dictLoaded.ContainsKey(body.UserID)) return;
        _dictLoaded[body.UserID] = true;
        if (AllLoaded) Signals.Find<Signal_Play__AllPlayerLoaded>()?.Invoke();
    }

    void callback_closeLoadingUI()
    {
        const float FadeSeconds = 0.5f;
        if (_reconnect || !IsOpen(Name_UI.UI_GVETeam_Loading)
            || UIMgr.GetUI<UIBase>(Name_UI.UI_GVETeam_Loading) is { InAnimation: true })
        {
            return;
        }
        UIMgr.ShowFadeIn(FadeSeconds, null);
        UIMgr.CmdUI<UICmd_BackUI>.Send(Name_UI.UI_GVETeam_Loading);
    }

    void network_pvpOver(BATTLE_SC_PvpOver body) => PostResult(() => UIMgr.CmdUI<UICmd_UI_LevelResult__SetGVEResult>.Send(body));

    void abandonLevelResult()
    {
        if (_abandonRes)
        {
            PostResult(
                static () => UIMgr.CmdUI<UICmd_UI_LevelResult__SetResult>.Send(LevelSwitchMgr.GetLevelContext()?.IsWin == true));
        }
    }

    /// <summary>Once a battle, whichever comes first: the server's word or the end of waiting.</summary>
    void PostResult(Action fill)
    {
        if (_resultPosted || LevelSwitchMgr.GetLevelContext() is not { } run) return;  // the player may have left meanwhile
        _resultPosted = true;
        _abandonRes = false;
        GameTimer.Clear(ResultTimer, true);
        GameTimer.Clear(WatchTimer, true);
        LevelSwitchMgr.Proto_level_result(run, () =>
        {
            if (GLMisc.InCity()) return;
            Open(Name_UI.UI_LevelResult);
            fill();
        });
    }

    // Each second. While worlds load the server has nothing to say; from the first frame on it must never be silent.
    void WatchServer()
    {
        GameTimer.Clear(WatchTimer, true);
        bool isWorldComing = SceneSingleton<WorldSceneMgr>.Get()!.IsLoadingWorld();
        bool loads = isWorldComing || Loop is { ServerFrameReceived: 0 };
        _loadingSeconds = loads || IsOpen(Name_UI.UI_GVETeam_Loading) ? _loadingSeconds + 1 : 0;
        _silentSeconds = loads && _listGroupPlayerData.Count > 0 && Online.IsSocketConnected(SocketType.Battle)
            ? 0
            : _silentSeconds + 1;
        bool isFighting = Loop is { ServerFrameReceived: > 0 };
        if (isFighting && _silentSeconds > 0 && _silentSeconds % LongSilence == 0)
            Online.GetSocket(SocketType.Battle)?.Disconnect();
        // A world that is still coming can't be left.
        if (isWorldComing || _silentSeconds <= LongestSilence && _loadingSeconds <= LongestLoading)
        {
            GameTimer.Create(WatchTimer, 1, null, WatchServer);
            return;
        }
        // The server may have died while the winners still posed.
        _abandonRes |= LevelSwitchMgr.GetLevelContext() is { IsWin: true };
        if (_abandonRes) abandonLevelResult();
        else GiveUp();
    }

    /// <summary>No battle can be had: the player is told, and goes back to the city.</summary>
    void GiveUp()
    {
        GameTimer.Clear(WatchTimer, true);
        if (InTeam) SendReq_leaveTeamRoom(TeamID);
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_GVETeam_Loading);
        string text = Localization.Get("Code_GVE_socketError");
        if (Loop is null)
        {
            ExitRoom();
            UI_FloatText.Tell(Name_FloatText.CommonUse, text);
        }
        else UI_PopConfirm.Tell(text, static () => LevelSwitchMgr.QuitLevel(true));
    }
}
