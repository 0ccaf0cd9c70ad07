using Kazro.Protocol;

namespace Kazro.Client.Battle;

/// <summary>
/// Fighting together: the room in which a team gathers, on the gate connection, and then its battle, on the battle connection.
/// </summary>
public sealed partial class MultiGroupPlayManager : IDisposable
{
    /// <summary>Unlike all other answers of the gate, that to a new room means success by 0.</summary>
    const int Created = 0, Succeeded = (int)ERRORCODE.Success;

    readonly SocketListener _gate = new();
    readonly SignalListener _signals = new();
    readonly List<GVETeam_tip> _tipQueue = [];
    /// <summary>Rooms whose invitation the player hasn't dealt with: each asks him once at a time.</summary>
    readonly HashSet<long> _invitingRooms = [];
    /// <summary>Of the last invitation into each room.</summary>
    readonly Dictionary<long, int> _dictToken = [];
    readonly Dictionary<int, Proto_getUserDataBatch_userBriefData> _userBriefData = [];
    RowGroups<GameData_Level>? _dictAllGVELevel;
    long _searchRoomId;
    Action<TeamInfo?>? _lookedUp;

    public MultiGroupPlayManager()
    {
        _gate.Listen<GATE_SC_TeamInfo>(Cmd.GateScTeamInfo, network_searchTeamRoom);
        _gate.Listen<GATE_SC_TeamLeave>(Cmd.GateScTeamLeave, network_leaveTeamRoom);
        _gate.Listen<GATE_SC_TeamCreate>(Cmd.GateScTeamCreate, network_createTeamRoom);
        _gate.Listen<GATE_SC_TeamStart>(Cmd.GateScTeamStart, network_teamStart);
        _gate.Listen<GATE_SC_TeamInvite>(Cmd.GateScTeamInvite, network_teamInvite);
        _gate.Listen<GATE_SC_TeamJoin>(Cmd.GateScTeamJoin, network_joinTeamRoom);
        _gate.Listen<GATE_SC_TeamStartFail>(Cmd.GateScTeamStartfail, network_startFail);
        _gate.Listen<SC_LOGIN>(Cmd.ScLogin, network_login);
        _signals.Listen<Signal_UI__endLoading>(callback_closeLoadingUI);
        _signals.Listen<Signal_UI__SuccessReconnect>(callback_successReconnect);
    }

    public long TeamID { get; private set; }
    public bool InTeam => TeamID > 0;
    /// <summary>The activity that the room plays.</summary>
    public int NowDungeonId { get; set; }
    /// <summary>Players as rooms show them; the player himself as he is now.</summary>
    public Dictionary<int, Proto_getUserDataBatch_userBriefData> UserBriefData
    {
        get
        {
            initSelfBrief();
            return _userBriefData;
        }
    }

    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();
    static UI_GVETeam? Lobby => UIMgr.GetUI<UI_GVETeam>(Name_UI.UI_GVETeam);
    static UI_GVETeam_TeamRoom? RoomScreen => UIMgr.GetUI<UI_GVETeam_TeamRoom>(Name_UI.UI_GVETeam_TeamRoom);

    public void Dispose()
    {
        _gate.Dispose();
        _signals.Dispose();
        _userBriefData.Clear();
        _dictToken.Clear();
        ExitRoom();
    }

    /// <summary>By kind, each list by difficulty.</summary>
    public RowGroups<GameData_Level> GetAllGVELevelData() => _dictAllGVELevel = GLMisc.GetAllGVELevelList();
    public List<GameData_Level>? GetGVELevelByType(int in_gveType) => _dictAllGVELevel?.Of(in_gveType);
    public int GetToken(long in_roomId) => _dictToken.GetValueOrDefault(in_roomId);

    public void SendReq_getTeamRoomList(int in_dungeonType) =>
        Online.SendMsg(Cmd.GateCsTeamList, new GATE_CS_TeamList { ActID = in_dungeonType });

    public void SendReq_searchTeamRoom(long in_roomId)
    {
        _searchRoomId = in_roomId;
        _lookedUp = null;
        Online.SendMsg(Cmd.GateCsTeamInfo, new GATE_CS_TeamInfo { TeamID = in_roomId });
    }

    /// <summary>Tells the caller alone about a room, or that there is none.</summary>
    public void LookUpRoom(long roomId, Action<TeamInfo?> answered)
    {
        if (_lookedUp is null || _searchRoomId != roomId) SendReq_searchTeamRoom(roomId);
        _lookedUp = answered;
    }

    /// <summary>One who is sent away gets no answer as one who leaves does.</summary>
    public void Callback_removedFrom(long roomId)
    {
        if (TeamID != roomId) return;
        TeamID = 0;
        Lobby?.CB_refreshRoomList();
    }

