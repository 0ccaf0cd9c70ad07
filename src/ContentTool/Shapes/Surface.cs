using System.Numerics;

namespace Kazro.ContentTool;

/// <summary>A face by its corners, clockwise as seen from outside; <paramref name="D"/> is -1 for a triangle.</summary>
readonly record struct Face(int A, int B, int C, int D, uint Color);

/// <summary>One piece of a mesh, before it is shaded and hung on bones.</summary>
sealed class Surface
{
    public readonly List<Vector3> Points = [];
    public readonly List<Face> Faces = [];
    /// <summary>Points with a colour of their own, whatever their faces have.</summary>
    public readonly Dictionary<int, uint> Tints = [];

    public int Add(Vector3 point, uint? tint = null)
    {
        if (tint is not null) Tints[Points.Count] = tint.Value;
        Points.Add(point);
        return Points.Count - 1;
    }

    public void Triangle(int a, int b, int c, uint color) => Faces.Add(new Face(a, b, c, -1, color));
    public void Quad(int a, int b, int c, int d, uint color) => Faces.Add(new Face(a, b, c, d, color));

    /// <summary>A ring of points closed by a fan around their middle.</summary>
    public void Fan(ReadOnlySpan<int> ring, uint color)
    {
        Vector3 middle = default;
        foreach (int i in ring) middle += Points[i];
        int center = Add(middle / ring.Length);
        for (int i = 0; i < ring.Length; i++) Triangle(center, ring[i], ring[(i + 1) % ring.Length], color);
    }
}
