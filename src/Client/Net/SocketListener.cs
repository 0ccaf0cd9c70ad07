/*
 * Collects an undo step for each subscription in one delegate, so that a single Dispose removes
 * them all.
 */
using Google.Protobuf;

namespace Kazro.Client.Net;

/// <summary>Subscriptions to socket messages that end together.</summary>
public sealed class SocketListener : IDisposable
{
    readonly GameOnlineManager _network = Singleton<GameOnlineManager>.Get();
    Action? _end;

    public void Listen<T>(Cmd cmd, SocketMsgResponse<T> response) where T : class, IMessage<T>, new()
    {
        _network.SubscribeMsg(cmd, response);
        _end += () => _network.UnsubscribeMsg(cmd, response);
    }

    public void Dispose()
    {
        _end?.Invoke();
        // Cleared so that a second Dispose doesn't unsubscribe again.
        _end = null;
    }
}
