namespace Kazro.Tables;

/// <summary>A row of a configuration table: <c>GameData_Item</c> and its kin, made from schema.txt.</summary>
public interface DataBase
{
    void Decode(ref TableReader reader);
    void Encode(TableWriter writer);
    int Key();
}

/// <summary>
/// The field holds a key of another table: an int the key itself, a text groups of numbers ("1001 2|1002 1") that begin with one.
/// 0 points at nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PointsAtAttribute(Type row) : Attribute
{
    public Type Row => row;
}

/// <summary>
/// The field holds a member of that enum of the game, by its number; a text holds groups of numbers that begin with one.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KindOfAttribute(string name) : Attribute
{
    public string Name => name;
}
