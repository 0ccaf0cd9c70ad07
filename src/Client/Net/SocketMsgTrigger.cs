using Google.Protobuf;

namespace Kazro.Client.Net;

/// <summary>Takes a received message. All subscribers get the same one and may keep it.</summary>
public delegate void SocketMsgResponse<T>(T body) where T : class, IMessage<T>, new();

/// <summary>What a command id leads to.</summary>
interface ISocketMsgTrigger
{
    void Raise(ReadOnlySpan<byte> body);
}

/// <summary>The subscribers of one command id, and how its messages are read.</summary>
sealed class SocketMsgTrigger<T> : ISocketMsgTrigger where T : class, IMessage<T>, new()
{
    static readonly MessageParser<T> _parser = new MessageParser<T>(static () => new T()).WithDiscardUnknownFields(true);

    SocketMsgResponse<T>? _response;

    public void Subscribe(SocketMsgResponse<T> listener) => _response += listener;
    public void Unsubscribe(SocketMsgResponse<T> listener) => _response -= listener;

    public void Raise(ReadOnlySpan<byte> body)
    {
        T message = _parser.ParseFrom(body);
        _response?.Invoke(message);
    }
}
