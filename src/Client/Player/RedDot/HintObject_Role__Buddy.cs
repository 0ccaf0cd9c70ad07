namespace Kazro.Client.Players;

/// <summary>What waits for a buddy: asked for the one chosen on the character screen, and for each owned.</summary>
public sealed class HintObject_Role__Buddy : HintObjectTrunk
{
    /// <summary>The buddy that the leaves below look at.</summary>
    public static Buddy? IterBuddy { get; set; }

    /// <summary>The buddy chosen on the character screen.</summary>
    public static void SetActiveBuddy(Buddy? buddy) => IterBuddy = buddy;
}
