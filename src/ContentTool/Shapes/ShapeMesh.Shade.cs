using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

// Scenery is darker where it sees little sky: in corners, below roofs, at the foot of walls.
sealed partial class ShapeMesh
{
    /// <summary>Metres. What stands further away takes no light.</summary>
    const float Reach = 4.5f;
    /// <summary>Light is looked for this far above a surface, so that a floor's thin layers don't darken each other.</summary>
    const float Above = 0.09f;
    /// <summary>Sides are halved where the light changes by more on the way.</summary>
    const float Uneven = 0.2f;
    const int Directions = 40, MostHalvings = 7;

    static readonly Color InShelter = new(0.56f, 0.57f, 0.7f);
    static readonly Vector3[] Sky = SpreadDirections();

    /// <summary>Darkens it by what stands near: its own forms and those of <paramref name="others"/>.</summary>
    /// <param name="shortest">Metres of the sides that the changes of light may cut it into.</param>
    public void Shade(IEnumerable<ShapeMesh> others, float shortest)
    {
        TriangleTree[] near = [.. others.Prepend(this).Select(static mesh => new TriangleTree(mesh.Build(), Matrix4x4.Identity))];
        var known = new Dictionary<(Vector3, Vector3), float>();
        for (int i = 0; i < MostHalvings && HalveUneven(near, known, shortest); i++) { }
        LookUp(_vertices.Select(static vertex => (vertex.Position, vertex.Normal)), near, known);
        _known.Clear();
        for (int i = 0; i < _vertices.Count; i++)
        {
            Vertex vertex = _vertices[i];
            Color color = Color.FromRgba(vertex.Color);
            Color shade = Color.Lerp(InShelter, Color.White, known[(vertex.Position, vertex.Normal)]);
            // What shines by itself needs no sky.
            shade = Color.Lerp(Color.White, shade, color.A);
            _vertices[i] = vertex with
            {
                Color = new Color(color.R * shade.R, color.G * shade.G, color.B * shade.B, color.A).ToRgba(),
            };
            _known[_vertices[i]] = i;
        }
    }

    /// <summary>
    /// Halves each side on whose way the light changes, in all triangles that share it. False when there is none.
    /// </summary>
    bool HalveUneven(TriangleTree[] near, Dictionary<(Vector3, Vector3), float> known, float shortest)
    {
        var sides = new HashSet<(int A, int B)>();
        for (int i = 0; i < _indices.Count; i++)
        {
            int a = _indices[i], b = _indices[i % 3 == 2 ? i - 2 : i + 1];
            if (Vector3.Distance(_vertices[a].Position, _vertices[b].Position) > shortest * 2)
                sides.Add((Math.Min(a, b), Math.Max(a, b)));
        }
        (int A, int B)[] all = [.. sides];
        LookUp(all.SelectMany(side => (IEnumerable<(Vector3, Vector3)>)[At(side, 0), At(side, 0.25f), At(side, 0.5f),
            At(side, 0.75f), At(side, 1)]), near, known);
        // By place, not by corner: triangles of different colours must be cut alike, or gaps would open between them.
        var cut = new HashSet<(Vector3, Vector3)>();
        foreach ((int A, int B) side in all)
        {
            float first = known[At(side, 0)], last = known[At(side, 1)];
            for (float t = 0.25f; t < 1; t += 0.25f)
                if (MathF.Abs(known[At(side, t)] - (first + (last - first) * t)) > Uneven)
                {
                    cut.Add(Ends(side.A, side.B));
                    break;
                }
        }
        if (cut.Count == 0) return false;

        int[] old = [.. _indices];
        _indices.Clear();
        for (int i = 0; i < old.Length; i += 3)
        {
            int a = old[i];
            int b = old[i + 1];
            int c = old[i + 2];
            // Turned until the sides that are cut come first.
            for (int k = 0; k < 2 && !(IsCut(a, b) && (!IsCut(c, a) || IsCut(b, c))); k++) (a, b, c) = (b, c, a);
            if (!IsCut(a, b)) { _indices.AddRange([a, b, c]); continue; }
            int ab = Half(a, b);
            if (!IsCut(b, c)) { _indices.AddRange([a, ab, c, ab, b, c]); continue; }
            int bc = Half(b, c);
            if (!IsCut(c, a)) { _indices.AddRange([ab, b, bc, a, ab, bc, a, bc, c]); continue; }
            int ca = Half(c, a);
            _indices.AddRange([a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca]);
        }
        return true;

        bool IsCut(int a, int b) => cut.Contains(Ends(a, b));

        int Half(int a, int b)
        {
            if (a > b) (a, b) = (b, a);
            (Vector3 position, Vector3 normal) = At((a, b), 0.5f);
            Vertex one = _vertices[a], other = _vertices[b];
            uint color = one.Color == other.Color
                ? one.Color
                : Color.Lerp(Color.FromRgba(one.Color), Color.FromRgba(other.Color), 0.5f).ToRgba();
            return Index(one with { Position = position, Normal = normal, Color = color });
        }
    }

    (Vector3, Vector3) Ends(int a, int b)
    {
        Vector3 one = _vertices[a].Position, other = _vertices[b].Position;
        return (one.X, one.Y, one.Z).CompareTo((other.X, other.Y, other.Z)) < 0 ? (one, other) : (other, one);
    }

    (Vector3 Position, Vector3 Normal) At((int A, int B) side, float t)
    {
        Vertex a = _vertices[side.A], b = _vertices[side.B];
        if (t == 0) return (a.Position, a.Normal);
        if (t == 1) return (b.Position, b.Normal);
        return (Vector3.Lerp(a.Position, b.Position, t),
            a.Normal == b.Normal ? a.Normal : Vector3.Normalize(Vector3.Lerp(a.Normal, b.Normal, t)));
    }

    static void LookUp(IEnumerable<(Vector3, Vector3)> places, TriangleTree[] near, Dictionary<(Vector3, Vector3), float> known)
    {
        (Vector3 Position, Vector3 Normal)[] open = [.. places.Where(place => !known.ContainsKey(place)).Distinct()];
        float[] light = new float[open.Length];
        Parallel.For(0, open.Length, i => light[i] = LightAt(open[i].Position, open[i].Normal, near));
        for (int i = 0; i < open.Length; i++) known[open[i]] = light[i];
    }

    /// <summary>From 0, closed in, to 1, under the open sky.</summary>
    static float LightAt(Vector3 place, Vector3 normal, TriangleTree[] near)
    {
        Vector3 side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        Vector3 up = Vector3.Cross(side, normal);
        float free = 0;
        foreach (Vector3 direction in Sky)
        {
            float length = Reach;
            foreach (TriangleTree tree in near)
                if (tree.MeetsRay(place + normal * Above, side * direction.X + up * direction.Y + normal * direction.Z,
                    length, out float met, out _))
                {
                    length = met;
                }
            free += length;
        }
        return free / (Reach * Directions);
    }

    /// <summary>Over the half of the sky around z, more of them the higher, as light falls.</summary>
    static Vector3[] SpreadDirections()
    {
        var directions = new Vector3[Directions];
        for (int i = 0; i < Directions; i++)
        {
            float part = (i + 0.5f) / Directions, outwards = MathF.Sqrt(part);
            (float sin, float cos) = MathF.SinCos(i * 2.3999632f);
            directions[i] = new Vector3(cos * outwards, sin * outwards, MathF.Sqrt(1 - part));
        }
        return directions;
    }
}
