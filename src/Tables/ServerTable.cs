using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Kazro.Tables;

/// <summary>
/// A table that only the server has, such as the shop's: a CSV with a header of the columns that are used. Which there are, and
/// what they mean, stands in server.txt, of which the build makes the classes of its rows.
/// </summary>
public sealed partial class ServerTable
{
    /// <param name="Target">The table whose keys it holds, or none.</param>
    /// <param name="Kind">The enum of the game whose members it holds, or none.</param>
    readonly record struct Column(string Name, bool IsText, string Target, string Kind);

    const string Prefix = "ServerData_";

    static readonly Dictionary<string, List<Column>> Known = [];
    static readonly HashSet<string> Fetched = [];

    readonly List<int> _lines = [];
    List<Column> _columns = [];

    /// <summary>
    /// A digest of the file, so that clients fetch the table again exactly when it changes. Never 0: they take that for "no table
    /// yet".
    /// </summary>
    public int Version { get; private init; } = 1;

    public List<ServerRow> Rows { get; } = [];

    /// <summary>What is wrong, each with file and line. Rows with a fault are left out.</summary>
    public List<string> Errors { get; } = [];

    static ServerTable()
    {
        using StreamReader description = new(typeof(ServerTable).Assembly.GetManifestResourceStream("server.txt")!);
        List<Column> columns = [];
        while (description.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            if (ColumnLine().Match(line) is { Success: true } column)
            {
                string name = column.Groups["name"].Value;
                bool isMany = int.TryParse(column.Groups["last"].ValueSpan, out int last);
                foreach (int number in Enumerable.Range(1, isMany ? last : 1))
                {
                    columns.Add(new Column(isMany ? name + number : name, column.Groups["type"].Value == "text",
                        column.Groups["target"].Value, column.Groups["kind"].Value));
                }
                continue;
            }
            string table = line.TrimStart('>', ' ').Split(' ')[0];
            if (line[0] == '>') Fetched.Add(table);
            Known[table] = columns = [];
        }
    }

    public static string NameOf(Type row) => row.Name[Prefix.Length..];

    /// <summary>Clients fetch it whenever their copy has another version.</summary>
    public static bool IsFetched(string table) => Fetched.Contains(table);

    public static ServerTable Read(string name, byte[] bytes, string file)
    {
        ServerTable table = new() { Version = BitConverter.ToInt32(SHA256.HashData(bytes)) & int.MaxValue | 1 };
        if (!Known.TryGetValue(name, out List<Column>? columns))
        {
            table.Errors.Add($"{file}: src/Tables/server.txt describes no table {name}");
            return table;
        }
        table._columns = columns;
        Type row = typeof(ServerRow).Assembly.GetType($"{typeof(ServerRow).Namespace}.{Prefix}{name}")!;
        List<Csv.Record> records = Csv.Parse(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'));
        if (records.Count == 0) return table;
        string[] header = records[0].Cells;
        foreach (string unknown in header.Except(columns.Select(static column => column.Name)))
            table.Errors.Add($"{file}({records[0].Line}): {unknown}: no such column in {name}");
        foreach (Csv.Record record in records.Skip(1))
        {
            if (record.Cells.Length != header.Length)
                table.Errors.Add($"{file}({record.Line}): {record.Cells.Length} cells under {header.Length} columns");
            else table.ReadRow((ServerRow)Activator.CreateInstance(row)!, header, record, file);
        }
        return table;
    }

    void ReadRow(ServerRow row, string[] header, Csv.Record record, string file)
    {
        foreach (Column column in _columns)
        {
            int at = Array.IndexOf(header, column.Name);
            string cell = at < 0 ? "" : record.Cells[at];
            if (column.IsText) row[column.Name] = cell;
            else if (cell.Length == 0) row[column.Name] = 0L;
            else if (long.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number))
                row[column.Name] = number;
            else
            {
                Errors.Add($"{file}({record.Line}): {column.Name}: \"{cell}\" is no whole number");
                return;
            }
        }
        Rows.Add(row);
        _lines.Add(record.Line);
    }

    /// <summary>The rows of configuration tables that this one needs, each with the line that names it.</summary>
    public IEnumerable<(string Table, int Key, int Line)> Links()
    {
        foreach (Column column in _columns.Where(static column => column.Target.Length > 0))
            for (int i = 0; i < Rows.Count; i++)
                foreach (int key in TableReferences.Keys(column.IsText ? Rows[i].Text(column.Name) : Rows[i].Int(column.Name)))
                    if (key > 0) yield return ("GameData_" + column.Target, key, _lines[i]);
    }

    /// <summary>The kinds that it holds, each with its enum, column and line.</summary>
    public IEnumerable<(string Kind, int Number, string Column, int Line)> Kinds()
    {
        foreach (Column column in _columns.Where(static column => column.Kind.Length > 0))
            for (int i = 0; i < Rows.Count; i++) yield return (column.Kind, Rows[i].Int(column.Name), column.Name, _lines[i]);
    }

    [GeneratedRegex(@"^\s+(?<type>int|long|text)\s+(?<name>\w+?)(1\.\.(?<last>\d+))?(\s+->\s+(?<target>\w+))?"
        + @"(\s+is\s+(?<kind>(enum)?[A-Z]\w+))?(\s|$)")]
    private static partial Regex ColumnLine();
}
