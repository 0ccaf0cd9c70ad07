/*
 * Converts between quaternions and angles in degrees or directions, with +z as forward, +x as
 * right and +y as up. A quaternion holds the sine and cosine of half its angle, hence the halving
 * on the way in and the doubling in Angle. ToEuler reads its angles out of the matrix from
 * Exact.Place; they describe the same rotation but may differ from those given to FromEuler.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>Rotations in degrees: x pitch, y yaw, z roll, applied z, x, y; positive yaw turns forward to the right.</summary>
public static class Rotations
{
    const float ToRadians = MathF.PI / 180;

    public static Quaternion FromEuler(Vector3 degrees)
    {
        float x = degrees.X * ToRadians / 2, y = degrees.Y * ToRadians / 2, z = degrees.Z * ToRadians / 2;
        var pitch = new Quaternion(Exact.Sin(x), 0, 0, Exact.Cos(x));
        var yaw = new Quaternion(0, Exact.Sin(y), 0, Exact.Cos(y));
        var roll = new Quaternion(0, 0, Exact.Sin(z), Exact.Cos(z));
        return Exact.Multiply(Exact.Multiply(yaw, pitch), roll);
    }

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        axis == Vector3.Zero
            ? Quaternion.Identity
            : new Quaternion(Exact.Normalize(axis) * Exact.Sin(degrees * ToRadians / 2), Exact.Cos(degrees * ToRadians / 2));

    /// <summary>Each angle in 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        Matrix4x4 m = Exact.Place(Vector3.Zero, q, Vector3.One);
        float sinPitch = -m.M32;
        float pitch, yaw, roll;
        // Nearly straight up or down, yaw and roll turn about the same line, and the entries read
        // in the other branch shrink to nothing. The whole turn goes into yaw, read from the x
        // axis, which pitch leaves alone.
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = Exact.Atan2(-m.M13, m.M11);
            roll = 0;
        }
        else
        {
            pitch = Exact.Asin(sinPitch);
            yaw = Exact.Atan2(m.M31, m.M33);
            roll = Exact.Atan2(m.M12, m.M22);
        }
        return new Vector3(Wrap(pitch), Wrap(yaw), Wrap(roll));
    }

    /// <summary>The rotation whose forward is <paramref name="forward"/>; identity for a zero direction.</summary>
    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (Exact.LengthSquared(forward) < 1e-12f) return Quaternion.Identity;
        Vector3 z = Exact.Normalize(forward);
        Vector3 x = Exact.Cross(up, z);
        // With up along forward there is no side to take. Straight up then uses -z as up and
        // straight down +z, and both give +x as the right.
        if (Exact.LengthSquared(x) < 1e-12f)
            x = Exact.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ * -MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = Exact.Normalize(x);
        Vector3 y = Exact.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z,
            0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Degrees from one rotation to another, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        Quaternion between = Quaternion.Inverse(a) * b;
        // A quaternion and its negative are the same rotation, so the sign of W is dropped: 270
        // degrees has a half of 135, which becomes 45 and gives 90.
        return 2 * Exact.Atan2(new Vector3(between.X, between.Y, between.Z).Length(), MathF.Abs(between.W)) / ToRadians;
    }

    static float Wrap(float radians)
    {
        float degrees = radians / ToRadians;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
