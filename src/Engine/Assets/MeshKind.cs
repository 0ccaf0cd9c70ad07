/*
 * Turns a mesh into bytes and back. Write and Read go through the same twelve arrays in the same
 * order, each as a count and its raw elements, with nothing to name them. A change to the order,
 * or to the layout of an element struct, must therefore reach both sides and makes stored meshes
 * unreadable.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>Meshes as they lie in memory: each array with its length, -1 where the mesh has none.</summary>
static class MeshKind
{
    public static Mesh Read(StoredData data)
    {
        int at = 0;
        // Initializers run from top to bottom, and each call moves the position on past its array,
        // so these lines can't be reordered alone.
        var mesh = new Mesh
        {
            Positions = ReadArray<Vector3>(data, ref at) ?? [],
            Normals = ReadArray<Vector3>(data, ref at),
            Uvs = ReadArray<Vector2>(data, ref at),
            Colors = ReadArray<uint>(data, ref at),
            BoneIndices = ReadArray<byte>(data, ref at),
            BoneWeights = ReadArray<Vector4>(data, ref at),
            RestPoses = ReadArray<Matrix4x4>(data, ref at),
            Indices = ReadArray<int>(data, ref at) ?? [],
            SubMeshes = [.. ReadArray<SubMesh>(data, ref at) ?? []],
            Pieces = ReadArray<MeshPiece>(data, ref at) ?? [],
            Levels = ReadArray<MeshLevel>(data, ref at) ?? [],
            LevelIndices = ReadArray<int>(data, ref at) ?? [],
        };
        // Measured before DropArrays, while the arrays just read are still in place.
        mesh.MeasureBounds();
        // What bends is only drawn; scenery is copied, and walked on.
        if (mesh.BoneWeights is not null) mesh.DropArrays();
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

    static T[]? ReadArray<T>(StoredData data, ref int at) where T : unmanaged
    {
        int count = data.Read<int>(at);
        at += sizeof(int);
        if (count < 0) return null;
        // Checked by division before allocating, so a broken count can neither claim huge memory
        // nor overflow: with 100 bytes left, at most 8 Vector3 of 12 bytes pass. It also keeps the
        // product below within range.
        if (count > (data.Length - at) / Unsafe.SizeOf<T>()) throw new EndOfStreamException("it is cut off");
        T[] array = GC.AllocateUninitializedArray<T>(count);
        data.Read(at, MemoryMarshal.AsBytes(array.AsSpan()));
        at += count * Unsafe.SizeOf<T>();
        return array;
    }

    static void WriteArray<T>(BinaryWriter writer, T[]? array) where T : unmanaged
    {
        // A missing array writes only -1, since its span is empty; an empty one writes 0 and so
        // comes back as empty, not null.
        writer.Write(array?.Length ?? -1);
        writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));
    }
}
