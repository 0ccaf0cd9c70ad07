using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>A mesh on the graphics device: each of its arrays as a block of one buffer.</summary>
sealed unsafe class GpuMesh : GpuObject
{
    // Places of the vertex inputs; the shaders' common text names them too.
    public const uint Position = 0, Normal = 1, Uv = 2, Color = 3, Bones = 4, Weights = 5, Smooth = 6;

    /// <summary>
    /// Bytes. A driver takes blocks that lie closer for one interleaved array, and prepares new code for every distance between
    /// them: that would be a stall for each small mesh.
    /// </summary>
    const int LeastBlock = 2064;

    readonly uint _array = Gpu.Gl.GenVertexArray(), _vertices = Gpu.Gl.GenBuffer(), _indices = Gpu.Gl.GenBuffer();
    int _version, _capacity, _size;
    Parts _parts;

    [Flags]
    public enum Parts { None = 0, Normals = 1, Uvs = 2, Colors = 4, Bones = 8, Smooth = 16 }

    /// <summary>The mesh's copy on the device, brought up to date, ready to be drawn.</summary>
    public static void Bind(Mesh mesh, bool smooth)
    {
        if (mesh.Device is null || mesh.Device.Context != Gpu.Context) mesh.Device = new GpuMesh();
        GpuMesh device = mesh.Device;
        if (device._version != mesh.Version || smooth && (device._parts & Parts.Smooth) == 0) device.Upload(mesh, smooth);
        else Gpu.BindArray(device._array);
    }

    public static Parts PartsOf(Mesh bound) => bound.Device!._parts;

    /// <summary>A triangle without size whose vertices have these parts.</summary>
    public static Mesh Speck(Parts parts) => new()
    {
        Positions = new Vector3[3],
        Normals = parts.HasFlag(Parts.Normals) ? new Vector3[3] : null,
        Uvs = parts.HasFlag(Parts.Uvs) ? new Vector2[3] : null,
        Colors = parts.HasFlag(Parts.Colors) ? new uint[3] : null,
        BoneIndices = new byte[3 * 4],
        BoneWeights = parts.HasFlag(Parts.Bones) ? new Vector4[3] : null,
        Indices = [0, 1, 2],
    };

    void Upload(Mesh mesh, bool smooth)
    {
        GL gl = Gpu.Gl;
        Gpu.BindArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        smooth |= (_parts & Parts.Smooth) != 0;
        int capacity = mesh.Positions.Length, count = mesh.VertexCount < 0 ? capacity : mesh.VertexCount;
        Parts parts = (mesh.Normals is null ? 0 : Parts.Normals) | (mesh.Uvs is null ? 0 : Parts.Uvs)
            | (mesh.Colors is null ? 0 : Parts.Colors) | (mesh.BoneWeights is null ? 0 : Parts.Bones)
            | (smooth ? Parts.Smooth : 0);
        if (parts != _parts || capacity != _capacity) Arrange(gl, parts, capacity);

        // A new store each time: the device may still draw from the old one.
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)_size, null,
            _version == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw);
        nint at = 0;
        Put<Vector3>(gl, ref at, mesh.Positions, capacity, count);
        if (mesh.Normals is not null) Put<Vector3>(gl, ref at, mesh.Normals, capacity, count);
        if (mesh.Uvs is not null) Put<Vector2>(gl, ref at, mesh.Uvs, capacity, count);
        if (mesh.Colors is not null) Put<uint>(gl, ref at, mesh.Colors, capacity, count);
        if (mesh.BoneWeights is not null)
        {
            Put<uint>(gl, ref at, MemoryMarshal.Cast<byte, uint>(mesh.BoneIndices), capacity, count);
            Put<Vector4>(gl, ref at, mesh.BoneWeights, capacity, count);
        }
        if (smooth) Put<Vector3>(gl, ref at, SmoothNormals(mesh, count), capacity, count);

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        int indices = mesh.IndexCount < 0 ? mesh.Indices.Length : mesh.IndexCount;
        fixed (int* first = mesh.LevelIndices.Length == 0 ? mesh.Indices : [.. mesh.Indices, .. mesh.LevelIndices])
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)((indices + mesh.LevelIndices.Length) * sizeof(int)), first,
                _version == 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw);
        _version = mesh.Version;
        Bytes = _size + (indices + mesh.LevelIndices.Length) * sizeof(int);
        // Smooth normals may still be wanted, and come from the others.
        if (smooth) mesh.Uploaded();
    }

    static void Put<T>(GL gl, ref nint at, ReadOnlySpan<T> values, int capacity, int count) where T : unmanaged
    {
        fixed (T* first = values[..count]) gl.BufferSubData(BufferTargetARB.ArrayBuffer, at, (nuint)(count * sizeof(T)), first);
        at += Math.Max(LeastBlock, capacity * sizeof(T));
    }

    void Arrange(GL gl, Parts parts, int capacity)
    {
        _parts = parts;
        _capacity = capacity;
        nint at = 0;
        Input(Position, true, 3, VertexAttribPointerType.Float, false, 12);
        Input(Normal, (parts & Parts.Normals) != 0, 3, VertexAttribPointerType.Float, false, 12);
        Input(Uv, (parts & Parts.Uvs) != 0, 2, VertexAttribPointerType.Float, false, 8);
        Input(Color, (parts & Parts.Colors) != 0, 4, VertexAttribPointerType.UnsignedByte, true, 4);
        Input(Bones, (parts & Parts.Bones) != 0, 4, VertexAttribPointerType.UnsignedByte, false, 4);
        Input(Weights, (parts & Parts.Bones) != 0, 4, VertexAttribPointerType.Float, false, 16);
        Input(Smooth, (parts & Parts.Smooth) != 0, 3, VertexAttribPointerType.Float, false, 12);
        _size = (int)at;

        void Input(uint place, bool there, int size, VertexAttribPointerType type, bool normalized, int bytes)
        {
            if (!there) { gl.DisableVertexAttribArray(place); return; }
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, size, type, normalized, 0, (void*)at);
            at += Math.Max(LeastBlock, capacity * bytes);
        }
    }

    /// <summary>One normal for all vertices of a place: an outline pushed out along them has no gaps at hard edges.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static Vector3[] SmoothNormals(Mesh mesh, int count)
    {
        var sums = new Dictionary<Vector3, Vector3>();
        var normals = new Vector3[count];
        if (mesh.Normals is null) return normals;
        // Plainer forms stand on some of the same places; their own normals would only bend these.
        int own = mesh.LevelIndices.Length > 0 ? mesh.LevelIndices.Min() : count;
        for (int i = 0; i < own; i++)
        {
            // Equal normals of one place count once: a side cut into many triangles would pull the sum its way.
            ref Vector3 sum = ref CollectionsMarshal.GetValueRefOrAddDefault(sums, mesh.Positions[i], out _);
            if (Vector3.Dot(sum, mesh.Normals[i]) < 0.98f * sum.Length() || sum == Vector3.Zero) sum += mesh.Normals[i];
        }
        for (int i = 0; i < count; i++)
        {
            Vector3 sum = sums[mesh.Positions[i]];
            normals[i] = sum.LengthSquared() < 1e-6f ? mesh.Normals[i] : Vector3.Normalize(sum);
        }
        return normals;
    }

    protected override void Free(GL gl)
    {
        Gpu.ForgetArray(_array);
        gl.DeleteVertexArray(_array);
        gl.DeleteBuffer(_vertices);
        gl.DeleteBuffer(_indices);
    }
}
