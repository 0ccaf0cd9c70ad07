using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.World;

/// <summary>
/// Shows the other players who stand in the same city, and tells them what the player's own character does. The server says who
/// is in view; between its messages everybody moves by himself.
/// </summary>
public sealed partial class CitySyncManager : IDisposable
{
    const int RequestMask = PlayerDataFlag.BaseData | PlayerDataFlag.Buddy;

    readonly List<AoiPlayer> _aoiPlayerPool = new(10);
    readonly Queue<(AoiPlayer Who, Player Data)> _arrivals = [];
    int _worldID, _lastArrivalIn = -1;
    /// <summary>From the beginning of a load until the server has let the player in.</summary>
    bool _worldEntering;
    AoiMotionData? _masterMotionData;
    bool? _showByServer;

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();
    static MasterPlayer Master => Singleton<PlayerManager>.Get().Master;
    static Character? MasterCharacter => Master.BuddySubSystem.Main?.BindChar.OrNull();

    public CitySyncManager()
    {
        Online.SubscribeMsg<SC_LOGIN>(SocketType.Gate, Cmd.ScLogin, Network_Login);
        Online.SubscribeMsg<GATE_SC_EnableInfo>(Cmd.GateEnableScInfo, Network_SyncEnable);
        Online.SubscribeMsg<GATE_SC_AoiEnterWorldMsg>(Cmd.GateAoiScEnterWorld, Network_EnterWorld);
        Online.SubscribeMsg<GATE_SC_AoiEnterMsg>(Cmd.GateAoiScEnter, Network_PlayerEnter);
        Online.SubscribeMsg<GATE_SC_AoiLeaveMsg>(Cmd.GateAoiScLeave, Network_PlayerLeave);
        Online.SubscribeMsg<GATE_SC_BroadCastAoiMoveMsg>(Cmd.GateAoiScMoveBroadcast, Network_PlayerMove);
        Online.SubscribeMsg<GATE_SC_AoiUpdateDirty>(Cmd.GateAoiScUpdateDirty, Network_UpdatePlayer);
        Signals.Subscribe<Signal_World__LoadBegin>(Callback_WorldLoadBegin);
        Signals.Subscribe<Signal_Chat__LineChange>(Callback_ChatLineChange);
        Online.SendMsg(Cmd.GateEnableCsRequest, new GATE_CS_EnableRequest());
    }

    public void Dispose()
    {
        Online.UnsubscribeMsg<SC_LOGIN>(SocketType.Gate, Cmd.ScLogin, Network_Login);
        Online.UnsubscribeMsg<GATE_SC_EnableInfo>(Cmd.GateEnableScInfo, Network_SyncEnable);
        Online.UnsubscribeMsg<GATE_SC_AoiEnterWorldMsg>(Cmd.GateAoiScEnterWorld, Network_EnterWorld);
        Online.UnsubscribeMsg<GATE_SC_AoiEnterMsg>(Cmd.GateAoiScEnter, Network_PlayerEnter);
        Online.UnsubscribeMsg<GATE_SC_AoiLeaveMsg>(Cmd.GateAoiScLeave, Network_PlayerLeave);
        Online.UnsubscribeMsg<GATE_SC_BroadCastAoiMoveMsg>(Cmd.GateAoiScMoveBroadcast, Network_PlayerMove);
        Online.UnsubscribeMsg<GATE_SC_AoiUpdateDirty>(Cmd.GateAoiScUpdateDirty, Network_UpdatePlayer);
        Signals.Unsubscribe<Signal_World__LoadBegin>(Callback_WorldLoadBegin);
        Signals.Unsubscribe<Signal_Chat__LineChange>(Callback_ChatLineChange);
    }

    /// <summary>Tells the server where the player is; world 0 for nowhere that others see.</summary>
    public void EnterWorld(int worldID)
    {
        _worldID = worldID;
        if (_worldEntering) _masterMotionData = null;  // what he did in the world before
        if (MasterCharacter is not { } character) return;
        Online.SendMsg(Cmd.GateAoiCsEnterWorld, new GATE_CS_AoiEnterWorldMsg
        {
            UserID = Master.UserID,
            WorldID = worldID,
            MotionData = MotionOf(AOI_MOTION_TYPE.AoiStop, character, Facing(character)),
        });
    }

    public void SyncMasterStop()
    {
        if (MasterCharacter is { } character) Record(AOI_MOTION_TYPE.AoiStop, Facing(character));
    }

