namespace Kazro.Tables;

/// <summary>Binary tables: one record after another, without header or count.</summary>
public static class TableCodec
{
    /// <summary>
    /// Reads the next row; <paramref name="table"/> and <paramref name="number"/>, from 1, name it in the error of a damaged one.
    /// </summary>
    public static T ReadRow<T>(ref TableReader reader, string table, int number) where T : DataBase, new()
    {
        var row = new T();
        try
        {
            row.Decode(ref reader);
        }
        catch (Exception e) when (e is EndOfStreamException or InvalidDataException)
        {
            throw new InvalidDataException($"{table}: row {number} is damaged: {e.Message}", e);
        }
        return row;
    }

    /// <summary>
    /// Adds the rows of a table by key; of rows with the same key the first one. Those before a damaged one are there.
    /// </summary>
    public static void Read<T>(ReadOnlySpan<byte> bytes, string table, Dictionary<int, T> rows) where T : DataBase, new()
    {
        var reader = new TableReader(bytes);
        for (int number = 1; !reader.AtEnd; number++)
        {
            T row = ReadRow<T>(ref reader, table, number);
            rows.TryAdd(row.Key(), row);
        }
    }
}
