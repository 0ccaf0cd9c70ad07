using System.Numerics;

namespace Kazro.Engine;

/// <summary>Somebody in a crowd: where it is, where it wants to go, and what the crowd makes of that.</summary>
public sealed class CrowdAgent
{
    internal CrowdAgent() { }

    /// <summary>On the ground: x and z.</summary>
    public Vector2 Position;
    public float Elevation, Radius = 0.5f, Height = 2;
    /// <summary>Others give way to it; it gives way to nobody.</summary>
    public bool IsLocked;

    internal Vector2 Target, Velocity, Next;
    internal float Speed, MaxSpeed;

    public void SetTarget(Vector2 point, float speed, float maxSpeed)
    {
        Target = point;
        Speed = speed;
        MaxSpeed = maxSpeed;
    }

    /// <summary>How fast to walk towards <see cref="CalculatedTarget"/> without bumping into anybody.</summary>
    public float CalculatedSpeed { get; internal set; }
    public Vector2 CalculatedTarget { get; internal set; }
}

/// <summary>
/// Keeps walkers from bumping into each other: each picks, from a few ways near the one it wants, that on which nobody is met
/// soon, and leaves half of the evasion to the other.
/// </summary>
public sealed class Crowd : Component
{
    const float LooksAhead = 2;

    readonly List<CrowdAgent> _agents = [];

    /// <summary>The simulator of the loaded world, or none.</summary>
    public static Crowd? Active => Objects.FindFirst<Crowd>();

    public CrowdAgent AddAgent(Vector2 position, float elevation)
    {
        var agent = new CrowdAgent { Position = position, Elevation = elevation, Target = position, CalculatedTarget = position };
        _agents.Add(agent);
        return agent;
    }

    public void RemoveAgent(CrowdAgent agent) => _agents.Remove(agent);

    protected override void Update() => Step(Clock.Delta);

    public void Step(float seconds)
    {
        foreach (CrowdAgent agent in _agents) agent.Next = agent.IsLocked ? Wanted(agent, seconds) : Choose(agent, seconds);
        foreach (CrowdAgent agent in _agents)
        {
            agent.Velocity = agent.Next;
            agent.CalculatedSpeed = Length(agent.Next);
            // Far enough that whoever walks there doesn't arrive before the next answer.
            if (agent.CalculatedSpeed < 1e-3f) agent.CalculatedTarget = agent.Position;
            else if (Length(agent.Target - agent.Position) <= agent.CalculatedSpeed * seconds)
                agent.CalculatedTarget = agent.Target;
            else agent.CalculatedTarget = agent.Position + agent.Next;
        }
    }

    static Vector2 Wanted(CrowdAgent agent, float seconds)
    {
        Vector2 way = agent.Target - agent.Position;
        float length = Length(way);
        if (length < 1e-3f || agent.Speed <= 0) return default;
        return way / length * MathF.Min(agent.Speed, seconds > 0 ? length / seconds : agent.Speed);
    }

    Vector2 Choose(CrowdAgent agent, float seconds)
    {
        Vector2 wanted = Wanted(agent, seconds);
        Vector2 best = wanted;
        float least = Penalty(agent, wanted, wanted);
        if (least == 0) return wanted;
        float speed = MathF.Max(Length(wanted), agent.MaxSpeed * 0.3f);
        Vector2 ahead = wanted == default ? new Vector2(0, 1) : wanted / Length(wanted);
        for (int i = 1; i <= 16; i++)
        {
            // Right before left, so that two who meet head on step aside for each other.
            float turn = (i % 2 == 1 ? -1 : 1) * ((i + 1) / 2) * (MathF.PI / 9);
            float sin = Exact.Sin(turn), cos = Exact.Cos(turn);
            var aside = new Vector2(ahead.X * cos - ahead.Y * sin, ahead.X * sin + ahead.Y * cos);
            for (int part = 2; part >= 1; part--)
            {
                Vector2 candidate = aside * (speed * part / 2);
                float penalty = Penalty(agent, candidate, wanted);
                if (penalty >= least) continue;
                least = penalty;
                best = candidate;
            }
        }
        float standing = Penalty(agent, default, wanted);
        return standing < least ? default : best;
    }

    float Penalty(CrowdAgent agent, Vector2 velocity, Vector2 wanted)
    {
        float soonest = LooksAhead;
        foreach (CrowdAgent other in _agents)
        {
            if (ReferenceEquals(other, agent)
                || MathF.Abs(other.Elevation - agent.Elevation) > MathF.Max(other.Height, agent.Height))
            {
                continue;
            }
            Vector2 between = other.Position - agent.Position;
            float reach = agent.Radius + other.Radius;
            if (between.X * between.X + between.Y * between.Y > (reach + 8) * (reach + 8)) continue;
            // The other does half of the evading, unless it never does.
            Vector2 relative = other.IsLocked ? velocity - other.Velocity : velocity * 2 - agent.Velocity - other.Velocity;
            soonest = MathF.Min(soonest, MeetsIn(between, relative, reach));
        }
        float off = Length(velocity - wanted);
        return soonest >= LooksAhead ? off : off + 3 / MathF.Max(0.05f, soonest);
    }

    static float MeetsIn(Vector2 between, Vector2 velocity, float reach)
    {
        float c = Dot(between, between) - reach * reach, b = Dot(between, velocity);
        // Too close already: only getting closer counts.
        if (c <= 0) return b > 0 ? 0 : LooksAhead;
        float a = Dot(velocity, velocity), root = b * b - a * c;
        return b <= 0 || a == 0 || root < 0 ? LooksAhead : (b - MathF.Sqrt(root)) / a;
    }

    static float Dot(Vector2 a, Vector2 b) => a.X * b.X + a.Y * b.Y;
    static float Length(Vector2 v) => MathF.Sqrt(Dot(v, v));
}
