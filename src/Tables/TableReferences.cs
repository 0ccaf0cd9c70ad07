using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Kazro.Tables;

/// <summary>Finds rows that point at a row which another table lacks.</summary>
public static partial class TableReferences
{
    /// <summary>Adds an error to a table for every key that leads nowhere.</summary>
    public static void Check(IReadOnlyCollection<TableCsv> tables)
    {
        Dictionary<Type, HashSet<int>> keys = tables.ToDictionary(table => table.Row,
            table => table.Rows.Select(row => row.Key()).ToHashSet());
        foreach (TableCsv table in tables)
            foreach (FieldInfo field in table.Row.GetFields())
            {
                if (field.GetCustomAttribute<PointsAtAttribute>() is not { } pointer) continue;
                HashSet<int> targets = keys.GetValueOrDefault(pointer.Row, []);
                for (int i = 0; i < table.Rows.Count; i++)
                    foreach (int key in Keys(field.GetValue(table.Rows[i])!))
                        if (key > 0 && !targets.Contains(key))
                            table.Error(table.Lines[i], $"{field.Name}: there is no {pointer.Row.Name} {key}");
            }
    }

    /// <summary>
    /// The keys that a column holds: numbers, or texts with one at the beginning of each group, or with rewards as a mail has
    /// them.
    /// </summary>
    public static IEnumerable<int> Keys(object value) => value switch
    {
        int key => [key],
        byte key => [key],
        int[] keys => keys,
        string[] texts => texts.SelectMany(Keys),
        string mail when mail.StartsWith('[') =>
            ItemOfMail().Matches(mail).Select(static item => int.Parse(item.ValueSpan, CultureInfo.InvariantCulture)),
        string text => text.Split('|').Select(group => int.TryParse(group.Split(' ')[0], out int key) ? key : 0),
        _ => [],
    };

    [GeneratedRegex("(?<=\"item_id\":)\\d+")]
    private static partial Regex ItemOfMail();
}
