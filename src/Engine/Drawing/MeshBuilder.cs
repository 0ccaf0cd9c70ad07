using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Puts coloured solids together into one mesh. Their sides are flat unless asked for otherwise; each solid stands where
/// <see cref="Place"/> says when it is added.
/// </summary>
public sealed class MeshBuilder
{
    readonly List<Vector3> _positions = [], _normals = [];
    readonly List<Vector2> _uvs = [];
    readonly List<uint> _colors = [];
    readonly List<int> _indices = [];
    readonly List<byte> _bones = [];
    bool _bends;

    public Matrix4x4 Place = Matrix4x4.Identity;
    public Color Color = Color.White;
    /// <summary>The bone that carries the next solids.</summary>
    public int Bone;

    public MeshBuilder At(float x, float y, float z, float yaw = 0) => At(Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(0, yaw, 0)) with { M41 = x, M42 = y, M43 = z });
    public MeshBuilder At(in Matrix4x4 place) { Place = place; return this; }
    public MeshBuilder In(Color color) { Color = color; return this; }

    public MeshBuilder On(int bone) { Bone = bone; _bends = true; return this; }

    /// <summary>A flat side by its corners, clockwise as seen from the front.</summary>
    public MeshBuilder Side(params ReadOnlySpan<Vector3> corners)
    {
        int first = _positions.Count;
        foreach (Vector3 corner in corners) _positions.Add(Vector3.Transform(corner, Place));
        Vector3 normal = Vector3.Normalize(Vector3.Cross(_positions[first + 1] - _positions[first], _positions[first + 2] - _positions[first]));
        for (int i = 0; i < corners.Length; i++)
        {
            _normals.Add(normal);
            _uvs.Add(new Vector2(i is 2 or 3 ? 1 : 0, i is 1 or 2 ? 1 : 0));
            _colors.Add(Color.ToRgba());
            _bones.Add((byte)Bone);
            if (i >= 2) _indices.AddRange([first, first + i - 1, first + i]);
        }
        return this;
    }

    /// <summary>A box that stands on its place, narrowed at the top by <paramref name="taper"/>.</summary>
    public MeshBuilder Box(float width, float height, float depth, float taper = 1)
    {
        float x = width / 2, z = depth / 2, tx = x * taper, tz = z * taper;
        Vector3 a = new(-x, 0, -z), b = new(x, 0, -z), c = new(x, 0, z), d = new(-x, 0, z);
        Vector3 ta = new(-tx, height, -tz), tb = new(tx, height, -tz), tc = new(tx, height, tz), td = new(-tx, height, tz);
        return Side(a, ta, tb, b).Side(b, tb, tc, c).Side(c, tc, td, d).Side(d, td, ta, a).Side(ta, td, tc, tb).Side(d, a, b, c);
    }

    /// <summary>A cylinder, cone (one radius 0) or stump that stands on its place.</summary>
    public MeshBuilder Prism(int sides, float bottom, float top, float height, bool smooth = false)
    {
        int first = _positions.Count;
        Span<Vector3> low = new Vector3[sides], high = new Vector3[sides];
        for (int i = 0; i < sides; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / sides);
            low[i] = new Vector3(sin * bottom, 0, cos * bottom);
            high[i] = new Vector3(sin * top, height, cos * top);
        }
        for (int i = 0; i < sides; i++)
        {
            int next = (i + 1) % sides;
            if (top <= 0) Side(low[next], high[i], low[i]);
            else if (bottom <= 0) Side(low[i], high[next], high[i]);
            else Side(low[next], high[next], high[i], low[i]);
        }
        if (smooth) Round(first, new Vector3(0, height / 2, 0), flat: true);
        if (top > 0) Side(high);
        if (bottom > 0) Side(Reversed(low));
        return this;
    }

    static Vector3[] Reversed(ReadOnlySpan<Vector3> points)
    {
        Vector3[] all = points.ToArray();
        Array.Reverse(all);
        return all;
    }

    /// <summary>An ellipsoid around its place; <paramref name="rings"/> from pole to pole.</summary>
    public MeshBuilder Ball(Vector3 radius, int rings = 6, bool smooth = false)
    {
        int first = _positions.Count, around = rings * 2;
        for (int ring = 0; ring < rings; ring++)
            for (int i = 0; i < around; i++)
            {
                Vector3 a = OnBall(ring, i), b = OnBall(ring + 1, i), c = OnBall(ring + 1, i + 1), d = OnBall(ring, i + 1);
                if (ring == 0) Side(c, a, b);
                else if (ring == rings - 1) Side(b, d, a);
                else Side(c, d, a, b);
            }
        if (smooth) Round(first, Vector3.Zero, flat: false);
        return this;

        Vector3 OnBall(int ring, int i)
        {
            (float sin, float cos) = MathF.SinCos(MathF.PI * ring / rings);
            (float x, float z) = MathF.SinCos(MathF.Tau * i / around);
            return new Vector3(x * sin, cos, z * sin) * radius;
        }
    }

    /// <summary>Normals away from a middle in place of flat ones.</summary>
    void Round(int first, Vector3 middle, bool flat)
    {
        Vector3 from = Vector3.Transform(middle, Place), axis = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitY, Place));
        for (int i = first; i < _positions.Count; i++)
        {
            Vector3 away = _positions[i] - from;
            if (flat) away -= axis * Vector3.Dot(away, axis);
            if (away.LengthSquared() > 1e-8f) _normals[i] = Vector3.Normalize(away);
        }
    }

    public Mesh Build(string name = "")
    {
        var mesh = new Mesh
        {
            Name = name,
            Positions = _positions.ToArray(),
            Normals = _normals.ToArray(),
            Uvs = _uvs.ToArray(),
            Colors = _colors.ToArray(),
            Indices = _indices.ToArray(),
        };
        if (_bends)
        {
            mesh.BoneIndices = new byte[_bones.Count * 4];
            mesh.BoneWeights = new Vector4[_bones.Count];
            for (int i = 0; i < _bones.Count; i++)
            {
                mesh.BoneIndices[i * 4] = _bones[i];
                mesh.BoneWeights[i] = Vector4.UnitX;
            }
        }
        mesh.MeasureBounds();
        return mesh;
    }
}
