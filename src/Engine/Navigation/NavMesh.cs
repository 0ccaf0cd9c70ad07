using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>
/// Where characters can walk: fields of one height a place, joined to rectangles, each knowing which others one can step
/// into from it. Cities and levels use the same.
/// </summary>
public sealed class NavMesh : Asset
{
    /// <summary>A walkable rectangle of fields: first ones included, last ones not.</summary>
    internal readonly record struct Area(int X0, int Z0, int X1, int Z1, int FirstDoor, int DoorCount);

    /// <summary>The border that two areas share, from its left to its right end as seen by who steps through.</summary>
    internal readonly record struct Door(int To, Vector2 Left, Vector2 Right);

    internal Vector2 Origin;
    internal float FieldSize;
    internal int Width, Depth;
    /// <summary>The area of each field; -1 can't be walked on.</summary>
    internal int[] AreaOf = [];
    internal float[] Heights = [];
    internal Area[] Areas = [];
    internal Door[] Doors = [];

    readonly NavSearch _search;

    internal NavMesh() => _search = new NavSearch(this);

    /// <summary>The mesh of the world that is loaded, or none.</summary>
    public static NavMesh? Current { get; set; }

    public bool IsOnMesh(Vector3 point) => AreaAt(point.X, point.Z) >= 0;

    /// <summary>The nearest walkable point within a distance on the ground.</summary>
    public bool FindNearest(Vector3 point, float distance, out Vector3 nearest)
    {
        nearest = default;
        if (AreaAt(point.X, point.Z) >= 0) { nearest = OnGround(point.X, point.Z); return true; }
        (int cx, int cz) = FieldAt(point.X, point.Z);
        int reach = (int)MathF.Ceiling(distance / FieldSize) + 1;
        float best = distance * distance;
        bool found = false;
        for (int z = Math.Max(0, cz - reach); z <= Math.Min(Depth - 1, cz + reach); z++)
            for (int x = Math.Max(0, cx - reach); x <= Math.Min(Width - 1, cx + reach); x++)
            {
                if (AreaOf[z * Width + x] < 0) continue;
                // Just inside the field, so that the point counts as on the mesh.
                float edge = FieldSize * 0.001f;
                float px = Math.Clamp(point.X, Origin.X + x * FieldSize + edge, Origin.X + (x + 1) * FieldSize - edge);
                float pz = Math.Clamp(point.Z, Origin.Y + z * FieldSize + edge, Origin.Y + (z + 1) * FieldSize - edge);
                float away = (px - point.X) * (px - point.X) + (pz - point.Z) * (pz - point.Z);
                if (away > best || found && away == best) continue;
                best = away;
                found = true;
                nearest = OnGround(px, pz);
            }
        return found;
    }

    /// <summary>
    /// The corners of the shortest way, start and end included. False when an end is off the mesh or there is no way.
    /// </summary>
    public bool FindPath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        int first = AreaAt(from.X, from.Z), last = AreaAt(to.X, to.Z);
        return first >= 0 && last >= 0
            && _search.Find(first, last, new Vector2(from.X, from.Z), new Vector2(to.X, to.Z), corners);
    }

    /// <summary>
    /// Walks straight from one point to another. True when something is in the way; <paramref name="stop"/> is how far one gets.
    /// </summary>
    public bool IsBlocked(Vector3 from, Vector3 to, out Vector3 stop)
    {
        stop = from;
        int at = FieldIndex(from.X, from.Z);
        if (at < 0 || AreaOf[at] < 0) return true;
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        float length = MathF.Sqrt(way.X * way.X + way.Y * way.Y);
        int steps = Math.Max(1, (int)MathF.Ceiling(length / (FieldSize * 0.25f)));
        for (int i = 1; i <= steps; i++)
        {
            float t = (float)i / steps;
            int next = FieldIndex(from.X + way.X * t, from.Z + way.Y * t);
            if (next < 0 || AreaOf[next] < 0 || MathF.Abs(Heights[next] - Heights[at]) > NavBaker.HighestStep) return true;
            at = next;
            stop = OnGround(from.X + way.X * t, from.Z + way.Y * t);
        }
        return false;
    }

    /// <summary>Height of the mesh under a point; 0 off the mesh.</summary>
    public float HeightAt(float x, float z) => FieldIndex(x, z) is >= 0 and var at && AreaOf[at] >= 0 ? Heights[at] : 0;

    internal Vector3 OnGround(float x, float z) => new(x, HeightAt(x, z), z);

    (int X, int Z) FieldAt(float x, float z) =>
        ((int)MathF.Floor((x - Origin.X) / FieldSize), (int)MathF.Floor((z - Origin.Y) / FieldSize));

    int FieldIndex(float x, float z)
    {
        (int fx, int fz) = FieldAt(x, z);
        return fx < 0 || fz < 0 || fx >= Width || fz >= Depth ? -1 : fz * Width + fx;
    }

    int AreaAt(float x, float z) => FieldIndex(x, z) is >= 0 and var at ? AreaOf[at] : -1;

    /// <summary>The form in which bundles hold it.</summary>
    public byte[] Write()
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(Origin.X);
        writer.Write(Origin.Y);
        writer.Write(FieldSize);
        writer.Write(Width);
        writer.Write(Depth);
        foreach (int area in AreaOf) writer.Write(area);
        foreach (float height in Heights) writer.Write((Half)height);
        return bytes.ToArray();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static NavMesh Read(byte[] data)
    {
        using var reader = new BinaryReader(new MemoryStream(data));
        var mesh = new NavMesh
        {
            Origin = new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            FieldSize = reader.ReadSingle(),
            Width = reader.ReadInt32(),
            Depth = reader.ReadInt32()
        };
        if (mesh.Width < 0 || mesh.Depth < 0 || (long)mesh.Width * mesh.Depth * 6 != data.Length - 20)
            throw new InvalidDataException("the walkable mesh is cut short");
        int count = mesh.Width * mesh.Depth;
        mesh.AreaOf = MemoryMarshal.Cast<byte, int>(data.AsSpan(20, count * sizeof(int))).ToArray();
        ReadOnlySpan<Half> heights = MemoryMarshal.Cast<byte, Half>(data.AsSpan(20 + count * sizeof(int)));
        mesh.Heights = new float[count];
        for (int i = 0; i < count; i++) mesh.Heights[i] = (float)heights[i];
        NavBaker.Connect(mesh);
        return mesh;
    }
}
