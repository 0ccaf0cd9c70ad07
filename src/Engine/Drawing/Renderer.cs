using System.Numerics;

namespace Kazro.Engine;

public enum ShadowMode { Off, On, Only }

/// <summary>Something that cameras draw: a mesh with materials. Off, it isn't drawn.</summary>
public abstract class Renderer : Component
{
    public List<Material> Materials = [];
    public ShadowMode CastsShadow = ShadowMode.On;
    public bool ReceivesShadow = true;

    /// <summary>Place among transparent things of the same render queue, lowest first; then the farther one comes first.</summary>
    [NotAuthored] public long Order;

    /// <summary>The mesh as it is now; none draws nothing.</summary>
    public abstract Mesh? CurrentMesh { get; }
    /// <summary>From the mesh's space to the world.</summary>
    public virtual Matrix4x4 MeshToWorld => Transform.World;
    /// <summary>Placements of the skeleton's bones, for skinned meshes.</summary>
    public virtual ReadOnlySpan<Matrix4x4> Bones => default;
    public Bounds WorldBounds => CurrentMesh is { } mesh ? mesh.Bounds.Transformed(MeshToWorld) : Bounds.Empty;

    /// <summary>Seen by any camera in the last frame.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>A camera is about to draw this renderer; the handler may render another camera.</summary>
    public event Action<Renderer, Camera>? BeforeDrawn;
    internal void RaiseBeforeDrawn(Camera camera) => BeforeDrawn?.Invoke(this, camera);
    internal bool WantsBeforeDrawn => BeforeDrawn is not null;
}

/// <summary>Draws a mesh that doesn't bend.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh;
    public override Mesh? CurrentMesh => Mesh;
}
