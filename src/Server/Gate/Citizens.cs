/*
 * Runs the simulated players, each a Visitor without a connection. The constructor moves them in,
 * with accounts that the Register finds again by name, and starts a timer whose Tick runs once a
 * second inside Database.Run. Tick also drives the gate and the market, records where players
 * walk, and deals the citizens out among the connected players. A citizen then follows his
 * player's world and line through Go, strolls by Walk and talks by Speak. Listen notes what is
 * said to him, and Speak answers it later.
 */
using System.Globalization;
using Kazro.Protocol;
using Kazro.Tables;

namespace Kazro.Server;

/// <summary>
/// Simulated players: they stroll about the city where a player is, say a line now and then and answer when spoken to.
/// The server knows no scenes, so they walk where "CityPath" leads, or else where players have walked.
/// </summary>
public sealed class Citizens : IDisposable
{
    /// <summary>
    /// Step is the least distance between two recorded points of a trail, Pace the metres a second
    /// by which a walk's time is reckoned, and Spread the width of the square in which a free place
    /// is first sought.
    /// </summary>
    const float Step = 2, Pace = 1.2f, Spread = 2.2f;
    /// <summary>Metres that they keep from each other and from players where they stop.</summary>
    const float Apart = 1.2f;
    /// <summary>Metres that they leave free around a player, for him and his camera.</summary>
    const float Room = 8;
    /// <summary>
    /// Places are drawn at random; after so many tries the last one is taken even if it is too
    /// close to somebody.
    /// </summary>
    const int MostTries = 12;
    const int LongestTrail = 400;
    /// <summary>They appear no more steps along the trail from the player than that.</summary>
    const int Vicinity = 24, LongestWalk = 6;

    /// <summary>The accounts of the simulated players, by their names in the table.</summary>
    public sealed class Register : IRecord
    {
        static string IRecord.Name => "Register";

        /// <summary>
        /// Lets the same citizens return after a restart instead of being made anew.
        /// </summary>
        public Dictionary<string, int> accounts = [];
    }

    sealed class Citizen
    {
        public required Visitor Visitor;
        public required string[] Lines;
        /// <summary>
        /// Index in the trail of the world he is in, so Go sets it anew when he changes worlds.
        /// </summary>
        public int At;
        /// <summary>He says his lines in turn, so that none comes again soon.</summary>
        public int Said = Random.Shared.Next(100);
        /// <summary>
        /// Unix seconds.
        /// </summary>
        public long NextWalk, NextWords;
        public CHAT_TYPE AnswerOn;
        /// <summary>
        /// 0 while nobody waits for an answer.
        /// </summary>
        public int AnswerTo;
        public string Heard = "";
    }

    readonly World _world;
    readonly Gate _gate;
    readonly Presence _presence;
    readonly Chat _chat;
    readonly List<Citizen> _citizens = [];
    /// <summary>
    /// By world, filled by TrailOf when first asked for.
    /// </summary>
    readonly Dictionary<int, List<Vector3>> _trails = [];
    readonly HashSet<int> _authored;
    readonly PeriodicTimer _timer;
    readonly Task _life;
    readonly Task? _chatter;

    public Citizens(World world, Gate gate, Presence presence, Chat chat)
    {
        (_world, _gate, _presence, _chat) = (world, gate, presence, chat);
        _authored = [.. world.Tables.Rows<ServerData_CityPath>().Select(row => row.worldId)];
        _timer = new PeriodicTimer(TimeSpan.FromSeconds(1), world.Options.Clock);
        world.Database.Run(MoveIn);
        chat.Spoken += Listen;
        // MoveIn has to be done by now: the list of citizens doesn't change afterwards, and
        // Chatter reads it outside Database.Run.
        _life = Live();
        // Chatter takes a remainder by the number of citizens, so it needs at least one.
        if (world.Options.Chatter > 0 && _citizens.Count > 0) _chatter = Chatter(world.Options.Chatter);
    }

    public void Dispose()
    {
        // Ends the wait in Live, which lets the loop finish. Chatter has a timer of its own and
        // stops at its next tick, when it sees that Live has ended; hence this order.
        _timer.Dispose();
        _life.Wait();
        _chatter?.Wait();
    }

