namespace Kazro.Client.Combat;

/// <summary>Makes all characters and knows which one the player controls.</summary>
public sealed class CharacterManager : IDisposable
{
    public void Dispose() { }
}
