/*
 * Converts between UTF-16 text and one- or two-byte codes by looking each up in a 65536-entry
 * table. GetDBCSEncoding splits raw data into both tables and keeps them in a static cache, so
 * encodings of one name share their arrays. Encoding handles each char by itself, while decoding
 * goes through Decode, which carries a pending lead byte. The whole-buffer calls start without one
 * and flush; the nested decoder keeps it between calls, so a pair may be split across buffers.
 */
using System.Buffers.Binary;
using System.Text;

namespace Kazro.Client.Framework;

/// <summary>A double-byte character set given by two tables, one for each direction.</summary>
public sealed class DBCSEncoding : Encoding
{
    const int TableSize = 65536;
    /// <summary>
    /// Marks, in the byte-to-char table, a byte that gives no char until a second one follows.
    /// </summary>
    const ushort LeadByte = 0xFFFE;

    static readonly Dictionary<string, (ushort[] UnicodeToDbcs, ushort[] DbcsToUnicode)> _tables = [];

    readonly ushort[] _unicodeToDbcs;
    readonly ushort[] _dbcsToUnicode;

    DBCSEncoding(string name, ushort[] unicodeToDbcs, ushort[] dbcsToUnicode)
    {
        WebName = name;
        _unicodeToDbcs = unicodeToDbcs;
        _dbcsToUnicode = dbcsToUnicode;
    }

    public override string WebName { get; }

    /// <summary><paramref name="func"/> gives the table data of a name, and is asked once for each.</summary>
    public static DBCSEncoding GetDBCSEncoding(string name, Func<string, byte[]> func)
    {
        // Comes before the lookup, so names that differ only in case share an entry; func gets the
        // lower-case form too.
        name = name.ToLowerInvariant();
        if (!_tables.TryGetValue(name, out var tables))
        {
            byte[] data = func(name);
            // Each table holds 65535 two-byte entries, so the second starts at byte 131070 and the
            // data needs 262140 bytes. Shorter data throws before anything is cached, and the next
            // call asks func again.
            tables = (ReadTable(data, 0), ReadTable(data, (TableSize - 1) * 2));
            _tables.Add(name, tables);
        }
        return new DBCSEncoding(name, tables.UnicodeToDbcs, tables.DbcsToUnicode);
    }

    public override int GetByteCount(char[] chars, int index, int count)
    {
        int bytes = 0;
        // An unmapped char has code 0 and counts as one byte, which matches the single '?' that
        // GetBytes writes for it.
        foreach (char c in chars.AsSpan(index, count)) bytes += _unicodeToDbcs[c] > 255 ? 2 : 1;
        return bytes;
    }

    public override int GetBytes(char[] chars, int charIndex, int charCount, byte[] bytes, int byteIndex)
    {
        int start = byteIndex;
        foreach (char c in chars.AsSpan(charIndex, charCount))
        {
            ushort code = _unicodeToDbcs[c];
            if (code == 0 && c != 0) code = '?';
            if (code > 255) bytes[byteIndex++] = (byte)(code >> 8);
            bytes[byteIndex++] = (byte)code;
        }
        return byteIndex - start;
    }

    public override int GetCharCount(byte[] bytes, int index, int count)
    {
        byte lead = 0;
        return Decode(bytes.AsSpan(index, count), [], ref lead, flush: true);
    }

    public override int GetChars(byte[] bytes, int byteIndex, int byteCount, char[] chars, int charIndex)
    {
        byte lead = 0;
        return Decode(bytes.AsSpan(byteIndex, byteCount), chars.AsSpan(charIndex), ref lead, flush: true);
    }

    public override int GetMaxByteCount(int charCount)
    {
        // Added up as long, so that a count near int.MaxValue is refused instead of wrapping
        // round.
        if (charCount < 0 || (charCount + 1L) * 2 > int.MaxValue) throw new ArgumentOutOfRangeException(nameof(charCount));
        return (charCount + 1) * 2;
    }

    public override int GetMaxCharCount(int byteCount)
    {
        if (byteCount < 0 || byteCount + 3L > int.MaxValue) throw new ArgumentOutOfRangeException(nameof(byteCount));
        return byteCount + 3;
    }

    public override Decoder GetDecoder() => new DBCSDecoder(this);

    static ushort[] ReadTable(byte[] data, int start)
    {
        ushort[] table = new ushort[TableSize];  // the last entry is not in the data
        for (int i = 0; i < TableSize - 1; i++) table[i] = BinaryPrimitives.ReadUInt16LittleEndian(data.AsSpan(start + i * 2));
        return table;
    }

    /// <summary>
    /// Only counts when <paramref name="chars"/> is empty. A lead byte at the end stays in <paramref name="lead"/>.
    /// </summary>
    int Decode(ReadOnlySpan<byte> bytes, Span<char> chars, ref byte lead, bool flush)
    {
        int count = 0;
        foreach (byte b in bytes)
        {
            // Without a lead byte the index is the byte itself; after lead 0x81, byte 0x40 gives
            // 0x8140.
            int index = lead << 8 | b;
            ushort u = _dbcsToUnicode[index];
            if (lead == 0 && u == LeadByte)
            {
                lead = b;
                continue;
            }
            lead = 0;
            if (!chars.IsEmpty) chars[count] = u == 0 && index != 0 ? '?' : (char)u;
            count++;
        }
        // A lead byte left without a partner becomes one null char on a flush; otherwise it waits
        // for the next call.
        if (lead == 0 || !flush) return count;
        lead = 0;
        if (!chars.IsEmpty) chars[count] = '\0';
        return count + 1;
    }

    /// <summary>Keeps a lead byte from one call to the next.</summary>
    sealed class DBCSDecoder(DBCSEncoding encoding) : Decoder
    {
        byte _lead;

        public override int GetCharCount(byte[] bytes, int index, int count)
        {
            // Works on a copy, so that counting leaves the state as it was for the GetChars call
            // on the same bytes.
            byte lead = _lead;
            return encoding.Decode(bytes.AsSpan(index, count), [], ref lead, flush: false);
        }

        public override int GetChars(byte[] bytes, int byteIndex, int byteCount, char[] chars, int charIndex) =>
            encoding.Decode(bytes.AsSpan(byteIndex, byteCount), chars.AsSpan(charIndex), ref _lead, flush: false);

        public override void Reset() => _lead = 0;
    }
}
