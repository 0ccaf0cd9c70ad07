namespace Kazro.Client.Combat;

/// <summary>Whether the game may fight for the player.</summary>
public sealed class DCombatSetting : IDisposable
{
    /// <summary>Allows or forbids it in this level.</summary>
    public void EnableAidedBattle(bool enable) { }

    public void Dispose() { }
}
