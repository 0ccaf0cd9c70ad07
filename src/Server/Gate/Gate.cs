using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>
/// The gate connection: who is here, on which line, and what they are told. Its state is touched only inside
/// <see cref="Database.Run{T}"/>.
/// </summary>
public sealed class Gate : SocketServer
{
    public const int Lines = 3;
    const int MostPlayers = 100, ServerId = 1;
    /// <summary>That a player may enter in a minute: others make a figure for him each time.</summary>
    const int MostWorlds = 60;

    readonly Dictionary<int, Visitor> _visitors = [];
    readonly Presence _presence;
    readonly Chat _chat;
    readonly ChatGroups _groups;
    readonly ChatBans _bans;
    readonly Citizens _citizens;

    public TeamRooms Rooms { get; }
    public Society Society { get; }

    public Gate(World world) : base(world, 1)
    {
        _presence = new Presence(this);
        _groups = new ChatGroups(world, this);
        Rooms = new TeamRooms(world, this);
        _bans = new ChatBans(world, this);
        _chat = new Chat(world, this, _groups, _bans);
        Society = new Society(world, this, _chat);
        _citizens = new Citizens(world, this, _presence, _chat);
    }

    public override void Dispose()
    {
        _citizens.Dispose();
        base.Dispose();
    }

    public IEnumerable<Visitor> Visitors => _visitors.Values;

    public Visitor? Find(int player) => _visitors.GetValueOrDefault(player);

    public void Send(int player, Cmd cmd, IMessage message) => Find(player)?.Send(cmd, message);

    public void Add(Visitor visitor) => _visitors[visitor.Id] = visitor;

    /// <summary>The answer to "where is the gate": its lines and its address.</summary>
    public object Describe() => new
    {
        lineList = Enumerable.Range(1, Lines)
            .Select(line => new
            {
                lineNo = line,
                serverID = ServerId,
                playerCount = _visitors.Values.Count(visitor => visitor.Line == line),
            }),
        serverList = new[] { new { serverID = ServerId, ipAddr = "127.0.0.1", port = Port } },
        maxLinePlayerCount = MostPlayers,
    };

    /// <summary>A second passes.</summary>
    public void Tick()
    {
        _bans.Tick();
        Society.Tick();
        Rooms.Tick();
        BossFights.Settle(new Call(World, 0));
    }

    protected override ERRORCODE Admit(CS_LOGIN login) =>
        IsFull(LineOf(login), login.UserId) ? ERRORCODE.GateLineFull : ERRORCODE.Success;

    static int LineOf(CS_LOGIN login) => login.LineNo is >= 1 and <= Lines ? login.LineNo : 1;

    bool IsFull(int line, int player) => _visitors.Values.Count(other => other.Line == line && other.Id != player) >= MostPlayers;

    protected override void Entered(Connection connection, CS_LOGIN login) => World.Database.Run(() =>
    {
        Visitor visitor = new(login.UserId, connection) { Line = LineOf(login) };
        if (_visitors.TryGetValue(visitor.Id, out Visitor? former))
        {
            _presence.Leave(former);
            former.Connection?.Close();
            Rooms.WentAway(visitor.Id);  // with a line that was lost before anybody noticed
        }
        Add(visitor);
        World.Database.Player(visitor.Id).Profile.loginTime = World.Seconds;
        _bans.Greet(visitor);
        TellFriends(visitor.Id, FRIEND_STATUS.Online);
        _groups.TellStatus(visitor.Id, true);
    });

    protected override void Left(Connection connection) => World.Database.Run(() =>
    {
        if (!_visitors.TryGetValue(connection.Player, out Visitor? visitor) || visitor.Connection != connection) return;
        _presence.Leave(visitor);
        _visitors.Remove(visitor.Id);
        Rooms.WentAway(visitor.Id);
        if (World.Database.FindPlayer(visitor.Id) is not { } player) return;
        player.Profile.offTime = World.Seconds;
        TellFriends(visitor.Id, FRIEND_STATUS.Offline);
        _groups.TellStatus(visitor.Id, false);
    });

