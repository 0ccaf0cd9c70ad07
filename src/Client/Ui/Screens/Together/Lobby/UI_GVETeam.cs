using Kazro.Protocol;

namespace Kazro.Client.Ui;

/// <summary>The lobby of co-op dungeons: their open rooms, and the ways into one.</summary>
public sealed class UI_GVETeam : UIBase
{
    const int FirstType = 1, Succeeded = (int)ERRORCODE.Success;
    /// <summary>In a search it stands for the player's own room, in a request to join for any that fits.</summary>
    const long NoRoom = 0;

    public UICtrl_GVETeam_dungeonList uiCtrl_dungeonList;
    public UICtrl_GVETeam_teamRoomList uiCtrl_teamRoomList;
    public UICtrl_GVETeam_pageCreate uiCtrl_pageCreate;
    public UICtrl_GVETeam_pageSearch uiCtrl_pageSearch;
    public UICtrl_GVETeam_pageWait uiCtrl_pageWait;
    public UICtrl_GVETeam_pageVerify uiCtrl_pageVerify;
    public SceneObject uiObj_btnPlayback;

    SocketListener? _gate;
    GVETeam_teamRoom? _nowRoom;
    int _type = FirstType;

    static MultiGroupPlayManager Rooms => Coop.Rooms;
    bool IsOpen => this.IsAlive() && UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam);
    LobbyPage[] Pages => [uiCtrl_pageCreate, uiCtrl_pageSearch, uiCtrl_pageWait, uiCtrl_pageVerify];

    public static void Open(int activityId)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GVETeam);
        UIMgr.CmdUI<UICmd_UI_GVETeam__gotoDungeon>.Send(activityId, false);
    }

    public override void Init()
    {
        base.Init();
        foreach (LobbyPage page in Pages) page.IsUp = false;
        _type = FirstType;
        uiObj_btnPlayback.Active = false;
    }

    public void CB_refreshRoomList()
    {
        if (IsOpen) Rooms.SendReq_getTeamRoomList(Rooms.NowDungeonId);
    }

    public void CB_searchTeam() => uiCtrl_pageSearch.Open();
    public void CB_chat() => UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Chat);
    public void CB_playBack() { }

    public void CB_createRoom()
    {
        if (Rooms.CheckItemEnough()) uiCtrl_pageCreate.Open();
    }

    public void CB_quickJoin()
    {
        if (!Rooms.CheckItemEnough()) return;
        uiCtrl_pageWait.Open();
        Rooms.SendReq_joinTeamRoom(NoRoom, Rooms.NowDungeonId, 0, "");
    }

    /// <summary>The request can't be taken back: its answer is handled as ever.</summary>
    public void Callback_cancelQuickJoin() { }

    public void Callback_chooseDungeonType(int in_type) => uiCtrl_dungeonList.Callback_chooseDungeonType(_type = in_type);
    public void Callback_chooseDungeonId(int in_levelId) =>
        uiCtrl_dungeonList.Callback_chooseDungeonId(_type, Rooms.NowDungeonId = in_levelId);

    public void Callback_search(string in_text)
    {
        if (long.TryParse(in_text, out long roomId)) Rooms.SendReq_searchTeamRoom(roomId);
        else UI_FloatText.Tell(Name_FloatText.TeamRooomNoExist);
    }

    public void Callback_createRoom(GVETeam_roomCreator in_roomData) =>
        PrepareTeam(GLMisc.GetLevelIdByGVETypeAndDiff(in_roomData.DungeonType, in_roomData.DungeonDiff),
            () => Rooms.Proto_createTeamRoom(in_roomData));

    public void OpenVerify(GVETeam_teamRoom? room)
    {
        _nowRoom = room;
        if (room is not null) uiCtrl_pageVerify.Open();
    }

    public void Callback_verify(string in_pwd) => Callback_prepareJoinRoomSelf(_nowRoom, in_pwd);

    public void Callback_prepareJoinRoomSelf(GVETeam_teamRoom? room, string in_pwd)
    {
        _nowRoom = room;
        if (room is not null)
            PrepareTeam(room.dungeonId, () => Rooms.SendReq_joinTeamRoom(room.roomId, Rooms.NowDungeonId, 0, in_pwd));
    }

    /// <summary>The answer to a request to join, or the player's own room as a search has found it.</summary>
    public void Callback_joinRoom(TeamInfo? in_teamInfo, int in_result)
    {
        uiCtrl_pageWait.Callback_stopTimer();
        uiCtrl_pageWait.IsUp = false;
        if (in_result != Succeeded)
        {
            UI_FloatText.Tell(Name_FloatText.NoSuitableTeamRooom);
            CB_refreshRoomList();
        }
        else if (in_teamInfo is not null)
            Describe(in_teamInfo, room => PrepareTeam((_nowRoom = room).dungeonId, () => EnterRoom(room)));
    }

    /// <summary>The list shows what a search has found.</summary>
    public void ShowOnlyRoom(TeamInfo found) => Describe(found, room => uiCtrl_teamRoomList.RefreshData([room]));

    public void refreshTeamRoomList(IEnumerable<TeamInfo>? teamList) =>
        uiCtrl_teamRoomList.RefreshData(
            [.. (teamList ?? []).Select(static room => GLMisc.GetTeamRoomData(room, Rooms.UserBriefData))]);

    internal override bool TakesBackKey()
    {
        LobbyPage? page = Array.Find(Pages, static page => page.IsUp);
        page?.CB_cancel();
        return page != null;
    }

    protected override void OnCreated() => (_gate = new()).Listen<GATE_SC_TeamList>(Cmd.GateScTeamList, network_refreshTeamRoom);
    protected override void OnDestroyed()
    {
        _gate?.Dispose();
        base.OnDestroyed();
    }

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_GVETeam__setContent)cmd_setContent);
        registerDelegateFunc((UICmd_UI_GVETeam__gotoDungeon)cmd_gotoDungeon);
    }

    void cmd_setContent(int in_activityId)
    {
        ProtoData_Activity_ActivityData? activity = Singleton<ActivityManager>.Get().GetActivityData(in_activityId);
        Rooms.NowDungeonId = activity?.act_id ?? 0;
        _type = activity is null ? FirstType : LevelRows.Find(activity.level_id)?.gveType ?? _type;
        uiCtrl_dungeonList.RefreshData(Rooms.GetAllGVELevelData());
    }

    void cmd_gotoDungeon(int in_activityId, bool b_isJoin) => Singleton<ActivityManager>.Get().RequestDataList(null, () =>
    {
        if (!IsOpen) return;
        cmd_setContent(in_activityId);
        int wanted = Rooms.NowDungeonId;
        Callback_chooseDungeonType(_type);
        // Choosing a type has chosen its easiest dungeon.
        if (wanted != Rooms.NowDungeonId && LevelRows.Find(wanted) is { gveType: not 0 })
        {
            Callback_chooseDungeonId(wanted);
            CB_refreshRoomList();
        }
        if (Rooms.InTeam || !b_isJoin) Rooms.SendReq_searchTeamRoom(NoRoom);
    });

    void network_refreshTeamRoom(GATE_SC_TeamList body)
    {
        int dungeon = Rooms.NowDungeonId;
        List<int> members = [.. body.TeamList.Where(room => room.ActID == dungeon).SelectMany(static room => room.Members.Keys)];
        if (!IsOpen) UI_FloatText.Tell(Name_FloatText.FailCreateGroup);
        else if (body.ActID != dungeon) return;  // too late: another one is chosen
        else if (body.TeamList.Count == 0) refreshTeamRoomList(null);
        else if (members.Count > 0)
        {
            Rooms.Proto_getUserDataBatch(members, () =>
            {
                if (IsOpen && dungeon == Rooms.NowDungeonId) refreshTeamRoomList(body.TeamList);
            });
        }
    }

    /// <summary>A room that no list has brought may be of another dungeon, and its members strangers.</summary>
    void Describe(TeamInfo info, Action<GVETeam_teamRoom> described)
    {
        List<int> strangers = [.. info.Members.Keys.Where(static member => !Rooms.UserBriefData.ContainsKey(member))];
        if (strangers.Count == 0) Known();
        else Rooms.Proto_getUserDataBatch(strangers, Known, Known);

        void Known()
        {
            if (!IsOpen) return;
            if (LevelRows.Find(info.ActID) is { } level && level.gveType != _type) Callback_chooseDungeonType(level.gveType);
            Callback_chooseDungeonId(info.ActID);
            if (GLMisc.GetTeamRoomData(info, Rooms.UserBriefData) is { } room) described(room);
        }
    }

    /// <summary>The others see the team that the server has as chosen.</summary>
    void PrepareTeam(int levelId, Action prepared)
    {
        if (LevelRows.Find(levelId) is null) return;
        Buddy?[]? seats = UI_Team.GetNowLevelTeam(levelId);
        // Asked for after the level's limits: a team that they have cut must not be saved over one of the player's own.
        if (Coop.Master.TeamSubSystem.Current is not { } team) return;
        UI_Team.SetTeam(team.ID, seats, () => UI_Team.Proto_TeamSelect(Coop.Master, team.ID, () =>
        {
            if (IsOpen) prepared();
        }));
    }

    static void EnterRoom(GVETeam_teamRoom room)
    {
        if (Rooms.TeamID != room.roomId) return;  // left while the team was being saved
        if (!UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_TeamRoom))
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_GVETeam_TeamRoom);
        UIMgr.CmdUI<UICmd_UI_GVETeam__enterRoom>.Send(room);
    }
}
