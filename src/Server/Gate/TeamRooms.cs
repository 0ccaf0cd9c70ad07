using Google.Protobuf;
using Kazro.Protocol;
using Kazro.Tables;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>A room in which players gather for a co-op dungeon; members are ready (1) or not (0).</summary>
public sealed class TeamRoom
{
    public long Id;
    public int Leader, Activity, Level;
    public bool Public;
    public string Password = "";
    public readonly Dictionary<int, int> Members = [];
    public readonly Dictionary<int, int> Invitations = [];
    /// <summary>Until when, in seconds, an invited player's seat is kept for him.</summary>
    public readonly Dictionary<int, long> Kept = [];
    public CoopRoom? Battle;
    /// <summary>For how long a seat has been open to anybody.</summary>
    public int SecondsOpen;
    /// <summary>The sign-ins with which its players went into the battle.</summary>
    public readonly HashSet<Visitor> Fighting = [];

    public bool Started => Battle is { Over: false };
}

/// <summary>The co-op rooms. They live as long as the server runs.</summary>
public sealed partial class TeamRooms(World world, Gate gate)
{
    const int DefaultMost = 3;

    /// <summary>A minute. Others are told of all three.</summary>
    const int MostInvitations = 20, MostJoins = 20, MostChanges = 60;

    readonly Dictionary<long, TeamRoom> _rooms = [];
    long _last = 1000;

    public TeamRoom? Of(int player) => _rooms.Values.FirstOrDefault(room => room.Members.ContainsKey(player));

    /// <summary>Players need it to read a room; the password stays here.</summary>
    TeamInfo Describe(TeamRoom room)
    {
        TeamInfo info = new()
        {
            TeamID = room.Id,
            LeaderID = room.Leader,
            ActID = room.Activity,
            Level = room.Level,
            Ispwd = room.Password.Length > 0,
        };
        if (room.Started) info.SceneInfo = new TeamSceneInfo { Start = true, Addr = world.Battles.Address };
        info.Members.Add(room.Members);
        return info;
    }

    ServerData_Activity? ActivityOf(int id) => world.Tables.Rows<ServerData_Activity>().Find(row => row.act_id == id);

    int RankOf(int player) => world.Database.Player(player).Part<Clearance.Rank>().level;

    (int Least, int Most) Size(TeamRoom room)
    {
        ServerData_Activity? activity = ActivityOf(room.Activity);
        return (Math.Max(1, activity?.min_player ?? 1), activity?.max_player is > 0 and int most ? most : DefaultMost);
    }

    void Tell(TeamRoom room, Cmd cmd, IMessage message)
    {
        foreach (int member in room.Members.Keys) gate.Send(member, cmd, message);
    }

    void TellChange(TeamRoom room, string method, int member) => Tell(room, Cmd.GateScTeamUpdate, Change(room, method, member));

    static GATE_SC_TeamUpdate Change(TeamRoom room, string method, int member) =>
        new() { TeamID = room.Id, LeaderID = room.Leader, Method = method, Members = { member } };

    /// <summary>Makes a room over HTTP; its maker learns of it here, where success is 0 and not 1.</summary>
    public void Create(int player, int activity, bool open, int level, string password)
    {
        Leave(player);
        TeamRoom room = new()
        {
            Id = ++_last,
            Leader = player,
            Activity = activity,
            Public = open,
            Level = level,
            Password = password,
            Members = { [player] = 0 }
        };
        _rooms[room.Id] = room;
        gate.Send(player, Cmd.GateScTeamCreate, new GATE_SC_TeamCreate { Result = 0, TeamInfo = Describe(room) });
    }

    public void SetReady(int player)
    {
        TeamRoom room = Of(player) ?? throw new Refusal(Code.NotAllowed, "the player is in no room");
        room.Members[player] = 1;
        TellChange(room, "ready", player);
        if (IsSimulated(room.Leader) && Obstacle(room) == null) Begin(room);
    }

    /// <summary>
    /// One who has started the game anew is asked back into his battle; for anybody else it is over, and his room with it. What
    /// he has won by then, and never got, comes by mail.
    /// </summary>
    public void CameToCity(Visitor visitor)
    {
        if (Of(visitor.Id) is { Battle: { } battle } room)
        {
            if (battle.Holds(visitor.Id)) return;
            if (battle.Misses(visitor.Id) && !room.Fighting.Contains(visitor)
                && Levels.MayPlay(world.Database.Player(visitor.Id), battle.Level))
            {
                visitor.Send(Cmd.GateScTeamInfo,
                    new GATE_SC_TeamInfo { Result = (int)ERRORCODE.Success, TeamInfo = Describe(room) });
                return;
            }
            Leave(visitor.Id);
            visitor.Send(Cmd.GateScTeamLeave, new GATE_SC_TeamLeave { Result = (int)ERRORCODE.Success });
        }
        Levels.SendVictory(new Call(world, visitor.Id));
    }

