using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Client.Tests;

/// <summary>A gate or battle server on the loopback address that does what a test says.</summary>
public sealed class FakePeer : IDisposable
{
    readonly TcpListener _listener;
    readonly List<(Cmd Cmd, byte[] Body)> _received = [];
    TcpClient? _client;

    public FakePeer(int port = 0)
    {
        _listener = new TcpListener(IPAddress.Loopback, port);
        _listener.Start();
        _ = Serve();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;
    /// <summary>Connections accepted so far.</summary>
    public int Connections { get; private set; }

    /// <summary>Messages of the newest connection; pings are not among them.</summary>
    public (Cmd Cmd, byte[] Body)[] Received
    {
        get { lock (_received) return [.. _received]; }
    }

    public static byte[] Frame(Cmd cmd, IMessage body) => Frame((int)cmd, body.ToByteArray());

    public static byte[] Frame(int cmd, byte[] body)
    {
        byte[] frame = new byte[10 + body.Length];
        frame[0] = (byte)'P';
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), 4 + body.Length);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(6), cmd);
        body.CopyTo(frame, 10);
        return frame;
    }

    public void Send(ReadOnlySpan<byte> bytes) => _client!.Client.Send(bytes);

    /// <summary>Closes the connection but goes on accepting others.</summary>
    public void Cut() => _client!.Close();

    public void Dispose()
    {
        _listener.Stop();
        _client?.Close();
    }

    async Task Serve()
    {
        try
        {
            while (true)
            {
                TcpClient client = await _listener.AcceptTcpClientAsync().ConfigureAwait(false);
                client.NoDelay = true;
                lock (_received) _received.Clear();
                _client = client;
                Connections++;
                _ = Read(client.GetStream());
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException) { }
    }

    async Task Read(NetworkStream stream)
    {
        byte[] header = new byte[6];
        try
        {
            while (true)
            {
                await stream.ReadExactlyAsync(header).ConfigureAwait(false);
                if (header[0] == 'T') continue;
                byte[] message = new byte[BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(1))];
                await stream.ReadExactlyAsync(message).ConfigureAwait(false);
                lock (_received) _received.Add(((Cmd)BinaryPrimitives.ReadInt32BigEndian(message), message[4..]));
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException) { }
    }
}
