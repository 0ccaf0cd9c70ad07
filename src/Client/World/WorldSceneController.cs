namespace Kazro.Client.World;

/// <summary>What events of a scene can do to the art scenes: load the next one, show it, hide what is seen.</summary>
public sealed class WorldSceneController : Component
{
    readonly PreloadedScene _next = new();
    bool _disableActiveMainCamera;

    /// <summary>Loads an art scene beside the one that is shown, and keeps it hidden.</summary>
    public void Event_PreloadScene(string sceneName) => _next.Load(sceneName);

    /// <summary>Shows the loaded scene in place of the active one.</summary>
    public void Event_ReplaceActiveArtScene() => _next.ReplaceActiveArtScene();

    public void Event_DeactivateActiveArtScene() => SceneSingleton<WorldSceneMgr>.Get()?.DeactivateActiveArtScene();
    public void Event_DisableActiveMainCamera() => Toggle(false);
    public void Event_EnableActiveMainCamera() => Toggle(true);

    void Toggle(bool on)
    {
        // The camera stays off as long as anybody wants that: each controller counts once.
        if (_disableActiveMainCamera != on) return;
        _disableActiveMainCamera = !on;
        SceneSingleton<WorldSceneMgr>.Get()?.ToggleMainCamera(on, this);
    }
}
