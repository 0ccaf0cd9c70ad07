namespace Kazro.Client.Helpers;

/// <summary>Rows by the number that they belong to; groups in the order in which they were first met.</summary>
public sealed class RowGroups<T> : OrderedDictionary<int, List<T>>
{
    /// <summary>The rows of a group, or none.</summary>
    public List<T>? Of(int key) => this.GetValueOrDefault(key);

    public void Append(int key, T row) => Open(key).Add(row);

    /// <summary>Takes the rows of a table, each group ascending; those of one rank stay as the table has them.</summary>
    internal void Fill(IEnumerable<T> rows, Func<T, int> key, Func<T, int> order)
    {
        Clear();
        foreach (T row in rows)
        {
            List<T> group = Open(key(row));
            int at = group.Count;
            while (at > 0 && order(group[at - 1]) > order(row)) at--;
            group.Insert(at, row);
        }
    }

    List<T> Open(int key)
    {
        if (!TryGetValue(key, out List<T>? group)) Add(key, group = []);
        return group;
    }
}
