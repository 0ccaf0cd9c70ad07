namespace Kazro.Client.App;

// After the login, and whenever the server asks for it: chooses a line and connects to the gate server that hosts it.
public static partial class LoginProcess
{
    const float RetryDelay = 3;

    /// <summary>A line that the player asked for, for the next choice only; -1 without one.</summary>
    public static int ManualLineNumber { get; set; } = -1;

    /// <summary>Chooses a line and connects after a while; replaces a choice that still waits.</summary>
    public static void CreateGateConnect(float delay)
    {
        GameTimer.Clear(GameTimer.TIMER_GATE, true);
        GameTimer.Create(GameTimer.TIMER_GATE, delay, null, proto_loginGateServer);
    }

    /// <summary>Asks the server something that changes nothing, unless the gate is back by then.</summary>
    public static void CheckServer(float delay) => GameTimer.Create(GameTimer.TIMER_GATE, delay, null, static () =>
    {
        GameOnlineManager online = Singleton<GameOnlineManager>.Get();
        if (!online.IsSocketConnected(SocketType.Gate))
            online.ApiRequest<Proto_Gate_serverInfo>(Proto_Gate_serverInfo.GetUrl(), static (_, _) => { });
    });

    /// <summary>The session is over: whoever connects again is only refused again.</summary>
    public static void LeaveGate()
    {
        GameTimer.Clear(GameTimer.TIMER_GATE, true);
        Singleton<GameOnlineManager>.Get().DestorySocket(SocketType.Gate);
    }

    static void proto_loginGateServer() =>
        Singleton<GameOnlineManager>.Get().ApiRequest<Proto_Gate_serverInfo>(Proto_Gate_serverInfo.GetUrl(), static (body, _) =>
        {
            if (body.RESULT != 1) Debug.LogError("Error Gate Socket Info");
            ProtoData_Gate_serverInfo__room? room = body.RESULT == 1 ? body.ROOM_INFO : null;
            ProtoData_Gate_serverInfo__room_line? line = room is null ? null : ChooseLine(room);
            ManualLineNumber = -1;
            ProtoData_Gate_serverInfo__room_server? server = line is null
                ? null
                : Array.Find(room!.serverList ?? [],
                    entry => entry?.serverID == line.serverID && !string.IsNullOrEmpty(entry.ipAddr));
            if (server is not null) ConnectGate(room!, line!.lineNo, server);
            else if (!ApiServerErrorHandler.EndsSession(body.RESULT)) CreateGateConnect(RetryDelay);
        });

    /// <summary>The line asked for, else the fullest that isn't full.</summary>
    internal static ProtoData_Gate_serverInfo__room_line? ChooseLine(ProtoData_Gate_serverInfo__room room)
    {
        ProtoData_Gate_serverInfo__room_line? chosen = null;
        foreach (ProtoData_Gate_serverInfo__room_line? line in room.lineList ?? [])
        {
            if (line is null || line.playerCount >= room.maxLinePlayerCount) continue;
            if (ManualLineNumber != -1 && line.lineNo == ManualLineNumber) return line;
            if (chosen is null || line.playerCount > chosen.playerCount) chosen = line;
        }
        return chosen;
    }

    static void ConnectGate(ProtoData_Gate_serverInfo__room room, int lineNo, ProtoData_Gate_serverInfo__room_server server)
    {
        Master.LineNumber = lineNo;
        Singleton<GameOnlineManager>.Get().ConnectSocket(SocketType.Gate, server.ipAddr, server.port, result =>
        {
            if (result == NetworkConnectResult.Failed)
            {
                Debug.LogError($"Connect gate server failed: {server.ipAddr}|{server.port}|{lineNo}");
                return;
            }
            Singleton<CitySyncManager>.Create();
            MessageManager chat = Singleton<MessageManager>.Get();
            if (chat.LineID == -1) chat.Init();
            chat.SetGateInfo(lineNo, room);
        });
    }
}
