using System.Globalization;
using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>A flat closed line, as for blades, signs and eyes: points, joined smoothly but where one ends in "!".</summary>
static class Outline
{
    /// <param name="steps">Points between two given ones; 1 joins them straight.</param>
    public static List<Vector2>? Read(string text, int steps)
    {
        var given = new List<(Vector2 Place, bool IsCorner)>();
        foreach (string part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] pair = part.TrimEnd('!').Split(',');
            if (pair.Length != 2 || !float.TryParse(pair[0], CultureInfo.InvariantCulture, out float x)
                || !float.TryParse(pair[1], CultureInfo.InvariantCulture, out float y))
            {
                return null;
            }
            given.Add((new Vector2(x, y), part.EndsWith('!')));
        }
        if (given.Count < 3) return null;
        var points = new List<Vector2>();
        for (int i = 0; i < given.Count; i++)
        {
            (Vector2 b, bool bCorner) = given[i];
            (Vector2 c, bool cCorner) = given[(i + 1) % given.Count];
            Vector2 a = bCorner ? b : given[(i + given.Count - 1) % given.Count].Place;
            Vector2 d = cCorner ? c : given[(i + 2) % given.Count].Place;
            for (int step = 0; step < steps; step++) points.Add(Between(a, b, c, d, (float)step / steps));
        }
        // Seen from z = +1 the triangles must go clockwise, with x to the left.
        float area = 0;
        for (int i = 0; i < points.Count; i++) area += Cross(points[i], points[(i + 1) % points.Count]);
        if (area < 0) points.Reverse();
        return points;
    }

    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        b + (c - a) * (t / 2) + (a * 2 - b * 5 + c * 4 - d) * (t * t / 2) + (b * 3 - a - c * 3 + d) * (t * t * t / 2);

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>The outline itself where it has no dent, else its triangles.</summary>
    public static IEnumerable<List<Vector2>> ConvexParts(List<Vector2> points)
    {
        Vector2 Side(int i) => points[(i + 1) % points.Count] - points[i % points.Count];
        return Enumerable.Range(0, points.Count).All(i => Cross(Side(i), Side(i + 1)) > -1e-6f) ? [points]
            : Triangles(points).Select(t => new List<Vector2> { points[t.A], points[t.B], points[t.C] });
    }

    /// <summary>Cuts an outline into triangles that face +z, by taking off one ear after the other.</summary>
    public static List<(int A, int B, int C)> Triangles(List<Vector2> points)
    {
        var triangles = new List<(int, int, int)>();
        List<int> left = [.. Enumerable.Range(0, points.Count)];
        while (left.Count > 3)
        {
            int best = -1;
            float bestShape = float.MinValue;
            for (int i = 0; i < left.Count; i++)
            {
                Vector2 a = points[left[(i + left.Count - 1) % left.Count]];
                Vector2 b = points[left[i]];
                Vector2 c = points[left[(i + 1) % left.Count]];
                float area = Cross(b - a, c - a);
                if (area <= 0 || left.Exists(other => IsInside(points[other], a, b, c))) continue;
                // The roundest ear first: slivers shade badly.
                float shape = area / ((b - a).LengthSquared() + (c - b).LengthSquared() + (a - c).LengthSquared());
                if (shape > bestShape)
                {
                    best = i;
                    bestShape = shape;
                }
            }
            if (best < 0) best = 0;
            triangles.Add((left[(best + left.Count - 1) % left.Count], left[best], left[(best + 1) % left.Count]));
            left.RemoveAt(best);
        }
        triangles.Add((left[0], left[1], left[2]));
        return triangles;
    }

    static bool IsInside(Vector2 p, Vector2 a, Vector2 b, Vector2 c) =>
        p != a && p != b && p != c && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}
