using Kazro.Tables;

namespace Kazro.ContentTool;

/// <summary>For rules that go across tables: the rows of one, each with the line that made it.</summary>
static class AuthoredRows
{
    public static IEnumerable<(T Row, string File, int Line)> All<T>(this List<TableCsv> tables) where T : DataBase =>
        tables.Where(static table => table.Row == typeof(T))
            .SelectMany(static table => table.Rows.Select((row, i) => ((T)row, table.File, table.Lines[i])));

    /// <summary>Every row that is wrong becomes a fault.</summary>
    public static void Refuse<T>(this List<TableCsv> tables, Notes notes, Predicate<T> wrong, string reason) where T : DataBase =>
        notes.Faults.AddRange(tables.All<T>().Where(each => wrong(each.Row))
            .Select(each => new ContentFault(each.File, each.Line, reason).Message));
}
