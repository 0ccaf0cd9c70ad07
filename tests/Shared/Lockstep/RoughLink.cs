/*
 * Relays TCP connections to a target with random delays. A background loop accepts each
 * connection, opens its counterpart to the target and starts one Pass for each direction. Both
 * sockets are kept in _sockets under its lock, so that Cut can dispose them, which also ends their
 * Pass loops.
 */
using System.Net;
using System.Net.Sockets;

namespace Kazro.Tests;

/// <summary>Stands before a port and passes everything on, but late, now and then much too late, and cuts when told to.</summary>
sealed class RoughLink : IDisposable
{
    /// <summary>
    /// In milliseconds: a chunk waits 0 to 24, but about one in 150 waits 500.
    /// </summary>
    const int LongestDelay = 25, Stall = 500, StallsOneIn = 150;

    /// <summary>
    /// Port 0 lets the system choose a free one, which Address tells once the listener has started.
    /// </summary>
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> _sockets = [];

    /// <param name="target">Host and port.</param>
    public RoughLink(string target)
    {
        _listener.Start();
        _ = Accept(IPEndPoint.Parse(target));
    }

    public string Address => $"{_listener.LocalEndpoint}";

    /// <summary>What is under way is lost; new connections are taken.</summary>
    public void Cut()
    {
        lock (_sockets)
        {
            _sockets.ForEach(static socket => socket.Dispose());
            _sockets.Clear();
        }
    }

    public void Dispose()
    {
        _listener.Stop();
        Cut();
    }

    async Task Accept(IPEndPoint target)
    {
        try
        {
            while (true)
            {
                Socket near = await _listener.AcceptSocketAsync();
                Socket far = new(System.Net.Sockets.SocketType.Stream, ProtocolType.Tcp);
                near.NoDelay = far.NoDelay = true;
                // Recorded before connecting, so that Cut also reaches a pair that is still being
                // joined.
                lock (_sockets) _sockets.AddRange(near, far);
                await far.ConnectAsync(target);
                _ = Pass(near, far);
                _ = Pass(far, near);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    static async Task Pass(Socket from, Socket to)
    {
        byte[] buffer = new byte[1 << 16];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and int count)
            {
                // Waiting between receive and send keeps the bytes in order: later ones queue
                // behind a stall.
                await Task.Delay(Random.Shared.Next(StallsOneIn) == 0 ? Stall : Random.Shared.Next(LongestDelay));
                for (int sent = 0; sent < count;) sent += await to.SendAsync(buffer.AsMemory(sent, count - sent));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        // Passes the end on: the Pass that reads from this socket fails and disposes the other
        // one.
        to.Dispose();
    }
}
