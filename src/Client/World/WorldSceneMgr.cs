namespace Kazro.Client.World;

/// <summary>Loads worlds, switches between them and knows the current one.</summary>
public sealed class WorldSceneMgr : Component
{
    public WorldType CurrentWorldType { get; set; }
    public Camera? ActiveMainCamera => null;
    public Camera? ActiveLastCamera => null;
    public Camera[]? MainCameras => null;

    public void LoadWorld(int id) { }
    public void UnloadAllWorld() { }
    public void ReplaceActiveArtScene(string sceneName) { }
    public void DeactivateActiveArtScene() { }
    public void ToggleMainCamera(bool value, object instigator) { }
}
