namespace Kazro.Client.World;

/// <summary>The camera routers of one game scene, in the order of its objects.</summary>
public sealed class WorldCameraRouterArray : SceneComponentArray<WorldCameraRouter>
{
    /// <summary>With which a world begins.</summary>
    public int initRouter;

    protected override void Init() { }
    protected override void Term() { }
}
