using System.Numerics;

namespace Kazro.Engine;

/// <summary>Draws a mesh that bends with a skeleton of scene objects.</summary>
public sealed class SkinnedRenderer : Renderer
{
    /// <summary>Height in pixels below which the plainer mesh will do; a processor that draws needs it sooner.</summary>
    const float FarPixels = 150, SoftwareFarPixels = 600;

    public Mesh? Mesh;
    /// <summary>The same figure with fewer triangles, for when it is small on the screen.</summary>
    [Optional] public Mesh? FarMesh;
    /// <summary>In the order of the mesh's bones.</summary>
    public List<Transform> Skeleton = [];
    /// <summary>
    /// Around all poses, in the object's space: whether cameras see it never depends on the pose. Empty takes the mesh's.
    /// </summary>
    public Bounds LocalBounds = Bounds.Empty;

    Matrix4x4[] _bones = [];

    public override Mesh? CurrentMesh => Mesh.OrNull();
    internal override Mesh? MeshAt(float pixels) =>
        FarMesh != null && pixels < (Gpu.IsSoftware ? SoftwareFarPixels : FarPixels) ? FarMesh : CurrentMesh;
    public override Bounds WorldBounds =>
        Mesh == null ? Bounds.Empty : (LocalBounds.IsEmpty ? Mesh!.Bounds : LocalBounds).Transformed(Transform.World);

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
