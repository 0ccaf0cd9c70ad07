using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>A table of the client or of the server as its text has it, for checks that go across both kinds.</summary>
sealed class Sheet(SourceFile file)
{
    /// <summary>What stands in one column of one line.</summary>
    public readonly record struct Cell(string Table, string Column, string Text, string File, int Line)
    {
        public string Fault(string reason) => new ContentFault(File, Line, $"{Column}: {reason}").Message;
    }

    readonly List<Csv.Record> _records = Csv.Parse(file.ReadText());

    public static List<Cell> CellsOf(List<SourceFile> files) =>
        [.. files.Where(static file => file.Path.Split('/') is ["tables" or "server", _])
            .SelectMany(static file => new Sheet(file).Cells())];

    /// <summary>All that aren't empty; "-" is, too, in a row that takes after another.</summary>
    IEnumerable<Cell> Cells() =>
        from record in _records.Skip(1)
        from column in Enumerable.Range(0,
            Math.Min(record.Cells.Length,
                _records[0].Cells.Length))
        where record.Cells[column] is not ("" or "-")
        select new Cell(file.Name.Replace("GameData_",
                    ""), _records[0].Cells[column].Split('[')[0], record.Cells[column], file.Path, record.Line);
}
