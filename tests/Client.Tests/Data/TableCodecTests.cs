/*
 * Pins down the binary form of table rows and the round trip through it. Encode writes a row's
 * fields to a TableWriter, and Decode takes them from a TableReader in the same order, with
 * nothing in the bytes to name or separate them. Because of that, a field moved or read with
 * another width shifts whatever follows it. The tests compare exact bytes, run the row classes
 * through both directions and check how TableCodec.Read reports broken data.
 */
using System.Reflection;
using System.Text;

namespace Kazro.Client.Tests.Data;

public class TableCodecTests
{
    [Fact]
    public void A_record_is_its_fields_in_order_with_interleaved_arrays_alternating()
    {
        var buff = new GameData_Buff
        {
            ID = 0x01020304,
            name = "気",
            life = 1.5f,
            tickType = 2,
            effectName = ["a", "", "b"],
            bindPoint = ["p", "q", ""],
            type = 15,
            instant = 1,
            cycle = 0.5f,
            intParam = [1, 2, 3],
            floatParam = [1, 0, 0],
            stringParam = ["x", "", ""],
        };
        // A text is a 16-bit count of UTF-16 units followed by the units themselves, low byte
        // first, so 気 is 0100176C and an empty text 0000.
        string text(string value) =>
            Convert.ToHexString(BitConverter.GetBytes((short)value.Length))
            + Convert.ToHexString(Encoding.Unicode.GetBytes(value));
        // The arrays carry no length. effectName and bindPoint alternate by index, giving a, p,
        // empty, q, b, empty, while the parameter arrays further on stand one after the other.
        // type and instant take one byte each.
        string expected = "04030201" + text("気") + text("") + text("") + "0000C03F" + "02000000"
            + text("a") + text("p") + text("") + text("q") + text("b") + text("")
            + text("") + "0F" + "01" + "0000003F"
            + "010000000200000003000000" + "0000803F0000000000000000" + text("x") + text("") + text("");

        var writer = new TableWriter();
        buff.Encode(writer);

        Assert.Equal(expected, Convert.ToHexString(writer.ToArray()));
    }

    [Fact]
    public void Attributes_stand_in_block_order_between_attackType_and_speedRatio()
    {
        // The values match their places in the block: hp is 1, toughness 4, dodge 5 and cd 22, so
        // a swapped attribute shows at once.
        var character = new GameData_Character { attackType = -1, hp = 1, toughness = 4, dodge = 5, cd = 22, speedRatio = 2 };
        var writer = new TableWriter();
        character.Encode(writer);
        byte[] bytes = writer.ToArray();

        // The -1 is written as four FF bytes, and the fields before it are unset and hold none, so
        // the first FF marks where attackType starts.
        int attackType = Array.IndexOf(bytes, (byte)0xFF);
        int[] block = new int[24];
        // 96 bytes are 24 numbers of four bytes: attackType, 22 attributes and speedRatio, which
        // is compared by its bits because it is a float.
        Buffer.BlockCopy(bytes, attackType, block, 0, 96);

        Assert.Equal([-1, 1, 0, 0, 4, 5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 22, BitConverter.SingleToInt32Bits(2)],
            block);
    }

    [Fact]
    public void Every_row_class_reads_back_what_it_writes()
    {
        Type[] classes =
            [.. typeof(DataBase).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(DataBase)) && type.IsClass)];
        // Whoever adds or removes a row class has to change this number; it also keeps the loop
        // from passing on an empty list.
        Assert.Equal(68, classes.Length);
        foreach (Type type in classes)
        {
            int seed = 0;
            // Values differ from field to field, so that swapped fields are noticed, and numbers
            // stay below 200 to fit into a single byte.
            object filled(Type field) => field == typeof(string) ? $"文{++seed}" : Convert.ChangeType(++seed % 200, field);
            var row = (DataBase)Activator.CreateInstance(type)!;
            foreach (FieldInfo field in type.GetFields())
            {
                // Arrays are filled in place: their length comes from the row class, and Decode
                // relies on it.
                if (field.GetValue(row) is not Array array) field.SetValue(row, filled(field.FieldType));
                else for (int i = 0; i < array.Length; i++) array.SetValue(filled(array.GetType().GetElementType()!), i);
            }
            var writer = new TableWriter();
            row.Encode(writer);

            var copy = (DataBase)Activator.CreateInstance(type)!;
            var reader = new TableReader(writer.ToArray());
            copy.Decode(ref reader);

            // Bytes left over would mean that Decode reads less than Encode wrote, even where the
            // fields happen to agree.
            Assert.True(reader.AtEnd, type.Name);
            foreach (FieldInfo field in type.GetFields()) Assert.Equal(field.GetValue(row), field.GetValue(copy));
        }
    }

    [Fact]
    public void A_damaged_table_is_refused_with_its_name_and_the_row()
    {
        // Two rows of an id and a text. The first is whole with id 1 and "A"; the second announces
        // three characters but has only one before the data ends.
        byte[] bytes = [1, 0, 0, 0, 1, 0, 65, 0, 2, 0, 0, 0, 3, 0, 65, 0];

        Assert.Contains("GameData_BtParameter: row 2",
            Assert.Throws<InvalidDataException>(
                () => TableCodec.Read<GameData_BtParameter>(bytes, nameof(GameData_BtParameter), [])).Message);
        // This is the high byte of the second row's text length, which turns 3 into -253.
        bytes[13] = 0xFF;  // a negative length
        Assert.Contains("GameData_BtParameter: row 2",
            Assert.Throws<InvalidDataException>(
                () => TableCodec.Read<GameData_BtParameter>(bytes, nameof(GameData_BtParameter), [])).Message);
    }
}
