namespace Kazro.Engine;

/// <summary>
/// A component of this class can't do without others on its object: those that are missing are added before it.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(params Type[] types) : Attribute
{
    public Type[] Types => types;
}
