namespace Kazro.Tables;

/// <summary>A row of a configuration table: <c>GameData_Item</c> and its kin, made from schema.txt.</summary>
public interface DataBase
{
    void Decode(ref TableReader reader);
    void Encode(TableWriter writer);
    int Key();
}

/// <summary>The field holds a key of another table; 0 or less points at nothing.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PointsAtAttribute(Type row) : Attribute
{
    public Type Row => row;

    /// <summary>The field is a text of several keys with "|" in between.</summary>
    public bool List { get; init; }
}
