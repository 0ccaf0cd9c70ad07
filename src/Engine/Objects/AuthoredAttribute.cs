namespace Kazro.Engine;

/// <summary>
/// Marks what authors set and copies take over beside a component's public fields: a private field, an automatic
/// property, or a class of plain records that fields may hold.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>Marks a public field that only the running game uses.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotAuthoredAttribute : Attribute;