    public void SyncMasterTurn(Vector3 dir) => Record(AOI_MOTION_TYPE.AoiTurn, dir);
    public void SyncMasterWalkTo(Vector3 dir) => Record(AOI_MOTION_TYPE.AoiWalkto, dir);
    public void SyncMasterWalk(Vector3 dir) => Record(AOI_MOTION_TYPE.AoiWalk, dir);
    public void SyncMasterRunTo(Vector3 dir) => Record(AOI_MOTION_TYPE.AoiRunto, dir);
    public void SyncMasterRun(Vector3 dir) => Record(AOI_MOTION_TYPE.AoiRun, dir);

    // Only the latest motion of a frame goes out.
    void Record(AOI_MOTION_TYPE type, Vector3 dir)
    {
        if (MasterCharacter is { } character) _masterMotionData = MotionOf(type, character, dir);
    }

    static AoiMotionData MotionOf(AOI_MOTION_TYPE type, Character character, Vector3 dir) =>
        new() { Type = type, CurPos = Vector3ToProto(character.Position), Dir = Vector3ToProto(dir) };

    static Vector3 Facing(Character character) => Exact.Rotate(Vector3.UnitZ, character.Rotation);
    static Kazro.Protocol.Vector3 Vector3ToProto(Vector3 v) => new() { X = v.X, Y = v.Y, Z = v.Z };
    static Vector3 ProtoToVector3(Kazro.Protocol.Vector3? v) => v is null ? Vector3.Zero : new Vector3(v.X, v.Y, v.Z);

    /// <summary>The step of each frame in the city.</summary>
    public void Update()
    {
        if (_masterMotionData is not null && _worldID != 0 && !_worldEntering)
        {
            Online.SendMsg(Cmd.GateAoiCsMove,
                new GATE_CS_AoiMoveMsg { UserID = Master.UserID, WorldID = _worldID, MotionData = _masterMotionData });
            _masterMotionData = null;
        }
        LetOneIn();
        if (!NeedShowPlayers()) return;
        foreach (AoiPlayer player in _aoiPlayerPool) player.Overlapped = player.OverlappedWithMaster = false;
        for (int i = 0; i < _aoiPlayerPool.Count; i++)
            for (int j = i + 1; j < _aoiPlayerPool.Count; j++) _aoiPlayerPool[i].CheckOverlap(_aoiPlayerPool[j]);
        foreach (AoiPlayer player in _aoiPlayerPool)
        {
            player.CheckOverlapWithMaster();
            player.Update();
        }
    }

    /// <summary>Both the server and the player want to see others.</summary>
    public bool NeedShowPlayers() => _showByServer == true && Singleton<GameSettingManager>.Get().ShowPlayer;

    /// <summary>Shows or hides them as the settings say now.</summary>
    public void CheckShowPlayers()
    {
        bool show = NeedShowPlayers();
        foreach (AoiPlayer player in _aoiPlayerPool) player.Show(show);
    }

    /// <summary>Adds the players shown within a distance of the player's own character.</summary>
    public void GetNearbyPlayers(float range, List<Player> players)
    {
        if (!NeedShowPlayers() || MasterCharacter is not { } own) return;
        foreach (AoiPlayer player in _aoiPlayerPool)
            if (player.Character is { } character && own.Distance(character) <= range) players.Add(player.Player!);
    }

    public void NearPlayerRename(int in_userID, string in_name, int in_titleID)
    {
        if (TryGetAoiPlayer(in_userID, out AoiPlayer? known) && known.HasPlayer)
        {
            known.Player!.Name = in_name;
            known.Player.TitleID = in_titleID;
        }
    }

    /// <summary>Has the server renew the ranking titles, and shows them.</summary>
    public void RefreshRankData()
    {
        ServerRequest.Send<Proto_Rank__refresh>(Proto_Rank__refresh.GetUrl(), static _ => { });
        int masterId = Master.UserID;
        List<Player> near = [];
        GetNearbyPlayers(float.MaxValue, near);
        int[] ids = [masterId, .. near.Select(static player => player.UserID)];
        ServerRequest.Send<Proto_Rank__getTitle>(Proto_Rank__getTitle.GetUrl(), body =>
        {
            foreach (ProtoData_Rank__titleData title in body.LIST ?? [])
            {
                if (title.userId == masterId) Master.TitleID = title.titleId;
                else if (TryGetAoiPlayer(title.userId, out AoiPlayer? known) && known.HasPlayer)
                    known.Player!.TitleID = title.titleId;
            }
        }, (object)ids);
    }

