namespace Kazro.Engine;

public enum SceneMode
{
    /// <summary>Replaces all loaded scenes; objects marked as surviving stay.</summary>
    Single,
    /// <summary>Comes on top of what is loaded.</summary>
    Additive,
}

/// <summary>The loaded scenes.</summary>
public static class Scenes
{
    /// <summary>Holds the objects that survive loads.</summary>
    static Scene _surviving = new("Surviving");

    static readonly List<Scene> Loaded = [_surviving];

    /// <summary>Where new objects without a parent go.</summary>
    public static Scene Active { get; private set; } = _surviving;

    /// <summary>In order of loading; the scene of surviving objects comes first.</summary>
    public static IReadOnlyList<Scene> AllLoaded => Loaded;

    /// <summary>Raised when a scene's objects are created and enabled.</summary>
    public static event Action<Scene>? SceneLoaded;

    public static Scene? Find(string name)
    {
        foreach (Scene scene in Loaded) if (scene.Name == name && scene != _surviving) return scene;
        return null;
    }

    public static void SetActive(Scene scene)
    {
        if (!scene.IsLoaded) throw new InvalidOperationException($"scene {scene.Name} is not loaded");
        Active = scene;
    }

    /// <summary>Keeps an object and all below it through loads that replace the world.</summary>
    public static void KeepThroughLoads(SceneObject o)
    {
        o.Transform.SetParent(null);
        MoveRoot(o, _surviving);
    }

    /// <summary>Moves an object without a parent into another loaded scene.</summary>
    public static void MoveRoot(SceneObject o, Scene scene)
    {
        if (o.Transform.Parent is not null)
            throw new InvalidOperationException($"{o.Path} hangs under an object: only root objects change scenes");
        if (ReferenceEquals(o.Scene, scene)) return;
        o.Scene?.RootList.Remove(o.Transform);
        scene.RootList.Add(o.Transform);
        o.MoveTo(scene);
        o.RefreshActivity();
    }

    /// <summary>An empty scene, at once.</summary>
    public static Scene LoadEmpty(string name, SceneMode mode = SceneMode.Single) => Open(name, mode, null);

    /// <summary>
    /// Loads an authored scene of an open bundle, or a built-in one, inside this call. One that isn't there is logged and comes
    /// up empty.
    /// </summary>
    public static Scene Load(string name, SceneMode mode = SceneMode.Single)
    {
        TreeReader? tree = Read(name);
        try
        {
            tree?.Continue();
        }
        catch (Exception e)
        {
            Log.Warning($"scene {name}: {e.Message}");
            tree = null;
        }
        return Open(name, mode, tree);
    }

    /// <summary>The same over several frames: a few milliseconds of work in each, all objects active at the end.</summary>
    public static SceneLoad LoadOverFrames(string name, SceneMode mode = SceneMode.Single) => new(name, mode);

    public static void Unload(Scene scene)
    {
        if (!scene.IsLoaded || scene == _surviving) return;
        while (scene.RootList.Count > 0) scene.RootList[0].Object.DestroyTree();
        scene.IsLoaded = false;
        Loaded.Remove(scene);
        if (Active == scene) Active = Loaded[^1];
    }

    internal static TreeReader? Read(string name)
    {
        try
        {
            if (Assets.FindScene(name) is { } scene) return scene.Open();
            Log.Warning($"scene {name}: there is no such scene");
        }
        catch (Exception e) { Log.Warning($"scene {name}: {e.Message}"); }
        return null;
    }

    internal static Scene Open(string name, SceneMode mode, TreeReader? tree)
    {
        if (mode == SceneMode.Single)
        {
            for (int i = Loaded.Count - 1; i > 0; i--) Unload(Loaded[i]);
            Clock.WorldReplaced();
            Assets.Tidy();
        }
        var scene = new Scene(name);
        Loaded.Add(scene);
        if (mode == SceneMode.Single) Active = scene;
        if (tree is not null)
            foreach (SceneObject root in tree.Roots) MoveRoot(root, scene);
        Notify.All("scene loaded", SceneLoaded, scene);
        return scene;
    }

    internal static void Restart()
    {
        for (int i = Loaded.Count - 1; i > 0; i--) Unload(Loaded[i]);
        while (_surviving.RootList.Count > 0) _surviving.RootList[0].Object.DestroyTree();
        Loaded.Clear();
        Loaded.Add(_surviving = new Scene("Surviving"));
        Active = _surviving;
        SceneLoaded = null;
    }
}
