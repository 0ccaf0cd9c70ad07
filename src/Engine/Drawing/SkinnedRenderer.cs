using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws a mesh that bends with a skeleton of scene objects.</summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? Mesh;
    /// <summary>In the order of the mesh's bones.</summary>
    public List<Transform> Skeleton = [];
    /// <summary>Around all poses, in the object's space: whether cameras see it never depends on the pose. Empty takes the mesh's.</summary>
    public Bounds LocalBounds = Bounds.Empty;

    Matrix4x4[] _bones = [];

    public override Mesh? CurrentMesh => Mesh.OrNull();
    public override Bounds WorldBounds => Mesh == null ? Bounds.Empty : (LocalBounds.IsEmpty ? Mesh!.Bounds : LocalBounds).Transformed(Transform.World);

    public override ReadOnlySpan<Matrix4x4> Bones
    {
        get
        {
            if (_bones.Length != Skeleton.Count) _bones = new Matrix4x4[Skeleton.Count];
            Matrix4x4[]? rest = Mesh?.RestPoses;
            for (int i = 0; i < _bones.Length; i++)
            {
                Transform bone = Skeleton[i];
                Matrix4x4 place = bone == null ? Transform.World : bone!.World;
                _bones[i] = rest is not null && i < rest.Length ? rest[i] * place : place;
            }
            return _bones;
        }
    }
}
