using System.Numerics;

namespace Kazro.Engine;

/// <summary>A soft round shadow on the ground that the object stands on: nothing ties a figure to its place for less.</summary>
public sealed class BlobShadow : Renderer
{
    static Mesh? _quad;
    static Material? _material;

    public float Radius = 0.45f;

    public BlobShadow()
    {
        _quad = _quad.OrNull() ?? new MeshBuilder()
            .Side(new Vector3(-1, 0, -1), new Vector3(-1, 0, 1), new Vector3(1, 0, 1), new Vector3(1, 0, -1)).Build("Blob");
        _material = _material.OrNull() ?? new Material("World/Blob");
        Materials.Add(_material);
    }

    public override Mesh CurrentMesh => _quad!;
    public override Matrix4x4 MeshToWorld =>
        Matrix4x4.CreateScale(Radius * Transform.WorldScale.Y) * Matrix4x4.CreateTranslation(Transform.Position);
}
