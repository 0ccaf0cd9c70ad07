namespace Kazro.Engine;

/// <summary>
/// The text in this field names something that the content must hold: <c>[Names("sound")]</c>, "sprite", "text",
/// "tree", "marker", "asset" or a table's row class. The content check fails the build when there is no such thing.
/// On a parameter of an agent's method it holds for what trees pass; "" and "0" name nothing there.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind => kind;
}

/// <summary>
/// Others may name the object that a component of this class sits on: <c>[Gives("marker")] class WorldMarker</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class GivesAttribute(string kind) : Attribute
{
    public string Kind => kind;
}
