namespace Kazro.Client.World;

/// <summary>The videos that play in scenes.</summary>
public sealed class TelescreenMgr : Component
{
    public void Init() { }
    public void RefreshAssets() { }
}
