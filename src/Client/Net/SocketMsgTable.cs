using Google.Protobuf;

namespace Kazro.Client.Net;

/// <summary>
/// The subscribers of one kind of connection by command id. They stay when the connection is replaced: managers subscribe
/// once in their life.
/// </summary>
sealed class SocketMsgTable
{
    readonly ISocketMsgTrigger?[] _msgPool = new ISocketMsgTrigger?[(int)Cmd.Max];

    /// <summary>The first subscriber of an id settles its message class.</summary>
    public void Subscribe<T>(Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        ((SocketMsgTrigger<T>)(_msgPool[(int)cmd] ??= new SocketMsgTrigger<T>())).Subscribe(response);

    public void Unsubscribe<T>(Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new() =>
        (_msgPool[(int)cmd] as SocketMsgTrigger<T>)?.Unsubscribe(response);

    /// <summary>Hands a message on; one that nobody ever asked for is left unread.</summary>
    public void Raise(uint cmd, ReadOnlySpan<byte> body)
    {
        if (cmd < _msgPool.Length) _msgPool[cmd]?.Raise(body);
    }
}