    /// <summary>A victory is written down as soon as it is known, so that it outlasts battle and server.</summary>
    void NoteVictory(TeamRoom room, int player)
    {
        if (room.Battle is { } battle && battle.Owes(player) && world.Database.FindPlayer(player) is { } winner)
            Levels.NoteVictory(winner, battle.Level);
    }

    /// <summary>A player's game has told how the battle ended, which may decide it for the others, too.</summary>
    public void NoteVictories(int teller)
    {
        if (Of(teller) is not { } room) return;
        foreach (int member in room.Members.Keys) NoteVictory(room, member);
    }

    /// <summary>His game has told how the battle ended, and has got what that brings.</summary>
    public void Settle(int player) => Of(player)?.Battle?.Settle(player);

    /// <summary>His seat is kept only while his room fights.</summary>
    public void WentAway(int player)
    {
        if (Of(player) is not { } room) return;
        NoteVictory(room, player);
        if (!room.Started) Leave(player);
    }

    /// <summary>Takes a player back to the battle that his room is fighting.</summary>
    public void Continue(Call call)
    {
        int player = call.Player.Id;
        if (Of(player) is not { Started: true, Battle: { } battle } room)
            throw new Refusal(Code.NotAllowed, "no battle to go back to");
        Levels.EnterAgain(call, battle.Level);
        if (gate.Find(player) is { } visitor) room.Fighting.Add(visitor);
        gate.Send(player, Cmd.GateScTeamStart, Start(room));
    }

    GATE_SC_TeamStart Start(TeamRoom room) => new() { ActID = room.Activity, SceneID = room.Id, Addr = world.Battles.Address };

    public void Handle(Visitor visitor, IMessage message)
    {
        TeamRoom? mine = Of(visitor.Id);
        switch (message)
        {
            case GATE_CS_TeamList list:
                Populate(list.ActID);
                GATE_SC_TeamList answer = new() { ActID = list.ActID };
                answer.TeamList.AddRange(_rooms.Values.Where(room => room.Activity == list.ActID && room.Public && !room.Started)
                    .Take(100).Select(Describe));
                visitor.Send(Cmd.GateScTeamList, answer);
                break;
            case GATE_CS_TeamInfo ask:
                TeamRoom? asked = ask.TeamID == 0 ? mine : _rooms.GetValueOrDefault(ask.TeamID);
                visitor.Send(Cmd.GateScTeamInfo, asked == null
                    ? new GATE_SC_TeamInfo { Result = (int)ERRORCODE.GateTeamConfigError }
                    : new GATE_SC_TeamInfo { Result = (int)ERRORCODE.Success, TeamInfo = Describe(asked) });
                break;
            case GATE_CS_TeamJoin join when world.Pace.Allows(visitor.Id, "join", MostJoins):
                Join(visitor, join);
                break;
            case GATE_CS_TeamLeave:
                Leave(visitor.Id);
                if (visitor.World != 0) Levels.SendVictory(new Call(world, visitor.Id));
                visitor.Send(Cmd.GateScTeamLeave, new GATE_SC_TeamLeave { Result = (int)ERRORCODE.Success });
                break;
            case GATE_CS_TeamActive when mine != null:
                mine.Members[visitor.Id] = 0;
                TellChange(mine, "active", visitor.Id);
                break;
            case GATE_CS_TeamDirty when mine != null && world.Pace.Allows(visitor.Id, "team", MostChanges):
                Tell(mine, Cmd.GateScTeamDirty, new GATE_SC_TeamDirty { UserID = visitor.Id });
                break;
            case GATE_CS_TeamInvite invite when mine != null && world.Pace.Allows(visitor.Id, "invitation", MostInvitations):
                Invite(mine, visitor.Id, invite.TargetID);
                break;
            case GATE_CS_TeamLeader lead when mine?.Leader == visitor.Id && mine.Members.ContainsKey(lead.TargetID):
                mine.Leader = lead.TargetID;
                TellChange(mine, "leader", lead.TargetID);
                break;
            case GATE_CS_TeamKickOut kick when mine is { Started: false } && mine.Leader == visitor.Id
                && kick.TaegetID != visitor.Id && mine.Members.ContainsKey(kick.TaegetID):
                Leave(kick.TaegetID);
                break;
            case GATE_CS_TeamStart when mine?.Leader == visitor.Id:
                Start(visitor, mine);
                break;
        }
    }

