using System.Numerics;
using Silk.NET.OpenGL;

namespace Kazro.Engine;

/// <summary>The bones of all that one camera draws, in one buffer.</summary>
sealed unsafe class SkeletonBuffer
{
    // 96 bones of three rows: as the shaders' common text says.
    public const int MostBones = 96;
    const int RowsEach = MostBones * 3;

    static uint _buffer;
    static int _context;

    Vector4[] _rows = new Vector4[RowsEach * 4];
    int _count;

    public void Begin() => _count = 0;

    /// <summary>Takes a skeleton in and gives its place.</summary>
    public int Add(ReadOnlySpan<Matrix4x4> bones)
    {
        int at = _count * RowsEach;
        if (at + RowsEach > _rows.Length) Array.Resize(ref _rows, _rows.Length * 2);
        Span<Vector4> rows = _rows.AsSpan(at, RowsEach);
        for (int i = 0; i < bones.Length && i < MostBones; i++) WriteRows(bones[i], rows[(i * 3)..]);
        return _count++;
    }

    public void Upload()
    {
        if (_count == 0) return;
        if (_context != Gpu.Context)
        {
            _context = Gpu.Context;
            _buffer = Gpu.Gl.GenBuffer();
        }
        Gpu.Gl.BindBuffer(BufferTargetARB.UniformBuffer, _buffer);
        fixed (Vector4* first = _rows)
            Gpu.Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)(_count * RowsEach * sizeof(Vector4)),
                first, BufferUsageARB.StreamDraw);
        Gpu.Calls += 2;
    }

    public void Use(int place)
    {
        Gpu.Gl.BindBufferRange(BufferTargetARB.UniformBuffer, GpuProgram.BoneBlock, _buffer, place * RowsEach * sizeof(Vector4),
            (nuint)(RowsEach * sizeof(Vector4)));
        Gpu.Calls++;
    }

    /// <summary>A placement as the shaders take it: three rows, each to be multiplied with (x, y, z, 1).</summary>
    public static void WriteRows(in Matrix4x4 m, Span<Vector4> rows)
    {
        rows[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        rows[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        rows[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}
