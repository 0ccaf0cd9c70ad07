using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Kazro.Client.Data;

/// <summary>A row of the local database. Its public fields are the columns, in declared order.</summary>
public interface TableDesc
{
    /// <summary>The statement that inserts this row, and the values to bind to it.</summary>
    (string Sql, object[] Values) ToSql(string tableName)
    {
        TableColumn[] columns = TableColumn.Of(GetType());
        return ($"INSERT INTO {LocalDBAccess.Quote(tableName)} VALUES ({LocalDBAccess.Parameters(columns.Length)})",
            [.. columns.Select(column => column.Field.GetValue(this) ?? "")]);
    }

    /// <summary>Fills the fields from the reader's current row.</summary>
    void FromReader(SqliteDataReader reader)
    {
        TableColumn[] columns = TableColumn.Of(GetType());
        for (int i = 0; i < columns.Length; i++) columns[i].Field.SetValue(this, columns[i].Read(reader, i));
    }
}

/// <summary>The rows belong to the device, not to an account.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GlobalCacheAttribute : Attribute;

/// <summary>Declares a column with another SQL type than the field's own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DBTypeDescAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>A column of a row class.</summary>
sealed record TableColumn(FieldInfo Field, string SqlType)
{
    static readonly Dictionary<Type, TableColumn[]> Known = [];

    public static TableColumn[] Of(Type row)
    {
        if (Known.TryGetValue(row, out TableColumn[]? columns)) return columns;
        columns = [.. row.GetFields(BindingFlags.Public | BindingFlags.Instance).OrderBy(field => field.MetadataToken)
            .Select(field => new TableColumn(field, TypeOf(field)))];
        Known.Add(row, columns);
        return columns;
    }

    public object Read(SqliteDataReader reader, int index) => Type.GetTypeCode(Field.FieldType) switch
    {
        TypeCode.Int32 => reader.GetInt32(index),
        TypeCode.Int64 => reader.GetInt64(index),
        TypeCode.Single => reader.GetFloat(index),
        _ => reader.GetString(index),
    };

    static string TypeOf(FieldInfo field) => field.GetCustomAttribute<DBTypeDescAttribute>()?.Name
        ?? Type.GetTypeCode(field.FieldType) switch
        {
            TypeCode.Int32 => "INT",
            TypeCode.Int64 => "INT8",
            TypeCode.Single => "FLOAT",
            _ => "TEXT",
        };
}
