/*
 * Finds the point of a triangle nearest to another, and where a ray crosses it. Normal follows the
 * order of the corners, while MeetsRay takes either side.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>A triangle in the world.</summary>
readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C)
{
    public Vector3 Normal => Exact.Normalize(Exact.Cross(B - A, C - A));

    public Vector3 Closest(Vector3 p)
    {
        // Corners and edges are ruled out in turn before the face is considered. For A (0,0,0), B
        // (2,0,0), C (0,2,0) and p (1,-1,0), d1 is 2, d3 is -2 and vc is -8, so the answer lies
        // halfway along AB, at (1,0,0).
        Vector3 ab = B - A, ac = C - A, ap = p - A;
        float d1 = Exact.Dot(ab, ap), d2 = Exact.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return A;
        Vector3 bp = p - B;
        float d3 = Exact.Dot(ab, bp), d4 = Exact.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return B;
        float vc = d1 * d4 - d3 * d2;
        if (vc <= 0 && d1 >= 0 && d3 <= 0) return A + ab * (d1 / (d1 - d3));
        Vector3 cp = p - C;
        float d5 = Exact.Dot(ab, cp), d6 = Exact.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return C;
        float vb = d5 * d2 - d1 * d6;
        if (vb <= 0 && d2 >= 0 && d6 <= 0) return A + ac * (d2 / (d2 - d6));
        float va = d3 * d6 - d5 * d4;
        if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return B + (C - B) * ((d4 - d3) / (d4 - d3 + (d5 - d6)));
        float sum = va + vb + vc;
        return sum == 0 ? A : A + ab * (vb / sum) + ac * (vc / sum);
    }

    /// <summary>Meets both sides.</summary>
    public bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        distance = 0;
        Vector3 ab = B - A, ac = C - A, p = Exact.Cross(direction, ac);
        float det = Exact.Dot(ab, p);
        // The ray runs along the triangle's plane, or the triangle has no area.
        if (MathF.Abs(det) < 1e-12f) return false;
        Vector3 t = origin - A;
        // u and v are the weights of B and C; inside, neither is negative and their sum is at most
        // 1.
        float u = Exact.Dot(t, p) / det;
        if (u is < 0 or > 1) return false;
        Vector3 q = Exact.Cross(t, ab);
        float v = Exact.Dot(direction, q) / det;
        if (v < 0 || u + v > 1) return false;
        distance = Exact.Dot(ac, q) / det;
        return distance >= 0 && distance <= length;
    }
}
