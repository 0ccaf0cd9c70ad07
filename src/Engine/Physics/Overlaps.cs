/*
 * Picks the exact test for two colliders by their kinds, turning the pair round where needed so
 * that each mixed test is written once. Round shapes compare the distance from their line with the
 * radius, and boxes use OrientedBox.Overlaps. For a mesh, the triangles near the other shape are
 * first gathered from its tree.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Whether two shapes touch.</summary>
static class Overlaps
{
    static readonly List<Triangle> Triangles = [];

    /// <summary>
    /// Touching counts. Pairs without a case of their own, such as two meshes, never touch.
    /// </summary>
    public static bool Test(Collider a, Collider b) => (a, b) switch
    {
        (RoundCollider x, RoundCollider y) => Test(x, y),
        (RoundCollider x, BoxCollider y) => Test(x, y.Box),
        (BoxCollider x, RoundCollider y) => Test(y, x.Box),
        (BoxCollider x, BoxCollider y) => x.Box.Overlaps(y.Box),
        (RoundCollider x, MeshCollider y) => Test(x, y),
        (MeshCollider x, RoundCollider y) => Test(y, x),
        (BoxCollider x, MeshCollider y) => Test(x, y),
        (MeshCollider x, BoxCollider y) => Test(y, x),
        _ => false,
    };

    static bool Test(RoundCollider x, RoundCollider y)
    {
        (Vector3 a, Vector3 b, float r) = x.Line;
        (Vector3 c, Vector3 d, float s) = y.Line;
        return Lines.DistanceSquared(a, b, c, d) <= (r + s) * (r + s);
    }

    static bool Test(RoundCollider x, in OrientedBox box)
    {
        (Vector3 a, Vector3 b, float r) = x.Line;
        Vector3 near = Lines.NearestTo(a, b, box, Lines.ToBox);
        return Exact.LengthSquared(near - box.Closest(near)) <= r * r;
    }

    static bool Test(RoundCollider x, MeshCollider mesh)
    {
        (Vector3 a, Vector3 b, float r) = x.Line;
        // Both mesh tests share this list, so it is emptied before each use.
        Triangles.Clear();
        mesh.Tree.Collect(x.WorldBounds, Triangles);
        // Only the surface counts: a ball wholly within a closed mesh, clear of its triangles,
        // doesn't touch it.
        foreach (Triangle t in Triangles)
        {
            Vector3 near = Lines.NearestTo(a, b, t, Lines.ToTriangle);
            if (Exact.LengthSquared(near - t.Closest(near)) <= r * r) return true;
        }
        return false;
    }

    static bool Test(BoxCollider x, MeshCollider mesh)
    {
        OrientedBox box = x.Box;
        Triangles.Clear();
        mesh.Tree.Collect(x.WorldBounds, Triangles);
        foreach (Triangle t in Triangles) if (box.Overlaps(t)) return true;
        return false;
    }
}
