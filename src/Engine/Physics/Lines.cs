using System.Numerics;

namespace Kazro.Engine;

/// <summary>Distances of lines with two ends.</summary>
static class Lines
{
    public static Vector3 Closest(Vector3 a, Vector3 b, Vector3 point)
    {
        Vector3 ab = b - a;
        float length = Exact.LengthSquared(ab);
        return length == 0 ? a : a + ab * Math.Clamp(Exact.Dot(point - a, ab) / length, 0, 1);
    }

    /// <summary>Squared distance of two lines.</summary>
    public static float DistanceSquared(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Vector3 ab = b - a, cd = d - c, ac = a - c;
        float aa = Exact.LengthSquared(ab), cc = Exact.LengthSquared(cd), across = Exact.Dot(ab, cd);
        float determinant = aa * cc - across * across;
        float s = determinant > 1e-9f ? Math.Clamp((across * Exact.Dot(cd, ac) - cc * Exact.Dot(ab, ac)) / determinant, 0, 1) : 0;
        Vector3 onFirst = a + ab * s, onSecond = Closest(c, d, onFirst);
        onFirst = Closest(a, b, onSecond);
        return Exact.LengthSquared(onFirst - Closest(c, d, onFirst));
    }

    /// <summary>
    /// The point of a line that is nearest to a solid without hollows, given that solid's nearest point to any other. The
    /// distance falls and rises once along the line, so thirds are cut off until nothing is left.
    /// </summary>
    public static Vector3 NearestTo<T>(Vector3 a, Vector3 b, in T solid, NearestPoint<T> closest) where T : struct
    {
        if (a == b) return a;
        float low = 0, high = 1;
        Vector3 ab = b - a;
        for (int i = 0; i < 20; i++)
        {
            float third = (high - low) / 3;
            Vector3 p = a + ab * (low + third), q = a + ab * (high - third);
            if (Exact.LengthSquared(p - closest(solid, p)) <= Exact.LengthSquared(q - closest(solid, q))) high -= third;
            else low += third;
        }
        return a + ab * ((low + high) / 2);
    }

    public delegate Vector3 NearestPoint<T>(in T solid, Vector3 point) where T : struct;

    public static readonly NearestPoint<OrientedBox> ToBox = static (in OrientedBox box, Vector3 p) => box.Closest(p);
    public static readonly NearestPoint<Triangle> ToTriangle = static (in Triangle t, Vector3 p) => t.Closest(p);
}
