using System.Numerics;
using System.Runtime.Intrinsics;

namespace Kazro.Engine;

/// <summary>Where a triangle is in the world: what tells whether a camera can see it.</summary>
readonly struct Face
{
    /// <summary>The plane that it lies in, seen from its front.</summary>
    public readonly Vector4 Plane;
    /// <summary>A ball around it; w is the radius.</summary>
    public readonly Vector4 Ball;

    public Face(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 front = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        Plane = new Vector4(front, -Vector3.Dot(front, a));
        Vector3 middle = (Vector3.Min(a, Vector3.Min(b, c)) + Vector3.Max(a, Vector3.Max(b, c))) / 2;
        float radius = MathF.Sqrt(MathF.Max(Vector3.DistanceSquared(a, middle),
            MathF.Max(Vector3.DistanceSquared(b, middle), Vector3.DistanceSquared(c, middle))));
        Ball = new Vector4(middle, radius);
    }
}

/// <summary>What a camera can see of faces. Made to ask it for tens of thousands in each frame.</summary>
readonly struct FaceView
{
    /// <summary>Metres behind its plane from which a triangle certainly can't be seen.</summary>
    const float Behind = -0.001f;

    readonly Vector4 _eye;
    /// <summary>The planes of the four sides, all their x, then all their y and so on.</summary>
    readonly Vector4 _x, _y, _z, _w;

    /// <param name="eye">Where the camera is; with w = 0, the way to it.</param>
    public FaceView(Vector4 eye, in Frustum frustum)
    {
        _eye = eye;
        Matrix4x4 sides = Matrix4x4.Transpose(new Matrix4x4
        {
            X = Even(frustum.Left),
            Y = Even(frustum.Right),
            Z = Even(frustum.Bottom),
            W = Even(frustum.Top),
        });
        (_x, _y, _z, _w) = (sides.X, sides.Y, sides.Z, sides.W);

        static Vector4 Even(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
    }

    /// <summary>False when it is surely outside.</summary>
    public bool Reaches(in Face face)
    {
        Vector4 ball = face.Ball;
        Vector4 within = _x * ball.X + _y * ball.Y + _z * ball.Z + _w + new Vector4(ball.W);
        return within.AsVector128().ExtractMostSignificantBits() == 0;
    }

    /// <summary>False when it surely shows its back.</summary>
    public bool Faces(in Face face) => Vector4.Dot(face.Plane, _eye) > Behind;
}
