namespace Kazro.Client.Players;

/// <summary>The player's rank.</summary>
public sealed class ClearanceSystem
{
    public void UpdateMe() { }
}
