using System.Numerics;

namespace Kazro.Engine;

/// <summary>Base of the round shapes: all points within a radius of a line.</summary>
public abstract class RoundCollider : Collider
{
    [Authored] private protected Vector3 _center;
    [Authored] private protected float _radius = 0.5f;

    public Vector3 Center { get => _center; set { _center = value; ShapeChanged(); } }
    public float Radius { get => _radius; set { _radius = value; ShapeChanged(); } }

    /// <summary>The line and the radius in the world.</summary>
    internal abstract (Vector3 A, Vector3 B, float Radius) Line { get; }

    public override Bounds WorldBounds
    {
        get
        {
            (Vector3 a, Vector3 b, float radius) = Line;
            return new Bounds(Vector3.Min(a, b) - new Vector3(radius), Vector3.Max(a, b) + new Vector3(radius));
        }
    }

    internal override bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (Vector3 a, Vector3 b, float radius) = Line;
        distance = 0;
        normal = default;
        if (Exact.LengthSquared(Lines.Closest(a, b, origin) - origin) <= radius * radius) return false;
        // Steps as far as the shape is away: never past its surface, and there within a few steps.
        for (int i = 0; i < 64 && distance <= length; i++)
        {
            Vector3 at = origin + direction * distance, nearest = Lines.Closest(a, b, at);
            float gap = Exact.Distance(at, nearest) - radius;
            if (gap < 1e-4f)
            {
                normal = Exact.Normalize(at - nearest);
                return true;
            }
            distance += gap;
        }
        return false;
    }
}

/// <summary>A ball.</summary>
public sealed class SphereCollider : RoundCollider
{
    internal override (Vector3 A, Vector3 B, float Radius) Line
    {
        get
        {
            Vector3 center = Transform.ToWorldPoint(_center), scale = Transform.WorldScale;
            return (center, center, _radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        }
    }
}

/// <summary>A rod with round ends, upright in its object's space.</summary>
public class CapsuleCollider : RoundCollider
{
    [Authored] private protected float _height = 2;

    /// <summary>With both ends; never less than twice the radius.</summary>
    public float Height { get => _height; set { _height = value; ShapeChanged(); } }

    internal override (Vector3 A, Vector3 B, float Radius) Line
    {
        get
        {
            Vector3 scale = Transform.WorldScale;
            float radius = _radius * MathF.Max(scale.X, scale.Z), half = MathF.Max(0, _height * scale.Y / 2 - radius);
            Vector3 center = Transform.ToWorldPoint(_center), up = Transform.Up * half;
            return (center - up, center + up, radius);
        }
    }
}
