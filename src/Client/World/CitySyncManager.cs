namespace Kazro.Client.World;

/// <summary>The other players in the city.</summary>
public sealed class CitySyncManager : IDisposable
{
    public void Dispose() { }
}
