/*
 * Plays the server end of the game's TCP connection for tests. Serve accepts connections in the
 * background and starts a Read for each, which cuts the stream into messages and files them in the
 * list of that connection. The test looks at Received and answers through Send with bytes built by
 * Frame. Send and Cut act on the newest connection, so a client must have been accepted before
 * they are called.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Client.Tests;

/// <summary>A gate or battle server on the loopback address that does what a test says.</summary>
public sealed class FakePeer : IDisposable
{
    readonly Socket _listener = new(AddressFamily.InterNetwork, System.Net.Sockets.SocketType.Stream, ProtocolType.Tcp);
    /// <summary>
    /// Replaced with a new list on each accept, on another thread than the test's, hence volatile.
    /// The list object itself is the lock for its contents.
    /// </summary>
    volatile List<(Cmd Cmd, byte[] Body)> _received = [];
    NetworkStream? _client;

    /// <param name="isUp">Without it the address is its own, but whoever connects is refused until <see cref="ComeUp"/>.</param>
    public FakePeer(bool isUp = true)
    {
        // Port 0 lets the system choose a free one, which Port then reports. A socket that is
        // bound but doesn't listen refuses connections while keeping the address.
        _listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (isUp) ComeUp();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndPoint!).Port;
    /// <summary>Connections accepted so far.</summary>
    public int Connections { get; private set; }

    /// <summary>Messages of the newest connection; pings are not among them.</summary>
    public (Cmd Cmd, byte[] Body)[] Received
    {
        get
        {
            // The field is read once, so that the list locked is also the list copied if a new
            // connection swaps it meanwhile.
            List<(Cmd, byte[])> received = _received;
            lock (received) return [.. received];
        }
    }

    public static byte[] Frame(Cmd cmd, IMessage body) => Frame((int)cmd, body.ToByteArray());

    /// <summary>
    /// Byte 0 is P, bytes 1 to 4 hold the big-endian length of command and body, byte 5 stays 0,
    /// bytes 6 to 9 hold the command, and the body follows. A body of 3 bytes gives a length of 7
    /// and a frame of 13.
    /// </summary>
    public static byte[] Frame(int cmd, byte[] body)
    {
        byte[] frame = new byte[10 + body.Length];
        frame[0] = (byte)'P';
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), 4 + body.Length);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(6), cmd);
        body.CopyTo(frame, 10);
        return frame;
    }

    public void ComeUp()
    {
        _listener.Listen();
        _ = Serve();
    }

    public void Send(ReadOnlySpan<byte> bytes) => _client!.Write(bytes);

    /// <summary>Closes the connection but goes on accepting others.</summary>
    public void Cut() => _client!.Close();

    public void Dispose()
    {
        // Ends the accept that Serve is waiting in; the exception it throws there is the normal
        // way out of the loop.
        _listener.Dispose();
        _client?.Close();
    }

    async Task Serve()
    {
        try
        {
            while (true)
            {
                Socket client = await _listener.AcceptAsync().ConfigureAwait(false);
                client.NoDelay = true;
                // Read gets this list itself and not the field, so late messages of an old
                // connection can't slip in among those of a new one.
                List<(Cmd, byte[])> received = _received = [];
                _client = new NetworkStream(client, ownsSocket: true);
                // Counted after the stream is set, so that a test which has seen the number rise
                // can call Send.
                Connections++;
                _ = Read(_client, received);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    static async Task Read(NetworkStream stream, List<(Cmd, byte[])> received)
    {
        byte[] header = new byte[6];
        try
        {
            while (true)
            {
                await stream.ReadExactlyAsync(header).ConfigureAwait(false);
                // A ping is the six header bytes alone; reading a body for it would swallow the
                // next message.
                if (header[0] == 'T') continue;
                // The length covers the four bytes of the command, which are split off below.
                byte[] message = new byte[BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(1))];
                await stream.ReadExactlyAsync(message).ConfigureAwait(false);
                lock (received) received.Add(((Cmd)BinaryPrimitives.ReadInt32BigEndian(message), message[4..]));
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException) { }
    }
}
