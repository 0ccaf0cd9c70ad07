using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kazro.Engine;

/// <summary>Triangles for the graphics device. Arrays may be changed; call <see cref="Upload"/> after it.</summary>
public sealed class Mesh : Asset
{
    public Vector3[] Positions = [];
    public Vector3[]? Normals;
    public Vector2[]? Uvs;
    /// <summary>0xRRGGBBAA.</summary>
    public uint[]? Colors;
    /// <summary>Four a vertex, with <see cref="BoneWeights"/>.</summary>
    public byte[]? BoneIndices;
    public Vector4[]? BoneWeights;
    /// <summary>For each bone the way from the mesh at rest into the bone's own space.</summary>
    public Matrix4x4[]? RestPoses;
    /// <summary>Clockwise triangles face the viewer.</summary>
    public int[] Indices = [];
    /// <summary>Ranges of <see cref="Indices"/>, one a material; none means all in one.</summary>
    public List<SubMesh> SubMeshes = [];

    /// <summary>Parts of a large mesh, which are drawn only where they are in view. None: it is drawn as a whole.</summary>
    public MeshPiece[] Pieces = [];
    /// <summary>For each piece its full form, then plainer ones.</summary>
    public MeshLevel[] Levels = [];
    /// <summary>Triangles of the plainer forms. Their vertices are the mesh's last ones.</summary>
    public int[] LevelIndices = [];

    /// <summary>How much of the arrays counts; -1 for all. Lets a mesh that is rebuilt often keep its arrays.</summary>
    public int VertexCount = -1, IndexCount = -1;

    public Bounds Bounds { get; set; } = Bounds.Empty;
    internal int Version { get; private set; } = 1;
    internal GpuMesh? Device;

    public void Upload() => Version++;

    /// <summary>Frees the arrays of vertices and triangles once the graphics device has all of them.</summary>
    public void DropArrays() => _dropsArrays = true;
    bool _dropsArrays;

    internal void Uploaded()
    {
        if (!_dropsArrays) return;
        // What it has or hasn't stays known.
        if (IndexCount < 0) IndexCount = Indices.Length;
        Positions = [];
        Normals = Normals is null ? null : [];
        Uvs = Uvs is null ? null : [];
        Colors = Colors is null ? null : [];
        BoneIndices = [];
        BoneWeights = [];
        Indices = [];
        LevelIndices = [];
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void MeasureBounds()
    {
        Bounds bounds = Bounds.Empty;
        int count = VertexCount < 0 ? Positions.Length : VertexCount;
        for (int i = 0; i < count; i++) bounds = bounds.With(Positions[i]);
        Bounds = bounds;
    }

    /// <summary>What to draw of a piece where nobody sees what is smaller than that many metres.</summary>
    internal SubMesh FormOf(in MeshPiece piece, float detail)
    {
        int at = piece.FirstLevel + piece.LevelCount - 1;
        while (at > piece.FirstLevel && Levels[at].Detail > detail) at--;
        return new SubMesh(Levels[at].FirstIndex, Levels[at].IndexCount);
    }

    protected private override void OnKilled()
    {
        Device?.Dispose();
        Device = null;
    }
}

public readonly record struct SubMesh(int FirstIndex, int IndexCount);

public readonly record struct MeshPiece(Bounds Bounds, int FirstLevel, int LevelCount);

/// <summary>
/// The form of a piece without what is smaller than <paramref name="Detail"/> metres. Indices count on behind the mesh's own.
/// </summary>
public readonly record struct MeshLevel(float Detail, int FirstIndex, int IndexCount);
