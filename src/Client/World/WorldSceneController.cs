namespace Kazro.Client.World;

/// <summary>What events of a scene can do to the art scenes: load the next one, show it, hide what is seen.</summary>
public sealed class WorldSceneController : Component
{
    readonly Dictionary<SceneObject, bool> _gameObjectState = [];
    string _sceneName = "";
    bool _disableActiveMainCamera;

    /// <summary>Loads an art scene beside the one that is shown, and keeps it hidden.</summary>
    public void Event_PreloadScene(string sceneName) => Singleton<GameSceneManager>.Get().LoadScene(sceneName, SceneMode.Additive, false, scene =>
    {
        _sceneName = sceneName;
        _gameObjectState.Clear();
        foreach (Transform root in scene.Roots.ToArray())
        {
            _gameObjectState[root.Object] = root.Object.Active;
            root.Object.Active = false;
        }
    });

    /// <summary>Shows the loaded scene in place of the active one.</summary>
    public void Event_ReplaceActiveArtScene()
    {
        // A second event would replace the new scene by itself, and unload it.
        if (_gameObjectState.Count == 0 || Scenes.Active.Name == _sceneName) return;
        foreach ((SceneObject root, bool active) in _gameObjectState)
            if (root != null) root.Active = active;
        SceneSingleton<WorldSceneMgr>.Get().OrNull()?.ReplaceActiveArtScene(_sceneName);
        SceneSingleton<WorldCameraCradle>.Get().OrNull()?.InitMainCameras();
    }

    public void Event_DeactivateActiveArtScene() => SceneSingleton<WorldSceneMgr>.Get().OrNull()?.DeactivateActiveArtScene();
    public void Event_DisableActiveMainCamera() => Toggle(false);
    public void Event_EnableActiveMainCamera() => Toggle(true);

    void Toggle(bool on)
    {
        // The camera stays off as long as anybody wants that: each controller counts once.
        if (_disableActiveMainCamera != on) return;
        _disableActiveMainCamera = !on;
        SceneSingleton<WorldSceneMgr>.Get().OrNull()?.ToggleMainCamera(on, this);
    }
}
