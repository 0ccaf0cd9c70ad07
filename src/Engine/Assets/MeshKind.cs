using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>Meshes as they lie in memory: each array with its length, -1 where the mesh has none.</summary>
static class MeshKind
{
    public static Mesh Read(byte[] data)
    {
        ReadOnlySpan<byte> rest = data;
        var mesh = new Mesh
        {
            Positions = ReadArray<Vector3>(ref rest) ?? [],
            Normals = ReadArray<Vector3>(ref rest),
            Uvs = ReadArray<Vector2>(ref rest),
            Colors = ReadArray<uint>(ref rest),
            BoneIndices = ReadArray<byte>(ref rest),
            BoneWeights = ReadArray<Vector4>(ref rest),
            RestPoses = ReadArray<Matrix4x4>(ref rest),
            Indices = ReadArray<int>(ref rest) ?? [],
            SubMeshes = [.. ReadArray<SubMesh>(ref rest) ?? []],
            Pieces = ReadArray<MeshPiece>(ref rest) ?? [],
            Levels = ReadArray<MeshLevel>(ref rest) ?? [],
            LevelIndices = ReadArray<int>(ref rest) ?? [],
        };
        mesh.MeasureBounds();
        return mesh;
    }

    public static byte[] Write(Mesh mesh)
    {
        var data = new MemoryStream();
        var writer = new BinaryWriter(data);
        WriteArray(writer, mesh.Positions);
        WriteArray(writer, mesh.Normals);
        WriteArray(writer, mesh.Uvs);
        WriteArray(writer, mesh.Colors);
        WriteArray(writer, mesh.BoneIndices);
        WriteArray(writer, mesh.BoneWeights);
        WriteArray(writer, mesh.RestPoses);
        WriteArray(writer, mesh.Indices);
        WriteArray(writer, mesh.SubMeshes.ToArray());
        WriteArray(writer, mesh.Pieces);
        WriteArray(writer, mesh.Levels);
        WriteArray(writer, mesh.LevelIndices);
        return data.ToArray();
    }

    static T[]? ReadArray<T>(ref ReadOnlySpan<byte> rest) where T : unmanaged
    {
        int count = MemoryMarshal.Read<int>(rest);
        rest = rest[sizeof(int)..];
        if (count < 0) return null;
        int size = checked(count * Unsafe.SizeOf<T>());
        T[] array = MemoryMarshal.Cast<byte, T>(rest[..size]).ToArray();
        rest = rest[size..];
        return array;
    }

    static void WriteArray<T>(BinaryWriter writer, T[]? array) where T : unmanaged
    {
        writer.Write(array?.Length ?? -1);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }
}
