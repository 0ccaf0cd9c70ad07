/*
 * Keeps a middle and a size in object space and makes world shapes from them when asked: Bounds
 * for the trees, an OrientedBox for exact tests. The setters call ShapeChanged, so a listed
 * collider's place in its tree is renewed before the next search.
 */
using System.Numerics;

namespace Kazro.Engine;

/// <summary>A box in its object's space.</summary>
public class BoxCollider : Collider
{
    [Authored] private protected Vector3 _center;
    [Authored] private protected Vector3 _size = Vector3.One;

    public virtual Vector3 Center { get => _center; set { _center = value; ShapeChanged(); } }
    public virtual Vector3 Size { get => _size; set { _size = value; ShapeChanged(); } }

    public override Bounds WorldBounds => new Bounds(Center - Size / 2, Center + Size / 2).Transformed(Transform.World);

    internal OrientedBox Box => new(Transform.World, Center, Size);

    internal override bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        Box.MeetsRay(origin, direction, length, out distance, out normal);
}
