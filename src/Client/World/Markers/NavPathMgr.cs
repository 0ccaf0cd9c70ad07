namespace Kazro.Client.World;

/// <summary>Brings the walkable mesh of each world with its art scene.</summary>
public sealed class NavPathMgr : Component
{
    /// <summary>That of the last city.</summary>
    public NavMesh? NowGraph { get; private set; }

    protected override void OnCreated() => Signals.Subscribe<Signal_World__ArtSceneEnable>(OnArtSceneEnable);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_World__ArtSceneEnable>(OnArtSceneEnable);

    void OnArtSceneEnable(GameData_World world, string sceneName)
    {
        NavMesh.Current = Singleton<AssetsManager>.Get().Load<NavMesh>($"NavmeshData/{sceneName}_nav");
        if ((WorldType)world.type is WorldType.City or WorldType.Debut) NowGraph = NavMesh.Current;
    }
}
