namespace Kazro.Client.Combat;

/// <summary>Whether the game may fight for the player.</summary>
public sealed class DCombatSetting : IDisposable
{
    /// <summary>Allows or forbids it in this level.</summary>
    public void EnableAidedBattle(bool enable) { }

    /// <summary>Stops it for a while.</summary>
    public void PauseAidedBattle(bool pause) { }

    public void Dispose() { }
}
