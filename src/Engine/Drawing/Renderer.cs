using System.Numerics;

namespace Kazro.Engine;

public enum ShadowMode { Off, On, Only }

/// <summary>Something that cameras draw: a mesh with materials. Off, it isn't drawn.</summary>
public abstract class Renderer : Component
{
    public List<Material> Materials = [];
    public ShadowMode CastsShadow = ShadowMode.On;
    public bool ReceivesShadow = true;

    /// <summary>
    /// Place among transparent things of the same render queue, lowest first; then the farther one comes first.
    /// </summary>
    [NotAuthored] public long Order;

    /// <summary>The mesh as it is now; none draws nothing.</summary>
    public abstract Mesh? CurrentMesh { get; }
    /// <summary>What is good enough where the renderer is that many pixels high.</summary>
    internal virtual Mesh? MeshAt(float pixels) => CurrentMesh;
    /// <summary>From the mesh's space to the world.</summary>
    public virtual Matrix4x4 MeshToWorld => Transform.World;
    /// <summary>
    /// Gives the renderer materials of its own, named after the shared ones with " (Instance)" behind. Done once; later calls
    /// change nothing.
    /// </summary>
    public List<Material> OwnMaterials()
    {
        for (int i = 0; i < Materials.Count; i++)
        {
            if (Materials[i] == null || _owned?.Contains(Materials[i]) == true) continue;
            Materials[i] = new Material(Materials[i]) { Name = Materials[i].Name + " (Instance)" };
            (_owned ??= []).Add(Materials[i]);
        }
        return Materials;
    }

    HashSet<Material>? _owned;

    /// <summary>For meshes with bone weights: each bone's way from the mesh's space at rest to the world.</summary>
    public virtual ReadOnlySpan<Matrix4x4> Bones => default;
    public virtual Bounds WorldBounds => CurrentMesh is { } mesh ? mesh.Bounds.Transformed(MeshToWorld) : Bounds.Empty;

    /// <summary>Seen by any camera in this frame or the last one.</summary>
    public bool IsVisible => SeenInFrame >= Clock.Frame - 1;
    internal int SeenInFrame = -10;

    // When it last moved: things that stand still are drawn in cheaper ways.
    internal int PlaceVersion = -1, MovedInFrame, KnownSinceFrame;
    // Its copy among the still meshes, and what that was made of.
    internal int StillGeneration, StillVersion, StillMeshVersion, StillFirst;
    internal Mesh? StillMesh;

    static readonly List<Renderer> Watched = [];
    Action<bool>? _visibilityChanged;
    bool _wasVisible;

    /// <summary>A first camera sees the renderer (true), or none does any more.</summary>
    public event Action<bool>? VisibilityChanged
    {
        add
        {
            if (_visibilityChanged is null) Watched.Add(this);
            _visibilityChanged += value;
        }
        remove => _visibilityChanged -= value;
    }

    internal static void RaiseVisibilityChanges()
    {
        for (int i = Watched.Count - 1; i >= 0; i--)
        {
            Renderer renderer = Watched[i];
            if (renderer.IsDead || renderer._visibilityChanged is not { } changed) { Watched.RemoveAt(i); continue; }
            bool visible = renderer.SeenInFrame == Clock.Frame;
            if (visible == renderer._wasVisible) continue;
            renderer._wasVisible = visible;
            try { changed(visible); }
            catch (Exception e) { renderer.LogFailure("visibility changed", e); }
        }
    }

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
