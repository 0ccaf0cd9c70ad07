namespace Kazro.Server;

// Simulated players wait in rooms of their own wherever somebody looks, and begin as soon as he is ready. They also come into
// his.
public sealed partial class TeamRooms
{
    const int SecondsToCome = 8;
    /// <summary>How many of them sit in each such room.</summary>
    static readonly int[] Waiting = [2, 1];

    /// <summary>A battle of simulated players alone.</summary>
    public CoopRoom Stage(int activity, int players) =>
        world.Battles.OpenCoop(++_last, activity, [.. Free().Take(players).Select(world.Database.Player)]);

    /// <summary>A second passes. While other people are about, a listed room gets only as many as it needs to begin.</summary>
    public void Tick()
    {
        foreach (TeamRoom room in _rooms.Values)
            foreach (int member in room.Members.Keys) NoteVictory(room, member);
        bool isAlone = gate.Visitors.Count(visitor => visitor.Connection != null) < 2;
        foreach (TeamRoom room in _rooms.Values
            .Where(room => room is { Public: true, Password: "", Battle: null } && !IsSimulated(room.Leader)).ToList())
        {
            int taken = room.Members.Count
                + room.Kept.Count(seat => seat.Value > world.Seconds && !room.Members.ContainsKey(seat.Key));
            room.SecondsOpen = taken < (isAlone ? Size(room).Most : Size(room).Least) ? room.SecondsOpen + 1 : 0;
            if (room.SecondsOpen < SecondsToCome) continue;
            room.SecondsOpen = 0;
            if (Free().FirstOrDefault(id => RankOf(id) >= room.Level) is > 0 and int guest) Invite(room, room.Leader, guest);
        }
    }

    bool IsSimulated(int player) => world.Database.FindPlayer(player)?.Profile.simulated != false;

    /// <summary>Only simulated players are in it.</summary>
    bool IsIdle(TeamRoom room) => !room.Started && room.Members.Keys.All(IsSimulated);

    /// <summary>
    /// Mostly the strong ones first, but not always the same; and one of each face before any face comes twice.
    /// </summary>
    IEnumerable<int> Free()
    {
        HashSet<int> seated = [.. _rooms.Values.SelectMany(room => room.Members.Keys).Select(FaceOf)];
        return gate.Visitors.Select(visitor => visitor.Id).Where(id => IsSimulated(id) && Of(id) == null)
            .OrderByDescending(id => Buddies.Rating(world.Database.Player(id)) * (1 + Random.Shared.NextDouble())).GroupBy(FaceOf)
            .SelectMany(alike => alike.Index()
                .Select(entry => (Id: entry.Item, Turn: entry.Index + (seated.Contains(alike.Key) ? 1 : 0))))
            .OrderBy(entry => entry.Turn).Select(entry => entry.Id);
    }

    int FaceOf(int player) => world.Database.Player(player).Profile.portrait;

    void Populate(int activity)
    {
        if (ActivityOf(activity) is not { } row || row.max_player < 2) return;
        List<TeamRoom> idle = [.. _rooms.Values.Where(IsIdle)];
        foreach (TeamRoom room in idle.Where(room => room.Activity != activity || room.Battle != null)) _rooms.Remove(room.Id);
        foreach (int seats in Waiting.Skip(_rooms.Values.Count(IsIdle)))
        {
            if (Free().Take(Math.Min(seats, row.max_player - 1)).ToList() is not [int leader, ..] members) return;
            TeamRoom room = _rooms[++_last] = new TeamRoom
            {
                Id = _last,
                Leader = leader,
                Activity = activity,
                Public = true,
                Level = row.level_limit,
            };
            foreach (int member in members) room.Members[member] = member == leader ? 0 : 1;
        }
    }
}
