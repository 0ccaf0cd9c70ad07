/*
 * Turns placed surfaces into one indexed triangle list, in which corners with equal values share a
 * vertex. Add works out a normal and a colour for each corner of a face and passes them to Index,
 * which extends the vertex list and its lookup together. DropUnseen and Slices then work on the
 * triangles gathered so far, so they belong after the Add calls that they should affect. Build
 * copies the lists into a Mesh and, for a rig, moves each vertex by the bones that hold it.
 */
using System.Numerics;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Gathers shapes into one mesh: shades them, and keeps a vertex only once.</summary>
sealed partial class ShapeMesh
{
    /// <summary>
    /// Two corners become one vertex only if all of these values are equal. A differing normal or
    /// colour thus keeps an edge hard, and another field here would split more vertices.
    /// </summary>
    readonly record struct Vertex(Vector3 Position, Vector3 Normal, uint Color, Hold Hold, Vector2 Stand = default);

    readonly List<Vertex> _vertices = [];
    /// <summary>
    /// Holds the index in _vertices for each vertex, so the two must grow together, as they do in
    /// Index.
    /// </summary>
    readonly Dictionary<Vertex, int> _known = [];
    readonly List<int> _indices = [];

    public int TriangleCount => _indices.Count / 3;

    /// <summary>How a shape is finished.</summary>
    public sealed class Finish
    {
        /// <summary>Faces that meet at less than this many degrees are shaded as one round side.</summary>
        public float Crease;
        /// <summary>The colour at its upper end, where it changes on the way.</summary>
        public uint? Upper;
        public Skin? Skin;
        public string? Id;
        /// <summary>Normals point away from here, for soft and steady shading of faces and hair.</summary>
        public Vector3? Round;
        /// <summary>Where the tree or post stands that it is a part of and gives way with; 0 for none.</summary>
        public Vector2 Stand;
    }

    /// <summary>
    /// The surface needs at least one point, since Min and Max throw on none.
    /// </summary>
    public void Add(Surface surface, in Matrix4x4 place, Finish finish)
    {
        Vector3[] points = new Vector3[surface.Points.Count];
        for (int i = 0; i < points.Length; i++) points[i] = Vector3.Transform(surface.Points[i], place);
        // A negative determinant means that the place mirrors the shape. That turns faces inside
        // out, so both the normals and the order of the corners are reversed for it.
        bool isTurned = place.GetDeterminant() < 0;
        (float low, float high) = (points.Min(static p => p.Y), points.Max(static p => p.Y));

        Vector3[] faceNormals = new Vector3[surface.Faces.Count];
        var around = new List<int>[points.Length];
        for (int f = 0; f < faceNormals.Length; f++)
        {
            Face face = surface.Faces[f];
            Vector3 a = points[face.A], b = points[face.B], c = points[face.C], normal = Vector3.Cross(b - a, c - a);
            // A negative D marks a triangle. The normal is left at its full length, twice the area
            // of the face, so that large faces count for more when normals are summed at a corner.
            if (face.D >= 0) normal += Vector3.Cross(c - a, points[face.D] - a);
            faceNormals[f] = isTurned ? -normal : normal;
            foreach (int corner in (ReadOnlySpan<int>)[face.A, face.B, face.C, face.D])
                if (corner >= 0) (around[corner] ??= []).Add(f);
        }
        // Compared with the dot product of two unit normals: a crease of 60 degrees gives 0.5, and
        // faces whose dot product is at least that are smoothed together.
        float crease = MathF.Cos(finish.Crease * MathF.PI / 180);
        for (int f = 0; f < faceNormals.Length; f++)
        {
            // A face without area has no direction, and normalizing its normal would give NaN.
            if (faceNormals[f].LengthSquared() < 1e-16f) continue;
            Face face = surface.Faces[f];
            int a = Put(face.A), b = Put(face.B), c = Put(face.C);
            Triangle(a, b, c);
            // The second half uses the same diagonal from A to C as the normal above.
            if (face.D >= 0) Triangle(a, c, Put(face.D));

            int Put(int corner)
            {
                Vector3 point = points[corner], own = Vector3.Normalize(faceNormals[f]), normal = default;
                if (finish.Round is { } middle) normal = point - middle;
                else
                    foreach (int other in around[corner])
                        if (faceNormals[other].LengthSquared() > 1e-16f
                            && Vector3.Dot(Vector3.Normalize(faceNormals[other]), own) >= crease - 1e-4f)
                        {
                            normal += faceNormals[other];
                        }
                uint color = surface.Tints.GetValueOrDefault(corner, face.Color);
                // The ends are measured on the placed points, so the colour changes along the
                // world's height even on a tilted shape. From 1 to 3, a point at 1.5 gets a
                // quarter of the upper colour. A flat shape keeps its own colour, as there is no
                // height to divide by.
                if (finish.Upper is { } upper && high > low)
                    color = Color.Lerp(Color.FromRgba(color), Color.FromRgba(upper), (point.Y - low) / (high - low)).ToRgba();
                // Normals around a corner can cancel out, and a point can lie on the middle of
                // Round; the face's own normal then stands in.
                return Index(new Vertex(point, Vector3.Normalize(normal == default ? own : normal), color,
                    finish.Skin?.At(point) ?? Hold.Nothing, finish.Stand));
            }
        }

        void Triangle(int a, int b, int c)
        {
            // Index may have merged corners that lie on each other, which leaves no triangle to
            // draw.
            if (a == b || b == c || a == c) return;
            _indices.AddRange(isTurned ? [a, c, b] : [a, b, c]);
            if (finish.Id is null) return;
            if (!_canvases.TryGetValue(finish.Id, out var canvas)) _canvases[finish.Id] = canvas = [];
            // Keeps the vertices instead of their indices, so DropUnseen, which rewrites only
            // _indices, leaves canvases as they are.
            canvas.Add([_vertices[a], _vertices[b], _vertices[c]]);
        }
    }

