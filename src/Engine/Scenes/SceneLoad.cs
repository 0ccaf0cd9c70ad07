using System.Diagnostics;

namespace Kazro.Engine;

/// <summary>A scene on its way in. The old world is replaced, and the new one becomes active, in the frame in which it is complete.</summary>
public sealed class SceneLoad : EngineOperation
{
    const double MillisecondsPerFrame = 4;

    readonly string _name;
    readonly SceneMode _mode;
    readonly IReadOnlyList<SceneObject> _roots;
    readonly List<SceneObject> _copies = [];

    internal SceneLoad(string name, IReadOnlyList<SceneObject> roots, SceneMode mode)
    {
        _name = name;
        _roots = roots;
        _mode = mode;
        GameLoop.Loads.Add(this);
    }

    public Scene? Scene { get; private set; }
    public override bool IsDone => Scene is not null;
    public override float Progress => IsDone ? 1 : 0.95f * _copies.Count / Math.Max(1, _roots.Count);

    internal void Step()
    {
        long started = Stopwatch.GetTimestamp();
        while (_copies.Count < _roots.Count)
        {
            _copies.Add(ObjectCopier.CopyDetached(_roots[_copies.Count]));
            if (Stopwatch.GetElapsedTime(started).TotalMilliseconds > MillisecondsPerFrame) return;
        }
        Scene scene = Scenes.Open(_name, _mode);
        foreach (SceneObject copy in _copies) ObjectCopier.Hang(copy, scene);
        Scene = scene;
        Scenes.RaiseLoaded(scene);
    }
}
