/*
 * Collects corners, normals, texture coordinates and triangles side by side, then copies them into
 * a mesh. Box is six calls of Side, and both return the builder so that calls can be chained.
 * Build doesn't empty the lists, so a later Build holds the earlier sides too.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Puts flat sides and boxes together into one mesh.</summary>
public sealed class MeshBuilder
{
    readonly List<Vector3> _positions = [], _normals = [];
    readonly List<Vector2> _uvs = [];
    readonly List<int> _indices = [];

    /// <summary>A flat side by its corners, clockwise as seen from the front.</summary>
    public MeshBuilder Side(params ReadOnlySpan<Vector3> corners)
    {
        int first = _positions.Count;
        _positions.AddRange(corners);
        // The first three corners set the normal for all, so a side must be flat and those three
        // not in one line.
        Vector3 normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        for (int i = 0; i < corners.Length; i++)
        {
            _normals.Add(normal);
            _uvs.Add(new Vector2(i is 2 or 3 ? 1 : 0, i is 1 or 2 ? 1 : 0));
            // A fan around the first corner, right for convex sides: four corners give 0 1 2 and 0
            // 2 3.
            if (i >= 2) _indices.AddRange([first, first + i - 1, first + i]);
        }
        return this;
    }

    /// <summary>A box that stands on the origin.</summary>
    public MeshBuilder Box(float width, float height, float depth)
    {
        float x = width / 2, z = depth / 2;
        Vector3 a = new(-x, 0, -z), b = new(x, 0, -z), c = new(x, 0, z), d = new(-x, 0, z), up = new(0, height, 0);
        // Sides share no vertices, which keeps the edges hard: 24 vertices and 36 indices a box.
        return Side(a, a + up, b + up, b).Side(b, b + up, c + up, c).Side(c, c + up, d + up, d).Side(d, d + up, a + up, a)
            .Side(a + up, d + up, c + up, b + up).Side(d, a, b, c);
    }

    public Mesh Build(string name = "")
    {
        var mesh = new Mesh
        {
            Name = name,
            Positions = _positions.ToArray(),
            Normals = _normals.ToArray(),
            Uvs = _uvs.ToArray(),
            Indices = _indices.ToArray(),
        };
        mesh.MeasureBounds();
        return mesh;
    }
}
