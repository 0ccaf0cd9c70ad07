/*
 * Checks three converters of text and bytes: the CSV reader, the double-byte encoding and the AES
 * cryptor. Each test builds its own small input and compares what comes out, including input that
 * ends too early, such as a quote left open, a character cut in half or a shortened cipher.
 */
using System.Text;

namespace Kazro.Client.Tests.Framework;

public class TextFormatTests
{
    [Fact]
    public void Comma_separated_fields()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, "a,b,\n\n\"say \"\"it's\"\", twice\",x\n\"two\nlines\",end\n\"never closed");
        using (CSVReader reader = new(file, Encoding.UTF8))
        {
            Assert.Equal(["a", "b", ""], reader.GetCSVLine()!);
            // A blank line gives an empty array, because null is kept for the end of the file.
            Assert.Empty(reader.GetCSVLine()!);
            // A doubled quote stands for one, a comma inside quotes does not split, and an
            // apostrophe comes out as a double quote.
            Assert.Equal(["say \"it\"s\", twice", "x"], reader.GetCSVLine()!);
            Assert.Equal(["two\nlines", "end"], reader.GetCSVLine()!);
            Assert.StartsWith("lines overflow: ", Assert.Throws<InvalidDataException>(reader.GetCSVLine).Message);
            Assert.Null(reader.GetCSVLine());
        }
        File.Delete(file);
    }

    [Fact]
    public void Double_byte_characters_survive_a_cut()
    {
        // Two tables of 65535 two-byte entries: the first leads from Unicode to the code, the
        // second back. The entry 0xFFFE marks 0x8A as a lead byte that needs a second one. 'b' has
        // no entry and so becomes '?'.
        byte[] tables = new byte[65535 * 4];
        Set(0, 'a', 'a');
        Set(0, '漢', 0x8A01);
        Set(1, 'a', 'a');
        Set(1, 0x8A, 0xFFFE);
        Set(1, 0x8A01, '漢');
        DBCSEncoding encoding = DBCSEncoding.GetDBCSEncoding("Test", _ => tables);

        byte[] bytes = encoding.GetBytes("a漢b");
        Assert.Equal([(byte)'a', 0x8A, 0x01, (byte)'?'], bytes);
        Decoder decoder = encoding.GetDecoder();
        char[] chars = new char[4];
        int count = decoder.GetChars(bytes, 0, 2, chars, 0);
        // The first call ended on the lead byte 0x8A; the decoder must hold it until 0x01 arrives.
        count += decoder.GetChars(bytes, 2, 1, chars, count);
        Assert.Equal("a漢", new string(chars, 0, count));
        Assert.Equal("a漢", encoding.GetString(bytes, 0, 3));

        void Set(int table, int index, int value) =>
            BitConverter.TryWriteBytes(tables.AsSpan((table * 65535 + index) * 2), (ushort)value);
    }

    [Fact, Logs("crypt")]
    public void Encrypted_bytes_come_back()
    {
        using TestGame game = new();
        using AESCryptor aes = new();
        byte[] plain = [1, 2, 3, 4, 5], cipher = aes.Encrypting(plain, 1, 3)!;
        aes.ResetKey(new byte[32], new byte[16]);
        Assert.Equal([2, 3, 4], aes.Decrypting(cipher, 0, cipher.Length)!);
        // Five bytes are no whole AES block, which gives null. Below, a two-byte buffer is too
        // small for the three plain bytes, which gives 0 rather than an exception.
        Assert.Null(aes.Decrypting(cipher, 0, 5));
        Assert.Equal(0, aes.Decrypting(cipher, 0, cipher.Length, new byte[2], 0));
        Assert.Contains("crypt key length error.", game.LogText);
        Assert.Contains("Decrypt error: ", game.LogText);
    }
}
