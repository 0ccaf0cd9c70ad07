using System.Numerics;

namespace Kazro.Engine;

/// <summary>A part of a mesh that one camera draws with one material.</summary>
struct Draw
{
    public Renderer? Owner;
    public Mesh Mesh;
    public Matrix4x4 Place;
    public int First, Count;
    public Material Material;
    /// <summary>The material's own, or one that takes its place.</summary>
    public Shader Shader;
    /// <summary>The set of lights that shines on it.</summary>
    public byte Lights;
    public bool IsFlipped, IsShadowed;
    /// <summary>Its bones' place, or -1.</summary>
    public int Skeleton;
    /// <summary>Where its copy among the still meshes begins, or -1.</summary>
    public int Still;

    /// <summary>For opaque things: queue, near or far, then what costs most to change.</summary>
    public ulong Key;
    // For transparent ones.
    public int Queue, Sequence;
    public long Order;
    public float Distance;

    /// <summary>The order of transparent things: by queue, order and from far to near.</summary>
    public static int Compare(Draw a, Draw b)
    {
        if (a.Queue != b.Queue) return a.Queue.CompareTo(b.Queue);
        if (a.Order != b.Order) return a.Order.CompareTo(b.Order);
        if (a.Distance != b.Distance) return b.Distance.CompareTo(a.Distance);
        return a.Sequence != b.Sequence ? a.Sequence.CompareTo(b.Sequence) : a.First.CompareTo(b.First);
    }
}