    public void ClearPlayers()
    {
        foreach (AoiPlayer player in _aoiPlayerPool) player.Leave();
        _aoiPlayerPool.Clear();
        _arrivals.Clear();
    }

    bool TryGetAoiPlayer(int userId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out AoiPlayer? aoiPlayer)
    {
        aoiPlayer = _aoiPlayerPool.Find(player => player.UserID == userId);
        return aoiPlayer is not null;
    }

    void JoinPlayer(AoiInfoData aoiData)
    {
        if (!TryGetAoiPlayer(aoiData.UserID, out AoiPlayer? entered)) _aoiPlayerPool.Add(entered = new AoiPlayer(aoiData.UserID));
        entered.Take(aoiData.MotionData);  // at once: he may have moved on by the time his data comes
        JoinWithData(aoiData.UserID, false);
    }

    // Another's request for him, under way already, may bring less than he needs to be seen: then it asks once more.
    void JoinWithData(int userID, bool force, bool asksAgain = true) =>
        Online.Quietly(() => Singleton<PlayerManager>.Get().GetPlayerAsync(userID, player =>
        {
            if (!TryGetAoiPlayer(userID, out AoiPlayer? joining)) return;
            if (asksAgain && player.BuddySubSystem.Main is null)
            {
                JoinWithData(userID, false, false);
                return;
            }
            _arrivals.Enqueue((joining, player));
            LetOneIn();
        }, RequestMask, force));

    /// <summary>
    /// Making a figure takes some milliseconds, and a full square sends them all at once: they appear one a frame.
    /// </summary>
    void LetOneIn()
    {
        while (_lastArrivalIn != Clock.Frame && _arrivals.TryDequeue(out (AoiPlayer Who, Player Data) next))
        {
            if (!_aoiPlayerPool.Contains(next.Who)) continue;
            _lastArrivalIn = Clock.Frame;
            next.Who.Player = next.Data;
            next.Who.Join(NeedShowPlayers());
        }
    }

    bool IsHere(int worldID) => worldID == _worldID && _worldID != 0 && !_worldEntering;

    void Network_Login(SC_LOGIN msg)
    {
        if (msg.Ret != 1) return;
        // The first question may have been asked before there was a connection.
        if (_showByServer is null) Online.SendMsg(Cmd.GateEnableCsRequest, new GATE_CS_EnableRequest());
        ClearPlayers();
        EnterWorld(_worldID);
    }

    void Network_SyncEnable(GATE_SC_EnableInfo msg)
    {
        _showByServer = msg.Enable;
        CheckShowPlayers();
    }

    void Network_EnterWorld(GATE_SC_AoiEnterWorldMsg msg)
    {
        if (msg.WorldID != _worldID || _worldID == 0) return;
        _worldEntering = false;
        foreach (AoiInfoData entered in msg.EnterUsers) JoinPlayer(entered);
    }

    void Network_PlayerEnter(GATE_SC_AoiEnterMsg msg)
    {
        if (IsHere(msg.WorldID) && msg.EnterUserInfo is { } entered) JoinPlayer(entered);
    }

    void Network_PlayerLeave(GATE_SC_AoiLeaveMsg msg)
    {
        if (!IsHere(msg.WorldID) || !TryGetAoiPlayer(msg.LeaveUserID, out AoiPlayer? leaving)) return;
        _aoiPlayerPool.Remove(leaving);
        leaving.Leave();
    }

    void Network_PlayerMove(GATE_SC_BroadCastAoiMoveMsg msg)
    {
        if (!IsHere(msg.WorldID) || !TryGetAoiPlayer(msg.UserID, out AoiPlayer? moving)) return;
        moving.Take(msg.MotionData);
        moving.ExecuteMotion();
    }

    // Another character or other clothes: he comes back as he is now.
    void Network_UpdatePlayer(GATE_SC_AoiUpdateDirty msg)
    {
        Online.FollowNotice($"{nameof(GATE_SC_AoiUpdateDirty)}{msg.UserID}", () =>
        {
            if (_worldEntering || !TryGetAoiPlayer(msg.UserID, out AoiPlayer? changed)) return;
            changed.Leave();
            JoinWithData(msg.UserID, true);
        });
    }

    void Callback_WorldLoadBegin(int id)
    {
        if (Singleton<DataHub>.Get().GetData<GameData_World>(id) is not { playerSync: not 0 }) EnterWorld(0);
        _worldEntering = true;
        ClearPlayers();
    }

    void Callback_ChatLineChange(int in_newLine)
    {
        ClearPlayers();
        EnterWorld(_worldID);
    }
}
