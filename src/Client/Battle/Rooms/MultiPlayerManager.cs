namespace Kazro.Client.Battle;

/// <summary>A duel of two players over the battle connection. It neither tells of loading nor mends gaps in the frames.</summary>
public sealed class MultiPlayerManager : IDisposable
{
    const int FightingData =
        PlayerDataFlag.BaseData | PlayerDataFlag.Buddy | PlayerDataFlag.Team | PlayerDataFlag.Talent | PlayerDataFlag.EquipItem;

    readonly SocketListener _messages = new();
    bool _connected;

    /// <summary>Red, then blue.</summary>
    public Player?[] Players { get; } = new Player?[2];
    public string RoomToken { get; private set; } = "";
    public int RandomSeed { get; private set; }
    public uint SerialBase { get; private set; }

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    public void Login(string token, string ip, int port)
    {
        RoomToken = token;
        Online.ConnectSocket(SocketType.Battle, ip, port, result =>
        {
            if (result != NetworkConnectResult.Succeed)
            {
                Debug.LogError("Connect room failed!");
                return;
            }
            _connected = true;
            _messages.Listen<BATTLE_SC_Login>(Cmd.BattleScLogin, Network_Login);
            _messages.Listen<BATTLE_SC_SyncStart>(Cmd.BattleScSyncstart, Network_SyncStart);
            _messages.Listen<BATTLE_SC_PackedFrame>(Cmd.BattleScPackedframe, Network_FrameResponse);
        });
    }

    public void Logout()
    {
        RoomToken = "";
        for (int i = 0; i < Players.Length; i++) SetPlayer(i, null);
        if (!_connected) return;
        _connected = false;
        _messages.Dispose();
        if (Singleton<GameOnlineManager>.Valid()) Online.DestorySocket(SocketType.Battle);
    }

    public void Dispose() => Logout();

    /// <summary>Seats a player. The own one too is made of the server's data: both clients must have the same fighters.</summary>
    public void Join(int index, int userId)
    {
        if (userId == (Players[index]?.UserID ?? 0)) return;
        ServerRequest.Send<Proto_Buddy_getUserData>(Proto_Buddy_getUserData.GetUrl(), body =>
        {
            if (GLMisc.CreatePlayer(userId, body.USER_DATA) is not { } player) return;
            SetPlayer(index, player);
            Signals.Find<Signal_Play_OnlinePK__PlayerJoin>()?.Invoke(player);
        }, userId, FightingData);
    }

    public void Quit(int index, int userId)
    {
        if (Players[index] is not { } player || player.UserID != userId) return;
        SetPlayer(index, null);
        Signals.Find<Signal_Play_OnlinePK__PlayerQuit>()?.Invoke(player);
    }

    /// <summary>Takes the player over, and disposes the one who sat there.</summary>
    public void SetPlayer(int index, Player? player)
    {
        if (Players[index] is { } old && old != player && !old.IsMaster()) old.Dispose();
        Players[index] = player;
    }

    public void Start() => Online.SendMsg(Cmd.BattleCsReadytostart, new BATTLE_CS_ReadyToStart { Start = true });

    void Network_Login(BATTLE_SC_Login body)
    {
        RandomSeed = body.RandomSeed;
        SerialBase = body.SerialBase;
    }

    static void Network_SyncStart(BATTLE_SC_SyncStart body)
    {
        if (body.Start) DCombatFramePlayer.Current?.SetStartTime(body.FrameTime / 1000);
    }

    static void Network_FrameResponse(BATTLE_SC_PackedFrame body)
    {
        if (DCombatFramePlayer.Current is not { } loop) return;
        if (body.FrameInfo?.FrameId == loop.ServerFrameReceived + 1) loop.SubmitServerFrameInfo(body.FrameInfo);
        else Debug.LogError("Wrong frame number received");
    }
}
