using System.Data;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kazro.Tables;

/// <summary>
/// A table as it is authored: a CSV file with a header of the columns that are used; all others are 0 or empty.
/// The cell of an array holds its elements with blanks in between; a column "skills[2]" holds one of them.
/// A cell "1..60" makes sixty rows of its line, and "{100+5*n}" in any cell of it is reckoned for each.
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
        var keys = new Dictionary<int, int>();
        foreach (Csv.Record record in records.Skip(1))
        {
            if (record.Cells.Length != columns.Length)
            {
                table.Error(record.Line, $"{record.Cells.Length} cells under {columns.Length} columns");
                continue;
            }
            Match range = record.Cells.Select(cell => Range().Match(cell)).FirstOrDefault(match => match.Success, Match.Empty);
            int first = range.Success ? int.Parse(range.Groups[1].Value, CultureInfo.InvariantCulture) : 0;
            int last = range.Success ? int.Parse(range.Groups[2].Value, CultureInfo.InvariantCulture) : 0;
            for (int n = first; n <= last; n++)
            {
                DataBase data = table.ReadRow(record, columns, n);
                if (!keys.TryAdd(data.Key(), record.Line)) table.Error(record.Line, $"ID: {data.Key()} stands on line {keys[data.Key()]} already");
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
            if (field == null || parts.Length > 1 && !(field.FieldType.IsArray && element >= 0)) Error(header.Line, $"{name}: no such column in {Row.Name}");
            else columns[i] = new Column(name, field, element);
        }
        if (!header.Cells.Contains("ID")) Error(header.Line, "ID: the column is missing");
        return columns;
    }

    DataBase ReadRow(Csv.Record record, Column[] columns, int n)
    {
        var row = (DataBase)Activator.CreateInstance(Row)!;
        for (int i = 0; i < columns.Length; i++)
        {
            string cell = record.Cells[i];
            if (cell.Length == 0) continue;
            try
            {
                Set(row, columns[i], Range().IsMatch(cell) ? n.ToString(CultureInfo.InvariantCulture) : Formula().Replace(cell, formula => Reckon(formula.Groups[1].Value, n, columns[i])));
            }
            catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException or InvalidExpressionException)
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
        string[] values = cell.Split(' ');
        for (int i = 0; i < values.Length; i++) array.SetValue(Value(element, values[i]), i);
    }

    static object Value(Type type, string cell) => type == typeof(string) ? cell : Convert.ChangeType(cell, type, CultureInfo.InvariantCulture);

    string Reckon(string formula, int n, Column column)
    {
        object result = _calculator.Compute(Variable().Replace(formula, n.ToString(CultureInfo.InvariantCulture)), null);
        double value = Convert.ToDouble(result, CultureInfo.InvariantCulture);
        return column.Field.FieldType == typeof(float)
            ? value.ToString("G7", CultureInfo.InvariantCulture)
            : Math.Round(value, MidpointRounding.AwayFromZero).ToString("0", CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"^(\d+)\.\.(\d+)$")]
    private static partial Regex Range();

    [GeneratedRegex(@"\{([^}]+)\}")]
    private static partial Regex Formula();

    [GeneratedRegex(@"\bn\b")]
    private static partial Regex Variable();
}
