/*
 * Searches a mesh's areas with A*, stepping from one to the next through their doors, and turns
 * the chain of doors it finds into corners on the ground. Find runs the search, walks the visits
 * back from the goal to collect the doors, then lets Pull tighten the way like a string. Visits,
 * queue and doors are kept between calls, so one instance serves one search at a time.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Finds the way through the areas of a mesh, then pulls it straight through their doors.</summary>
sealed class NavSearch(NavMesh mesh)
{
    /// <summary>
    /// How the search reached an area. It counts only while Search equals the present number, so
    /// old visits needn't be wiped before the next search.
    /// </summary>
    struct Visit
    {
        public int Search, From, Door;
        public float Cost;
        public Vector2 At;
        public bool IsDone;
    }

    Visit[] _visits = [];
    readonly PriorityQueue<int, (float, int)> _open = new();
    readonly List<(Vector2 Left, Vector2 Right)> _doors = [];
    int _search;

    public bool Find(int first, int last, Vector2 from, Vector2 to, List<Vector3> corners)
    {
        if (!FindAreas(first, last, from, to)) return false;
        _doors.Clear();
        for (int at = last; at != first; at = _visits[at].From)
        {
            NavMesh.Door door = mesh.Doors[_visits[at].Door];
            _doors.Add((door.Left, door.Right));
        }
        _doors.Reverse();
        // The goal stands as a last door without width, so that the funnel closes on it; within a
        // single area it is the only door.
        _doors.Add((to, to));
        Pull(from, to, corners);
        return true;
    }

    bool FindAreas(int first, int last, Vector2 from, Vector2 to)
    {
        if (_visits.Length != mesh.Areas.Length) _visits = new Visit[mesh.Areas.Length];
        _search++;
        _open.Clear();
        _visits[first] = new Visit { Search = _search, From = -1, At = from };
        _open.Enqueue(first, (0, first));
        while (_open.TryDequeue(out int at, out _))
        {
            if (at == last) return true;
            // A cheaper way queues an area again and leaves the old entry behind, which is passed
            // over here.
            if (_visits[at].IsDone) continue;
            _visits[at].IsDone = true;
            NavMesh.Area area = mesh.Areas[at];
            for (int i = area.FirstDoor; i < area.FirstDoor + area.DoorCount; i++)
            {
                NavMesh.Door door = mesh.Doors[i];
                if (_visits[door.To].Search == _search && _visits[door.To].IsDone) continue;
                Vector2 through = Through(door, _visits[at].At, to);
                float cost = _visits[at].Cost + Distance(_visits[at].At, through);
                if (_visits[door.To].Search == _search && _visits[door.To].Cost <= cost) continue;
                _visits[door.To] = new Visit { Search = _search, From = at, Door = i, Cost = cost, At = through };
                // Ties are broken by number, so that every machine finds the same way.
                _open.Enqueue(door.To, (cost + Distance(through, to), door.To));
            }
        }
        return false;
    }

    /// <summary>Where the straight line to the goal crosses the door, or the end of the door next to it.</summary>
    static Vector2 Through(in NavMesh.Door door, Vector2 from, Vector2 to)
    {
        Vector2 along = door.Right - door.Left, way = to - from;
        float turn = way.X * along.Y - way.Y * along.X;
        if (MathF.Abs(turn) < 1e-6f) return (door.Left + door.Right) / 2;
        // With from (0, 0), to (8, 0), Left (4, 3) and Right (4, -1), turn is -32 and t is -24 /
        // -32 = 0.75, which gives (4, 0).
        float t = ((door.Left.X - from.X) * way.Y - (door.Left.Y - from.Y) * way.X) / turn;
        return door.Left + along * Math.Clamp(t, 0.02f, 0.98f);
    }

    static float Distance(Vector2 a, Vector2 b)
    {
        float x = a.X - b.X, y = a.Y - b.Y;
        return MathF.Sqrt(x * x + y * y);
    }

    /// <summary>Narrows a funnel door by door; where it closes, the way bends.</summary>
    void Pull(Vector2 from, Vector2 to, List<Vector3> corners)
    {
        corners.Add(mesh.OnGround(from.X, from.Y));
        Vector2 tip = from, left = from, right = from;
        int leftAt = -1, rightAt = -1;
        for (int i = 0; i < _doors.Count; i++)
        {
            (Vector2 nextLeft, Vector2 nextRight) = _doors[i];
            if (Side(tip, right, nextRight) <= 0)
            {
                // A funnel just begun has no right side yet and takes what comes. Otherwise the
                // new end must still lie right of the left side, or the way bends round the left
                // corner.
                if (tip == right || Side(tip, left, nextRight) > 0) { right = nextRight; rightAt = i; }
                else { Bend(left, leftAt); continue; }
            }
            if (Side(tip, left, nextLeft) >= 0)
            {
                if (tip == left || Side(tip, right, nextLeft) < 0) { left = nextLeft; leftAt = i; }
                else Bend(right, rightAt);
            }

            void Bend(Vector2 corner, int door)
            {
                tip = left = right = corner;
                corners.Add(mesh.OnGround(corner.X, corner.Y));
                // The loop goes on with the door after the corner's, since later doors were judged
                // from the old tip and must be seen again.
                i = leftAt = rightAt = door;
            }
        }
        Vector3 end = mesh.OnGround(to.X, to.Y);
        // Bend may have added the goal already; a way that starts at its goal still gets two
        // corners.
        if (corners.Count == 1 || corners[^1] != end) corners.Add(end);
    }

    // Above 0: the second point lies to the right of the line to the first.
    static float Side(Vector2 tip, Vector2 a, Vector2 b) => (b.X - tip.X) * (a.Y - tip.Y) - (a.X - tip.X) * (b.Y - tip.Y);
}
