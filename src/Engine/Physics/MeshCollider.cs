using System.Numerics;

namespace Kazro.Engine;

/// <summary>The triangles of a mesh: ground and buildings. Made for things that stand still.</summary>
public sealed class MeshCollider : Collider
{
    [Authored] Mesh? _mesh;
    TriangleTree? _tree;
    int _placedAt = -1;

    public Mesh? Mesh { get => _mesh; set { _mesh = value; _tree = null; ShapeChanged(); } }

    /// <summary>The triangles in the world, in a tree; built anew when the object has moved.</summary>
    internal TriangleTree Tree
    {
        get
        {
            _ = Transform.World;
            if (_tree is not null && _placedAt == Transform.Version) return _tree;
            _placedAt = Transform.Version;
            return _tree = new TriangleTree(_mesh.OrNull(), Transform.World);
        }
    }

    public override Bounds WorldBounds => Tree.Bounds;

    internal override bool MeetsRay(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        Tree.MeetsRay(origin, direction, length, out distance, out normal);
}
