/*
 * Computes a checksum over a span or a whole file. Both ways start from all ones, pass the bytes
 * through Add and invert at the end, so equal bytes give equal sums.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kazro.Engine;

/// <summary>CRC-32C, by which damaged files are found.</summary>
public static class Crc
{
    public static uint Of(ReadOnlySpan<byte> bytes) => ~Add(uint.MaxValue, bytes);

    public static uint OfFile(string path)
    {
        using FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0);
        byte[] buffer = new byte[128 * 1024];
        uint crc = uint.MaxValue;
        int count;
        // ReadAtLeast fills the buffer except at the end of the file, so only the last piece can
        // leave Add a tail.
        while ((count = file.ReadAtLeast(buffer, buffer.Length, throwOnEndOfStream: false)) > 0)
            crc = Add(crc, buffer.AsSpan(0, count));
        return ~crc;
    }

    static uint Add(uint crc, ReadOnlySpan<byte> bytes)
    {
        foreach (ulong eight in MemoryMarshal.Cast<byte, ulong>(bytes)) crc = BitOperations.Crc32C(crc, eight);
        // The cast drops an incomplete last eight: of 13 bytes it covers 8, and 13 & ~7 = 8 starts
        // this loop there.
        foreach (byte one in bytes[(bytes.Length & ~7)..]) crc = BitOperations.Crc32C(crc, one);
        return crc;
    }
}