    void MoveIn()
    {
        Register register = _world.Database.Common.Part<Register>();
        IReadOnlyList<ServerData_Citizen> rows = _world.Tables.Rows<ServerData_Citizen>();
        for (int i = 0; i < _world.Options.Citizens && rows.Count > 0; i++)
        {
            // With 10 rows, citizen 12 takes row 2, and 12 / 10 + 1 puts a 2 behind the name.
            ServerData_Citizen row = rows[i % rows.Count];
            // More than the table names are their namesakes.
            string name = row.name + (i < rows.Count ? "" : $"{i / rows.Count + 1}");
            // Also settles a new account when the register knows the name but the database no
            // longer has the player.
            if (!register.accounts.TryGetValue(name, out int id) || _world.Database.FindPlayer(id) == null)
                register.accounts[name] = id = Settle(row, name);
            Visitor visitor = new(id, null);
            _gate.Add(visitor);
            _citizens.Add(new Citizen
            {
                Visitor = visitor,
                Lines = row.lines.Split('|', StringSplitOptions.RemoveEmptyEntries),
                NextWords = _world.Seconds + Random.Shared.Next(15, 90)
            });
        }
        // Society can settle further players by this function. The remainder has a divisor, since
        // there are citizens only if there are rows.
        if (_citizens.Count > 0) _gate.Society.MoveIn((name, number) => Settle(rows[number % rows.Count], name));
    }

