namespace Kazro.Client.Players;

/// <summary>The signed-in player and the others as far as they are known.</summary>
public sealed class PlayerManager : IDisposable
{
    public MasterPlayer Master { get; } = new();

    public void Dispose() { }
}
