namespace Kazro.Client.World;

/// <summary>Chance events in the city.</summary>
public sealed class CityRandomPlayMgr : Component
{
    public void StartRefreshRandomPlay() { }
}
