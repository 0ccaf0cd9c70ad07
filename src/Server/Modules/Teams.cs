using Kazro.Tables;

namespace Kazro.Server;

/// <summary>The saved teams of a player. Number 0 is the one that restricted levels build.</summary>
static class Teams
{
    public const int Seats = 3;
    const int Count = 7, LevelTeam = 0;

    public sealed class TeamBook : IRecord
    {
        static string IRecord.Name => "TeamBook";

        public int current = 1;
        public List<Team> list = [.. Enumerable.Range(0, Count).Select(id => new Team { id = id })];
    }

    public sealed class Team
    {
        public List<int> arr = [];
        public int id;
        public string name = "";
    }

    /// <summary>Every team of a new player has the buddies that he begins with.</summary>
    public static void Begin(Player player)
    {
        foreach (Team team in player.Part<TeamBook>().list)
            team.arr = [.. player.Buddies.list.Take(Seats).Select(buddy => buddy.buddyid)];
    }

    public static object List(Call call)
    {
        TeamBook teams = call.Player.Part<TeamBook>();
        return new { LIST = teams.list, CURRENT = teams.current };
    }

    public static object Describe(Player player)
    {
        TeamBook teams = player.Part<TeamBook>();
        return new { curTeamId = teams.current, teams.list };
    }

    static Team Get(Call call, int id) =>
        call.Player.Part<TeamBook>().list.Find(team => team.id == id)
        ?? throw new Refusal(Code.BadRequest, $"there is no team {id}");

    static Team Current(Call call) => Get(call, call.Player.Part<TeamBook>().current);

    /// <summary>
    /// Who fights in a level, of those whom the player owns. One that lends, asks for or forbids somebody has a team of its own.
    /// </summary>
    public static IEnumerable<Buddy> Members(Player player, GameData_Level level)
    {
        bool isRestricted = level.lockNumber is 1 or 2
            || (level.lockUserBuddyId + level.lockVirtualBuddyId + level.forbidBuddyId).Length > 0;
        return Members(player, isRestricted ? LevelTeam : player.Part<TeamBook>().current);
    }

    static IEnumerable<Buddy> Members(Player player, int id)
    {
        TeamBook teams = player.Part<TeamBook>();
        return teams.list.Where(team => team.id == id).SelectMany(team => team.arr)
            .Select(player.Buddies.Find).OfType<Buddy>();
    }

    public static object? Select(Call call)
    {
        call.Player.Part<TeamBook>().current = Get(call, call.Number("id")).id;
        return null;
    }

    public static object? Adjust(Call call)
    {
        Team team = Get(call, call.Number("id"));
        string name = call.Text("name");
        if (name.Length > 40 || name.Any(char.IsControl)) throw new Refusal(Code.BadRequest, "a team name that can't be used");
        // Restricted levels lend buddies, which the player doesn't own: only a saved team is made of his own.
        List<int> buddies = [.. call.Numbers("arr").Where(id => id > 0)];
        if (buddies.Count > Seats || buddies.Distinct().Count() != buddies.Count)
            throw new Refusal(Code.BadRequest, "too many buddies, or one twice");
        if (team.id > 0) foreach (int id in buddies) Buddies.Get(call, id);
        team.name = name;
        team.arr = buddies;
        return null;
    }

    public static object? Add(Call call)
    {
        int id = Buddies.Get(call, call.Number("buddyId")).buddyid;
        Team team = Current(call);
        if (team.arr.Contains(id)) return null;
        if (team.arr.Count >= Seats) throw new Refusal(Code.NotAllowed, "the team is full");
        team.arr.Add(id);
        return null;
    }

    public static object? Remove(Call call)
    {
        Team team = Current(call);
        if (team.arr.Count > 1) team.arr.Remove(call.Number("buddyId"));
        return null;
    }

    /// <summary>The leader is the first.</summary>
    public static object? SetLeader(Call call)
    {
        int id = call.Number("buddyId");
        Team team = Current(call);
        if (team.arr.Remove(id)) team.arr.Insert(0, id);
        return null;
    }

    public static object? ChangePosition(Call call)
    {
        Team team = Current(call);
        int from = call.Number("srcPos"), to = call.Number("descPos");
        if (from < 0 || to < 0 || from >= team.arr.Count || to >= team.arr.Count)
            throw new Refusal(Code.BadRequest, "no such seat");
        (team.arr[from], team.arr[to]) = (team.arr[to], team.arr[from]);
        return null;
    }

    /// <summary>The team that a level is about to be entered with.</summary>
    public static object? EnterLevel(Call call)
    {
        if (call.Numbers("arr").Count > Seats) throw new Refusal(Code.BadRequest, "too many buddies");
        return null;
    }
}
