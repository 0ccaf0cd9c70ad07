namespace Kazro.Engine;

/// <summary>Finds assets by path, for authored fields that name one and for code.</summary>
public static class Assets
{
    /// <summary>File of the built-in assets, in the package folder.</summary>
    public const string BuiltInFile = "BuiltIn.bundle";

    /// <summary>Everything loaded and not yet found unused: a template that is copied now and then mustn't be read anew each time.</summary>
    static readonly List<EngineObject> Held = [];

    static Bundle? _builtIn;
    static string? _builtInPath;

    /// <summary>Answers for all paths: the game's asset manager. Without one there are only the built-in assets.</summary>
    public static Func<string, Type, EngineObject?>? Source { get; set; }

    public static T? Load<T>(string path) where T : EngineObject => (T?)Load(path, typeof(T));

    public static EngineObject? Load(string path, Type type)
    {
        if (type == typeof(Shader)) return Shader.Find(path);
        return Source is null ? LoadBuiltIn(path, type) : Source(path, type);
    }

    /// <summary>An asset that comes with the program, or none.</summary>
    public static T? LoadBuiltIn<T>(string path) where T : EngineObject => (T?)LoadBuiltIn(path, typeof(T));

    public static EngineObject? LoadBuiltIn(string path, Type type) => BuiltIn()?.Load(path, type);

    /// <summary>A scene of an open bundle or a built-in one, or none.</summary>
    public static SceneAsset? FindScene(string name) => Bundle.FindScene(name) ?? BuiltIn()?.Load<SceneAsset>(name);

    /// <summary>Lets go of assets that nobody holds any more. Takes a moment: for loading screens.</summary>
    public static EngineOperation UnloadUnused() => new Unload();

    internal static void Hold(EngineObject asset) => Held.Add(asset);

    static Bundle? BuiltIn()
    {
        string path = Path.Combine(GameLoop.Platform.Folders.Package, BuiltInFile);
        if (path == _builtInPath) return _builtIn;
        _builtInPath = path;
        return _builtIn = File.Exists(path) ? Bundle.Open(path) : null;
    }

    internal static void Restart()
    {
        Bundle.CloseAll();
        Held.Clear();
        _builtIn = null;
        _builtInPath = null;
        Source = null;
    }

    sealed class Unload : EngineOperation
    {
        readonly WeakReference<EngineObject>[] _held = Held.ConvertAll(static asset => new WeakReference<EngineObject>(asset)).ToArray();
        readonly Task _collection;
        bool _done;

        public Unload()
        {
            Held.Clear();
            _collection = Task.Run(static () =>
            {
                GC.Collect();
                GC.WaitForPendingFinalizers();
            });
        }

        public override bool IsDone
        {
            get
            {
                if (_done || !_collection.IsCompleted) return _done;
                foreach (WeakReference<EngineObject> asset in _held)
                    if (asset.TryGetTarget(out EngineObject? used) && used != null) Held.Add(used);
                return _done = true;
            }
        }
    }
}
