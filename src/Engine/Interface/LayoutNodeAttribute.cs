namespace Kazro.Engine;

/// <summary>In layouts an element of this class makes an object of its own, which carries the component; others sit on the node above them.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LayoutNodeAttribute : Attribute
{
    /// <summary>The node also gets a hit box, as large as its widget.</summary>
    public bool TakesTouches { get; init; }
}
