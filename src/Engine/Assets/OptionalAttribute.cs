namespace Kazro.Engine;

/// <summary>
/// A layout may leave this field empty. The content check asks for every other reference that a layout's classes have.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class OptionalAttribute : Attribute;
