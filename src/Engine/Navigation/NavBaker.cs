/*
 * Bakes a grid of fields into rectangles and the doors between them. Bake casts a ray down at each
 * field, tests with a capsule whether a body fits there, then runs KeepLargest, Divide and Connect
 * on the same NavMesh, in this order, as each needs what came before. AreaOf carries the state: -1
 * is closed, and 0 is walkable until Divide writes area numbers, which start at 0 as well. Fields
 * lie row by row, index = z * Width + x, and neighbours hang together only where IsLevel allows
 * it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kazro.Engine;

/// <summary>Makes the walkable mesh of the loaded scenes: ground on the layer "Terrain" on which a person can stand.</summary>
public static class NavBaker
{
    public const float HighestStep = 0.4f;
    const float Radius = 0.3f, Height = 1.6f, Clearance = 0.15f;
    /// <summary>Areas end at lines this many fields apart: round ground would fall into long splinters else.</summary>
    const int Tile = 24;

    /// <summary>Looks at every field inside <paramref name="bounds"/> from above.</summary>
    public static NavMesh Bake(Bounds bounds, float fieldSize = 0.4f)
    {
        // Rounded up so that the fields cover the bounds: 10.1 with fields of 0.4 gives 25.25, so
        // 26.
        var mesh = new NavMesh
        {
            Origin = new Vector2(bounds.Min.X, bounds.Min.Z),
            FieldSize = fieldSize,
            Width = Math.Max(1, (int)MathF.Ceiling(bounds.Size.X / fieldSize)),
            Depth = Math.Max(1, (int)MathF.Ceiling(bounds.Size.Z / fieldSize)),
        };
        mesh.AreaOf = new int[mesh.Width * mesh.Depth];
        mesh.Heights = new float[mesh.AreaOf.Length];

        int ground = Layers.Mask("Terrain");
        int obstacles = ~(ground | Layers.Mask("Character0", "Character1", "CharacterSpecial", "Water", "Effect"));
        var body = new SceneObject("Body");
        CapsuleCollider capsule = body.AddComponent<CapsuleCollider>();
        capsule.IsTrigger = true;
        capsule.Radius = Radius;
        capsule.Height = Height;
        capsule.Center = new Vector3(0, Height / 2 + Clearance, 0);
        var near = new List<Collider>();
        for (int i = 0; i < mesh.AreaOf.Length; i++)
        {
            float x = mesh.Origin.X + (i % mesh.Width + 0.5f) * fieldSize;
            float z = mesh.Origin.Y + (i / mesh.Width + 0.5f) * fieldSize;
            mesh.AreaOf[i] = -1;
            // Runs from 1 above the bounds to 1 below them. A normal with y under 0.7 means a
            // slope of more than about 45 degrees.
            if (!Physics.Ray(new Vector3(x, bounds.Max.Y + 1, z), -Vector3.UnitY, bounds.Size.Y + 2, ground, out RayHit hit)
                || hit.Normal.Y < 0.7f)
            {
                continue;
            }
            body.Transform.Position = hit.Point;
            Physics.Touching(capsule, obstacles, near);
            if (near.Exists(static c => !c.IsTrigger)) continue;
            // Rounded to half precision, in steps of 1/64 between 16 and 32; the level tests later
            // see the rounded height.
            mesh.Heights[i] = (float)(Half)hit.Point.Y;
            mesh.AreaOf[i] = 0;
        }
        Objects.DestroyNow(body);
        KeepLargest(mesh);
        Divide(mesh);
        Connect(mesh);
        return mesh;
    }

    /// <summary>Nobody gets into closed houses or onto roofs: only what hangs together with most of the ground stays.</summary>
    static void KeepLargest(NavMesh mesh)
    {
        // 0 means not visited, so regions count from 1. Without a walkable field best stays 0 and
        // the last loop changes nothing.
        var regions = new int[mesh.AreaOf.Length];
        var open = new Stack<int>();
        int count = 0, best = 0, most = 0, width = mesh.Width;
        for (int start = 0; start < regions.Length; start++)
        {
            if (mesh.AreaOf[start] < 0 || regions[start] > 0) continue;
            int size = 0;
            count++;
            Reach(start, start);
            while (open.TryPop(out int at))
            {
                size++;
                // The column tests keep the fill from running over the edge into the neighbouring
                // row.
                if (at % width > 0) Reach(at, at - 1);
                if (at % width < width - 1) Reach(at, at + 1);
                if (at >= width) Reach(at, at - width);
                if (at < regions.Length - width) Reach(at, at + width);
            }
            if (size > most)
            {
                most = size;
                best = count;
            }
        }
        for (int i = 0; i < regions.Length; i++)
            if (regions[i] != best) mesh.AreaOf[i] = -1;

        void Reach(int from, int to)
        {
            if (mesh.AreaOf[to] < 0 || regions[to] > 0 || !IsLevel(mesh, from, to)) return;
            // Marked before it is pushed, so no field is counted twice.
            regions[to] = count;
            open.Push(to);
        }
    }

    /// <summary>Joins walkable fields to rectangles, as large as they go.</summary>
    static void Divide(NavMesh mesh)
    {
        int count = 0, width = mesh.Width;
        var free = new bool[mesh.AreaOf.Length];
        // A copy, because the first area is numbered 0 too, and AreaOf couldn't tell it from
        // fields still to be joined.
        for (int i = 0; i < free.Length; i++) free[i] = mesh.AreaOf[i] == 0;
        for (int start = 0; start < free.Length; start++)
        {
            if (!free[start]) continue;
            int x0 = start % width, z0 = start / width, x1 = x0 + 1, z1 = z0 + 1;
            // Grows along x first, then by whole rows along z. x1 and z1 are exclusive and stop at
            // multiples of Tile: a start at x = 20 ends at 24 at the latest.
            while (x1 < width && x1 % Tile != 0 && free[z0 * width + x1] && IsLevel(mesh, z0 * width + x1 - 1, z0 * width + x1))
                x1++;
            while (z1 < mesh.Depth && z1 % Tile != 0 && RowFits(z1)) z1++;
            for (int z = z0; z < z1; z++)
                for (int x = x0; x < x1; x++) { mesh.AreaOf[z * width + x] = count; free[z * width + x] = false; }
            count++;

            bool RowFits(int z)
            {
                for (int x = x0; x < x1; x++)
                {
                    // Each field must be level with the one before it in z and, within the row, in
                    // x, so no step inside a rectangle is too high.
                    int at = z * width + x;
                    if (!free[at] || !IsLevel(mesh, at - width, at) || x > x0 && !IsLevel(mesh, at - 1, at)) return false;
                }
                return true;
            }
        }
    }

    /// <summary>
    /// Meant for neighbours that are both walkable: Bake leaves height 0 where nobody can stand, so
    /// callers check AreaOf or free as well.
    /// </summary>
    static bool IsLevel(NavMesh mesh, int a, int b) => MathF.Abs(mesh.Heights[a] - mesh.Heights[b]) <= HighestStep;

    /// <summary>Finds the areas' rectangles and the doors between them from the fields.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal static void Connect(NavMesh mesh)
    {
        // Max throws on an empty array, hence the test. With -1 everywhere count is 0, and the
        // mesh gets no areas or doors.
        int count = mesh.AreaOf.Length == 0 ? 0 : mesh.AreaOf.Max() + 1, width = mesh.Width;
        var corners = new (int X0, int Z0, int X1, int Z1)[count];
        Array.Fill(corners, (int.MaxValue, int.MaxValue, 0, 0));
        for (int i = 0; i < mesh.AreaOf.Length; i++)
        {
            if (mesh.AreaOf[i] < 0) continue;
            ref (int X0, int Z0, int X1, int Z1) c = ref corners[mesh.AreaOf[i]];
            // The box around the fields of one number is the area itself only because Divide makes
            // full rectangles.
            c = (Math.Min(c.X0, i % width), Math.Min(c.Z0, i / width), Math.Max(c.X1, i % width + 1),
                Math.Max(c.Z1, i / width + 1));
        }
        var doors = new List<NavMesh.Door>();
        mesh.Areas = new NavMesh.Area[count];
        for (int i = 0; i < count; i++)
        {
            (int x0, int z0, int x1, int z1) = corners[i];
            // An area's doors follow each other in the list, so a first index and a count are
            // enough to find them.
            int first = doors.Count;
            // Seen from inside, left and right swap with the side.
            if (z1 < mesh.Depth)
                AddDoors(mesh, doors, x0, x1, x => ((z1 - 1) * width + x, z1 * width + x), x => Corner(mesh, x, z1), false);
            // Looking out to lower z or higher x, the left end has the higher coordinate; swapping
            // puts the left corner first on all four sides.
            if (z0 > 0)
                AddDoors(mesh, doors, x0, x1, x => (z0 * width + x, (z0 - 1) * width + x), x => Corner(mesh, x, z0), true);
            if (x1 < width)
                AddDoors(mesh, doors, z0, z1, z => (z * width + x1 - 1, z * width + x1), z => Corner(mesh, x1, z), true);
            if (x0 > 0) AddDoors(mesh, doors, z0, z1, z => (z * width + x0, z * width + x0 - 1), z => Corner(mesh, x0, z), false);
            mesh.Areas[i] = new NavMesh.Area(x0, z0, x1, z1, first, doors.Count - first);
        }
        mesh.Doors = doors.ToArray();
    }

    static Vector2 Corner(NavMesh mesh, int x, int z) => mesh.Origin + new Vector2(x, z) * mesh.FieldSize;

    /// <summary>One door for each run of border fields that lead into the same area.</summary>
    static void AddDoors(NavMesh mesh, List<NavMesh.Door> doors, int from, int to,
        Func<int, (int Mine, int Theirs)> fields, Func<int,
        Vector2> corner, bool swapped)
    {
        int start = from, current = -1;
        // Goes one past the end, where next is -1, to close the last run. Neighbours 2, 2, 5, -1
        // from i = 4 give a door to 2 between corners 4 and 6, and one to 5 between 6 and 7.
        for (int i = from; i <= to; i++)
        {
            int next = -1;
            if (i < to)
            {
                (int mine, int theirs) = fields(i);
                if (mesh.AreaOf[theirs] >= 0 && IsLevel(mesh, mine, theirs)) next = mesh.AreaOf[theirs];
            }
            if (next == current) continue;
            if (current >= 0)
            {
                doors.Add(swapped
                    ? new NavMesh.Door(current, corner(i), corner(start))
                    : new NavMesh.Door(current, corner(start), corner(i)));
            }
            current = next;
            start = i;
        }
    }
}
