namespace Kazro.Engine;

/// <summary>
/// Places a component's steps among those of other types: lower first, 0 by default. Equal ones run in order of creation.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
