namespace Kazro.Engine;

/// <summary>A shape that rays, contacts and touches can meet. Off, nothing meets it.</summary>
public abstract class Collider : Component
{
    public bool IsTrigger;

    /// <summary>The box around it, along the world's axes.</summary>
    public abstract Bounds WorldBounds { get; }
}
