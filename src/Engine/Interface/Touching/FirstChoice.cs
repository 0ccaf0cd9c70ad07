namespace Kazro.Engine;

/// <summary>
/// On a screen's main button, or a question's safe answer: players with keys find the frame there, and Return presses it.
/// </summary>
public sealed class FirstChoice : Component
{
    /// <summary>Since it appeared; from then on the player moves the frame.</summary>
    internal bool WasOffered { get; set; }

    protected override void OnEnabled() => WasOffered = false;
}
