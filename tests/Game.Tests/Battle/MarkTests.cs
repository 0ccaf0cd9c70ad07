/*
 * Compares the shapes that enemies draw on the ground with the places where their attacks really
 * hit. Provoke starts an attack and reads its rims into Mark objects. AlongEdges picks places a
 * little inside and outside of these, and for each one the same attack is provoked again with the
 * player moved there. The result of the blow must agree with Holds, the test's own geometry.
 * Disagreements are gathered, so that one run reports all of them.
 */
namespace Kazro.Game.Tests;

/// <summary>What enemies mark on the ground is what they hit.</summary>
public sealed class MarkTests
{
    /// <summary>How near to a mark's edge nobody minds.</summary>
    const float Blur = 0.6f;
    /// <summary>Steps after the mark has gone in which its blow comes, also that of a charge.</summary>
    const int Late = 14;

    /// <summary>Enemy, skill, and a distance at which it is used.</summary>
    static readonly (string Who, int Skill, float Distance)[] Marked = [("noise_hound", 1, 5), ("8601", 1, 5), ("7901", 0, 3),
        ("noise_soldier", 1, 3.2f), ("noise_brute", 0, 2.3f), ("noise_brute", 1, 2.9f), ("rust_guardian", 0, 3.3f),
        ("rust_guardian", 1, 5.3f), ("rust_guardian", 2, 4.3f), ("rust_guardian", 3, 7), ("noise_lord", 1, 6),
        ("noise_lord", 2, 2.9f), ("noise_lord", 3, 6.5f), ("noise_lord", 4, 3), ("noise_pursuer", 2, 6),
        ("hollow_conductor", 2, 8), ("hollow_conductor", 3, 3.3f), ("deep_queen", 2, 8), ("deep_queen", 3, 3.1f),
        ("deep_queen", 4, 9)];

    [Fact]
    public void Whoever_stands_on_a_mark_is_hit_and_nobody_else()
    {
        using Fight fight = new("ren", "");
        List<string> faults = [];
        foreach ((string who, int skill, float distance) in Marked)
        {
            fight.Again("ren", who, costs: false);
            fight.Calm();
            // This first attack only yields the shapes. They stay valid for the repetitions, since
            // enemy and player are put back in the same places each time.
            List<Mark> marks = Provoke(fight, skill, distance);
            foreach (Vector3 place in AlongEdges(marks))
            {
                Provoke(fight, skill, distance);
                // The player is moved only once the mark lies on the ground, so the enemy has
                // aimed at the usual distance and not at this place.
                Fight.Place(fight.Player, place.X, place.Z);
                bool isHit = false;
                // Any loss of health counts as a hit, because Provoke has filled it up. The wait
                // is the first mark's life plus the delay of the blow, and it ends early on a hit.
                for (int step = 0; step < marks[0].Steps + Late && !isHit; step++, fight.Steps())
                    isHit = fight.Player.Hp < fight.Player.MaxHp;
                if (isHit != Holds(marks, place)) faults.Add($"{who} {skill} at {place.X} {place.Z}: hit {isHit}");
            }
        }
        Assert.Empty(faults);
    }

    /// <summary>The enemy in the middle begins its attack on the player ahead; gives what it marks.</summary>
    static List<Mark> Provoke(Fight fight, int skill, float distance)
    {
        DCombater enemy = fight.Target;
        // Both must be idle, or the attack could be refused or the player still be carried along
        // by the last one.
        fight.Until(() => enemy.State == DCombatDefine.State.Think && fight.Player.State == DCombatDefine.State.Think);
        // Rims of an earlier attack would otherwise be taken for the new one's.
        foreach (Arc old in Objects.FindAll<Arc>()) Objects.Destroy(old.Object);
        fight.Player.Core.SetHp(fight.Player.MaxHp);
        Fight.Place(enemy, 0, 0);
        Fight.Place(fight.Player, 0, distance, 180);
        enemy.SetSearchTarget(fight.Player);
        Assert.True(enemy.Core.TryAutoAttack(skill));
        List<Arc> rims = [];
        fight.Until(() => (rims = Objects.FindAll<Arc>().FindAll(static arc => arc.Object.Name == "Rim")).Count > 0, 20);
        // A Mark copies what it needs, so it outlives the arc, which the next call destroys.
        return rims.ConvertAll(static rim => new Mark(rim));
    }

    /// <summary>Places near the edges of marks, but not right on them.</summary>
    static IEnumerable<Vector3> AlongEdges(List<Mark> marks)
    {
        for (float x = -6; x <= 6; x += 1.5f)
        {
            for (float z = -6; z <= 12; z += 1.5f)
            {
                Vector3 place = new(x, 0, z);
                // Alike within 0.6 but not within 1.8 leaves places roughly that far from an edge,
                // on either side of it.
                if (IsAlike(marks, place, Blur) && !IsAlike(marks, place, Blur * 3)) yield return place;
            }
        }
    }

    static bool IsAlike(List<Mark> marks, Vector3 place, float around)
    {
        bool isMarked = Holds(marks, place);
        // Eight points on a circle, 45 degrees apart, stand for the whole surroundings.
        for (int turn = 0; turn < 360; turn += 45)
        {
            Vector3 aside = Exact.Rotate(new Vector3(0, 0, around), Rotations.AngleAxis(turn, Vector3.UnitY));
            if (Holds(marks, place + aside) != isMarked) return false;
        }
        return true;
    }

    /// <summary>
    /// Marks may overlap or add up: one that holds the place is enough.
    /// </summary>
    static bool Holds(List<Mark> marks, Vector3 place) => marks.Exists(mark => mark.Holds(place));

    sealed class Mark
    {
        readonly Matrix4x4 _toMark;
        readonly Vector2 _radius;
        readonly float _from, _to;

        public int Steps { get; }

        public Mark(Arc rim)
        {
            // Places are brought into the mark's own space, so its position, turn and scale need
            // no further thought. A transform without an inverse fails the test here.
            Assert.True(Matrix4x4.Invert(rim.Transform.World, out _toMark));
            _radius = rim.Radius;
            // The arc may be drawn in either direction, so its ends are put in order.
            _from = Math.Min(rim.From, rim.To);
            _to = Math.Max(rim.From, rim.To);
            // Life is in seconds, and the battle makes thirty steps in each.
            Steps = (int)(rim.Life * 30);
        }

        public bool Holds(Vector3 place)
        {
            Vector3 own = Vector3.Transform(place, _toMark);
            float away = new Vector2(own.X, own.Z).Length();
            float angle = MathF.Atan2(own.X, own.Z) * 180 / MathF.PI;
            // Atan2 gives -180 to 180, measured from straight ahead. For an arc from 90 to 270 a
            // place at -100 becomes 260 and is inside; for one from -45 to 45 a place at -90
            // becomes 270 and stays outside.
            if (angle < _from) angle += 360;
            return away >= _radius.X && away <= _radius.Y && angle <= _to;
        }
    }
}
