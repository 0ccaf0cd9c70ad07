using System.Buffers.Binary;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Kazro.Client.Framework;

/// <summary>Small operations used everywhere: digests, bytes, texts and arrays here; time and scene objects beside it.</summary>
public static partial class Misc
{
    const BindingFlags AnyInstanceMember = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The MD5 digest in small hexadecimal digits.</summary>
    public static string Md5Sum(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>The digest of the text's UTF-8 bytes; empty for an empty text.</summary>
    public static string Md5Sum(string? strToEncrypt) =>
        string.IsNullOrEmpty(strToEncrypt) ? "" : Md5Sum(Encoding.UTF8.GetBytes(strToEncrypt));

    /// <summary>The digest's first four bytes as a number; 0 for an empty text.</summary>
    public static int Md5SumInt(string? strToEncrypt) =>
        string.IsNullOrEmpty(strToEncrypt)
            ? 0
            : BinaryPrimitives.ReadInt32LittleEndian(MD5.HashData(Encoding.UTF8.GetBytes(strToEncrypt)));

    /// <summary>The first <paramref name="len"/> bytes mixed with a repeating key; the same again undoes it.</summary>
    public static byte[] XorBuf(byte[] data, int len, string str)
    {
        byte[] result = new byte[len];
        for (int i = 0, k = 0; i < len; i++, k = k + 1 == str.Length ? 0 : k + 1) result[i] = (byte)(data[i] ^ str[k]);
        return result;
    }

    public static byte[]? StringToBytes(string? str) => string.IsNullOrEmpty(str) ? null : Encoding.UTF8.GetBytes(str);

    public static string? BytesToString(byte[]? bytes) => bytes is null ? null : Encoding.UTF8.GetString(bytes);

    /// <summary>Display width: 1 for ASCII, 2 for the rest and for a question mark.</summary>
    public static int GetStringCharLen(string? str)
    {
        int length = 0;
        foreach (char c in str ?? "") length += c < 128 && c != '?' ? 1 : 2;
        return length;
    }

    /// <summary>Digits only, after one minus sign at most.</summary>
    public static bool IsNumber(string str)
    {
        int start = str.Length > 1 && str[0] == '-' ? 1 : 0;
        return !str.AsSpan(start).ContainsAnyExceptInRange('0', '9');
    }

    /// <summary>Reads "red#green#blue#alpha", each 0 to 255.</summary>
    public static Color StringToColor(string color)
    {
        string[] parts = color.Split('#');
        if (parts.Length != 4) return Color.Clear;
        return new Color(Part(0), Part(1), Part(2), Part(3));

        float Part(int i) => int.TryParse(parts[i], out int value) ? value / 255f : 0;
    }

    public static float UintToFloat(uint data) => BitConverter.UInt32BitsToSingle(data);
    public static uint FloatToUint(float data) => BitConverter.SingleToUInt32Bits(data);

    /// <summary>Unlike the platform's, lets <paramref name="max"/> win when the limits are crossed.</summary>
    public static long Clamp(long value, long min, long max) => Math.Min(Math.Max(value, min), max);

    /// <summary>Replaces the array by one of another length that begins with the same elements.</summary>
    public static void ArrayInit<T>(ref T[]? src, int count) => Array.Resize(ref src, count);

    public static void ArrayAdd<T>(ref T[]? src, T elem)
    {
        ArrayInit(ref src, (src?.Length ?? 0) + 1);
        src![^1] = elem;
    }

    public static bool ArrayContains<T>(T[] src, T elem) => Array.IndexOf(src, elem) >= 0;

    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);

    /// <summary>A new array in random order; the given one is left scrambled.</summary>
    public static T[] Shuffle<T>(T[] array)
    {
        T[] result = new T[array.Length];
        for (int i = 0; i < array.Length; i++)
        {
            int left = array.Length - i, j = Random.Shared.Next(left);
            result[i] = array[j];
            array[j] = array[left - 1];
        }
        return result;
    }

    /// <summary>The annotation of an enumeration's member, or none.</summary>
    public static TAttrib? GetAttributeRefl<T, TAttrib>(string fieldName) where T : struct, Enum where TAttrib : Attribute =>
        typeof(T).GetField(fieldName)?.GetCustomAttribute<TAttrib>();

    public static T? GetFieldRefl<T>(string field, object instance) => (T?)FieldOf(instance, field).GetValue(instance);

    public static void SetFieldRefl(string field, object instance, object? value) =>
        FieldOf(instance, field).SetValue(instance, value);

    public static object? InvokeMemberRefl(string funcName, object instance, params object?[] args) =>
        instance.GetType().InvokeMember(funcName, AnyInstanceMember | BindingFlags.InvokeMethod, null, instance, args);

    static FieldInfo FieldOf(object instance, string field) =>
        instance.GetType().GetField(field, AnyInstanceMember) ?? throw new MissingFieldException(instance.GetType().Name, field);
}
