/*
 * Collects the fields of a table in one growing memory stream, little-endian and with no names or
 * padding, so a row must write them in the order in which it reads them from TableReader.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Kazro.Tables;

/// <summary>Writes the fields of a binary table one after another.</summary>
public sealed class TableWriter
{
    readonly MemoryStream _stream = new();

    public byte[] ToArray() => _stream.ToArray();

    public void Int(int value)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        _stream.Write(bytes);
    }

    public void Float(float value) => Int(BitConverter.SingleToInt32Bits(value));

    public void Byte(byte value) => _stream.WriteByte(value);

    public void Text(string value)
    {
        // The length goes out as a signed 16-bit count of characters, not bytes: "abc" takes 2 + 6
        // bytes. Unchecked, 40000 would be cast to -25536, which TableReader.Text refuses.
        if (value.Length > short.MaxValue)
            throw new ArgumentException($"a text of {value.Length} characters; {short.MaxValue} is the most");
        Span<byte> length = stackalloc byte[2];
        BinaryPrimitives.WriteInt16LittleEndian(length, (short)value.Length);
        _stream.Write(length);
        _stream.Write(MemoryMarshal.AsBytes(value.AsSpan()));
    }
}
