using Google.Protobuf;
using Kazro.Protocol;
using Kazro.Tables;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>
/// The battle connection: hands each player to the room that waits for him. Rooms have locks of their own, which nobody holds
/// while asking the database.
/// </summary>
public sealed class BattleServer(World world) : SocketServer(world, 2)
{
    /// <summary>Each is a whole game: whoever begins battle after battle must not fill the machine with them.</summary>
    const int MostPartners = 8;

    readonly Lock _lock = new();
    readonly Dictionary<string, BattleRoom> _rooms = [];

    public string Address => "127.0.0.1:" + Port;

    /// <summary>A lockstep battle, to which the simulated ones among its players are sent.</summary>
    /// <param name="activity">A co-op dungeon; 0 for a duel.</param>
    public CoopRoom OpenCoop(long id, int activity, List<Player> players)
    {
        List<CoopMember> members =
            [.. players.Select(player => new CoopMember(player.Id, player.Profile.simulated, Profiles.BattleData(player)))];
        int level = World.Tables.Rows<ServerData_Activity>().Find(row => row.act_id == activity)?.level_id ?? 0;
        CoopRoom room = activity == 0 ? new DuelRoom(World, id, members) : new CoopRoom(World, id, level, members);
        lock (_lock)
        {
            foreach ((string name, BattleRoom former) in _rooms) if (former is CoopRoom { Over: true }) _rooms.Remove(name);
            _rooms["team" + id] = room;
        }
        foreach (CoopMember member in members.Where(member => member.Simulated))
            member.Partner = SendPartner(member.Id, activity, [.. members.Select(other => other.Id)]);
        room.Open();
        return room;
    }

    int CountPartners()
    {
        lock (_lock) return _rooms.Values.OfType<CoopRoom>().Where(room => !room.Over).Sum(room => room.Partners);
    }

    /// <summary>
    /// None when there is no program for it, or there are too many: the simulated player then only stands there.
    /// </summary>
    IDisposable? SendPartner(int player, int activity, int[] members)
    {
        if (World.Options.StartPartner is not { } start || CountPartners() >= MostPartners) return null;
        (string session, string token) = World.Database.StartSession(player);
        try
        {
            return start(new PartnerTicket(player, session, token, World.ApiAddress, Address, activity, members));
        }
        catch (Exception e) when (e is IOException or System.ComponentModel.Win32Exception)
        {
            World.LogError($"nobody fights for player {player}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// The room of a boss, made when there is none of that name. Only requests call it, and so never two at once.
    /// </summary>
    public BossRoom OpenBoss(string name, Func<BossRoom> make)
    {
        if (FindBoss(name) is { } known) return known;
        BossRoom room = make();
        lock (_lock)
        {
            foreach ((string other, BattleRoom former) in _rooms)
                if (former is BossRoom { IsForgotten: true }) _rooms.Remove(other);
            _rooms[name] = room;
        }
        return room;
    }

    public BossRoom? FindBoss(string name)
    {
        lock (_lock) return _rooms.GetValueOrDefault(name) as BossRoom;
    }

    BattleRoom? RoomOf(int player)
    {
        lock (_lock) return _rooms.Values.Where(room => room.Awaits(player)).MaxBy(room => room.InvitedAt(player));
    }

    protected override ERRORCODE Admit(CS_LOGIN login) =>
        RoomOf(login.UserId) == null ? ERRORCODE.SceneRequestLoginError : ERRORCODE.Success;

    protected override void Entered(Connection connection, CS_LOGIN login) => RoomOf(connection.Player)?.Enter(connection);

    protected override void Received(Connection connection, IMessage message)
    {
        RoomOf(connection.Player)?.Receive(connection, message);
        // Not only with the next second: a server that is killed before would pay nobody.
        if (message is BATTLE_CS_PvpOver) World.Database.Run(() => World.Gate.Rooms.NoteVictories(connection.Player));
    }

    protected override void Left(Connection connection) => RoomOf(connection.Player)?.Leave(connection);

    public override void Dispose()
    {
        base.Dispose();
        List<BattleRoom> rooms;
        lock (_lock) rooms = [.. _rooms.Values];
        foreach (BattleRoom room in rooms) room.Close();
    }
}

/// <summary>A battle that players enter over the battle connection.</summary>
public abstract class BattleRoom
{
    public DateTime Opened { get; } = DateTime.UtcNow;

    public bool Over { get; protected set; }

    public abstract bool Awaits(int player);
    public abstract void Enter(Connection connection);
    public abstract void Receive(Connection connection, IMessage message);
    public abstract void Leave(Connection connection);

    /// <summary>Of several rooms that await a player, he goes to the one that asked last.</summary>
    public virtual DateTime InvitedAt(int player) => Opened;

    public virtual void Close() => Over = true;

    /// <summary>Runs the battle beside everything else. A fault ends it, and is told.</summary>
    protected async void Begin(World world, Func<Task> battle)
    {
        try
        {
            await battle();
        }
        catch (Exception e)
        {
            Over = true;
            world.LogError($"{GetType().Name} ends: {e}");
        }
    }
}
