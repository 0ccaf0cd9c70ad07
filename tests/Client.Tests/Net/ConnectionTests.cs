/*
 * Runs the client's socket connection against a FakePeer on the local machine: login, framing,
 * failing handlers, lost connections and reconnecting. The constructor fills in the player's login
 * data and subscribes to broadcast texts, which land in _heard; the peer's Received and
 * Connections show the other side. Most tests start with Connect, send bytes from the peer and let
 * the game run until the expected effect shows. Game time is moved on by Seconds, while short real
 * sleeps give the sockets time to work.
 */
using System.Diagnostics;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Client.Tests.Net;

public sealed class ConnectionTests : IDisposable
{
    /// <summary>
    /// A packet of six bytes that may stand between message frames and must leave nothing in
    /// _heard.
    /// </summary>
    static readonly byte[] Ping = [(byte)'T', 0, 0, 0, 0, 0];

    readonly TestGame _game = new();
    readonly List<string> _heard = [];
    readonly FakePeer _peer = new();

    public ConnectionTests()
    {
        // Field initializers have run by now, so the TestGame exists before these singletons are
        // used.
        Singleton<StateManager>.Get().ChangeState<BaseState>();
        MasterPlayer master = Singleton<PlayerManager>.Get().Master;
        (master.UserID, master.SessionID, master.NetToken, master.LineNumber) = (7, "session", "token", 3);
        _game.Online.SubscribeMsg<GATE_SC_BroadCastMsg>(Cmd.GateScBroadcastMsg, body => _heard.Add(body.MsgText));
    }

    public void Dispose()
    {
        _game.Dispose();
        _peer.Dispose();
    }

    static byte[] Say(string text) => FakePeer.Frame(Cmd.GateScBroadcastMsg, new GATE_SC_BroadCastMsg { MsgText = text });
    static byte[] LoginAnswer(ERRORCODE ret) => FakePeer.Frame(Cmd.ScLogin, new SC_LOGIN { Ret = (int)ret });

    /// <summary>
    /// Connects and waits until the peer has seen the login as well, because the client's callback
    /// can come before the peer has read anything. The expected count is taken beforehand: an open
    /// connection is used again and adds none, otherwise one more is awaited. The result callback
    /// is optional.
    /// </summary>
    void Connect(Action<NetworkConnectResult>? result = null)
    {
        int connections = _peer.Connections + (_game.Online.IsSocketConnected(SocketType.Gate) ? 0 : 1);
        NetworkConnectResult? got = null;
        _game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", _peer.Port, r => { got = r; result?.Invoke(r); });
        _game.Until(() => got is not null);
        Assert.Equal(NetworkConnectResult.Succeed, got);
        _game.Until(() => _peer.Connections == connections && _peer.Received.Length > 0);
    }

    [Fact]
    public void The_login_goes_first()
    {
        _game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", _peer.Port, null);
        while (_peer.Connections == 0) Thread.Sleep(1);
        Thread.Sleep(20);  // up, but the game has not been told: nothing may overtake the login
        // Sent before the game knows of the connection, this message is dropped rather than
        // queued: the peer ends up with the login and the later TeamActive, two messages in total.
        _game.Online.SendMsg(Cmd.GateCsTeamList, new GATE_CS_TeamList(), true);
        _game.Until(() => _game.Online.IsSocketConnected(SocketType.Gate));
        _game.Online.SendMsg(Cmd.GateCsTeamActive, new GATE_CS_TeamActive());
        _game.Until(() => _peer.Received.Length == 2);
        Assert.Equal([Cmd.CsLogin, Cmd.GateCsTeamActive], _peer.Received.Select(m => m.Cmd));
        CS_LOGIN login = CS_LOGIN.Parser.ParseFrom(_peer.Received[0].Body);
        Assert.Equal(new CS_LOGIN { UserId = 7, SessionId = "session", Token = "token", LineNo = 3 }, login);
    }

    [Fact]
    public void Messages_survive_a_cut_at_every_byte()
    {
        Connect();
        // Besides the two texts the stream holds a ping and a frame without a body, so the cuts
        // also fall inside and around packets that yield no text.
        byte[] stream = [.. Say("first"), .. Ping, .. FakePeer.Frame(500, []), .. Say("second")];
        for (int cut = 1; cut < stream.Length; cut++)
        {
            _heard.Clear();
            _peer.Send(stream.AsSpan(0, cut));
            // The pause and the frames let the first piece be read by itself. Without them both
            // pieces could arrive together and the cut would go untested.
            Thread.Sleep(1);
            _game.Frames();
            _peer.Send(stream.AsSpan(cut));
            // The same connection serves every cut, so a byte left over or lost in one round would
            // spoil the next.
            _game.Until(() => _heard.Count == 2);
            Assert.Equal(["first", "second"], _heard);
        }
    }

