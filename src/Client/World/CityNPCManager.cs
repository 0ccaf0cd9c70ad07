namespace Kazro.Client.World;

/// <summary>Every person in the city.</summary>
public sealed class CityNPCManager : IDisposable
{
    public void Dispose() { }
}
