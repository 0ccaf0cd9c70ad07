namespace Kazro.Client.Players;

/// <summary>The pools that items and characters are drawn from.</summary>
public sealed class GachaDataManager : IDisposable
{
    /// <summary>Watches for the next free draw.</summary>
    public void Update() { }

    public void Dispose() { }
}