    [Fact, Logs("Network: handle exception")]
    public void Many_messages_at_once_are_all_heard_but_for_failing_handlers()
    {
        Connect();
        _game.Online.SubscribeMsg<GATE_SC_FriendStatus>(Cmd.GateScFriendStatus,
            _ => throw new InvalidOperationException("handler"));
        byte[] fails = FakePeer.Frame(Cmd.GateScFriendStatus, new GATE_SC_FriendStatus());
        // 0xFF announces a further byte that doesn't follow, so the body can't be parsed as a
        // protobuf message.
        byte[] garbled = FakePeer.Frame((int)Cmd.GateScBroadcastMsg, [0xFF]);
        // At 90,000 characters the text exceeds 65,535 bytes, so neither a 16-bit length nor a
        // single 64 KB read could hold it.
        string large = new('x', 90_000);
        _peer.Send([.. Say("1"), .. FakePeer.Frame(5000, [1, 2]), .. fails, .. Say("2"), .. garbled, .. Say(large), .. Say(large),
            .. Say(large), .. Say("3")]);
        // Six texts remain: "1", "2", three large ones and "3". The frame numbered 5000, the
        // throwing handler and the garbled body add nothing and must not stop what follows.
        _game.Until(() => _heard.Count == 6);
        Assert.Equal(["1", "2", large, large, large, "3"], _heard);
        Assert.Contains("Network: handle exception: handler", _game.LogText);
    }

    /// <summary>
    /// Once a header makes no sense, nobody can tell where the next message begins. The client
    /// therefore gives up the connection, and "lost" must go unheard although its own frame is
    /// intact.
    /// </summary>
    [Theory, Logs("Socket [Gate]")]
    [InlineData(new byte[] { 9, 9, 9, 9, 9, 9 })]
    [InlineData(new byte[] { (byte)'P', 0, 0, 0, 3, 0 })]
    [InlineData(new byte[] { (byte)'P', 0, 4, 0, 0, 0 })]
    [InlineData(new byte[] { (byte)'P', 255, 255, 255, 255, 0 })]
    public void A_stream_out_of_step_starts_anew(byte[] nonsense)
    {
        Connect();
        _peer.Send([.. Say("before"), .. nonsense, .. Say("lost")]);
        _game.Until(() => _game.LogText.Contains("connect failed"));
        // The new attempt doesn't follow at once. Game time has to pass before the second
        // connection, which starts with a login again.
        Assert.Equal(1, _peer.Connections);
        _game.Seconds(5.3);
        _game.Until(() => _peer.Connections == 2 && _peer.Received.Length > 0);
        Assert.Equal(Cmd.CsLogin, _peer.Received[0].Cmd);
        _peer.Send(Say("after"));
        _game.Until(() => _heard.Count == 2);
        Assert.Equal(["before", "after"], _heard);
    }

    [Fact, Logs("Socket [Gate]")]
    public void A_lost_connection_tells_its_last_words_and_comes_back_clean()
    {
        Connect();
        // One whole message and the first nine bytes of another. The whole one must still be
        // delivered after the cut; the torn one must be forgotten, or its bytes would run into the
        // next connection's stream and "again" would be lost.
        _peer.Send([.. Say("last words"), .. Say("half")[..9]]);
        _game.Online.SendMsg(Cmd.GateCsTeamList, new GATE_CS_TeamList());  // not flushed any more
        _peer.Cut();
        Thread.Sleep(20);
        _game.Until(() => _game.LogText.Contains("Socket [Gate] connect failed: 127.0.0.1:"));
        Assert.Equal(["last words"], _heard);
        // Sent while the connection is down, so it's dropped: the new connection carries the login
        // alone.
        _game.Online.SendMsg(Cmd.GateCsTeamList, new GATE_CS_TeamList(), true);
        _game.Seconds(5.3);
        _game.Until(() => _peer.Connections == 2 && _peer.Received.Length > 0);
        Assert.Equal(Cmd.CsLogin, Assert.Single(_peer.Received).Cmd);
        _peer.Send(Say("again"));
        _game.Until(() => _heard.Count == 2);
    }

    [Fact]
    public void Whoever_signed_in_elsewhere_is_told_and_stays_away()
    {
        Connect();
        Singleton<MessageManager>.Create();
        _peer.Send(FakePeer.Frame(Cmd.GateScPushNotifyMsg, new GATE_SC_NotifyMsg { Type = (int)NOTIFY_TYPE.DuplicateLogin }));
        _game.Until(() => _game.Commands.Any(command => command.Args.Contains("FloatText__server9012")));
        _peer.Cut();
        // Six seconds exceed the 5.3 after which other tests see a reconnect, so a count still at
        // 1 shows that the client stays away on purpose.
        _game.Seconds(6);
        Assert.Equal(1, _peer.Connections);
    }

