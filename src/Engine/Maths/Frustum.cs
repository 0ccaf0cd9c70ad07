/*
 * Takes the planes out of a world to clip matrix once, in Of; Meets then tests boxes against them
 * without the matrix.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>The six planes around what a camera sees.</summary>
public readonly record struct Frustum(Vector4 Left, Vector4 Right, Vector4 Bottom, Vector4 Top, Vector4 Near, Vector4 Far)
{
    /// <param name="m">World to clip space, depth -1 to 1.</param>
    public static Frustum Of(in Matrix4x4 m)
    {
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        // Clip space keeps -w <= x <= w, so w + x >= 0 inside: each plane is positive inwards.
        return new Frustum(w + x, w - x, w + y, w - y, w + z, w - z);
    }

    /// <summary>False when the box is surely outside.</summary>
    public bool Meets(in Bounds box)
    {
        if (box.IsEmpty) return false;
        var center = new Vector4(box.Center, 1);
        var half = new Vector4(box.Size / 2, 0);
        return Reaches(Left, center, half) && Reaches(Right, center, half) && Reaches(Bottom, center, half)
            && Reaches(Top, center, half) && Reaches(Near, center, half) && Reaches(Far, center, half);
    }

    /// <summary>
    /// Tests the box corner furthest along the plane. For x &gt;= -5, the plane (1, 0, 0, 5), a
    /// center at -6 with half size 2 gives -1 + 2 = 1 and reaches.
    /// </summary>
    static bool Reaches(Vector4 plane, Vector4 center, Vector4 half) =>
        Vector4.Dot(plane, center) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;
}
