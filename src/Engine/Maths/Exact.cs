/*
 * Vector, quaternion and placement matrix arithmetic, then trigonometry and powers from series.
 * Sin and Cos share SinCos, while Asin and Acos go through Atan2 to Atan; SinCos, Atan and Pow
 * work in double, and the result is rounded to float at the end. Rotate and Place take a
 * quaternion of length 1 for granted, which Normalize provides. Matrices hold the position in the
 * fourth row, and Multiply and Invert take the fourth column to be 0, 0, 0, 1 without reading it.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>
/// Maths that comes out the same on every machine: each step written out in single or double precision, nothing fused,
/// no library functions but the square root, which is exact by standard. Battles compute with nothing else.
/// </summary>
public static class Exact
{
    const double HalfPi = Math.PI / 2;

    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    public static float LengthSquared(Vector3 v) => v.X * v.X + v.Y * v.Y + v.Z * v.Z;
    public static float Length(Vector3 v) => MathF.Sqrt(LengthSquared(v));
    public static float Distance(Vector3 a, Vector3 b) => Length(a - b);

    /// <summary>Zero stays zero.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        // Also catches vectors so short that their squares underflow to 0, which would divide by
        // zero.
        float length = Length(v);
        return length < 1e-12f ? Vector3.Zero : new Vector3(v.X / length, v.Y / length, v.Z / length);
    }

    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    /// <summary>
    /// Gives what the rotation part of Place would, without building the matrix. A quarter turn
    /// about y, q = (0, 0.707, 0, 0.707), has wy = yy = 1 and takes (0, 0, 1) to (1, 0, 0).
    /// </summary>
    public static Vector3 Rotate(Vector3 v, Quaternion q)
    {
        float x2 = q.X + q.X, y2 = q.Y + q.Y, z2 = q.Z + q.Z;
        float wx = q.W * x2;
        float wy = q.W * y2;
        float wz = q.W * z2;
        float xx = q.X * x2;
        float xy = q.X * y2;
        float xz = q.X * z2;
        float yy = q.Y * y2;
        float yz = q.Y * z2;
        float zz = q.Z * z2;
        return new Vector3(
            v.X * (1 - yy - zz) + v.Y * (xy - wz) + v.Z * (xz + wy),
            v.X * (xy + wz) + v.Y * (1 - xx - zz) + v.Z * (yz - wx),
            v.X * (xz - wy) + v.Y * (yz + wx) + v.Z * (1 - xx - yy));
    }

    public static Quaternion Normalize(Quaternion q)
    {
        float length = MathF.Sqrt(q.X * q.X + q.Y * q.Y + q.Z * q.Z + q.W * q.W);
        return length == 0 ? Quaternion.Identity : new Quaternion(q.X / length, q.Y / length, q.Z / length, q.W / length);
    }

    /// <summary>First <paramref name="b"/>, then <paramref name="a"/>.</summary>
    public static Quaternion Multiply(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y - a.X * b.Z + a.Y * b.W + a.Z * b.X,
        a.W * b.Z + a.X * b.Y - a.Y * b.X + a.Z * b.W,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    /// <summary>Placement matrix for row vectors: scale, then rotation, then translation.</summary>
    public static Matrix4x4 Place(Vector3 position, Quaternion q, Vector3 scale)
    {
        float x2 = q.X + q.X, y2 = q.Y + q.Y, z2 = q.Z + q.Z;
        float wx = q.W * x2;
        float wy = q.W * y2;
        float wz = q.W * z2;
        float xx = q.X * x2;
        float xy = q.X * y2;
        float xz = q.X * z2;
        float yy = q.Y * y2;
        float yz = q.Y * z2;
        float zz = q.Z * z2;
        return new Matrix4x4(
            scale.X * (1 - yy - zz), scale.X * (xy + wz), scale.X * (xz - wy), 0,
            scale.Y * (xy - wz), scale.Y * (1 - xx - zz), scale.Y * (yz + wx), 0,
            scale.Z * (xz + wy), scale.Z * (yz - wx), scale.Z * (1 - xx - yy), 0,
            position.X, position.Y, position.Z, 1);
    }

    /// <summary>Product of two placement matrices: first <paramref name="a"/>, then <paramref name="b"/>.</summary>
    public static Matrix4x4 Multiply(in Matrix4x4 a, in Matrix4x4 b) => new(
        a.M11 * b.M11 + a.M12 * b.M21 + a.M13 * b.M31,
        a.M11 * b.M12 + a.M12 * b.M22 + a.M13 * b.M32,
        a.M11 * b.M13 + a.M12 * b.M23 + a.M13 * b.M33,
        0,
        a.M21 * b.M11 + a.M22 * b.M21 + a.M23 * b.M31,
        a.M21 * b.M12 + a.M22 * b.M22 + a.M23 * b.M32,
        a.M21 * b.M13 + a.M22 * b.M23 + a.M23 * b.M33,
        0,
        a.M31 * b.M11 + a.M32 * b.M21 + a.M33 * b.M31,
        a.M31 * b.M12 + a.M32 * b.M22 + a.M33 * b.M32,
        a.M31 * b.M13 + a.M32 * b.M23 + a.M33 * b.M33,
        0,
        a.M41 * b.M11 + a.M42 * b.M21 + a.M43 * b.M31 + b.M41,
        a.M41 * b.M12 + a.M42 * b.M22 + a.M43 * b.M32 + b.M42,
        a.M41 * b.M13 + a.M42 * b.M23 + a.M43 * b.M33 + b.M43,
        1);

    /// <summary>A point through a placement matrix.</summary>
    public static Vector3 Transform(Vector3 v, in Matrix4x4 m) => new(
        v.X * m.M11 + v.Y * m.M21 + v.Z * m.M31 + m.M41,
        v.X * m.M12 + v.Y * m.M22 + v.Z * m.M32 + m.M42,
        v.X * m.M13 + v.Y * m.M23 + v.Z * m.M33 + m.M43);

    /// <summary>Undoes a placement matrix; false when it is flat.</summary>
    public static bool Invert(in Matrix4x4 m, out Matrix4x4 inverse)
    {
        float a = m.M22 * m.M33 - m.M23 * m.M32, b = m.M23 * m.M31 - m.M21 * m.M33, c = m.M21 * m.M32 - m.M22 * m.M31;
        float determinant = m.M11 * a + m.M12 * b + m.M13 * c;
        // A flat matrix hands back zeros, and the fourth column keeps these 0s. As m is still read
        // below, the same variable must not be passed for both.
        inverse = default;
        if (determinant == 0) return false;
        float d = 1 / determinant;
        inverse.M11 = a * d;
        inverse.M21 = b * d;
        inverse.M31 = c * d;
        inverse.M12 = (m.M13 * m.M32 - m.M12 * m.M33) * d;
        inverse.M22 = (m.M11 * m.M33 - m.M13 * m.M31) * d;
        inverse.M32 = (m.M12 * m.M31 - m.M11 * m.M32) * d;
        inverse.M13 = (m.M12 * m.M23 - m.M13 * m.M22) * d;
        inverse.M23 = (m.M13 * m.M21 - m.M11 * m.M23) * d;
        inverse.M33 = (m.M11 * m.M22 - m.M12 * m.M21) * d;
        // Needs the nine entries above. A scale of 2 at x = 4 gives M11 = 0.5 and M41 = -(4 * 0.5)
        // = -2, so the point 1, placed at 6, comes back as 3 - 2 = 1.
        inverse.M41 = -(m.M41 * inverse.M11 + m.M42 * inverse.M21 + m.M43 * inverse.M31);
        inverse.M42 = -(m.M41 * inverse.M12 + m.M42 * inverse.M22 + m.M43 * inverse.M32);
        inverse.M43 = -(m.M41 * inverse.M13 + m.M42 * inverse.M23 + m.M43 * inverse.M33);
        inverse.M44 = 1;
        return true;
    }

    public static float Sin(float radians) => (float)SinCos(radians).Sin;
    public static float Cos(float radians) => (float)SinCos(radians).Cos;

    static (double Sin, double Cos) SinCos(double x)
    {
        // To the nearest quarter turn, then series that are exact beyond single precision within an eighth.
        double quarter = Math.Floor(x / HalfPi + 0.5);
        // The rest is at most an eighth turn either way. For x = 2, quarter is 1 and r = 0.429,
        // with sine 0.416 and cosine 0.909.
        double r = x - quarter * HalfPi, r2 = r * r;
        double sin = r * (1 + r2 * (-1.0 / 6 + r2 * (1.0 / 120 + r2 * (-1.0 / 5040 + r2 * (1.0 / 362880 - r2 / 39916800)))));
        double cos = 1
            + r2 * (-1.0 / 2 + r2 * (1.0 / 24 + r2 * (-1.0 / 720 + r2 * (1.0 / 40320 + r2 * (-1.0 / 3628800 + r2 / 479001600)))));
        // Each quarter turn swaps the two and flips one sign: for x = 2, case 1 gives 0.909 and
        // -0.416. The mask holds for negative quarters too, as -1 & 3 is 3.
        return ((long)quarter & 3) switch { 0 => (sin, cos), 1 => (cos, -sin), 2 => (-sin, -cos), _ => (-cos, sin) };
    }

    public static float Atan2(float y, float x)
    {
        if (x == 0 && y == 0) return 0;
        double ax = Math.Abs((double)x), ay = Math.Abs((double)y);
        // Folds the direction into the first eighth turn, where the ratio is 0 to 1, then unfolds
        // it. y = 2, x = -1 gives 0.464 from the ratio 0.5, mirrored at the diagonal to 1.107 and
        // at the y axis to 2.034.
        double angle = Atan(Math.Min(ax, ay) / Math.Max(ax, ay));
        if (ay > ax) angle = HalfPi - angle;
        if (x < 0) angle = Math.PI - angle;
        return (float)(y < 0 ? -angle : angle);
    }

    // 0 to 1. Halving the angle twice brings the series within single precision after a few terms.
    static double Atan(double t)
    {
        // Turns the tangent of an angle into that of its half. The largest t, 1, becomes 0.414 and
        // then 0.199; the factor 4 below makes up for both halvings.
        t /= 1 + Math.Sqrt(1 + t * t);
        t /= 1 + Math.Sqrt(1 + t * t);
        double t2 = t * t;
        return 4 * t * (1 + t2 * (-1.0 / 3 + t2 * (1.0 / 5 + t2 * (-1.0 / 7 + t2 * (1.0 / 9 + t2 * (-1.0 / 11 + t2 / 13))))));
    }

    /// <summary>
    /// Near 1 this product loses less than 1 - x * x would. The floor at 0 makes an x rounded to
    /// just above 1 a quarter turn, where the root would give NaN.
    /// </summary>
    public static float Asin(float x) => Atan2(x, MathF.Sqrt(Math.Max(0, (1 - x) * (1 + x))));
    public static float Acos(float x) => Atan2(MathF.Sqrt(Math.Max(0, (1 - x) * (1 + x))), x);

    /// <summary>0 for a base that isn't above 0.</summary>
    public static float Pow(float x, float power)
    {
        if (power == 0) return 1;
        // Negated so that NaN ends here too.
        if (!(x > 0)) return 0;
        // x = m * 2^e with m near 1.
        long bits = BitConverter.DoubleToInt64Bits(x);
        // Widened to double, even the smallest float above 0 has a normal exponent, so this field
        // is never 0 here.
        int e = (int)(bits >> 52 & 0x7FF) - 1023;
        double m = BitConverter.Int64BitsToDouble(bits & 0xFFFFFFFFFFFFF | 0x3FF0000000000000);
        // Brings m between 0.707 and 1.414, so that s stays within 0.172 and few terms are enough.
        // For x = 3, m = 1.5 becomes 0.75, e = 2 and s = -0.143.
        if (m > 1.4142135623730951) { m /= 2; e++; }
        double s = (m - 1) / (m + 1), s2 = s * s;
        double log = 2 * s * (1 + s2 * (1.0 / 3 + s2 * (1.0 / 5 + s2 * (1.0 / 7 + s2 * (1.0 / 9 + s2 * (1.0 / 11 + s2 / 13))))))
            + e * 0.6931471805599453;
        // The result is 2^y, split into a whole power and a rest of at most a half. For 3 squared,
        // y = 3.17, whole = 3 and f = 0.118; the series gives 1.125, and times 8 that is 9.
        double y = log * power / 0.6931471805599453, whole = Math.Floor(y + 0.5);
        // These limits lie beyond the range of a float but within the exponents of a double, so
        // the shift at the end can't leave the exponent bits.
        if (whole > 1000) return float.PositiveInfinity;
        if (whole < -1000) return 0;
        double f = (y - whole) * 0.6931471805599453, sum = 1, term = 1;
        for (int i = 1; i <= 12; i++) { term *= f / i; sum += term; }
        return (float)(sum * BitConverter.Int64BitsToDouble((long)(whole + 1023) << 52));
    }
}
