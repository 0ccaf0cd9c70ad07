namespace Kazro.Client.Combat;

/// <summary>The component that every visual effect carries; bullets derive from it.</summary>
public class CommonEffect : Component
{
    /// <summary>Ends the effect.</summary>
    public virtual void Term() { }
}
