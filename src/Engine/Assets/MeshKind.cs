using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>Meshes as they lie in memory: each array with its length, -1 where the mesh has none.</summary>
static class MeshKind
{
    public static Mesh Read(byte[] data)
    {
        var reader = new BinaryReader(new MemoryStream(data));
        var mesh = new Mesh
        {
            Positions = ReadArray<Vector3>(reader) ?? [],
            Normals = ReadArray<Vector3>(reader),
            Uvs = ReadArray<Vector2>(reader),
            Colors = ReadArray<uint>(reader),
            BoneIndices = ReadArray<byte>(reader),
            BoneWeights = ReadArray<Vector4>(reader),
            RestPoses = ReadArray<Matrix4x4>(reader),
            Indices = ReadArray<int>(reader) ?? [],
            SubMeshes = [.. ReadArray<SubMesh>(reader) ?? []],
            Pieces = ReadArray<MeshPiece>(reader) ?? [],
            Levels = ReadArray<MeshLevel>(reader) ?? [],
            LevelIndices = ReadArray<int>(reader) ?? [],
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

    static T[]? ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        int count = reader.ReadInt32();
        return count < 0 ? null : MemoryMarshal.Cast<byte, T>(reader.ReadBytes(count * Unsafe.SizeOf<T>())).ToArray();
    }

    static void WriteArray<T>(BinaryWriter writer, T[]? array) where T : unmanaged
    {
        writer.Write(array?.Length ?? -1);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }
}