    /// <summary>Room 0 asks for any that fits.</summary>
    public void SendReq_joinTeamRoom(long in_teamId, int in_actId, int in_token, string in_pwd) =>
        Online.SendMsg(Cmd.GateCsTeamJoin,
            new GATE_CS_TeamJoin { TeamID = in_teamId, ActID = in_actId, Token = in_token, Pwd = in_pwd });

    public void SendReq_invitePlayer(int in_userId) =>
        Online.SendMsg(Cmd.GateCsTeamInvite, new GATE_CS_TeamInvite { TargetID = in_userId });
    public void SendReq_startGame() => Online.SendMsg(Cmd.GateCsTeamStart, new GATE_CS_TeamStart());
    /// <summary>That member has changed his team.</summary>
    public void SendReq_setDirty(int in_userId) =>
        Online.SendMsg(Cmd.GateCsTeamDirty, new GATE_CS_TeamDirty { UserID = in_userId });
    /// <summary>The player isn't ready any more.</summary>
    public void SendReq_setActive() => Online.SendMsg(Cmd.GateCsTeamActive, new GATE_CS_TeamActive());
    public void SendReq_leaveTeamRoom(long in_teamId) =>
        Online.SendMsg(Cmd.GateCsTeamLeave, new GATE_CS_TeamLeave { TeamID = in_teamId });
    public void SendReq_shiftLeader(int in_userId) =>
        Online.SendMsg(Cmd.GateCsTeamLeader, new GATE_CS_TeamLeader { TargetID = in_userId });
    public void SendReq_kickout(int in_userId) =>
        Online.SendMsg(Cmd.GateCsTeamKickout, new GATE_CS_TeamKickOut { TaegetID = in_userId });

    /// <summary>Whether the player has what the room's dungeon costs. If not, he is told what is missing.</summary>
    public bool CheckItemEnough() => CheckItemEnough(NowDungeonId);

    public bool CheckItemEnough(int dungeon)
    {
        if (DungeonOf(dungeon) is not var (activity, level))
        {
            UI_FloatText.Tell("UI_GVE_errorLevel");
            return false;
        }
        (int Id, int Number)[] price = [(activity.item_id1, activity.item_num1), (activity.item_id2, activity.item_num2),
            (activity.item_id3, activity.item_num3), (level.succ_itemid, level.succ_itemnum)];
        (int Id, int Number)[] missing = Array.FindAll(price,
            static item => item.Id > 0 && Master.PackageSubSystem.GetItemNumber(item.Id) < item.Number);
        if (missing.Length == 0) return true;
        EasyBuy.ShowItemNotEnoughNotify([.. missing.Select(static item => item.Number)],
            [.. missing.Select(static item => Singleton<DataHub>.Get().GetData<GameData_Item>(item.Id)!)]);
        return false;
    }

    /// <summary>Shows the first invitation that waits.</summary>
    public void HandleInviteTip()
    {
        if (!IsOpen(Name_UI.UI_GVETeam_InviteTip)) ShowInviteTip();
    }

    /// <summary>The invitation that was shown is dealt with.</summary>
    public void Callback_handleNextTip()
    {
        if (_tipQueue.Count == 0) return;
        _invitingRooms.Remove(_tipQueue[0].roomId);
        _tipQueue.RemoveAt(0);
        HandleInviteTip();
    }

    void ShowInviteTip()
    {
        if (_tipQueue.Count == 0) return;
        Open(Name_UI.UI_GVETeam_InviteTip);
        UIMgr.CmdUI<UICmd_UI_GVETeam__inviteTip>.Send(_tipQueue[0]);
    }

    static bool IsOpen(string screen) => UIMgr.IsUIOpenedOrPrepareOpen(screen);

    static void Open(string screen)
    {
        if (!IsOpen(screen)) UIMgr.CmdUI<UICmd_OpenUI>.Send(screen);
    }

    static (ProtoData_Activity_ActivityData Activity, GameData_Level Level)? DungeonOf(int actID) =>
        Singleton<ActivityManager>.Get().GetActivityData(actID) is { } activity
            && Singleton<DataHub>.Get().GetData<GameData_Level>(activity.level_id) is { } level
            ? (activity, level) : null;

    void initSelfBrief() => _userBriefData[Master.UserID] = new()
    {
        user_id = Master.UserID,
        user_name = Master.Name,
        portrait = Master.Portrait_headId,
        box = Master.Portrait_frameId,
        lvl = Master.ClearanceSubSystem.Level,
    };

