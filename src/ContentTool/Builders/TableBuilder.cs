using System.Reflection;
using Kazro.Client.Combat;
using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>Configuration tables. They are built together, since rows point at rows of other tables.</summary>
sealed class TableBuilder() : Builder("tables", ".csv")
{
    /// <summary>
    /// Columns that name trees and markers. Those that name pictures and the like are in <see cref="NamedContent"/>.
    /// </summary>
    static readonly (Type Row, string Column, string Kind)[] Names =
    [
        (typeof(GameData_Character), nameof(GameData_Character.behavior), "tree"),
        (typeof(GameData_Tutorial), nameof(GameData_Tutorial.btRes), "tree"),
        (typeof(GameData_Level), nameof(GameData_Level.showEndDrama), "tree"),
        (typeof(GameData_Task), nameof(GameData_Task.pointerName), SceneLogic.Marker),
        (typeof(GameData_Task), nameof(GameData_Task.backupPointerName), SceneLogic.Marker),
    ];

    /// <summary>Kinds are held against the game's enums.</summary>
    public override bool ReadsClasses => true;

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
        tables.ForEach(Kinds.Check);
        Kinds.GiveRedDots(output.Notes);
        GrowthRules.Check(tables, output.Notes);
        RowRules.Check(tables, output.Notes);
        WorldRows.Want(tables, output.Notes);
        FightRules.Check(tables, output.Notes);
        foreach (TableCsv table in tables)
        {
            output.Notes.Faults.AddRange(table.Errors);
            byte[] data = table.Encode();
            output.AddText($"Bytes/{table.Row.Name}", data, "data");
            output.AddFile($"server/{table.Row.Name}", data);
            foreach (DataBase row in table.Rows)
            {
                output.Notes.Give(table.Row.Name, row.Key().ToString());
                if (row is GameData_Character { type: (int)TagEnum.BOSS })
                    output.Notes.Give(SceneLogic.Boss, row.Key().ToString());
            }
            foreach ((Type row, string column, string kind) in Names)
                if (row == table.Row) WantNames(table, row.GetField(column)!, kind, output.Notes);
        }
    }

    static void WantNames(TableCsv table, FieldInfo column, string kind, Notes notes)
    {
        for (int i = 0; i < table.Rows.Count; i++)
            if (column.GetValue(table.Rows[i]) is string { Length: > 0 } name)
                notes.Want(kind == "tree" ? TreeBuilder.Kind(name) : kind, name, table.File, table.Lines[i]);
    }
}
