using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;
using Google.Protobuf;
using Kazro.Client.Framework;
using Kazro.Client.Net;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server.Tests;

/// <summary>A player's gate or battle connection, on a real socket.</summary>
sealed class TestSocket : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly TcpClient _client = new();
    readonly NetworkStream _stream;

    public TestSocket(string address)
    {
        string[] parts = address.Split(':');
        _client.Connect(parts[0], int.Parse(parts[1]));
        _client.ReceiveTimeout = (int)Patience.TotalMilliseconds;
        _stream = _client.GetStream();
    }

    public static string GateOf(TestPlayer player)
    {
        ProtoData_Gate_serverInfo__room_server gate =
            player.Send<Proto_Gate_serverInfo>(Proto_Gate_serverInfo.GetUrl).ROOM_INFO!.serverList![0];
        return $"{gate.ipAddr}:{gate.port}";
    }

    /// <summary>Connects the player to the gate and signs him in.</summary>
    public static TestSocket Gate(TestPlayer player) => SignIn(player, GateOf(player));

    /// <summary>Enters the battle that waits for the player.</summary>
    public static TestSocket Battle(TestPlayer player, string address) => SignIn(player, address);

    static TestSocket SignIn(TestPlayer player, string address)
    {
        TestSocket socket = new(address);
        socket.Send(Cmd.CsLogin,
            new CS_LOGIN { UserId = player.Id, SessionId = player.Session, Token = player.Token, LineNo = 1 });
        if (socket.Wait<SC_LOGIN>().Ret != 1) throw new InvalidOperationException("the login was refused");
        return socket;
    }

    /// <summary>Reports damage to a boss, signed as the client signs it.</summary>
    public void Strike(TestPlayer player, string salt, int harm)
    {
        long second = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Send(Cmd.BattleCsHpChange,
            new BATTLE_CS_HpChange { HarmHp = harm, Checksum = Misc.Md5Sum($"{salt}{player.Id}{harm}{second}") });
    }

    public void Send(Cmd cmd, IMessage message)
    {
        byte[] body = message.ToByteArray(), frame = new byte[10 + body.Length];
        frame[0] = (byte)'P';
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), body.Length + 4);
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(6), (int)cmd);
        body.CopyTo(frame, 10);
        Send(frame);
    }

    public void Send(byte[] bytes) => _stream.Write(bytes);

    /// <summary>The next message; null when the server has closed the connection.</summary>
    public IMessage? Read()
    {
        byte[] header = new byte[6];
        try
        {
            _stream.ReadExactly(header);
        }
        catch (Exception e) when (e is EndOfStreamException
            || e.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset })
        {
            return null;
        }
        if (header[0] == 'T') return new Vector3();  // a ping's answer
        byte[] rest = new byte[BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(1))];
        _stream.ReadExactly(rest);
        return CmdTable.ParserOf(BinaryPrimitives.ReadInt32BigEndian(rest))!.ParseFrom(rest[4..]);
    }

    /// <summary>The next message of a kind; those before it are passed over.</summary>
    public T Wait<T>(Func<T, bool>? which = null) where T : IMessage
    {
        // For all messages together: those who walk about in the city are never quiet.
        for (long began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began) < Patience;)
        {
            IMessage message = Read() ?? throw new InvalidOperationException($"closed before a {typeof(T).Name} came");
            if (message is T wanted && which?.Invoke(wanted) != false) return wanted;
        }
        throw new TimeoutException($"no {typeof(T).Name} came");
    }

    /// <summary>The server has closed the connection, and there is nothing left to read.</summary>
    public bool IsClosed => _client.Client.Poll(0, SelectMode.SelectRead) && _client.Available == 0;

    public void Dispose() => _client.Dispose();
}
