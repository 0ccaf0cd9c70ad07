using Microsoft.AspNetCore.Connections;

namespace Kazro.Server;

/// <summary>
/// Who is connected to the web port. Strangers cut off no player: each kind has places of its own, where the connection that
/// nothing was done for in the longest time makes room.
/// </summary>
sealed class WebPlaces
{
    /// <summary>
    /// Of each kind. A game too is a stranger until its first request is done; so many others hardly come before that. More would
    /// use up the files that a system with low limits lets the program open.
    /// </summary>
    const int Most = 200;

    readonly Lock _lock = new();
    readonly List<ConnectionContext> _strangers = [], _players = [];

    public ConnectionDelegate Seat(ConnectionDelegate next) => async connection =>
    {
        connection.Features.Set(connection);
        lock (_lock) Add(_strangers, connection);
        try { await next(connection); }
        finally { lock (_lock) if (!_strangers.Remove(connection)) _players.Remove(connection); }
    };

    /// <summary>The API has done what he asked.</summary>
    public void Recognise(HttpContext player)
    {
        ConnectionContext connection = player.Features.Get<ConnectionContext>()!;
        lock (_lock) if (_strangers.Remove(connection) || _players.Remove(connection)) Add(_players, connection);
    }

    static void Add(List<ConnectionContext> places, ConnectionContext connection)
    {
        places.Add(connection);
        if (places.Count <= Most) return;
        ConnectionContext idle = places[0];
        places.RemoveAt(0);
        idle.Abort();
    }
}
