using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Client.Net;

// The gate and battle connections.
public sealed partial class GameOnlineManager
{
    static readonly string[] SocketNames = ["GATE", "BATTLE"];

    readonly Socket?[] _socketPool = new Socket?[(int)SocketType.Max];
    readonly SocketMsgTable[] _socketMsgTables = [new(), new()];

    /// <summary>The connection that a command travels on; those of no connection's name use the gate.</summary>
    public static SocketType GetSocketType(Cmd cmd)
    {
        string name = CmdTable.NameOf((int)cmd);
        return (SocketType)Math.Max(0, Array.FindIndex(SocketNames, prefix => name.StartsWith(prefix, StringComparison.Ordinal)));
    }

    public Socket? GetSocket(SocketType type) => type < SocketType.Max ? _socketPool[(int)type] : null;

    public bool IsSocketConnected(SocketType type) => GetSocket(type) is { Connected: true };

    /// <summary>
    /// Connects to a numeric IPv4 address and signs in there; goes on trying for an hour before it reports a failure.
    /// </summary>
    public void ConnectSocket(SocketType type, string domain, int port, Action<NetworkConnectResult>? resultAction)
    {
        // Who signs in on it is sent to his battle: one that is still open belongs to the battle before.
        if (type == SocketType.Battle) DestorySocket(type);
        (_socketPool[(int)type] ??= new Socket(type, _socketMsgTables[(int)type])).Connect(domain, port, resultAction);
    }

    public void DestorySocket(SocketType type)
    {
        GetSocket(type)?.Dispose();
        _socketPool[(int)type] = null;
    }

    /// <summary>Sends a message with this frame's others, or at once; drops it when its connection isn't up.</summary>
    public void SendMsg(Cmd cmd, IMessage body, bool withFlush = false)
    {
        if (GetSocket(GetSocketType(cmd)) is { Connected: true } socket) socket.SendMsg(cmd, body, withFlush);
    }

    public void SubscribeMsg<T>(Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        SubscribeMsg(GetSocketType(cmd), cmd, response);

    public void SubscribeMsg<T>(SocketType type, Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        _socketMsgTables[(int)type].Subscribe(cmd, response);

    public void UnsubscribeMsg<T>(Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        UnsubscribeMsg(GetSocketType(cmd), cmd, response);

    public void UnsubscribeMsg<T>(SocketType type, Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        _socketMsgTables[(int)type].Unsubscribe(cmd, response);

    /// <summary>Once a frame: sends, receives and reports what became of connections.</summary>
    public void UpdateSockets()
    {
        for (int i = 0; i < _socketPool.Length; i++) _socketPool[i]?.Update();
    }
}
