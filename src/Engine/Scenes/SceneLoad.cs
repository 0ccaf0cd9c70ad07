namespace Kazro.Engine;

/// <summary>
/// A scene on its way in. The old world is replaced, and the new one becomes active, in the frame in which it is complete.
/// </summary>
public sealed class SceneLoad : EngineOperation
{
    const double MillisecondsPerFrame = 4;

    readonly SceneMode _mode;
    readonly string _name;
    TreeReader? _tree;

    internal SceneLoad(string name, SceneMode mode)
    {
        _name = name;
        _mode = mode;
        _tree = Scenes.Read(name);
        GameLoop.Loads.Add(this);
    }

    public Scene? Scene { get; private set; }
    /// <summary>The scene is complete; its objects have made no step yet.</summary>
    public event Action<Scene>? Loaded;
    public override bool IsDone => Scene is not null;
    public override float Progress => IsDone ? 1 : 0.95f * (_tree?.Progress ?? 1);

    internal void Step()
    {
        try
        {
            if (_tree is not null && !_tree.Continue(MillisecondsPerFrame)) return;
        }
        catch (Exception e)
        {
            // Whoever waits for the scene goes on with an empty one.
            Log.Warning($"scene {_name}: {e.Message}");
            _tree = null;
        }
        Scene = Scenes.Open(_name, _mode, _tree);
        _tree = null;
        Notify.All("scene loaded", Loaded, Scene);
    }
}
