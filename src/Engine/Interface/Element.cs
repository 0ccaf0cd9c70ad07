namespace Kazro.Engine;

/// <summary>What panels and widgets share: an opacity that goes down the tree.</summary>
public abstract class Element : Component
{
    /// <summary>Opacity of this element, 0 to 1.</summary>
    public abstract float Alpha { get; set; }
}
