using System.Data;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kazro.Tables;

/// <summary>
/// A table as it is authored: a CSV file with a header of the columns that are used; all others are 0 or empty.
/// The cell of an array holds its elements with blanks in between, "x*3" three times x; a column "skills[2]" holds one of them.
/// The ID "2000+1..60" makes sixty rows, 2001 to 2060; a number that begins with "=" is reckoned, for each of them: "=100+5*n".
/// The ID "7<5" takes after row 5: an empty cell is as there, "-" is empty, and "base" in a formula is what stands there.
/// </summary>
public sealed partial class TableCsv
{
    /// <summary>The row class, such as <c>GameData_Item</c>.</summary>
    public required Type Row { get; init; }

    public required string File { get; init; }
    public List<DataBase> Rows { get; } = [];

    /// <summary>What is wrong, each with file, line and column.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>The line of each row.</summary>
    public List<int> Lines { get; } = [];

    readonly DataTable _calculator = new() { Locale = CultureInfo.InvariantCulture };

    readonly record struct Column(string Name, FieldInfo Field, int Element);

    /// <summary>The row class of a table's name, or null.</summary>
    public static Type? RowClass(string table) => typeof(DataBase).Assembly.GetType($"{typeof(DataBase).Namespace}.{table}");

    public static TableCsv Read(Type row, string text, string file)
    {
        var table = new TableCsv { Row = row, File = file };
        List<Csv.Record> records = Csv.Parse(text);
        if (records.Count == 0) return table;
        Column[] columns = table.ReadHeader(records[0]);
        if (table.Errors.Count > 0) return table;
        int id = Array.IndexOf(records[0].Cells, "ID");
        var keys = new Dictionary<int, int>();
        var written = new Dictionary<string, string[]>();
        foreach (Csv.Record record in records.Skip(1))
        {
            if (record.Cells.Length != columns.Length)
            {
                table.Error(record.Line, $"{record.Cells.Length} cells under {columns.Length} columns");
                continue;
            }
            if (!table.Inherit(record, id, written)) continue;
            written.TryAdd(record.Cells[id], [.. record.Cells]);
            Match range = Range().Match(record.Cells[id]);
            int first = range.Success ? Number(range, 2) : 0;
            int last = range.Success ? Number(range, 3) : 0;
            for (int n = first; n <= last; n++)
            {
                if (range.Success) record.Cells[id] = (Number(range, 1) + n).ToString(CultureInfo.InvariantCulture);
                DataBase data = table.ReadRow(record, columns, range.Success ? n : null);
                if (!keys.TryAdd(data.Key(), record.Line))
                    table.Error(record.Line, $"ID: {data.Key()} stands on line {keys[data.Key()]} already");
                table.Rows.Add(data);
                table.Lines.Add(record.Line);
            }
        }
        return table;
    }

    /// <summary>The table as the client loads it.</summary>
    public byte[] Encode()
    {
        var writer = new TableWriter();
        foreach (DataBase row in Rows) row.Encode(writer);
        return writer.ToArray();
    }

    public void Error(int line, string what) => Errors.Add($"{File}({line}): {what}");

    Column[] ReadHeader(Csv.Record header)
    {
        var columns = new Column[header.Cells.Length];
        for (int i = 0; i < columns.Length; i++)
        {
            string name = header.Cells[i];
            string[] parts = name.Split('[', ']');
            FieldInfo? field = Row.GetField(parts[0]);
            int element = parts.Length > 1 && int.TryParse(parts[1], CultureInfo.InvariantCulture, out int index) ? index : -1;
            if (field == null || parts.Length > 1 && !(field.FieldType.IsArray && element >= 0))
                Error(header.Line, $"{name}: no such column in {Row.Name}");
            else columns[i] = new Column(name, field, element);
        }
        if (!header.Cells.Contains("ID")) Error(header.Line, "ID: the column is missing");
        return columns;
    }

    /// <summary>Fills a line in from the one that it takes after; false when that doesn't stand above it.</summary>
    bool Inherit(Csv.Record record, int id, Dictionary<string, string[]> written)
    {
        string[] cells = record.Cells;
        if (cells[id].Split('<') is not [var own, var model]) return true;
        if (!written.TryGetValue(model, out string[]? given))
        {
            Error(record.Line, $"ID: there is no row {model} above");
            return false;
        }
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i] = cells[i] switch
            {
                "" => given[i],
                "-" => "",
                ['=', ..] => cells[i].Replace("base", given[i]),
                _ => cells[i],
            };
        }
        cells[id] = own;
        return true;
    }

    /// <param name="n">What "n" stands for in formulas, where the line makes several rows.</param>
    DataBase ReadRow(Csv.Record record, Column[] columns, int? n)
    {
        var row = (DataBase)Activator.CreateInstance(Row)!;
        for (int i = 0; i < columns.Length; i++)
        {
            string cell = record.Cells[i];
            if (cell.Length == 0) continue;
            try
            {
                bool isFormula = cell[0] == '=' && (n.HasValue || columns[i].Field.FieldType != typeof(string));
                Set(row, columns[i], isFormula ? Reckon(cell[1..], n ?? 1, columns[i]) : cell);
            }
            catch (Exception e)
                when (e is FormatException or OverflowException or IndexOutOfRangeException or InvalidExpressionException)
            {
                Error(record.Line, $"{columns[i].Name}: \"{cell}\" does not fit: {e.Message}");
            }
        }
        return row;
    }

    static void Set(DataBase row, Column column, string cell)
    {
        if (!column.Field.FieldType.IsArray)
        {
            column.Field.SetValue(row, Value(column.Field.FieldType, cell));
            return;
        }
        var array = (Array)column.Field.GetValue(row)!;
        Type element = column.Field.FieldType.GetElementType()!;
        if (column.Element >= 0)
        {
            array.SetValue(Value(element, cell), column.Element);
            return;
        }
        int at = 0;
        foreach (string part in cell.Split(' '))
        {
            string[] value = part.Split('*');
            int times = value.Length > 1 ? int.Parse(value[1], CultureInfo.InvariantCulture) : 1;
            while (times-- > 0) array.SetValue(Value(element, value[0]), at++);
        }
    }

    static object Value(Type type, string cell) =>
        type == typeof(string) ? cell : Convert.ChangeType(cell, type, CultureInfo.InvariantCulture);

    string Reckon(string formula, int n, Column column)
    {
        object result = _calculator.Compute(Variable().Replace(formula, n.ToString(CultureInfo.InvariantCulture)), null);
        double value = Convert.ToDouble(result, CultureInfo.InvariantCulture);
        return column.Field.FieldType == typeof(float)
            ? value.ToString("G7", CultureInfo.InvariantCulture)
            : Math.Round(value, MidpointRounding.AwayFromZero).ToString("0", CultureInfo.InvariantCulture);
    }

    static int Number(Match match, int group) => int.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^(\d+)\+(\d+)\.\.(\d+)$")]
    private static partial Regex Range();

    [GeneratedRegex(@"\bn\b")]
    private static partial Regex Variable();
}