    void Join(Visitor visitor, GATE_CS_TeamJoin join)
    {
        // Room 0 asks for any that fits.
        if (join.TeamID == 0) Populate(join.ActID);
        TeamRoom? room = join.TeamID != 0
            ? _rooms.GetValueOrDefault(join.TeamID)
            : _rooms.Values.FirstOrDefault(room => room.Activity == join.ActID && room.Public && room.Password.Length == 0
                && MayJoin(room, visitor.Id, join) == ERRORCODE.Success);
        ERRORCODE result = room == null ? ERRORCODE.GateTeamFastjoinError : MayJoin(room, visitor.Id, join);
        if (result != ERRORCODE.Success)
        {
            visitor.Send(Cmd.GateScTeamJoin, new GATE_SC_TeamJoin { Result = (int)result });
            return;
        }
        Leave(visitor.Id);
        room!.Members[visitor.Id] = 0;
        visitor.Send(Cmd.GateScTeamJoin, new GATE_SC_TeamJoin { Result = (int)ERRORCODE.Success, TeamInfo = Describe(room) });
        foreach (int member in room.Members.Keys.Where(member => member != visitor.Id))
            gate.Send(member, Cmd.GateScTeamUpdate, Change(room, "add", visitor.Id));
    }

    ERRORCODE MayJoin(TeamRoom room, int player, GATE_CS_TeamJoin join)
    {
        if (room.Members.ContainsKey(player)) return ERRORCODE.GateTeamJoinAlreadIn;
        if (room.Started) return ERRORCODE.GateTeamAlreadyStart;
        if (room.Members.Count >= Size(room).Most) return ERRORCODE.GateTeamJoinCountError;
        if (RankOf(player) < Math.Max(room.Level, ActivityOf(room.Activity)?.level_limit ?? 0))
            return ERRORCODE.GateTeamLevelError;
        bool invited = join.Token != 0 && room.Invitations.GetValueOrDefault(player) == join.Token;
        return invited || room.Password == join.Pwd ? ERRORCODE.Success : ERRORCODE.GateTeamPwdError;
    }

    /// <summary>Simulated players take every invitation and are ready at once.</summary>
    void Invite(TeamRoom room, int from, int target)
    {
        if (world.Database.FindPlayer(target) is not { } player || room.Members.ContainsKey(target)
            || Friends.Blocks(world.Database, target, from))
        {
            return;
        }
        if (player.Profile.simulated)
        {
            if (room.Started || room.Members.Count >= Size(room).Most || Of(target) is { } other && !IsIdle(other)) return;
            Leave(target);
            room.Members[target] = 1;
            TellChange(room, "add", target);
            TellChange(room, "ready", target);
            return;
        }
        room.Kept[target] = world.Seconds + world.Tables.Config("GLOBAL_CONFIG_GVE_INVITE_WAITTIME");
        // Asked again, he may answer the first invitation as well.
        if (!room.Invitations.TryGetValue(target, out int token))
            token = room.Invitations[target] = Random.Shared.Next(1, int.MaxValue);
        gate.Send(target, Cmd.GateScTeamInvite, new GATE_SC_TeamInvite { UserID = from, TeamID = room.Id, Token = token });
    }

    /// <summary>His account goes.</summary>
    public void Forget(int player) => Leave(player);

    /// <summary>A room without players of flesh and blood is gone.</summary>
    void Leave(int player)
    {
        TeamRoom? room = Of(player);
        if (room == null) return;
        NoteVictory(room, player);
        TellChange(room, "remove", player);
        room.Members.Remove(player);
        room.Battle?.Dismiss(player);
        int next = room.Members.Keys.FirstOrDefault(member => !IsSimulated(member));
        if (next == 0) _rooms.Remove(room.Id);
        else if (room.Leader == player)
        {
            room.Leader = next;
            TellChange(room, "leader", next);
        }
    }

    ERRORCODE? Obstacle(TeamRoom room)
    {
        if (room.Started) return ERRORCODE.GateTeamAlreadyStart;
        if (room.Members.Count < Size(room).Least || room.Members.Any(member => member.Key != room.Leader && member.Value == 0))
            return ERRORCODE.GateTeamConfigError;
        return null;
    }

    void Start(Visitor leader, TeamRoom room)
    {
        if (Obstacle(room) is { } problem)
            leader.Send(Cmd.GateScTeamStartfail, new GATE_SC_TeamStartFail { TeamID = room.Id, Result = (int)problem });
        else Begin(room);
    }

    void Begin(TeamRoom room)
    {
        room.Battle = world.Battles.OpenCoop(room.Id, room.Activity, [.. room.Members.Keys.Select(world.Database.Player)]);
        room.Fighting.UnionWith(room.Members.Keys.Select(gate.Find).OfType<Visitor>());
        foreach (int member in room.Members.Keys.ToList()) room.Members[member] = IsSimulated(member) ? 1 : 0;
        Tell(room, Cmd.GateScTeamStart, Start(room));
    }
}
