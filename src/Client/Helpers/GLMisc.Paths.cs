namespace Kazro.Client.Helpers;

// The ground, ways on it, and what lies within reach. Battles ask as well: everything is reckoned the same on every machine.
public static partial class GLMisc
{
    const float HighAbove = 500, DeepBelow = 1000;
    const float SamePlace = 0.00001f;
    const float Radian = 0.017453292f;

    /// <summary>The height of the ground in a square: in its middle, or else at a corner; 0 where there is none.</summary>
    public static float GetSquareTerrainHeight(float x, float z, float xLength, float zLength)
    {
        float a = xLength / 2, b = zLength / 2;
        foreach (Vector2 place in (ReadOnlySpan<Vector2>)[new(x, z), new(x + a, z + b), new(x + a, z - b),
            new(x - a, z + b), new(x - a, z - b)])
        {
            if (Physics.Ray(new Vector3(place.X, HighAbove, place.Y), -Vector3.UnitY, DeepBelow, _terrainMask, out RayHit hit))
                return hit.Point.Y;
        }
        return 0;
    }

    /// <summary>Keeps a place within a rectangle on the ground: least x and z, most x and z.</summary>
    public static Vector3 CheckWithXOZBound(Vector4 bound, Vector3 pos) =>
        pos with
        {
            X = pos.X < bound.X ? bound.X : MathF.Min(pos.X, bound.Z),
            Z = pos.Z < bound.Y ? bound.Y : MathF.Min(pos.Z, bound.W),
        };

    /// <summary>About where two things touch.</summary>
    public static Vector3 FindApproximateCollisionPoint(Collider l, Collider r) =>
        (l.WorldBounds.Closest(r.WorldBounds.Center) + r.WorldBounds.Closest(l.WorldBounds.Center)) * 0.5f;

    public static bool CheckTwoCollisionIntersection(Collider? col1, Collider? col2) =>
        col1 != null && col2 != null && col1!.WorldBounds.Intersects(col2!.WorldBounds);

    /// <summary>The nearest place to walk on; each further try looks twice as far.</summary>
    public static bool CheckNavValidPoint(Vector3 point, float distance, int maxTry, out Vector3 neareast)
    {
        neareast = Vector3.Zero;
        for (int tries = Math.Max(1, maxTry); tries > 0; tries--, distance *= 2)
            if (NavMesh.Current.OrNull()?.FindNearest(point, distance, out neareast) == true) return true;
        neareast = Vector3.Zero;
        return false;
    }

    /// <summary>The corners of the way to a place; none when there is no way or nothing to walk.</summary>
    /// <param name="cb">Told the corners and whether the way begins beside the walkable ground, so that its first corner leads
    /// onto it.</param>
    public static List<Vector3>? FindNavCorner(Vector3 src, Vector3 dest, Action<List<Vector3>, bool>? cb)
    {
        var corners = new List<Vector3>();
        if (!FindNavCorner(src, dest, corners, out bool isBeside)) return null;
        cb?.Invoke(corners, isBeside);
        return corners;
    }

    /// <summary>The same into a list of the caller's.</summary>
    public static bool FindNavCorner(Vector3 src, Vector3 dest, List<Vector3> corners, out bool isBeside)
    {
        corners.Clear();
        isBeside = false;
        if (Exact.Distance(src, dest) <= SamePlace || NavMesh.Current.OrNull() is not { } mesh) return false;
        isBeside = !mesh.FindPath(src, dest, corners);
        if (isBeside && !(CheckNavValidPoint(src, 1, 3, out Vector3 start) && mesh.FindPath(start, dest, corners))) return false;
        if (corners.Count < 2) return false;
        if (!isBeside) corners.RemoveAt(0);
        for (int i = 0; i < corners.Count; i++)
            if (GetTerrainHeight(corners[i], out float height)) corners[i] = corners[i] with { Y = height };
        return true;
    }

    /// <summary>A place near another that can be reached from here.</summary>
    public static Vector3 FindNavValidPoint(Vector3 src, Vector3 dest, float distance)
    {
        if (NavMesh.Current.OrNull() is not { } mesh) return dest;
        if (mesh.FindNearest(dest, distance, out Vector3 near)) return near;
        if (mesh.IsBlocked(src, dest, out Vector3 stop)) return stop;
        return dest;
    }

    /// <summary>Whether a point lies in a fan on the ground, its rim not included.</summary>
    /// <param name="in_fanAngle">The whole opening in degrees, half of it on each side of the axis.</param>
    public static bool TestPointFanIntersection(Vector3 in_fanCenter, Vector3 in_fanAxis, float in_fanRadius,
        float in_fanAngle, Vector3 in_pointPos)
    {
        Vector3 way = in_pointPos - in_fanCenter;
        way.Y = 0;
        if (Exact.Length(way) >= in_fanRadius) return false;
        float cosine = Exact.Dot(Exact.Normalize(way), Exact.Normalize(in_fanAxis with { Y = 0 }));
        return Exact.Acos(Math.Clamp(cosine, -1, 1)) <= in_fanAngle * Radian / 2;
    }

    /// <summary>
    /// Where a camera shows a point, in pixels. A point behind it is brought in front of it on its side, for pointers at the
    /// screen's edge.
    /// </summary>
    public static Vector3 GetScreenPositionFromWorldPosition(Camera? in_cam, Vector3 in_worldPos)
    {
        if (in_cam == null) return Vector3.Zero;
        Vector3 ahead = in_cam!.Transform.Forward;
        float depth = Vector3.Dot(ahead, in_worldPos - in_cam.Transform.Position);
        return in_cam.WorldToScreen(depth <= 0 ? in_worldPos - 1.01f * depth * ahead : in_worldPos);
    }
}
