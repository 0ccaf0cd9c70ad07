using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// An upright capsule that moves where it is told and slides along what stands in its way. It knows no gravity, steps or
/// slopes: floors only lift it. Triggers, what hangs below its own object and characters that others pass through are ignored.
/// </summary>
public sealed class CapsuleController : CapsuleCollider
{
    const float FloorSlope = 0.5f;
    /// <summary>In radii.</summary>
    const float FarthestShove = 0.45f;
    /// <summary>Cosine of the angle within which somebody is in the way, rather than beside it.</summary>
    const float HeadOn = 0.4f;

    /// <summary>Who is on it is in no other character's way, and none is in his.</summary>
    static readonly int PassedLayer = Layers.Find("CharacterSpecial");
    /// <summary>Also those who have vanished: as walls they would shove others through real ones.</summary>
    static readonly int CharacterLayers =
        1 << Layers.Find("Character0") | 1 << Layers.Find("Character1") | 1 << Layers.Hidden;
    static readonly List<Collider> Near = [];
    static readonly List<Triangle> Triangles = [];

    Vector3 _pushOfCharacters;

    /// <summary>Moves as far as nothing stands in the way, and gives what has become of the way.</summary>
    /// <param name="stopsAtCharacters">It ends before one who stands in its way, where it would else slide round him.</param>
    public Vector3 Move(Vector3 way, bool stopsAtCharacters = false)
    {
        Vector3 start = Transform.Position;
        float length = Exact.Length(way);
        if (length > 0 && IsRunning)
        {
            // Short steps, so that nothing thin is jumped over.
            int steps = Math.Clamp((int)MathF.Ceiling(length / Math.Max(0.02f, Line.Radius * 0.5f)), 1, 64);
            for (int i = 0; i < steps; i++)
            {
                Vector3 before = Transform.Position;
                Transform.Position += way / steps;
                _pushOfCharacters = default;
                for (int round = 0; round < 3 && PushOut(); round++) { }
                if (!stopsAtCharacters || Exact.Dot(Exact.Normalize(_pushOfCharacters), way / length) > -HeadOn) continue;
                Transform.Position = before;
                break;
            }
        }
        else Transform.Position += way;
        return Transform.Position - start;
    }

    bool PushOut()
    {
        Near.Clear();
        Physics.Collect(WorldBounds, Near);
        Near.Sort(Physics.ByContactOrder);
        Vector3 shoved = Object.Layer == PassedLayer ? default : PushOutOf(characters: true);
        // Others shove only a little at a time, and walls have the last word: a middle that got behind a wall's face would stay
        // there.
        float excess = Exact.Length(shoved) - Line.Radius * FarthestShove;
        if (excess > 0) Transform.Position -= Exact.Normalize(shoved) * excess;
        _pushOfCharacters += shoved;
        return PushOutOf(characters: false) != default || shoved != default;
    }

    Vector3 PushOutOf(bool characters)
    {
        Vector3 sum = default;
        foreach (Collider other in Near)
        {
            if (other.Object.Layer == PassedLayer || other.Transform.IsBelow(Transform)) continue;
            bool isCharacter = (CharacterLayers >> other.Object.Layer & 1) != 0;
            Vector3 push = isCharacter == characters ? PushFrom(other) : default;
            if (push == default) continue;
            Transform.Position += push;
            sum += push;
        }
        return sum;
    }

    Vector3 PushFrom(Collider other)
    {
        (Vector3 a, Vector3 b, float radius) = Line;
        switch (other)
        {
            case RoundCollider round:
                (Vector3 c, Vector3 d, float otherRadius) = round.Line;
                Vector3 mine = Lines.Closest(a, b, (c + d) / 2), theirs = Lines.Closest(c, d, mine);
                mine = Lines.Closest(a, b, theirs);
                return Push(mine, theirs, radius + otherRadius, Vector3.UnitX);
            case BoxCollider boxed:
                OrientedBox box = boxed.Box;
                Vector3 near = Lines.NearestTo(a, b, box, Lines.ToBox), on = box.Closest(near);
                if (Exact.LengthSquared(near - on) > 1e-10f) return Push(near, on, radius, Vector3.Zero);
                Vector3 wayOut = box.WayOut(near);
                return wayOut + Exact.Normalize(wayOut) * radius;
            case MeshCollider mesh:
                Triangles.Clear();
                mesh.Tree.Collect(WorldBounds, Triangles);
                Vector3 sum = default;
                foreach (Triangle t in Triangles)
                {
                    Vector3 at = Lines.NearestTo(a + sum, b + sum, t, Lines.ToTriangle);
                    sum += Push(at, t.Closest(at), radius, t.Normal);
                }
                return sum;
            default: return default;
        }
    }

    static Vector3 Push(Vector3 mine, Vector3 theirs, float reach, Vector3 ifInside)
    {
        Vector3 apart = mine - theirs;
        float distance = Exact.Length(apart);
        if (distance >= reach) return default;
        Vector3 normal = distance < 1e-5f ? ifInside : apart / distance;
        float depth = reach - distance;
        // A floor lifts and never shoves; a wall shoves and never lifts.
        if (MathF.Abs(normal.Y) > FloorSlope) return normal.Y > 0 ? new Vector3(0, depth, 0) : default;
        return Exact.Normalize(new Vector3(normal.X, 0, normal.Z)) * depth;
    }
}