    /// <summary>
    /// What counts is the time since something last arrived. 31 and 50 seconds make 81 in total,
    /// yet the connection holds because data came in between; 50 + 15 = 65 seconds of silence end
    /// it.
    /// </summary>
    [Fact, Logs("Socket [Gate]")]
    public void Silence_ends_a_connection()
    {
        Connect();
        _game.Seconds(31);
        _peer.Send([.. Ping, .. Say("there")]);
        _game.Until(() => _heard.Count == 1);
        _game.Seconds(50);
        Assert.True(_game.Online.IsSocketConnected(SocketType.Gate));
        _game.Seconds(15);
        Assert.Contains("connect failed", _game.LogText);
    }

    [Fact]
    public void A_server_that_comes_up_late_is_found()
    {
        using FakePeer late = new(isUp: false);
        List<NetworkConnectResult> results = [];
        _game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", late.Port, results.Add);
        // A second call for the same address while the first is pending must not replace it: both
        // callbacks get their result in the end.
        _game.Online.ConnectSocket(SocketType.Gate, "127.0.0.1", late.Port, results.Add);
        for (int i = 0; i < 3; i++)
        {
            Thread.Sleep(10);
            _game.Seconds(1.2);
        }
        // Refused attempts are repeated without telling the caller, so three rounds without a
        // server leave the list empty.
        Assert.Empty(results);
        late.ComeUp();
        // The limit of one minute is real time, as game time is moved on by the loop itself.
        for (long began = Stopwatch.GetTimestamp(); results.Count == 0 && Stopwatch.GetElapsedTime(began).TotalMinutes < 1;)
        {
            Thread.Sleep(10);
            _game.Seconds(1.2);
        }
        Assert.Equal([NetworkConnectResult.Succeed, NetworkConnectResult.Succeed], results);
    }

    [Fact]
    public void After_a_refused_login_the_same_address_is_signed_in_to_again()
    {
        Connect();
        // Messages are handled in order, so once "in" is heard the login answer before it has been
        // dealt with. "full" serves the same way below.
        _peer.Send([.. LoginAnswer(ERRORCODE.Success), .. Say("in")]);
        _game.Until(() => _heard.Count == 1);
        Connect();
        // After a successful login, connecting again sends no second one.
        Assert.Single(_peer.Received);
        _peer.Send([.. LoginAnswer(ERRORCODE.GateLineFull), .. Say("full")]);
        _game.Until(() => _heard.Count == 2);
        Assert.True(_game.Online.IsSocketConnected(SocketType.Gate));
        Connect();
        // Connect is content with the old login in Received, so the second one has to be awaited
        // here. It travels over the same connection, which the refusal left open.
        _game.Until(() => _peer.Received.Length == 2);
        Assert.Equal(1, _peer.Connections);
    }

    [Fact]
    public void Subscriptions_outlive_a_reset_and_buffers_are_reused()
    {
        Connect();
        for (int reset = 0; reset < 2; reset++)
        {
            for (int i = 0; i < 5000; i++)
            {
                _game.Online.SendMsg(Cmd.GateCsTeamActive, new GATE_CS_TeamActive());
                // Waiting after every tenth message keeps few buffers in flight, and a buffer that
                // isn't given back would keep the count from returning to 0.
                if (i % 10 == 9) _game.Until(() => _game.Online.GetSocket(SocketType.Gate)!.BuffersInUse == 0);
            }
            // 5000 messages and the login. The number is the same in both rounds, since Received
            // starts afresh with a new connection.
            _game.Until(() => _peer.Received.Length == 5001);
            _game.Online.Reset();
            Assert.False(_game.Online.IsSocketConnected(SocketType.Gate));
            Connect();
        }
        // The subscription was made once, in the constructor, and has to work after two resets.
        _peer.Send(Say("still there"));
        _game.Until(() => _heard.Count == 1);
    }

    /// <summary>
    /// Battle commands go to the battle socket; team, login and queue commands share the gate.
    /// </summary>
    [Theory]
    [InlineData(Cmd.BattleCsActions, SocketType.Battle)]
    [InlineData(Cmd.GateCsTeamJoin, SocketType.Gate)]
    [InlineData(Cmd.ScLogin, SocketType.Gate)]
    [InlineData(Cmd.QueueLineupCsRequest, SocketType.Gate)]
    public void Commands_know_their_connection(Cmd cmd, SocketType type) =>
        Assert.Equal(type, GameOnlineManager.GetSocketType(cmd));
}
