using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Kazro.Engine;

namespace Kazro.ContentTool;

/// <summary>Reads plain values as authors write them: numbers, vectors, colours, enums, layers, curves.</summary>
static class ValueReader
{
    /// <summary>The value in memory form, or none when the text isn't one of this type.</summary>
    public static byte[]? Read(string text, Type type, string field)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return ReadNullable(text, type, inner, field);
        if (type.IsEnum) return ReadEnum(text, type);
        if (type == typeof(bool)) return text switch { "true" => [1], "false" => [0], _ => null };
        if (type == typeof(int) && !int.TryParse(text, CultureInfo.InvariantCulture, out _)) return ReadLayers(text, field);
        if (type.IsPrimitive) return ReadNumber(text, type);
        if (type == typeof(Color)) return Color.TryParse(text, out Color color) ? Bytes(color) : null;
        if (type == typeof(Vector3)) return ReadVector(text) is { } vector ? Bytes(vector) : null;
        if (type == typeof(Quaternion))
            return NumberList.Read(text, 3) is { } e ? Bytes(Rotations.FromEuler(e[0], e[1], e[2])) : null;
        // All other small structs of floats are written as their numbers: vectors, rectangles, curve keys.
        int count = Marshal.SizeOf(type) / sizeof(float);
        if (!IsFloats(type)) return null;
        return NumberList.Read(text, count) is { } floats ? MemoryMarshal.AsBytes(floats.AsSpan()).ToArray() : null;
    }

    /// <summary>"0,0 0.3,1 1,0": smooth through the points; "step" or "line" before them changes how they are joined.</summary>
    public static CurveKey[]? ReadCurve(string text)
    {
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string join = parts.Length > 0 && char.IsLetter(parts[0][0]) ? parts[0] : "smooth";
        if (join is not ("smooth" or "line" or "step")) return null;
        var points = new List<float[]>();
        foreach (string part in parts.Skip(join == parts.FirstOrDefault() ? 1 : 0))
        {
            if (NumberList.Read(part, 2) is not { } point || points.Count > 0 && point[0] <= points[^1][0]) return null;
            points.Add(point);
        }
        float Slope(int a, int b) =>
            a < 0 || b >= points.Count ? 0 : (points[b][1] - points[a][1]) / (points[b][0] - points[a][0]);
        return points.Select((point, i) => join switch
        {
            "line" => new CurveKey(point[0], point[1], Slope(i - 1, i), Slope(i, i + 1)),
            "step" => new CurveKey(point[0], point[1], float.PositiveInfinity, float.PositiveInfinity),
            // Level at the ends and at peaks, so that the curve never leaves the range of its points.
            _ => Slope(i - 1, i) * Slope(i, i + 1) <= 0
                ? new CurveKey(point[0], point[1], 0, 0)
                : new CurveKey(point[0], point[1], Slope(i - 1, i + 1), Slope(i - 1, i + 1)),
        }).ToArray();
    }

    /// <summary>Two numbers do where the third is 0.</summary>
    public static Vector3? ReadVector(string text)
    {
        if (NumberList.Read(text, 3) is { } three) return new Vector3(three[0], three[1], three[2]);
        return NumberList.Read(text, 2) is { } two ? new Vector3(two[0], two[1], 0) : null;
    }

    public static byte[] Bytes<T>(T value) where T : unmanaged => MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)).ToArray();

    static bool IsFloats(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .All(static field => field.FieldType == typeof(float)
                || field.FieldType.IsValueType && !field.FieldType.IsPrimitive && IsFloats(field.FieldType));

    static byte[]? ReadNumber(string text, Type type)
    {
        try
        {
            object number = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            return ToBytes(number, type);
        }
        catch (Exception e) when (e is FormatException or OverflowException) { return null; }
    }

    static byte[]? ReadEnum(string text, Type type) =>
        Enum.TryParse(type, text, out object? value)
            ? ToBytes(Convert.ChangeType(value, Enum.GetUnderlyingType(type)), Enum.GetUnderlyingType(type))
            : null;

    // "Terrain,Scene0" is a mask where the field is one, "!Terrain" all others; else the number of a single layer.
    static byte[]? ReadLayers(string text, string field)
    {
        if (text.StartsWith('!')) return ReadLayers(text[1..], field) is { } mask ? Bytes(~BitConverter.ToInt32(mask)) : null;
        string[] names = text.Split(',');
        if (names.Any(static name => Layers.Find(name) < 0)) return null;
        if (field.Contains("mask", StringComparison.OrdinalIgnoreCase)) return Bytes(Layers.Mask(names));
        return names.Length == 1 ? Bytes(Layers.Find(text)) : null;
    }

    static byte[]? ReadNullable(string text, Type type, Type inner, string field)
    {
        if (Read(text, inner, field) is not { } value) return null;
        byte[] bytes = new byte[RuntimeHelpers.SizeOf(type.TypeHandle)];
        bytes[0] = 1;
        value.CopyTo(bytes, bytes.Length - value.Length);
        return bytes;
    }

    static byte[] ToBytes(object number, Type type) => number switch
    {
        float value => Bytes(value),
        double value => Bytes(value),
        ulong value => Bytes(value),
        char value => Bytes(value),
        _ => Bytes(Convert.ToInt64(number))[..RuntimeHelpers.SizeOf(type.TypeHandle)],
    };
}
