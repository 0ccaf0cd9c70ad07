namespace Kazro.Client.Players;

/// <summary>Tells when the signed-in player's rating has changed.</summary>
public static class CompositeValueNotify
{
    public static void UpdateValue() { }
    /// <summary>The next value is the first: nothing is told of it.</summary>
    public static void ResetValue() { }
}
