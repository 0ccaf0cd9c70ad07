using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Takes connections on a port of this machine, signs their players in and hands on what they send.</summary>
public abstract class SocketServer : IDisposable
{
    /// <summary>
    /// Of players, and as many of strangers. More would use up the files that a system with low limits lets the program open.
    /// </summary>
    const int MostConnections = 100;

    static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(90), LongestGoodbye = TimeSpan.FromSeconds(1),
        PauseAfterFault = TimeSpan.FromSeconds(0.1);

    /// <summary>By then a client has signed in.</summary>
    static readonly TimeSpan LongestIntroduction = TimeSpan.FromSeconds(30);

    readonly TcpListener _listener;
    readonly HashSet<Connection> _connections = [];
    volatile bool _stopped;

    protected World World { get; }

    public int Port { get; }

    /// <param name="place">After the directory's port; without a port given, or when that one is in use, any free one is
    /// taken.</param>
    protected SocketServer(World world, int place)
    {
        World = world;
        _listener = new TcpListener(IPAddress.Loopback, world.Options.Port == 0 ? 0 : world.Options.Port + place);
        try { _listener.Start(); }
        catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            // Clients ask where it is, so another port does as well.
            _listener.Dispose();
            _listener = new TcpListener(IPAddress.Loopback, 0);
            _listener.Start();
        }
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
    }

    /// <summary>Clients may connect before, but are served from now on: only once everything stands that they ask for.</summary>
    public void Start() => _ = Accept();

    public virtual void Dispose()
    {
        _stopped = true;
        _listener.Stop();
        lock (_connections) foreach (Connection connection in _connections) connection.Close();
        // What their leaving changes is still to be saved, also of those who take their time.
        SpinWait.SpinUntil(() => { lock (_connections) return _connections.Count == 0; }, 2 * LongestGoodbye);
    }

    /// <summary>As a bad line would.</summary>
    /// <param name="silently">It stays open, but nothing gets through: for tests.</param>
    public void Cut(int player, bool silently = false)
    {
        lock (_connections)
            foreach (Connection connection in _connections.Where(connection => connection.Player == player).ToList())
            {
                if (silently) connection.Muted = true;
                else connection.Drop();
            }
    }

    /// <summary>Whether the player, whose session is checked, has business here.</summary>
    protected virtual ERRORCODE Admit(CS_LOGIN login) => ERRORCODE.Success;

    /// <summary>A player has signed in and knows it.</summary>
    protected abstract void Entered(Connection connection, CS_LOGIN login);

    protected abstract void Received(Connection connection, IMessage message);

    protected abstract void Left(Connection connection);

    async Task Accept()
    {
        while (!_stopped)
        {
            try
            {
                Socket socket = await _listener.AcceptSocketAsync();
                socket.NoDelay = true;
                Connection connection = new(socket);
                _ = Serve(connection);
                MakeRoom();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // Stopped, or a client that gave up before it was taken. When no file can be opened, it would fail again at once.
                if (!_stopped) await Task.Delay(PauseAfterFault);
            }
        }
    }

    /// <summary>
    /// Who hasn't signed in for the longest time makes room for other strangers. Of players the newest account goes: whoever
    /// makes many of them only loses his own places. The server's owner never goes.
    /// </summary>
    void MakeRoom()
    {
        lock (_connections)
        {
            ILookup<bool, Connection> open = _connections.Where(static connection => !connection.Closed)
                .ToLookup(static connection => connection.Player != 0);
            if (open[false].Count() > MostConnections) open[false].MinBy(static stranger => stranger.OpenedAt)!.Drop();
            if (open[true].Count() > MostConnections)
                open[true].MaxBy(static player => player.IsOwner ? 0 : player.Player)!.Drop();
        }
    }

    async Task Serve(Connection connection)
    {
        lock (_connections) _connections.Add(connection);
        Task writing = connection.Write();
        using CancellationTokenSource introduction = new(LongestIntroduction);
        introduction.Token.Register(() => { if (connection.Player == 0) connection.Drop(); });
        try
        {
            await connection.Read((cmd, body) => Handle(connection, cmd, body), LongestSilence);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // Gone without a word.
        }
        catch (Exception e)
        {
            World.Log($"{GetType().Name}: player {connection.Player} is cut off: {e.Message}");
        }
        connection.Close();
        await Task.WhenAny(writing, Task.Delay(LongestGoodbye));
        connection.Drop();
        await writing;
        if (connection.Player != 0) Guarded(connection, "leaving", () => Left(connection));
        lock (_connections) _connections.Remove(connection);
    }

    void Handle(Connection connection, Cmd cmd, byte[] body) => Guarded(connection, cmd.ToString(), () =>
    {
        if (cmd == Cmd.CsLogin) SignIn(connection, CS_LOGIN.Parser.ParseFrom(body));
        else if (connection.Player != 0 && CmdTable.ParserOf((int)cmd) is { } parser)
            Received(connection, parser.ParseFrom(body));
    });

    void SignIn(Connection connection, CS_LOGIN login)
    {
        ERRORCODE result = Check(connection, login);
        if (result == ERRORCODE.Success)
        {
            connection.IsOwner = World.IsOwner(login.UserId);
            connection.Player = login.UserId;  // from now on another may make him leave
            MakeRoom();
        }
        connection.Send(Cmd.ScLogin, new SC_LOGIN { Ret = (int)result });
        if (result == ERRORCODE.Success) Entered(connection, login);
        else if (result != ERRORCODE.SceneRequestLoginError) connection.Close();
    }

    ERRORCODE Check(Connection connection, CS_LOGIN login)
    {
        try
        {
            int account = World.Database.Run(() => World.Database.CheckSession(login.SessionId, login.Token));
            return account == login.UserId && connection.Player == 0 ? Admit(login) : ERRORCODE.LoginSessionError;
        }
        catch (Refusal refusal)
        {
            World.Log($"{GetType().Name}: a login is refused: {refusal.Message}");
            return ERRORCODE.LoginTokenError;
        }
    }

    /// <summary>A message that fails is logged and forgotten; the connection goes on.</summary>
    void Guarded(Connection connection, string what, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (e is Refusal or InvalidProtocolBufferException)
        {
            World.Log($"{GetType().Name}: {what} of player {connection.Player}: {e.Message}");
        }
        catch (Exception e)
        {
            World.LogError($"{GetType().Name}: {what} of player {connection.Player}: {e}");
        }
    }
}
