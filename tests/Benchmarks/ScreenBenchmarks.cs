/*
 * Measures opening and closing a screen of 300 sprites, the memory this leaves behind, and the
 * cost of a command to an open screen. Run builds the interface root from the repository's content
 * in a temporary folder, loads it, and serves a layout made in code as the screen's prefab.
 * Opening and closing is held against Construct, which allocates a similar tree of plain objects.
 * The steps depend on each other: the bundles must be built before they are opened, and the root
 * loaded before a command is sent.
 */
using System.Diagnostics;
using System.Numerics;
using Kazro.Client.Framework;
using Kazro.Client.Ui;
using Kazro.ContentTool;
using Kazro.Engine;

namespace Kazro.Benchmarks;

/// <summary>Opening and closing screens, and telling them things.</summary>
public static class ScreenBenchmarks
{
    const int Widgets = 300, Commands = 100_000;
    const string Screen = "Benchmark";

    /// <summary>
    /// The delegate type itself is the address of the command: the screen registers a handler under
    /// it, and CommandMicroseconds sends by it.
    /// </summary>
    public delegate void UICmd_Benchmark__add(int number);

    public sealed class UI_Benchmark : UIBase
    {
        /// <summary>
        /// Static, so the handler captures nothing. Fifteen rounds of 100,000 commands add up to
        /// 1,500,000, well within an int.
        /// </summary>
        public static int Sum;
        protected override void setupDelegateCmd() =>
            registerDelegateFunc((UICmd_Benchmark__add)(static number => Sum += number));
    }

    /// <summary>
    /// Base of the plain tree that Construct builds. Allocating these objects and setting their
    /// fields is the whole bare side of the ratio, so adding or removing a field here shifts the
    /// result of screens.open-close.
    /// </summary>
    class PlainObject
    {
        static int _lastId;
        public int id = ++_lastId;
        public bool isDead = false;
        public object? twin = null;
    }

    sealed class PlainNode : PlainObject
    {
        public List<PlainSprite> components = [];
        public bool active = true, activeInTree = false;
        public int layer;
        public string name = "", tag = "";
        public PlainPlace place;
        public object? scene = null;
        /// <summary>
        /// A node brings its place along and the two point at each other, so each node costs at
        /// least two objects and a list.
        /// </summary>
        public PlainNode() => place = new PlainPlace { node = this };
    }

    sealed class PlainPlace : PlainObject
    {
        /// <summary>
        /// Stays null for a widget; only the root is given a list.
        /// </summary>
        public List<PlainPlace>? children;
        public Vector3 position, scale = Vector3.One;
        public Quaternion rotation = Quaternion.Identity, worldRotation = Quaternion.Identity;
        public Matrix4x4 world = Matrix4x4.Identity;
        public bool isStale = false;
        public PlainNode? node;
        public PlainPlace? parent;
        public int version = 0, treeVersion = 0, drawnAt = 0;
        public object? panel = null, drawnBy = null, colliders = null, orphans = null;
    }

    sealed class PlainSprite : PlainObject
    {
        public object type = typeof(PlainSprite);
        public PlainNode? node;
        public bool isOn = true, isCreated = false, wasDestroyed = false, isRunning = false, isStarted = false;
        public int sequence = 0, updateSlot = -1, lateSlot = -1, fixedSlot = -1;
        public object? indexSlots = null, tasks = null;
        public Vector2 size = new(-1, -1);
        public Pivot pivot = Pivot.Center;
        public int depth = 0;
        public Color color = Color.White, gradientTop = Color.White, gradientBottom = Color.White,
            topColor = default, bottomColor = default;
        public FillKind fill = FillKind.None;
        public float fillAmount = 1;
        public bool fillsBackwards = false, isGrey = false, hasBorder = false, flipsX = false, flipsY = false,
            isPlain = false, looked = false;
        public Flip flip = Flip.None;
        public Rect rect = default, shown = default;
        public uint top = 0, bottom = 0;
        public SpriteKind kind = SpriteKind.Sliced;
        public Vector4 border = default;
        public string spriteName = "";
        public object? source = null, shader = null;
    }

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("benchmark").FullName;
        BuildRoot(folder);
        GameLoop.Start(new HeadlessPlatform { SecondsPerFrame = 0.02 });
        Bundle[] bundles = [.. Directory.GetFiles(folder + "/built/Bundle", "*.bundle", SearchOption.AllDirectories)
            .Select(static file => Bundle.Open(file)!)];
        // Still null when the source below is set. The lambda captures the variable, not its
        // value, so the layout assigned after the root has loaded is the one that opening the
        // screen gets.
        SceneObject? layout = null;
        // Other assets are looked up by file name alone, without their folder. The bundles are
        // asked in turn, and the first that has the asset wins.
        Assets.Source = (path, type) => path == "Prefab/UI/" + Screen
            ? layout
            : bundles.Select(bundle => bundle.Load(Path.GetFileName(path), type))
                .FirstOrDefault(static asset => asset is not null);
        Misc.LoadPrefab(Assets.Load<SceneObject>("Prefab/GUIRoot"), null);
        layout = MakeLayout();

        // Twice, with a pause for the compiler: what it made first is slower than what a player meets.
        for (int i = 0; i < 2; i++)
        {
            // Each side runs 1,000 times in all before it is measured.
            Many(OpenAndClose, 500);
            Many(static () => _kept = Construct(), 500);
            Thread.Sleep(200);
        }
        // So few that no garbage collection falls into the time of either.
        Ratio.Report("screens.open-close", 5, static () => Many(OpenAndClose, 20),
            static () => Many(static () => _kept = Construct(), 20));
        // A list of the runtime's own may grow meanwhile, but only once.
        Ratio.Print("screens.left", Math.Min(LeftBehind(), LeftBehind()), 1);
        Ratio.Print("screens.command-us", CommandMicroseconds(), 1);

