using System.Numerics;

namespace Kazro.Engine;

/// <summary>A box in its object's space.</summary>
public class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;
}
