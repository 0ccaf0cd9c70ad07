using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>Smooth lines through given points.</summary>
static class Spline
{
    /// <summary>The point between the i-th and the next.</summary>
    public static Vector3 At(IReadOnlyList<Vector3> points, int i, float t)
    {
        Vector3 b = points[i], c = points[Math.Min(i + 1, points.Count - 1)];
        Vector3 a = i > 0 ? points[i - 1] : b * 2 - c, d = i + 2 < points.Count ? points[i + 2] : c * 2 - b;
        return b + (c - a) * (t / 2) + (a * 2 - b * 5 + c * 4 - d) * (t * t / 2) + (b * 3 - a - c * 3 + d) * (t * t * t / 2);
    }
}