        GameLoop.Shutdown();
        SingletonPool.DestroyAll();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Holds the newest plain tree, so that building it has a visible result; the one before
    /// becomes garbage.
    /// </summary>
    static object? _kept;

    static void Many(Action action, int times)
    {
        for (int i = 0; i < times; i++) action();
    }

    /// <summary>The interface root and what it is made of, from the game's own content.</summary>
    static void BuildRoot(string folder)
    {
        // Climbs from the program's folder to the one that holds Kazro.slnx, so the benchmark has
        // to run from somewhere inside the repository.
        DirectoryInfo repository = new(AppContext.BaseDirectory);
        while (!File.Exists(repository.FullName + "/Kazro.slnx")) repository = repository.Parent!;
        string content = repository.FullName + "/content";
        // A part may be a folder, taken with all that is below it, or a single file.
        foreach (string part in (string[])["palette.txt", "prefabs/GUIRoot.xml", "templates", "sprites/AtlasCommon", "data/UI"])
            foreach (string source in Directory.Exists($"{content}/{part}")
                ? Directory.GetFiles($"{content}/{part}", "*", SearchOption.AllDirectories)
                : [$"{content}/{part}"])
            {
                // The path below content is kept, as in content/prefabs/GUIRoot.xml, so the build
                // finds the same structure in the copy.
                string target = folder + "/content/" + Path.GetRelativePath(content, source);
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(source, target);
            }
        var build = new ContentBuild(folder + "/content", folder + "/built", Builders.All);
        // A failed build stops the benchmark here with its list of faults, before any bundle is
        // opened.
        if (!build.Run(writes: true)) throw new InvalidDataException(string.Join('\n', build.Faults));
    }

    static SceneObject MakeLayout()
    {
        // The tree is put together detached and serves as a prefab: a root with panel and screen,
        // a content object, and 300 widgets below that.
        SceneObject root = SceneObject.Detached(Screen);
        root.AddComponent<Panel>();
        UIBase screen = root.AddComponent<UI_Benchmark>();
        screen.uiObj_UIContent = SceneObject.Detached("Content");
        screen.uiObj_UIContent.Transform.SetParent(root.Transform);
        for (int i = 0; i < Widgets; i++)
        {
            SceneObject place = SceneObject.Detached("Widget");
            place.Transform.SetParent(screen.uiObj_UIContent.Transform);
            place.Transform.LocalPosition = new Vector3(i, i, 0);
            Sprite sprite = place.AddComponent<Sprite>();
            sprite.SpriteName = "white";
            sprite.Size = new Vector2(20, 20);
        }
        // Comes last, when all widgets hang in the tree, so that the layer reaches them too.
        root.SetLayerOfTree(Layers.Find(UIMgr.NAME_UI_LAYER_MIDDLE));
        return root;
    }

    /// <summary>
    /// Makes 301 nodes, 301 places and 300 sprites. It has no counterpart to the layout's content
    /// object: the widgets hang directly below the root.
    /// </summary>
    static PlainNode Construct()
    {
        var root = new PlainNode();
        root.place.children = [];
        for (int i = 0; i < Widgets; i++)
        {
            var node = new PlainNode { name = "Widget", layer = 8 };
            node.place.position = new Vector3(i, i, 0);
            node.place.parent = root.place;
            node.components.Add(new PlainSprite { node = node, spriteName = "white", size = new Vector2(20, 20) });
            root.place.children.Add(node.place);
        }
        return root;
    }

    /// <summary>
    /// Returns only when the screen is neither open, nor about to open, nor known to UIMgr. Without
    /// that wait the next round could meet the screen of this one, and LeftBehind would count it as
    /// left over.
    /// </summary>
    static void OpenAndClose()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Screen);
        GameLoop.RunFrame();
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Screen);
        while (UIMgr.IsUIOpenedOrPrepareOpen(Screen) || SceneSingleton<UIMgr>.Get()!.getUI(Screen) is not null)
            GameLoop.RunFrame();
    }

    /// <summary>Bytes that each round leaves behind, once the first ten have filled what is kept.</summary>
    static double LeftBehind()
    {
        // The first rounds fill caches and pools, which would otherwise look like a leak. Both
        // readings force a collection first. If 49,500 bytes remain after 990 rounds, the result
        // is 50; a heap that shrank counts as zero.
        for (int i = 0; i < 10; i++) OpenAndClose();
        long before = GC.GetTotalMemory(true);
        for (int i = 0; i < 990; i++) OpenAndClose();
        return Math.Max(0, GC.GetTotalMemory(true) - before) / 990.0;
    }

    static double CommandMicroseconds()
    {
        // The screen has to be open, as its handler is registered by the screen itself. It stays
        // open for all rounds.
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Screen);
        GameLoop.RunFrame();
        double best = double.MaxValue;
        for (int round = 0; round < 15; round++)
        {
            long began = Stopwatch.GetTimestamp();
            for (int i = 0; i < Commands; i++)
            {
                UIMgr.CmdUI<UICmd_Benchmark__add>.Send(1);
                // A frame runs after every 1,000 commands, 100 in a round, and its time is part of
                // the result. A round of 40,000 µs gives 0.4 µs per command.
                if (i % 1000 == 999) GameLoop.RunFrame();
            }
            best = Math.Min(best, Stopwatch.GetElapsedTime(began).TotalMicroseconds / Commands);
        }
        return best;
    }
}
