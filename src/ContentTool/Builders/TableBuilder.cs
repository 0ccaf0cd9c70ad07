using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Configuration tables. They are built together, since rows point at rows of other tables.</summary>
sealed class TableBuilder() : Builder("tables", ".csv")
{
    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) => [new Job(this, "tables", files)];

    public override void Build(Job job, Output output)
    {
        var tables = new List<TableCsv>();
        foreach (SourceFile file in job.Files)
        {
            if (TableCsv.RowClass(file.Name) is { } row) tables.Add(TableCsv.Read(row, file.ReadText(), file.Path));
            else output.Notes.Faults.Add(new ContentFault(file.Path, 0, $"there is no table {file.Name}").Message);
        }
        TableReferences.Check(tables);
        foreach (TableCsv table in tables)
        {
            output.Notes.Faults.AddRange(table.Errors);
            byte[] data = table.Encode();
            output.AddText($"Bytes/{table.Row.Name}", data, "data");
            output.AddText(table.Row.Name, data, BundleSet.Server);
            foreach (DataBase row in table.Rows) output.Notes.Give(table.Row.Name, row.Key().ToString());
        }
    }
}