    int Index(in Vertex vertex)
    {
        if (_known.TryGetValue(vertex, out int known)) return known;
        _vertices.Add(vertex);
        return _known[vertex] = _vertices.Count - 1;
    }

    /// <summary>Takes away what nobody sees of a floor: what looks straight down, and upright edges of thin slabs.</summary>
    public void DropUnseen()
    {
        const float Thin = 0.025f;
        int kept = 0;
        for (int i = 0; i < _indices.Count; i += 3)
        {
            Vertex a = _vertices[_indices[i]], b = _vertices[_indices[i + 1]], c = _vertices[_indices[i + 2]];
            float up = (a.Normal.Y + b.Normal.Y + c.Normal.Y) / 3;
            float height = Math.Max(a.Position.Y, Math.Max(b.Position.Y, c.Position.Y))
                - Math.Min(a.Position.Y, Math.Min(b.Position.Y, c.Position.Y));
            // Faces that look down go whatever their height; upright ones go only if low. A slab
            // 0.02 high loses its sides, one of 0.03 keeps them.
            if (up < -0.98f || height < Thin && MathF.Abs(up) < 0.1f) continue;
            // Moves kept triangles forward in the same list. kept never passes i, so nothing
            // unread is overwritten. The vertices stay, even those that no triangle uses any more.
            for (int k = 0; k < 3; k++) _indices[kept++] = _indices[i + k];
        }
        _indices.RemoveRange(kept, _indices.Count - kept);
    }

    /// <summary>Cuts it like a cake around the middle of its world, so that what nobody looks at needn't be drawn.</summary>
    public ShapeMesh[] Slices(int count)
    {
        var slices = new ShapeMesh[count];
        for (int i = 0; i < count; i++) slices[i] = new ShapeMesh();
        for (int i = 0; i < _indices.Count; i += 3)
        {
            // The sum serves as well as the mean, because only its direction counts.
            Vector3 middle = _vertices[_indices[i]].Position + _vertices[_indices[i + 1]].Position
                + _vertices[_indices[i + 2]].Position;
            float turn = MathF.Atan2(middle.X, middle.Z) / MathF.Tau;
            // turn lies between -0.5 and 0.5; adding 1 keeps it positive, so that the cast rounds
            // down. With four slices, -0.25 gives 3 and 0.25 gives 5, which wraps to 1.
            ShapeMesh slice = slices[(int)((turn + 1) * count) % count];
            // Each slice indexes its vertices anew, so those on a cut are in both neighbours and
            // unused ones are left behind. Canvases don't go along.
            for (int k = 0; k < 3; k++) slice._indices.Add(slice.Index(_vertices[_indices[i + k]]));
        }
        return slices;
    }

    /// <summary>The finished mesh; for a figure in its own proportions and with the rest poses of its bones.</summary>
    public Mesh Build(Rig? rig = null, Proportions? proportions = null)
    {
        int count = _vertices.Count;
        // Uvs carry the place where a vertex stands, and remain null if no vertex has one.
        var mesh = new Mesh
        {
            Positions = new Vector3[count],
            Normals = new Vector3[count],
            Colors = new uint[count],
            Indices = [.. _indices],
            Uvs = _vertices.Exists(static vertex => vertex.Stand != default) ? [.. _vertices.Select(static v => v.Stand)] : null,
        };
        for (int i = 0; i < count; i++)
        {
            Vertex vertex = _vertices[i];
            mesh.Positions[i] = vertex.Position;
            mesh.Normals[i] = vertex.Normal;
            mesh.Colors[i] = vertex.Color;
            // Without a rig the vertex is finished here and the bone arrays stay null. With one,
            // proportions must be given too.
            if (rig is null) continue;
            mesh.BoneIndices ??= new byte[count * 4];
            mesh.BoneWeights ??= new Vector4[count];
            Vector3 position = default, normal = default;
            for (int k = 0; k < 4; k++)
            {
                mesh.BoneIndices[i * 4 + k] = (byte)vertex.Hold[k];
                // Blends where each of the four bones would take the vertex. This needs weights
                // that add up to 1, as Skin.At makes them.
                position += proportions!.Move(vertex.Position, vertex.Hold[k]) * vertex.Hold.Weights[k];
                normal += proportions.Turn(vertex.Normal, vertex.Hold[k]) * vertex.Hold.Weights[k];
            }
            mesh.Positions[i] = position;
            mesh.Normals[i] = Vector3.Normalize(normal);
            mesh.BoneWeights[i] = vertex.Hold.Weights;
        }
        if (rig is not null) mesh.RestPoses = [.. rig.Bones.Select((_, i) => Matrix4x4.CreateTranslation(-proportions!.Of(i)))];
        // Comes last because the bones may have moved the positions.
        mesh.MeasureBounds();
        return mesh;
    }
}
