namespace Kazro.Client.World;

/// <summary>An art scene loaded out of sight, to take the place of the present one later.</summary>
public sealed class PreloadedScene
{
    readonly Dictionary<SceneObject, bool> _gameObjectState = [];
    string _sceneName = "";

    public void Load(string sceneName, Action? loaded = null) => Singleton<GameSceneManager>.Get().LoadScene(sceneName,
        SceneMode.Additive, false, scene =>
    {
        _sceneName = sceneName;
        _gameObjectState.Clear();
        foreach (Transform root in scene.Roots.ToArray())
        {
            _gameObjectState[root.Object] = root.Object.Active;
            root.Object.Active = false;
        }
        loaded?.Invoke();
    });

    public void ReplaceActiveArtScene()
    {
        // Asked twice, it would replace the new scene by itself, and unload it.
        if (_gameObjectState.Count == 0 || Scenes.Active.Name == _sceneName) return;
        foreach ((SceneObject root, bool active) in _gameObjectState)
            if (root != null) root.Active = active;
        SceneSingleton<WorldSceneMgr>.Get()?.ReplaceActiveArtScene(_sceneName);
        SceneSingleton<WorldCameraCradle>.Get()?.InitMainCameras();
    }
}
