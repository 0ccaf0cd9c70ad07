namespace Kazro.Client.Combat;

/// <summary>Lets groups of monsters appear.</summary>
public sealed class DCombatGroupManager : IDisposable
{
    /// <summary>All that still wait appear at once.</summary>
    public void SpawnNow() { }

    public void Dispose() { }
}
