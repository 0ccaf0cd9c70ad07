using Kazro.ContentTool;

namespace Kazro.Client.Tests;

/// <summary>The game's own content and interface root on the headless engine, without the game's states.</summary>
sealed class ScreenStage : IDisposable
{
    /// <summary>The folder that holds everything.</summary>
    public static readonly string Project = FindProject();

    /// <summary>Built once for all tests.</summary>
    static readonly Lazy<string> Package = new(static () => BuildContent());

    readonly string _data = Directory.CreateTempSubdirectory("kazro-test").FullName;
    readonly Dictionary<string, EngineObject> _added = [];

    /// <summary>Runs tasks and what the game's states step.</summary>
    sealed class Host : GameMain
    {
        public override Camera? MainCamera => Camera.Main;
        public override Camera? LastCamera => null;
        public override Camera[]? Cameras => null;

        protected override void Update()
        {
            GameTimer.Update(Clock.UnscaledDelta);
            SmoothUpdator.Update();
        }
    }

    public ScreenStage()
    {
        GameLoop.Start(Platform);
        Platform.Files = new Folders(_data, Path.Combine(_data, "cache"), Package.Value);
        Log.Written += Listen;
        Host host = new SceneObject("Host").AddComponent<Host>();
        SceneSingleton<GameMain>.Set(host);
        AssetsManager assets = Singleton<AssetsManager>.Get();
        TaskHandle start = host.BeginTask(assets.Init());
        while (!start.IsDone) GameLoop.RunFrame();
        Func<string, Type, EngineObject?> packaged = Assets.Source!;
        Assets.Source = (path, type) => _added.GetValueOrDefault(path) ?? packaged(path, type);
        Localization.Load(assets.Load<TextAsset>("String/String")!.Bytes);
        Misc.LoadPrefab(assets.Load<SceneObject>("Prefab/GUIRoot"), null);
        GameLoop.RunFrame();
    }

    public HeadlessPlatform Platform { get; } = new() { SecondsPerFrame = 0.02 };
    public List<string> LogLines { get; } = [];

    /// <summary>A layout that the content doesn't have: a screen of that class with a panel and an empty content.</summary>
    public T Add<T>(string name, string layer = UIMgr.NAME_UI_LAYER_MIDDLE) where T : UIBase, new()
    {
        SceneObject root = SceneObject.Detached(name);
        root.AddComponent<Panel>();
        T screen = root.AddComponent<T>();
        screen.uiObj_UIContent = SceneObject.Detached("Content");
        screen.uiObj_UIContent.Transform.SetParent(root.Transform);
        root.SetLayerOfTree(Layers.Find(layer));
        Add(name, root);
        return screen;
    }

    public void Add(string name, SceneObject layout) => _added["Prefab/UI/" + name] = layout;

    public void AddTree(string name, string xml) => _added[name + KZFileManager.Extension] = StoryGame.Tree(xml);

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++) GameLoop.RunFrame();
    }

    /// <summary>Lets time pass in frames of a fiftieth of a second.</summary>
    public void Seconds(double seconds)
    {
        for (double end = Platform.Seconds + seconds - 0.001; Platform.Seconds < end;) GameLoop.RunFrame();
    }

    /// <summary>Presses the first thing on the screen that shows a text.</summary>
    public void Click(string text)
    {
        Label label = Objects.FindAll<Label>().Find(label => label.PlainText == text)
            ?? throw new InvalidOperationException($"nothing shows \"{text}\"");
        Vector2 place = Interface.PixelsOf(label.Transform, label.LocalRect).Center;
        while (Interface.IsDeaf) Frames();
        Input.PostTouch(1, TouchPhase.Began, place);
        Frames();
        Input.PostTouch(1, TouchPhase.Ended, place);
        Frames();
    }

    public void Dispose()
    {
        GameStatics.Reset();
        Localization.Load([]);
        Log.Written -= Listen;
        Directory.Delete(_data, true);
    }

    void Listen(LogLevel level, string text) => LogLines.Add(text);

    static string FindProject()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Kazro.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }

    static string BuildContent()
    {
        // Kept from run to run: only what changed is built anew.
        string target = Path.Combine(Project, "artifacts/content-of-tests");
        var build = new ContentBuild(Path.Combine(Project, "content"), target, Builders.All);
        if (!build.Run(writes: true)) throw new InvalidOperationException(string.Join('\n', build.Faults));
        return target;
    }
}
