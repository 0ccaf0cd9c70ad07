using System.Numerics;

namespace Kazro.Engine;

/// <summary>A box in its object's space.</summary>
public class BoxCollider : Collider
{
    [Authored] private protected Vector3 _center;
    [Authored] private protected Vector3 _size = Vector3.One;

    public virtual Vector3 Center { get => _center; set => _center = value; }
    public virtual Vector3 Size { get => _size; set => _size = value; }

    public override Bounds WorldBounds => new Bounds(Center - Size / 2, Center + Size / 2).Transformed(Transform.World);
}
