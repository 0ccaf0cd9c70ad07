using System.Buffers.Binary;
using System.Net.Sockets;
using System.Threading.Channels;
using Google.Protobuf;
using Kazro.Protocol;

namespace Kazro.Server;

/// <summary>
/// One client on a socket. A frame is 'P', the length behind byte 5, 0, the command and the message; a ping is 'T' and five
/// zeros.
/// </summary>
public sealed class Connection(Socket socket)
{
    const int Header = 10, LargestFrame = 20_500;
    /// <summary>In a second. A client sends one or two a frame.</summary>
    const int MostMessages = 500;
    /// <summary>Bytes. It holds what a client asks for at once when it comes back into a long battle.</summary>
    const int MostWaiting = 4 << 20;
    /// <summary>What a frame takes beside its own bytes.</summary>
    const int FrameBytes = 64;
    static readonly byte[] Ping = [(byte)'T', 0, 0, 0, 0, 0];

    readonly Channel<byte[]> _waiting = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    int _waitingBytes, _messages;
    long _second;

    public long OpenedAt { get; } = Environment.TickCount64;

    /// <summary>The account that has signed in here; 0 before.</summary>
    public int Player { get; set; }

    /// <summary>The server comes with the game that he plays.</summary>
    public bool IsOwner { get; set; }

    public bool Closed { get; private set; }

    /// <summary>Nothing gets through any more, though the line is open.</summary>
    public bool Muted { get; set; }

    public void Send(Cmd cmd, IMessage message)
    {
        int size = message.CalculateSize();
        byte[] frame = new byte[Header + size];
        frame[0] = (byte)'P';
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), size + 4);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(6), (int)cmd);
        message.WriteTo(frame.AsSpan(Header));
        Send(frame);
    }

    // A client that reads nothing is dropped instead of filling the memory.
    void Send(byte[] frame)
    {
        if (Closed || Muted) return;
        if (Interlocked.Add(ref _waitingBytes, frame.Length + FrameBytes) > MostWaiting) Drop();
        else _waiting.Writer.TryWrite(frame);
    }

    /// <summary>Closes once all that was sent before has left.</summary>
    public void Close()
    {
        Closed = true;
        _waiting.Writer.TryComplete();
    }

    /// <summary>Closes at once, also when the client takes nothing any more.</summary>
    public void Drop()
    {
        Close();
        socket.Dispose();
    }

    public async Task Write()
    {
        try
        {
            await foreach (byte[] frame in _waiting.Reader.ReadAllAsync())
            {
                for (int sent = 0; sent < frame.Length;) sent += await socket.SendAsync(frame.AsMemory(sent));
                Interlocked.Add(ref _waitingBytes, -frame.Length - FrameBytes);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The reader sees the loss too and reports it.
        }
        finally
        {
            Closed = true;
            socket.Dispose();
        }
    }

    /// <summary>A client that hurries waits: what it sends is work for all, and much of it goes to others.</summary>
    async Task KeepPace(int messages)
    {
        long second = Environment.TickCount64 / 1000;
        if (second != _second) _messages = 0;
        _second = second;
        _messages += messages;
        if (_messages > MostMessages) await Task.Delay(1000);
    }

    /// <summary>Reads frames until the client leaves, falls silent or sends what is no frame.</summary>
    public async Task Read(Action<Cmd, byte[]> received, TimeSpan longestSilence)
    {
        byte[] buffer = new byte[2 * LargestFrame];
        int held = 0;
        while (!Closed)
        {
            using CancellationTokenSource silence = new(longestSilence);
            int count = await socket.ReceiveAsync(buffer.AsMemory(held), silence.Token);
            if (count == 0) return;
            if (Muted) continue;
            held += count;
            int at = 0, messages = 0;
            while (held - at >= Ping.Length)
            {
                messages++;
                if (buffer[at] == Ping[0])
                {
                    at += Ping.Length;
                    Send(Ping);
                    continue;
                }
                int length = BinaryPrimitives.ReadInt32BigEndian(buffer.AsSpan(at + 1));
                if (buffer[at] != 'P' || length < 4 || length > LargestFrame - 6)
                    throw new InvalidDataException("no frame, or one of impossible length");
                if (held - at < length + 6) break;
                received((Cmd)BinaryPrimitives.ReadInt32BigEndian(buffer.AsSpan(at + 6)),
                    buffer[(at + Header)..(at + 6 + length)]);
                at += length + 6;
            }
            buffer.AsSpan(at, held - at).CopyTo(buffer);
            held -= at;
            await KeepPace(messages);
        }
    }
}