    int Settle(ServerData_Citizen row, string name)
    {
        int id = _world.Database.CreateAccount(Secrets.Create());
        Player player = _world.Database.Player(id);
        Call call = new(_world, id);
        Beginning.Create(call, player);
        // His own buddy leads the team that he fights with.
        int[] team = [row.buddyid, .. row.others.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        // What Beginning.Create put here gives way to the team from the table.
        player.Buddies.list.Clear();
        player.Buddies.positions[0].bid = 0;
        foreach (int member in team) Raise(Buddies.Add(call, member, player), row.level);
        player.Buddies.current = team[0];
        Teams.Begin(player);
        Profile profile = player.Profile;
        profile.name = name;
        profile.disposition = row.disposition;
        profile.sex = row.sex;
        profile.portrait = row.portrait;
        profile.box = row.box;
        profile.simulated = true;
        profile.loginTime = _world.Seconds;
        // Level 35 gives rank 3; levels below 20 give 1.
        player.Part<Clearance.Rank>().level = Math.Max(1, row.level / 10);
        return id;
    }

    void Raise(Buddy buddy, int level)
    {
        // Takes the row at the place of the level among the buddy's rows, in table order, or the
        // last one if there are fewer. Without a row the buddy stays as he is.
        if (_world.Tables.All<GameData_BuddyExp>().Values.Where(row => row.buddyID == buddy.buddyid).Take(level)
            .LastOrDefault() is not { } stage)
        {
            return;
        }
        buddy.awaken = Math.Max(buddy.awaken, stage.awakenLevel);
        Buddies.AddExp(_world.Tables, buddy, stage.exp);
    }

    async Task Live()
    {
        while (await _timer.WaitForNextTickAsync())
        {
            // Caught inside the loop, so that one failed tick doesn't end the life of all and come
            // up again in Dispose.
            try
            {
                _world.Database.Run(Tick);
            }
            catch (Exception e)
            {
                _world.LogError("the citizens stumble: " + e);
            }
        }
    }

    void Tick()
    {
        // This timer is what drives the gate here, even when no citizens are configured.
        _gate.Tick();
        const int MarketSeconds = 10;
        if (_world.Seconds % MarketSeconds == 0) Trade.Settle(new Call(_world, 0));
        List<Visitor> players = [.. _gate.Visitors.Where(visitor => visitor.Connection != null && visitor.World != 0)];
        foreach (Visitor player in players) Remember(player);
        for (int i = 0; i < _citizens.Count; i++)
        {
            Citizen citizen = _citizens[i];
            // With two players, citizens 0, 2 and 4 go to the first and 1 and 3 to the second. The
            // shares shift when a player comes or goes.
            Visitor? host = players.Count == 0 ? null : players[i % players.Count];
            // Without a host he belongs in world 0, which is none. With one, both world and line
            // have to match before he walks.
            if (citizen.Visitor.World != (host?.World ?? 0) || host != null && citizen.Visitor.Line != host.Line)
                Go(citizen, host);
            else if (host != null && IsDue(citizen.NextWalk)) Walk(citizen);
            if (host != null && IsDue(citizen.NextWords)) Speak(citizen);
        }
    }

    /// <summary>Nobody waits for hours, unless the clock was ahead when he began.</summary>
    bool IsDue(long time) => time <= _world.Seconds || time > _world.Seconds + 3600;

    void Remember(Visitor player)
    {
        if (player.Motion.CurPos == null) return;
        List<Vector3> trail = TrailOf(player.World);
        // A world with ways of its own needs none from the players, who would lead the crowd to where they arrive.
        if (_authored.Contains(player.World) || trail.Count > 0 && Distance(trail[^1], player.Motion.CurPos) < Step) return;
        trail.Add(player.Motion.CurPos);
        // The oldest point goes first, so the trail follows where players walk now.
        if (trail.Count > LongestTrail) trail.RemoveAt(0);
    }

    List<Vector3> TrailOf(int world)
    {
        // A world without rows starts with an empty trail, which Remember fills.
        if (_trails.TryGetValue(world, out List<Vector3>? trail)) return trail;
        return _trails[world] = [.. _world.Tables.Rows<ServerData_CityPath>().Where(row => row.worldId == world)
            .Select(row => new Vector3 { X = Number(row.x), Y = Number(row.y), Z = Number(row.z) })];

        // The table writes a decimal point, whatever the system's language settings are.
        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }

    void Go(Citizen citizen, Visitor? host)
    {
        if (host == null)
        {
            _presence.Leave(citizen.Visitor);
            return;
        }
        List<Vector3> trail = TrailOf(host.World);
        // Nobody has walked there yet. He stays where he was, and Tick tries again a second later.
        if (trail.Count == 0) return;
        _presence.Leave(citizen.Visitor);
        // Changed between Leave and Enter, so that he leaves on the old line and arrives on the
        // new one.
        citizen.Visitor.Line = host.Line;
        int near = Nearest(trail, host.Motion.CurPos);
        citizen.At = QuietStep(trail, host.World, near, Vicinity);
        citizen.NextWalk = _world.Seconds + Random.Shared.Next(2, 12);
        _presence.Enter(citizen.Visitor, host.World,
            new AoiMotionData
            {
                Type = AOI_MOTION_TYPE.AoiStop,
                CurPos = FreePlace(citizen.Visitor, host.World, trail[citizen.At]),
                Dir = new Vector3 { X = Random.Shared.NextSingle() - 0.5f, Z = Random.Shared.NextSingle() - 0.5f }
            });
    }

    /// <summary>To a place a few steps along the trail; the next walk waits until every model has arrived.</summary>
    void Walk(Citizen citizen)
    {
        List<Vector3> trail = TrailOf(citizen.Visitor.World);
        citizen.At = QuietStep(trail, citizen.Visitor.World, citizen.At, LongestWalk);
        // He starts where his last walk led, because his motion still names that goal.
        Vector3 from = PlaceOf(citizen.Visitor), to = FreePlace(citizen.Visitor, citizen.Visitor.World, trail[citizen.At]);
        // For this type of motion Dir holds the goal, not a direction; PlaceOf relies on it.
        _presence.Move(citizen.Visitor, citizen.Visitor.World,
            new AoiMotionData { Type = AOI_MOTION_TYPE.AoiWalkto, CurPos = from, Dir = to });
        // Seven metres at 1.2 a second count as 5 whole seconds, and 3 to 19 seconds of rest are
        // added.
        citizen.NextWalk = _world.Seconds + (long)(Distance(from, to) / Pace) + Random.Shared.Next(3, 20);
    }

    /// <summary>A step of the trail within reach of another, away from the players if there is such a one.</summary>
    int QuietStep(List<Vector3> trail, int world, int around, int reach)
    {
        int step = around;
        for (int i = 0; i < MostTries; i++)
        {
            // The upper bound of Next is exclusive, hence the + 1. From step 2 with a reach of 6
            // the draw runs from -4 to 8, and Clamp makes that 0 to 8.
            step = Math.Clamp(around + Random.Shared.Next(-reach, reach + 1), 0, trail.Count - 1);
            Vector3 point = trail[step];
            // Only connected players count here; FreePlace keeps him apart from other citizens.
            if (!_gate.Visitors.Any(other => other.Connection != null && other.World == world && PlaceOf(other) is { } at
                && Distance(at, point) < Room))
            {
                break;
            }
        }
        return step;
    }

    /// <summary>Fills the last line with talk, to see how clients bear it.</summary>
    async Task Chatter(int linesASecond)
    {
        using PeriodicTimer timer = new(TimeSpan.FromSeconds(1.0 / linesASecond));
        for (int count = 0; await timer.WaitForNextTickAsync() && !_life.IsCompleted; count++)
        {
            Citizen citizen = _citizens[count % _citizens.Count];
            string text = string.Concat(citizen.Lines.Take(1 + count % 3)) + $"[emo{count % 140}] {count}";
            // A visitor made for this one line, so that the citizen himself stays on his own.
            // Having no connection, it is exempt from the limits on lines.
            _world.Database.Run(
                () => _chat.Say(new Visitor(citizen.Visitor.Id, null) { Line = Gate.Lines }, CHAT_TYPE.Line, 0, text));
        }
    }

    void Speak(Citizen citizen)
    {
        citizen.NextWords = _world.Seconds + Random.Shared.Next(60, 240);
        string text = citizen.AnswerTo == 0 ? "" : _gate.Society.Answer(citizen.Heard);
        // Used when nobody asked or Society had no answer. If he has no lines either, the text
        // stays empty and Say drops it.
        if (text.Length == 0 && citizen.Lines.Length > 0) text = citizen.Lines[citizen.Said++ % citizen.Lines.Length];
        _chat.Say(citizen.Visitor, citizen.AnswerTo == 0 ? CHAT_TYPE.Line : citizen.AnswerOn, citizen.AnswerTo, text);
        // Cleared only after Say. Say raises Spoken, but Listen ignores speakers without a
        // connection, so nothing new is lost here.
        citizen.AnswerTo = 0;
    }

    void Listen(Visitor speaker, CHAT_TYPE type, int target, string text)
    {
        // Citizens don't react to each other, which could go on without end.
        if (speaker.Connection == null || type is not (CHAT_TYPE.Person or CHAT_TYPE.Bubble)) return;
        Citizen? citizen = _citizens.Find(citizen => citizen.Visitor.Id == target);
        if (citizen != null)
        {
            citizen.AnswerOn = type;
            // A second speaker before the answer takes the place of the first, who then gets none.
            citizen.AnswerTo = speaker.Id;
            citizen.Heard = text;
            citizen.NextWords = _world.Seconds + Random.Shared.Next(2, 6);
        }
    }

    static int Nearest(List<Vector3> trail, Vector3? place)
    {
        // Stays 0 when the place is unknown; of equally near points the earliest wins.
        int nearest = 0;
        for (int i = 1; i < trail.Count && place != null; i++)
            if (Distance(trail[i], place) < Distance(trail[nearest], place)) nearest = i;
        return nearest;
    }

    /// <summary>Near a point, and farther from it the more people stand there.</summary>
    Vector3 FreePlace(Visitor who, int world, Vector3 point)
    {
        Vector3 place = point;
        for (int i = 0; i < MostTries; i++)
        {
            // Grows with each failed try, from 2.2 metres to about 4.2, so the place is at first
            // within 1.1 metres of the point along each axis and at last within 2.1.
            float spread = Spread * (1 + (float)i / MostTries);
            place = new Vector3
            {
                X = point.X + (Random.Shared.NextSingle() - 0.5f) * spread,
                Y = point.Y,
                Z = point.Z + (Random.Shared.NextSingle() - 0.5f) * spread
            };
            // Players and citizens count alike, except for himself.
            if (!_gate.Visitors.Any(other => other != who && other.World == world && PlaceOf(other) is { } taken
                && Distance(taken, place) < Apart))
            {
                break;
            }
        }
        return place;
    }

    /// <summary>Where somebody stands, or will stand soon.</summary>
    static Vector3 PlaceOf(Visitor visitor) =>
        visitor.Motion.Type == AOI_MOTION_TYPE.AoiWalkto ? visitor.Motion.Dir : visitor.Motion.CurPos;

    /// <summary>
    /// Height is left out, so people above one another count as close.
    /// </summary>
    static float Distance(Vector3 a, Vector3 b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z));
}