    void TellFriends(int player, FRIEND_STATUS status)
    {
        GATE_SC_FriendStatus message = new() { Status = (int)status, UserIDs = { player } };
        foreach (Friends.Friend friend in World.Database.Player(player).Part<Friends.Circle>().friends)
            Send(friend.id, Cmd.GateScFriendStatus, message);
    }

    protected override void Received(Connection connection, IMessage message)
    {
        Password? password = _groups.Hash(connection.Player, message);
        World.Database.Run(() => Handle(connection, message, password));
    }

    void Handle(Connection connection, IMessage message, Password? password)
    {
        if (!_visitors.TryGetValue(connection.Player, out Visitor? visitor) || visitor.Connection != connection) return;
        switch (message)
        {
            case GATE_CS_EnableRequest: visitor.Send(Cmd.GateEnableScInfo, new GATE_SC_EnableInfo { Enable = true }); break;
            case GATE_CS_ChangeLine change: ChangeLine(visitor, change.LineNo); break;
            case GATE_CS_AoiEnterWorldMsg enter when World.Pace.Allows(visitor.Id, "world", MostWorlds):
                _presence.Enter(visitor, enter.WorldID, enter.MotionData);
                if (enter.WorldID != 0) Rooms.CameToCity(visitor);
                break;
            case GATE_CS_AoiMoveMsg move: _presence.Move(visitor, move.WorldID, move.MotionData); break;
            case GATE_CS_ChatPubMsg line: _chat.Say(visitor, (CHAT_TYPE)line.Type, line.TargetID, line.Content); break;
            default:
                if (!_groups.Handle(visitor, message, password)) Rooms.Handle(visitor, message);
                break;
        }
    }

    void ChangeLine(Visitor visitor, int line)
    {
        ERRORCODE result;
        if (line is < 1 or > Lines) result = ERRORCODE.GateLineNoneLines;
        else if (IsFull(line, visitor.Id)) result = ERRORCODE.GateLineFull;
        else result = ERRORCODE.Success;
        if (result == ERRORCODE.Success)
        {
            _presence.Leave(visitor);
            visitor.Line = line;
        }
        visitor.Send(Cmd.GateScChangeLine, new GATE_SC_ChangeLine { Result = (int)result, TargetLine = line });
    }

    public void Notify(int player, NOTIFY_TYPE type, string payload = "") =>
        Send(player, Cmd.GateScPushNotifyMsg, new GATE_SC_NotifyMsg { Type = (int)type, Playload = payload });

    /// <summary>The account signs in elsewhere, or is gone.</summary>
    public void Kick(int player)
    {
        Notify(player, NOTIFY_TYPE.DuplicateLogin);
        Find(player)?.Connection?.Close();
        World.Battles.Cut(player);  // of a line that fell silent, the server may still think that it holds
    }

    /// <summary>Tells everybody a player's name and title; the client needs both.</summary>
    public void NameChanged(int player, string name, int title)
    {
        GATE_SC_UpdatePlayerData message = new()
        {
            UserID = player,
            Vals = { [(int)UPDATE_DATA_TYPE.Name] = name, [(int)UPDATE_DATA_TYPE.Title] = title.ToString() }
        };
        foreach (Visitor visitor in Visitors) visitor.Send(Cmd.GateScUpdatePlayerData, message);
    }

    /// <summary>Somebody wears another title: all fetch those over the heads anew.</summary>
    public void TitlesChanged()
    {
        foreach (Visitor visitor in Visitors) Notify(visitor.Id, NOTIFY_TYPE.TitleNotify);
    }

    public void LooksChanged(int player)
    {
        if (Find(player) is { } visitor)
        {
            _presence.Tell(visitor, Cmd.GateAoiScUpdateDirty,
                new GATE_SC_AoiUpdateDirty { UserID = player, DirtyType = (int)AOI_DIRTY.TypeShowchange });
        }
    }
}
