using System.Runtime;

namespace Kazro.Engine;

/// <summary>Finds assets by path, for authored fields that name one and for code.</summary>
public static class Assets
{
    /// <summary>File of the built-in assets, in the package folder.</summary>
    public const string BuiltInFile = "BuiltIn.bundle";

    /// <summary>
    /// Everything loaded and not yet found unused: a template that is copied now and then mustn't be read anew each time.
    /// </summary>
    static readonly List<EngineObject> Held = [];

    static readonly List<Unload> Unloads = [];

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
    public static EngineOperation UnloadUnused()
    {
        var unload = new Unload();
        Unloads.Add(unload);
        return unload;
    }

    /// <summary>
    /// What a load has made stays for long: collections of young objects needn't look at it again and again, which takes more
    /// than a frame each time. Stalls: for the end of a loading screen.
    /// </summary>
    public static void Settle()
    {
        // Each time objects grow one generation older.
        for (int i = 0; i < GC.MaxGeneration; i++) GC.Collect(GC.MaxGeneration - 1, GCCollectionMode.Forced, blocking: true);
    }

    /// <summary>How many of each kind are loaded: after <see cref="UnloadUnused"/>, those that somebody still uses.</summary>
    public static string Used =>
        string.Join(", ", Held.GroupBy(static asset => asset.GetType().Name).OrderBy(static kind => kind.Key)
            .Select(static kind => $"{kind.Count()} {kind.Key}"));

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
        Unloads.Clear();
        _builtIn = null;
        _builtInPath = null;
        Source = null;
    }

    /// <summary>
    /// The old world is gone: frees what it used, at once and all of it, before the new one takes its share of the device.
    /// </summary>
    internal static void Tidy()
    {
        if (!Gpu.Ready()) return;
        WeakReference<EngineObject>[] held = LetGo();
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        HoldAgain(held);
        Gpu.FreeDropped();
        StillMeshes.Forget();
        if (Gpu.IsSoftware) Allocator.Trim(16 << 20);
        if (FrameTimes.IsOn) Log.Information($"kept through the load: {MemoryUse.Tell()}; {Used}");
    }

    static WeakReference<EngineObject>[] LetGo()
    {
        WeakReference<EngineObject>[] held = [.. Held.Select(static asset => new WeakReference<EngineObject>(asset))];
        Held.Clear();
        return held;
    }

    static void HoldAgain(WeakReference<EngineObject>[] held)
    {
        foreach (WeakReference<EngineObject> asset in held)
            if (asset.TryGetTarget(out EngineObject? used) && used != null) Held.Add(used);
    }

    /// <summary>Once a frame, whether somebody waits or not.</summary>
    internal static void Step()
    {
        for (int i = Unloads.Count - 1; i >= 0; i--)
            if (Unloads[i].IsDone) Unloads.RemoveAt(i);
    }

    sealed class Unload : EngineOperation
    {
        readonly WeakReference<EngineObject>[] _held = LetGo();
        readonly Task _collection = Task.Run(Collect);
        bool _isDone;

        public override bool IsDone
        {
            get
            {
                if (_isDone || !_collection.IsCompleted) return _isDone;
                HoldAgain(_held);
                return _isDone = true;
            }
        }

        /// <summary>Beside the game, which must not stand still for it: screens that close ask for this too.</summary>
        static void Collect()
        {
            long before = Collections;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
            while (Collections == before) Thread.Sleep(5);
            GC.WaitForPendingFinalizers();
        }

        static long Collections => GC.GetGCMemoryInfo(GCKind.Background).Index + GC.GetGCMemoryInfo(GCKind.FullBlocking).Index;
    }
}
