using System.Collections;

namespace Kazro.Client.Framework;

/// <summary>Loads a world's scenes as one stack, and single scenes beside it.</summary>
public sealed class GameSceneManager : IDisposable
{
    /// <summary>One stacked load.</summary>
    sealed class Stack(int taskID, string[] scenes, SceneMode mode)
    {
        public readonly int taskID = taskID;
        public readonly string[] scenes = scenes;
        public readonly SceneMode mode = mode;
        public float phase;
        public float totalPhase = 1;
        public EngineOperation? async;
    }

    Stack? _current;
    int _currentID;
    bool _blankLoading;
    bool _taskFence;

    public GameSceneManager() => Signals.Subscribe<Signal_SceneTaskSetFence>(SetFence);

    public bool InLoading => _current is not null || _blankLoading;

    public float Progress => _current is null ? 1 : ((_current.async?.Progress ?? 0) + _current.phase) / _current.totalPhase;

    /// <summary>Loads scenes on top of each other; gives the load's id, -1 while another one runs.</summary>
    public int Load(string[]? sceneStacks, SceneMode loadMode)
    {
        if (_current is not null) return -1;
        _current = new Stack(++_currentID, sceneStacks ?? [], loadMode);
        GameMain.RunTask(LoadAsync(_current));
        return _currentID;
    }

    /// <summary>Loads one scene, at once or over some frames. Its bundle stays open.</summary>
    public void LoadScene(string sceneName, SceneMode loadMode, bool sync, Action<Scene>? activateFinish)
    {
        string path = Singleton<AssetsManager>.Get().LoadResBundleForScene(sceneName);
        if (sync) activateFinish?.Invoke(Scenes.Load(path, loadMode));
        else GameMain.RunTask(LoadSceneAsync(path, loadMode, activateFinish));
    }

    public void UnloadScene(string sceneName, Action<string>? cb)
    {
        if (Scenes.Find(sceneName) is { } scene) Scenes.Unload(scene);
        cb?.Invoke(sceneName);
    }

    /// <summary>Replaces everything by an empty scene.</summary>
    public void UnloadAll()
    {
        _blankLoading = true;
        Scenes.LoadEmpty("blank");
        _blankLoading = false;
    }

    public void Dispose()
    {
        GameMain.StopTask(nameof(LoadAsync));
        Signals.Unsubscribe<Signal_SceneTaskSetFence>(SetFence);
    }

    void SetFence(bool value) => _taskFence = value;

    IEnumerator LoadAsync(Stack stack)
    {
        AssetsManager assets = Singleton<AssetsManager>.Get();
        List<string> opened = [];
        try
        {
            _taskFence = false;
            yield return Wait.EndOfFrame;
            // Listeners take this for the end of the world being played; a stack that is added to it ends nothing.
            if (stack.mode == SceneMode.Single) Signals.Find<Signal_SceneTaskLoadBegin>()?.Invoke(stack.taskID);
            while (_taskFence) yield return null;

            stack.totalPhase = stack.scenes.Length;
            SceneMode mode = stack.mode;
            foreach (string name in stack.scenes)
            {
                stack.phase++;
                if (name.Length > 0)
                {
                    Signals.Find<Signal_SceneLoadBegin>()?.Invoke(name, mode);
                    string path = assets.LoadResBundleForScene(name);
                    opened.Add(name);
                    SceneLoad load = Scenes.LoadOverFrames(path, mode);
                    // At once: whoever hides the scene until it is needed must come before its first step.
                    load.Loaded += _ => Signals.Find<Signal_SceneLoadEnd>()?.Invoke(name);
                    stack.async = load;
                    yield return load;
                }
                mode = SceneMode.Additive;
            }
            Release();
            stack.async = null;
            stack.phase++;
            Signals.Find<Signal_SceneTaskLoadEnd>()?.Invoke(stack.taskID);
        }
        finally
        {
            // Also after a failure, or no world could ever be loaded again.
            Release();
            if (_current == stack) _current = null;
        }

        void Release()
        {
            foreach (string name in opened) assets.UnloadResBundleForScene(name);
            opened.Clear();
        }
    }

    static IEnumerator LoadSceneAsync(string path, SceneMode mode, Action<Scene>? activateFinish)
    {
        SceneLoad load = Scenes.LoadOverFrames(path, mode);
        yield return load;
        activateFinish?.Invoke(load.Scene!);
    }
}
