namespace Kazro.Engine;

/// <summary>In what can be pressed: players with keys find the frame there, and Return presses it.</summary>
public sealed class FirstChoice : Component
{
    public enum Kind
    {
        /// <summary>What is to do next, or a question's safe answer: the frame goes there as soon as it appears.</summary>
        Next,
        /// <summary>A page's main button: the frame goes there when it has no other place.</summary>
        Main,
        /// <summary>Where there is no main button.</summary>
        Content,
        /// <summary>Where there is nothing else.</summary>
        WayOut,
    }

    public Kind kind;

    internal SceneObject? Target => GetComponentAbove<HitBox>()?.Object;

    /// <summary>Since it appeared; from then on the player moves the frame.</summary>
    internal bool WasOffered { get; set; }

    protected override void OnEnabled() => WasOffered = false;
}
