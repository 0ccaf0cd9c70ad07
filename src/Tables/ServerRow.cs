namespace Kazro.Tables;

/// <summary>
/// A row of a table that only the server has: values by their names, as they go over the wire. The build makes a class for each
/// table.
/// </summary>
public class ServerRow : Dictionary<string, object>
{
    internal int Int(string column) => (int)Long(column);
    internal long Long(string column) => (long)this[column];
    internal string Text(string column) => (string)this[column];
}

public static class ServerRows
{
    /// <summary>For what is to differ from the table.</summary>
    public static T Copy<T>(this T row) where T : ServerRow, new()
    {
        T copy = [];
        foreach ((string column, object value) in row) copy[column] = value;
        return copy;
    }
}
