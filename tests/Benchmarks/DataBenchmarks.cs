/*
 * Measures how long the configuration tables take to decode and how long finding a row by its ID
 * takes, each against a bare loop. Run first prepares the input: ReadContent reads the text
 * tables, repeats their rows and encodes them to bytes, and Assets.Source is pointed at those
 * bytes so that the DataHub loads them. ReadBare walks the same bytes, guided by the field kinds
 * that FieldsOf derives from the row class. The asset source and the hub are shared by the whole
 * process, so they are set before the first load and cleared at the end.
 */
using System.Buffers.Binary;
using System.Reflection;
using System.Runtime.InteropServices;
using Kazro.Client.Data;
using Kazro.Client.Framework;
using Kazro.Engine;
using Kazro.Tables;

namespace Kazro.Benchmarks;

/// <summary>Reading all configuration tables and looking up their rows, against bare loops that do the same work.</summary>
static class DataBenchmarks
{
    /// <summary>
    /// Rows is a goal for all tables together, not for each. With 12,000 rows in the content, each
    /// is written 50,000 / 12,000 + 1 = 5 times.
    /// </summary>
    const int Rows = 50_000, LookUps = 2_000_000;

    /// <summary>The fields of a row in order: 'i' for four bytes, 'b' for one, 't' for a text.</summary>
    readonly record struct Table(byte[] Bytes, char[] Fields);

    /// <summary>
    /// Keeps the result of the bare decoding reachable, so that its work is not for nothing; the
    /// last delegate given to Report lets it go again.
    /// </summary>
    static object? _read;

    public static void Run()
    {
        GameLoop.Start(new HeadlessPlatform());
        Dictionary<string, Table> tables = ReadContent();
        // A path must start with "Bytes/" and go on with the name of a row class, since that is
        // the key in tables; any other name throws.
        Assets.Source = (path, _) => new TextAsset(tables[path["Bytes/".Length..]].Bytes);
        DataHub hub = Singleton<DataHub>.Get();
        // The row type is known only at run time here, so the generic Reload is closed by
        // reflection, once for each table.
        MethodInfo load = typeof(DataHub).GetMethod(nameof(DataHub.Reload))!;
        foreach (string name in tables.Keys) load.MakeGenericMethod(TableCsv.RowClass(name)!).Invoke(hub, null);
        Ratio.Report("data.decode", 3, hub.ReloadAll, () => _read = tables.Values.Select(ReadBare).ToArray(),
            static () => _read = null);

        hub.GetDataList(out List<GameData_Item> items);
        // Both loops go round the same keys in the same order and add up a field of the row found,
        // so they differ only in the look-up.
        int[] keys = [.. items.Select(static item => item.ID)];
        Dictionary<int, GameData_Item> bare = items.ToDictionary(static item => item.ID);
        int rarity = 0;
        Ratio.Report("data.lookup", 1.5,
            () => { for (int i = 0; i < LookUps; i++) rarity += hub.GetData<GameData_Item>(keys[i % keys.Length])!.rare; },
            () => { for (int i = 0; i < LookUps; i++) rarity += bare[keys[i % keys.Length]].rare; });
        Singleton<DataHub>.Destroy();
        Assets.Source = null;
    }

    /// <summary>The game's own tables, each row as often as it takes to have so many.</summary>
    static Dictionary<string, Table> ReadContent()
    {
        // The search climbs from the program's own folder to the first parent that holds the
        // tables, so the depth of the build output does not matter.
        string folder = AppContext.BaseDirectory;
        while (!Directory.Exists(folder + "/content/tables")) folder = Path.GetDirectoryName(folder)!;
        List<TableCsv> read = [.. Directory.GetFiles(folder + "/content/tables")
            .Select(static file => TableCsv.Read(TableCsv.RowClass(Path.GetFileNameWithoutExtension(file))!,
                File.ReadAllText(file), file))];
        // Counted before the next line drops a table, so the rows of that table still lower the
        // number of repeats.
        int times = Rows / read.Sum(static table => table.Rows.Count) + 1;
        read.RemoveAll(static table => table.Row == typeof(GameData_SurvivalPlayMonsters));  // its numbers and texts alternate
        // The class name is the key because Run turns it back into the row type with RowClass.
        return read.ToDictionary(static table => table.Row.Name, table => new Table(Encode(table, times), FieldsOf(table.Row)));
    }

    /// <summary>
    /// Repeats the whole table and numbers its rows anew: three rows written twice get the IDs 1 to
    /// 6. Repeated IDs would make ReadBare throw, as it adds each row to a dictionary. The rows are
    /// changed in place and keep the numbers of the last round.
    /// </summary>
    static byte[] Encode(TableCsv table, int times)
    {
        FieldInfo id = table.Row.GetField("ID")!;
        var writer = new TableWriter();
        int last = 0;
        for (int i = 0; i < times; i++)
            foreach (DataBase row in table.Rows)
            {
                id.SetValue(row, ++last);
                row.Encode(writer);
            }
        return writer.ToArray();
    }

    /// <summary>
    /// Gives one letter for each value in a row. An array counts as many as a fresh instance of the
    /// row holds, so an int, an int[3] and a string give "iiiit". The order must be the one in
    /// which the row encodes itself, or ReadBare loses its place in the bytes.
    /// </summary>
    static char[] FieldsOf(Type row)
    {
        List<char> fields = [];
        foreach (FieldInfo field in row.GetFields())
        {
            Type type = field.FieldType.GetElementType() ?? field.FieldType;
            char kind = type == typeof(string) ? 't' : type == typeof(byte) ? 'b' : 'i';
            int count = field.GetValue(Activator.CreateInstance(row)) is Array array ? array.Length : 1;
            fields.AddRange(Enumerable.Repeat(kind, count));
        }
        return [.. fields];
    }

    /// <summary>What somebody writes who wants nothing but the values: a list of numbers and one of texts for each row.</summary>
    static Dictionary<int, (int[] Numbers, string[] Texts)> ReadBare(Table table)
    {
        ReadOnlySpan<byte> bytes = table.Bytes;
        int numbers = table.Fields.Count(static field => field != 't'), at = 0;
        var rows = new Dictionary<int, (int[] Numbers, string[] Texts)>();
        while (at < bytes.Length)
        {
            (int[] Numbers, string[] Texts) row = (new int[numbers], new string[table.Fields.Length - numbers]);
            int number = 0, text = 0;
            foreach (char field in table.Fields)
            {
                if (field == 'i')
                {
                    row.Numbers[number++] = BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);
                    at += 4;
                }
                else if (field == 'b') row.Numbers[number++] = bytes[at++];
                else
                {
                    // The text's length is stored in characters and doubled for bytes: "abc" has
                    // the length 3, takes 6 bytes, and moves the position on by 8 with its prefix.
                    int length = 2 * BinaryPrimitives.ReadInt16LittleEndian(bytes[at..]);
                    row.Texts[text++] = length == 0
                        ? ""
                        : new string(MemoryMarshal.Cast<byte, char>(bytes.Slice(at + 2, length)));
                    at += 2 + length;
                }
            }
            // The first number serves as the key, so the ID has to come before the other numbers
            // of a row.
            rows.Add(row.Numbers[0], row);
        }
        return rows;
    }
}
