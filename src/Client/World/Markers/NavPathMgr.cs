namespace Kazro.Client.World;

/// <summary>Brings the walkable mesh of each city with its art scene.</summary>
public sealed class NavPathMgr : Component
{
    public NavMesh? NowGraph { get; private set; }

    protected override void OnCreated() => Signals.Subscribe<Signal_World__ArtSceneEnable>(OnArtSceneEnable);
    protected override void OnDestroyed() => Signals.Unsubscribe<Signal_World__ArtSceneEnable>(OnArtSceneEnable);

    void OnArtSceneEnable(GameData_World world, string sceneName)
    {
        if ((WorldType)world.type is not (WorldType.City or WorldType.Debut)) return;
        NowGraph = Singleton<AssetsManager>.Get().Load<NavMesh>($"NavmeshData/{sceneName}_nav");
        NavMesh.Current = NowGraph;
    }
}
