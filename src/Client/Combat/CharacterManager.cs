namespace Kazro.Client.Combat;

/// <summary>Makes all characters and knows which one the player controls.</summary>
public sealed class CharacterManager : IDisposable
{
    /// <summary>The character that the player controls.</summary>
    public Character? Target => null;

    public void Dispose() { }
}
