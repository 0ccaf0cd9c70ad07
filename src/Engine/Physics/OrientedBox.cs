/*
 * Answers nearest-point, ray and overlap questions for a box that may be turned. Points and rays
 * are first brought into the box's own axes by ToLocal, where the box simply reaches from -Half to
 * Half. The two Overlaps instead look for an axis on which the shadows of both shapes lie apart:
 * Parts judges one axis, and Reach gives half the box's shadow on it.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>A turned box in the world: its middle, three unit axes and half its size along each.</summary>
readonly struct OrientedBox
{
    public readonly Vector3 Center, X, Y, Z, Half;

    public OrientedBox(in Matrix4x4 world, Vector3 center, Vector3 size)
    {
        Center = Exact.Transform(center, world);
        X = new Vector3(world.M11, world.M12, world.M13);
        Y = new Vector3(world.M21, world.M22, world.M23);
        Z = new Vector3(world.M31, world.M32, world.M33);
        // A row's length is the object's scale along that axis, so this must come before the rows
        // are made unit long: scale 2 and size 3 give a half of 3.
        Half = new Vector3(Exact.Length(X) * size.X, Exact.Length(Y) * size.Y, Exact.Length(Z) * size.Z) / 2;
        // A negative size or a mirrored one would put -Half above Half and upset the clamp in
        // Closest.
        Half = Vector3.Abs(Half);
        X = Exact.Normalize(X);
        Y = Exact.Normalize(Y);
        Z = Exact.Normalize(Z);
    }

    Vector3 ToLocal(Vector3 v) => new(Exact.Dot(v, X), Exact.Dot(v, Y), Exact.Dot(v, Z));

    /// <summary>The nearest point of the solid box: the point itself when it is inside.</summary>
    public Vector3 Closest(Vector3 point)
    {
        Vector3 p = Vector3.Clamp(ToLocal(point - Center), -Half, Half);
        return Center + X * p.X + Y * p.Y + Z * p.Z;
    }

    /// <summary>The way out of the box for a point inside: towards the nearest upright side, with how far that is.</summary>
    public Vector3 WayOut(Vector3 point)
    {
        Vector3 p = ToLocal(point - Center);
        // Height is left out, so the way out runs along X or Z only. With Half.X 2 and p.X -1.5, x
        // is 0.5 and the way is -0.5 along X, if Z isn't nearer.
        float x = Half.X - MathF.Abs(p.X), z = Half.Z - MathF.Abs(p.Z);
        return x <= z ? X * (p.X < 0 ? -x : x) : Z * (p.Z < 0 ? -z : z);
    }

    public bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        Vector3 o = ToLocal(origin - Center), d = ToLocal(direction);
        float enter = 0, leave = length;
        distance = 0;
        normal = default;
        Vector3 side = default;
        // From inside the box each near crossing lies behind the origin, so side stays default and
        // the ray counts as a miss.
        if (!Slab(o.X, d.X, Half.X, X, ref enter, ref leave, ref side)
            || !Slab(o.Y, d.Y, Half.Y, Y, ref enter, ref leave, ref side)
            || !Slab(o.Z, d.Z, Half.Z, Z, ref enter, ref leave, ref side) || side == default)
        {
            return false;
        }
        distance = enter;
        normal = side;
        return true;
    }

    static bool Slab(float o, float d, float half, Vector3 axis, ref float enter, ref float leave, ref Vector3 side)
    {
        // A ray along the slab never crosses its faces: it is between them all the way or not at
        // all.
        if (MathF.Abs(d) < 1e-9f) return MathF.Abs(o) <= half;
        float near = (-half - o) / d, far = (half - o) / d;
        Vector3 face = -axis;
        // With o 5, d -1 and half 1 the crossings come out as 6 and 4; swapped, the ray enters at
        // 4 through the face on the positive side.
        if (near > far) { (near, far) = (far, near); face = axis; }
        if (near >= enter) { enter = near; side = face; }
        leave = MathF.Min(leave, far);
        return enter <= leave;
    }

    /// <summary>Touching counts.</summary>
    public bool Overlaps(in OrientedBox other)
    {
        Span<Vector3> a = [X, Y, Z], b = [other.X, other.Y, other.Z];
        Vector3 between = other.Center - Center;
        for (int i = 0; i < 3; i++)
            if (Parts(a[i], between, other) || Parts(b[i], between, other)) return false;
        // Two turned boxes can pass edge to edge while all six face axes still show them
        // overlapping.
        for (int i = 0; i < 3; i++)
            for (int j = 0; j < 3; j++)
                if (Parts(Exact.Cross(a[i], b[j]), between, other)) return false;
        return true;
    }

    bool Parts(Vector3 axis, Vector3 between, in OrientedBox other)
    {
        // Parallel edges give a cross product near zero, which can part nothing.
        if (Exact.LengthSquared(axis) < 1e-9f) return false;
        return MathF.Abs(Exact.Dot(between, axis)) > Reach(axis) + other.Reach(axis) + 1e-5f;
    }

    float Reach(Vector3 axis) =>
        MathF.Abs(Exact.Dot(X, axis)) * Half.X + MathF.Abs(Exact.Dot(Y, axis)) * Half.Y + MathF.Abs(Exact.Dot(Z, axis)) * Half.Z;

    public bool Overlaps(in Triangle t)
    {
        // Measured from Center, the box's shadow on an axis is simply -reach to reach.
        Vector3 a = t.A - Center, b = t.B - Center, c = t.C - Center;
        Span<Vector3> axes = [X, Y, Z], edges = [t.B - t.A, t.C - t.B, t.A - t.C];
        if (Parts(Exact.Cross(edges[0], edges[1]), a, b, c)) return false;
        for (int i = 0; i < 3; i++)
        {
            if (Parts(axes[i], a, b, c)) return false;
            for (int j = 0; j < 3; j++)
                if (Parts(Exact.Cross(axes[i], edges[j]), a, b, c)) return false;
        }
        return true;
    }

    bool Parts(Vector3 axis, Vector3 a, Vector3 b, Vector3 c)
    {
        if (Exact.LengthSquared(axis) < 1e-9f) return false;
        float pa = Exact.Dot(a, axis), pb = Exact.Dot(b, axis), pc = Exact.Dot(c, axis), reach = Reach(axis) + 1e-5f;
        return MathF.Min(pa, MathF.Min(pb, pc)) > reach || MathF.Max(pa, MathF.Max(pb, pc)) < -reach;
    }
}
