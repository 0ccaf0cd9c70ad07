using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Kazro.Tables;

/// <summary>
/// Reads the fields of a binary table one after another; throws <see cref="EndOfStreamException"/> where the bytes end too early.
/// </summary>
public ref struct TableReader(ReadOnlySpan<byte> bytes)
{
    ReadOnlySpan<byte> _rest = bytes;

    public readonly bool AtEnd => _rest.IsEmpty;

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public byte Byte() => Take(1)[0];

    public string Text()
    {
        int length = BinaryPrimitives.ReadInt16LittleEndian(Take(2));
        if (length < 0) throw new InvalidDataException($"a text of {length} characters");
        return length == 0 ? "" : new string(MemoryMarshal.Cast<byte, char>(Take(2 * length)));
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (_rest.Length < count) throw new EndOfStreamException();
        ReadOnlySpan<byte> taken = _rest[..count];
        _rest = _rest[count..];
        return taken;
    }
}
