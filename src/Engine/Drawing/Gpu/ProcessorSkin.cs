/*
 * Bends a mesh's vertices on the processor and keeps the result in a vertex buffer. Bind is the
 * way in: it makes or replaces the renderer's skin when the mesh, its version or the context has
 * changed, lets Pose compute the vertices only when the bones differ from the last ones, and
 * leaves the vertex array bound for the draw that follows. Positions and both kinds of normals are
 * uploaded with each new pose, while indices, texture coordinates and colours go up once, in the
 * constructor.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>
/// A figure bent by the processor, once for all cameras and outlines. Only for devices that are the processor themselves:
/// there looking up bones in a shader takes ten times as long.
/// </summary>
sealed unsafe class ProcessorSkin : GpuObject
{
    /// <summary>
    /// 36 bytes in this order: the constructor's attribute offsets 0, 12 and 24 depend on it.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Vertex { public Vector3 Position, Normal, Smooth; }

    readonly uint _array = Gpu.Gl.GenVertexArray(), _bent = Gpu.Gl.GenBuffer(), _fixed = Gpu.Gl.GenBuffer(), _indices = Gpu.Gl.GenBuffer();
    readonly Mesh _mesh;
    readonly int _version;
    /// <summary>
    /// Each pose starts from _rest, which stays as built, so rounding errors don't add up from pose
    /// to pose.
    /// </summary>
    readonly Vertex[] _rest, _vertices;
    readonly Matrix4x4[] _pose = new Matrix4x4[SkeletonBuffer.MostBones];
    bool _isPosed;

    ProcessorSkin(Mesh mesh)
    {
        (_mesh, _version) = (mesh, mesh.Version);
        int count = mesh.Positions.Length;
        (_rest, _vertices) = (new Vertex[count], new Vertex[count]);
        Vector3[] smooth = GpuMesh.SmoothNormals(mesh, count);
        for (int i = 0; i < count; i++) _rest[i] = new Vertex { Position = mesh.Positions[i], Normal = mesh.Normals is null ? Vector3.UnitY : mesh.Normals[i], Smooth = smooth[i] };

        GL gl = Gpu.Gl;
        // Bound first, because the array object records the element buffer and the attributes set
        // after it.
        Gpu.BindArray(_array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _fixed);
        // All texture coordinates at 8 bytes each, then all colours at 4: with 100 vertices the
        // colours begin at byte 800.
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(count * 12), null, BufferUsageARB.StaticDraw);
        if (mesh.Uvs is not null)
        {
            gl.BufferSubData<Vector2>(BufferTargetARB.ArrayBuffer, 0, mesh.Uvs);
            Input(GpuMesh.Uv, 2, VertexAttribPointerType.Float, 8, 0);
        }
        if (mesh.Colors is not null)
        {
            gl.BufferSubData<uint>(BufferTargetARB.ArrayBuffer, count * 8, mesh.Colors);
            Input(GpuMesh.Color, 4, VertexAttribPointerType.UnsignedByte, 4, count * 8);
        }
        // An attribute keeps the buffer that is bound when its pointer is set, so the next three
        // read from _bent.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _bent);
        Input(GpuMesh.Position, 3, VertexAttribPointerType.Float, sizeof(Vertex), 0);
        Input(GpuMesh.Normal, 3, VertexAttribPointerType.Float, sizeof(Vertex), 12);
        Input(GpuMesh.Smooth, 3, VertexAttribPointerType.Float, sizeof(Vertex), 24);

        void Input(uint place, int size, VertexAttribPointerType type, int step, nint at)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(place, size, type, type == VertexAttribPointerType.UnsignedByte, (uint)step, (void*)at);
        }
    }

    /// <summary>The renderer's mesh in its present pose, in the world, ready to be drawn.</summary>
    public static void Bind(Renderer renderer, Mesh mesh)
    {
        if (renderer.Skin is not { } skin || skin.Context != Gpu.Context || !ReferenceEquals(skin._mesh, mesh) || skin._version != mesh.Version)
        {
            renderer.Skin?.Dispose();
            renderer.Skin = skin = new ProcessorSkin(mesh);
        }
        ReadOnlySpan<Matrix4x4> bones = renderer.Bones;
        if (bones.Length > SkeletonBuffer.MostBones) bones = bones[..SkeletonBuffer.MostBones];
        // A new skin must be posed even if its bones equal the zeroed _pose or there are none,
        // since _bent has no storage until then.
        if (!skin._isPosed || !bones.SequenceEqual(skin._pose.AsSpan(0, bones.Length))) skin.Pose(bones);
        Gpu.BindArray(skin._array);
    }

    void Pose(ReadOnlySpan<Matrix4x4> bones)
    {
        bones.CopyTo(_pose);
        _isPosed = true;
        fixed (Matrix4x4* pose = _pose)
        fixed (byte* indices = _mesh.BoneIndices)
        fixed (Vector4* weights = _mesh.BoneWeights)
            for (int i = 0; i < _rest.Length; i++)
            {
                byte* bone = indices + i * 4;
                Vector4 weight = weights[i];
                var rows = (Vector4*)(pose + bone[0]);
                Vector4 x = rows[0], y = rows[1], z = rows[2], place = rows[3];
                // A nearly full first weight takes its matrix unscaled. Otherwise the sum ends at
                // the first weight that isn't above zero, so used weights must come first: (0.75,
                // 0.25, 0, 0) blends two bones and stops at the third.
                if (weight.X < 0.999f)
                {
                    (x, y, z, place) = (x * weight.X, y * weight.X, z * weight.X, place * weight.X);
                    for (int other = 1; other < 4 && weight[other] > 0; other++)
                    {
                        var more = (Vector4*)(pose + bone[other]);
                        float share = weight[other];
                        (x, y, z, place) = (x + more[0] * share, y + more[1] * share, z + more[2] * share, place + more[3] * share);
                    }
                }
                ref readonly Vertex from = ref _rest[i];
                ref Vertex to = ref _vertices[i];
                to.Position = (x * from.Position.X + y * from.Position.Y + z * from.Position.Z + place).AsVector3();
                // Directions leave out the translation row, and their length isn't restored after
                // blending.
                to.Normal = (x * from.Normal.X + y * from.Normal.Y + z * from.Normal.Z).AsVector3();
                to.Smooth = (x * from.Smooth.X + y * from.Smooth.Y + z * from.Smooth.Z).AsVector3();
            }
        GL gl = Gpu.Gl;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _bent);
        fixed (Vertex* first = _vertices) gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(_vertices.Length * sizeof(Vertex)), first, BufferUsageARB.StreamDraw);
        Gpu.Calls += 2;
    }

    public override void Free(GL gl)
    {
        // GL may hand out a deleted array's name again, so Gpu must not remember this one.
        Gpu.ForgetArray(_array);
        gl.DeleteVertexArray(_array);
        gl.DeleteBuffer(_bent);
        gl.DeleteBuffer(_fixed);
        gl.DeleteBuffer(_indices);
    }
}
