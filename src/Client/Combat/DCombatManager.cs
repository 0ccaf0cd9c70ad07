namespace Kazro.Client.Combat;

/// <summary>All fighters of the battle; exists while one is fought.</summary>
public sealed class DCombatManager : IDisposable
{
    public DCombater? GetValidCombater(Character? character) => null;

    /// <summary>Adds the valid fighters with that alias, or all for "*".</summary>
    public void GetValidCombatersByCharacterAlias(string alias, List<DCombater> combaters) { }

    public void Dispose() { }
}