    void network_createTeamRoom(GATE_SC_TeamCreate body)
    {
        if (body.Result != Created) return;
        if (body.TeamInfo is not { } room)
        {
            UI_FloatText.Tell(Name_FloatText.FailCreateGroup);
            return;
        }
        TeamID = room.TeamID;
        if (IsOpen(Name_UI.UI_GVETeam))
        {
            Open(Name_UI.UI_GVETeam_TeamRoom);
            UIMgr.CmdUI<UICmd_UI_GVETeam__enterRoom>.Send(GLMisc.GetTeamRoomData(room, UserBriefData));
            return;
        }
        Open(Name_UI.UI_GVETeam);
        UIMgr.CmdUI<UICmd_UI_GVETeam__gotoDungeon>.Send(NowDungeonId, false);
    }

    void network_joinTeamRoom(GATE_SC_TeamJoin body)
    {
        TeamInfo? room = body.Result == (int)ERRORCODE.GateTeamFastjoinError ? null : body.TeamInfo;
        if (room is not null)
        {
            if (body.Result == Succeeded) TeamID = room.TeamID;
            Open(Name_UI.UI_GVETeam);
            UIMgr.CmdUI<UICmd_UI_GVETeam__gotoDungeon>.Send(room.ActID, true);
        }
        if (Lobby is { } lobby) lobby.Callback_joinRoom(room, body.Result);
        else if (body.Result != Succeeded) UI_FloatText.Tell(Name_FloatText.NoSuitableTeamRooom);
        Callback_handleNextTip();
    }

    void network_searchTeamRoom(GATE_SC_TeamInfo body)
    {
        if (_lookedUp is { } answered && (body.TeamInfo?.TeamID ?? _searchRoomId) == _searchRoomId)
        {
            _lookedUp = null;
            answered(body.Result == Succeeded ? body.TeamInfo : null);
            return;
        }
        if (body is not { Result: Succeeded, TeamInfo: { } room })
        {
            if (_searchRoomId != 0) UI_FloatText.Tell(Name_FloatText.TeamRooomNoExist);
            return;
        }
        if (!room.Members.ContainsKey(Master.UserID))
        {
            Lobby?.ShowOnlyRoom(room);
            TeamID = 0;
            return;
        }
        TeamID = room.TeamID;
        if (_dictLoaded.Count > 0) return;  // he is in its battle, or on his way
        if (IsOpen(Name_UI.UI_GVETeam)) Lobby?.Callback_joinRoom(room, Succeeded);
        else if (room.SceneInfo is not { Start: true }) SendReq_leaveTeamRoom(room.TeamID);
        else if (!GLMisc.InCity()) Abandon();
        else
        {
            Open(Name_UI.UI_PopConfirm);
            UIMgr.CmdUI<UICmd_UI_PopConfirm__setContent>.Send(Localization.Get("UI_AssistCombate_tip"),
                Localization.Get("UI_GVE_continueReq"), _ => Reconnect(body), -1, _ => Abandon(), -1);
        }

        void Abandon()
        {
            ExitRoom();
            SendReq_leaveTeamRoom(room.TeamID);
        }
    }

    void network_leaveTeamRoom(GATE_SC_TeamLeave body)
    {
        TeamID = 0;
        if (IsOpen(Name_UI.UI_GVETeam_TeamRoom)) UIMgr.CmdUI<UICmd_BackUI>.Send(Name_UI.UI_GVETeam_TeamRoom);
        Lobby?.CB_refreshRoomList();
    }

    // What was asked on a lost line gets no answer: an invitation that was accepted on it can be accepted again.
    void network_login(SC_LOGIN body)
    {
        _lookedUp = null;
        if (SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.City) ShowInviteTip();
    }

    static void network_startFail(GATE_SC_TeamStartFail body) =>
        UI_FloatText.Tell(body.Result == (int)ERRORCODE.GateTeamAlreadyStart
            ? Name_FloatText.InBattle
            : Name_FloatText.StartGameFail);

    // Outside the city it waits until the player is back there.
    void network_teamInvite(GATE_SC_TeamInvite body)
    {
        _dictToken[body.TeamID] = body.Token;
        if (!_invitingRooms.Add(body.TeamID)) return;
        Online.Quietly(() => Proto_getUserData(body.UserID, inviter =>
        {
            _tipQueue.Add(new GVETeam_tip(body.TeamID, body.UserID, GetToken(body.TeamID), inviter?.SUMMARY_DATA?.name ?? ""));
            if (SceneSingleton<WorldSceneMgr>.Get()!.CurrentWorldType == WorldType.City) HandleInviteTip();
        }, () => _invitingRooms.Remove(body.TeamID)));
    }
}
