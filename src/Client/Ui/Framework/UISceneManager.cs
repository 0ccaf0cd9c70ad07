namespace Kazro.Client.Ui;

/// <summary>Loads the scenes that some screens bring with them next to the world, and gives them their fog.</summary>
public sealed class UISceneManager : IDisposable
{
    readonly List<string> _loadingScenes = [];
    readonly List<string> _loadedScenes = [];
    /// <summary>Who waits for a scene that is loading.</summary>
    readonly Dictionary<string, Action?> _waiting = [];

    static SceneFogProfile? Fog => SceneSingleton<KZMain>.Get()?.Fog.OrNull();

    /// <summary>Calls <paramref name="finishAction"/> when the scene is there, at once if it is already.</summary>
    public void LoadUIScene(string in_name, Action? finishAction)
    {
        // A change of worlds takes scenes away without asking.
        if (_loadedScenes.Contains(in_name) && Scenes.Find(in_name) is null) _loadedScenes.Remove(in_name);
        if (_loadedScenes.Contains(in_name))
        {
            finishAction?.Invoke();
            return;
        }
        _waiting[in_name] = finishAction;  // a screen that was replaced waits no more
        if (_loadingScenes.Contains(in_name)) return;
        _loadingScenes.Add(in_name);
        Singleton<GameSceneManager>.Get().LoadScene(in_name, SceneMode.Additive, false, _ => Loaded(in_name));
    }

    void Loaded(string name)
    {
        _loadingScenes.Remove(name);
        if (!_waiting.Remove(name, out Action? finish))
        {
            Singleton<GameSceneManager>.Get().UnloadScene(name, null);  // closed while it was loading
            return;
        }
        if (_loadedScenes.Count == 0) Fog?.SaveFog();
        _loadedScenes.Add(name);
        Fog?.Apply(name);
        finish?.Invoke();
    }

    public void UnloadUIScene(string in_name, Action? finishAction)
    {
        _waiting.Remove(in_name);
        if (!_loadedScenes.Remove(in_name))
        {
            finishAction?.Invoke();
            return;
        }
        Singleton<GameSceneManager>.Get().UnloadScene(in_name, _ =>
        {
            if (_loadedScenes.Count == 0) Fog?.RestoreFog();
            finishAction?.Invoke();
        });
    }

    public void Dispose() { }
}
