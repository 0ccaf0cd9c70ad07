/*
 * Gives a window of Length bytes onto an open file or an array; whether _file is null decides
 * which. Positions passed in count from the start of the window and are checked against it, not
 * against the whole source. Part narrows the window without copying. The handle is only borrowed:
 * nothing here closes it, so it must stay open as long as file data is read.
 */
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Kazro.Engine;

/// <summary>Bytes in an open file, or in memory: music and clips are read from where they lie while they play.</summary>
public sealed class StoredData
{
    readonly SafeFileHandle? _file;
    readonly byte[] _memory = [];
    readonly long _offset;

    /// <exception cref="EndOfStreamException">The file is shorter.</exception>
    public StoredData(SafeFileHandle file, long offset, int length)
    {
        if (length < 0 || offset < 0 || offset + length > RandomAccess.GetLength(file))
            throw new EndOfStreamException("the file is cut off");
        (_file, _offset, Length) = (file, offset, length);
    }

    StoredData(byte[] memory, int offset, int length) => (_memory, _offset, Length) = (memory, offset, length);

    public int Length { get; }

    public static implicit operator StoredData(byte[] memory) => new(memory, 0, memory.Length);

    /// <exception cref="EndOfStreamException">There aren't so many.</exception>
    public void Read(int at, Span<byte> into)
    {
        // Subtracting avoids overflow: with Length 10 and 4 bytes wanted, 6 is the last position
        // that passes.
        if (at < 0 || at > Length - into.Length) throw new EndOfStreamException("it is cut off");
        if (_file is null)
        {
            _memory.AsSpan((int)_offset + at, into.Length).CopyTo(into);
            return;
        }
        // One read may return fewer bytes than asked, so it goes on until the span is full; 0
        // means that the file has ended.
        while (into.Length > 0)
        {
            int count = RandomAccess.Read(_file, into, _offset + at);
            if (count == 0) throw new EndOfStreamException("the file is cut off");
            into = into[count..];
            at += count;
        }
    }

    public T Read<T>(int at) where T : unmanaged
    {
        T value = default;
        Read(at, MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    public StoredData Part(int at, int length)
    {
        if (at < 0 || length < 0 || at > Length - length) throw new EndOfStreamException("it is cut off");
        return _file is null ? new StoredData(_memory, (int)_offset + at, length) : new StoredData(_file, _offset + at, length);
    }

    public byte[] ToArray()
    {
        // A window over a whole array returns that very array, so writing to the result changes
        // the source; otherwise it is a copy.
        if (_file is null && _offset == 0 && Length == _memory.Length) return _memory;
        byte[] all = GC.AllocateUninitializedArray<byte>(Length);
        Read(0, all);
        return all;
    }
}
