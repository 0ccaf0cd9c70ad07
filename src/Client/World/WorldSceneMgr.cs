using System.Collections;

namespace Kazro.Client.World;

/// <summary>
/// Loads worlds, switches between them and knows the current one. A world is a row of the world table with its scenes: up to
/// two that are seen and two that are played, one for each of its modes, and the manager scene of its type.
/// </summary>
public sealed partial class WorldSceneMgr : Component
{
    /// <summary>Worlds that stay loaded when a switch is complete.</summary>
    const int MAXCACHEDWORLD = 1;
    const float PollSeconds = 0.2f;
    /// <summary>The step of loading at which a world stands ready.</summary>
    const int StepLoaded = 100;

    readonly List<WorldSceneTask> _loadingTask = [];
    readonly List<World> _worldPool = [];
    WorldSceneTask? _currentTask;
    World? _currentWorld;
    string _mgrScene = "";
    double _lastUpdateTime;
    readonly SignalListener _signals = new();

    static BankAudioMgr? Audio => SceneSingleton<BankAudioMgr>.Get();

    public int CurrentWorldID => _currentWorld?.data.ID ?? 0;
    public WorldType CurrentWorldType => _currentWorld?.Type ?? WorldType.None;
    public WorldMode CurrentWorldMode => _currentWorld?.activeMode ?? WorldMode.Invalid;
    public Camera? CurrentWorldActiveMainCamera => _currentWorld?.ActiveMainCamera;
    /// <summary>The last one that draws the world: image effects go on it.</summary>
    public Camera? CurrentWorldActiveLastCamera => _currentWorld?.ActiveLastCamera;
    public Camera[]? CurrentWorldActiveCameras => _currentWorld?.ActiveCameras;
    /// <summary>One for each mode that has a scene of its own.</summary>
    public Camera[]? CurrentWorldMainCameras => _currentWorld?.MainCameras;
    public Light? CurrentWorldActiveLight => _currentWorld?.ActiveLight;
    public Light[]? CurrentWorldLights => _currentWorld?.Lights;
    public int CurrentWorldStartRouter => _currentWorld?.StartRouter ?? 0;
    public WorldCameraRouter[]? CurrentWorldRouters => _currentWorld?.Routers;
    public WorldMarkerArray? CurrentWorldMarkerArray => _currentWorld?.MarkerArray;
    public WorldTriggerArray? CurrentWorldTriggerArray => _currentWorld?.TriggerArray;

    public bool IsLoadingWorld() => _currentTask is { load: true };
    /// <summary>Nothing loads or unloads, or waits to.</summary>
    public bool IsIdle => _currentTask is null && _loadingTask.Count == 0;
    /// <summary>No other world loads or waits to.</summary>
    public bool CanLoadWorld() => !IsLoadingWorld() && !_loadingTask.Exists(static task => task.load);
    public World? GetWorld(int id) => _worldPool.Find(world => world.data.ID == id);

    public void LoadWorld(int id) => LoadWorld(id, "");
    public void LoadWorld(int id, string toMarker) =>
        LoadWorld(id, Vector3.Zero, Quaternion.Identity, toMarker, WorldMode.WorldA);

    /// <summary>Takes the player to a world. Ignored while another one loads or waits to.</summary>
    public void LoadWorld(int id, Vector3 bornPos, Quaternion bornRotation, string toMarker, WorldMode toMode)
    {
        if (!CanLoadWorld() || RowOf(id) is not { } row) return;
        _loadingTask.Add(new WorldSceneTask
        {
            load = true,
            worldID = id,
            stagedWorld = new World(row),
            initParam = new WorldSceneInitParam
            {
                bornPos = bornPos,
                bornRotation = bornRotation,
                toMarker = toMarker,
                startMode = toMode,
            },
        });
    }

    /// <summary>Loads a world's scenes beside the current world, and keeps them hidden.</summary>
    public void CacheWorld(int id)
    {
        if (!IsLoadingWorld() && RowOf(id) is { } row)
            _loadingTask.Add(new WorldSceneTask { load = true, worldID = id, stagedWorld = new World(row) });
    }

    public void UnloadWorld(int id)
    {
        if (RowOf(id) is not null) _loadingTask.Add(new WorldSceneTask { worldID = id });
    }

    /// <summary>Leaves nothing loaded: the game restarts.</summary>
    public void UnloadAllWorld()
    {
        Singleton<GameSceneManager>.Get().UnloadAll();
        _loadingTask.Clear();
        _currentTask = null;
        GameMain.StopTask(_changeWorldModeTask);
        _changeWorldModeTask = null;
        _worldPool.Clear();
        _currentWorld = null;
        _mgrScene = "";
    }

    /// <summary>Offers what the player can use from where he stands. Happens by itself a few times a second.</summary>
    public void OfferNearest()
    {
        if (!Singleton<PlayerManager>.Valid()) return;
        _lastUpdateTime = Clock.RealTime;
        if (Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main?.BindChar.OrNull() is { } character)
            InterActiveObject.UpdatePlayerNearInterActiveObject(character.Position, character.Rotation);
    }

    /// <summary>Hides the world's cameras (false) as long as any instigator wants that.</summary>
    public void ToggleMainCamera(bool value, object instigator) =>
        Signals.Find<Signal_World__CameraToggle>()?.Invoke(value, instigator);

    protected override void OnCreated()
    {
        _signals.Listen<Signal_SceneTaskLoadBegin>(Callback_SceneTaskLoadBegin);
        _signals.Listen<Signal_SceneLoadBegin>(Callback_SceneLoadBegin);
        _signals.Listen<Signal_SceneLoadEnd>(Callback_SceneLoadEnd);
        _signals.Listen<Signal_SceneTaskLoadEnd>(Callback_SceneTaskLoadEnd);
        _signals.Listen<Signal_World__ModeChangeRequest>(Callback_WorldModeChange);
        Camera.BeforeRender += PreRenderSetup;
        CommonEffect.MainCameraToggleHandler = ToggleMainCamera;
        if (worldChangeShader == null) worldChangeShader = Shader.Find("Screen/Noise");
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        Camera.BeforeRender -= PreRenderSetup;
    }

    protected override void Update()
    {
        StepQueue();
        UpdateInterActiveObject();
    }

    void PreRenderSetup(Camera camera) => _currentWorld?.PreRenderSetup(camera);

    void StepQueue()
    {
        if (_currentTask is not null || _loadingTask.Count == 0) return;
        WorldSceneTask next = _loadingTask[0];
        // One that replaces the world begins with an empty scene stack; one that waits in the background must not.
        if (next.load && !next.Load(next.initParam is null ? SceneMode.Additive : SceneMode.Single)) return;
        _loadingTask.RemoveAt(0);
        if (next.load) _currentTask = next;
        else if (GetWorld(next.worldID) is { } world)
        {
            next.stagedWorld = world;
            _currentTask = next;
            _worldPool.Remove(world);
            GameMain.RunTask(UnloadWorldAsync(next));
        }
    }

    void Callback_SceneTaskLoadBegin(int id)
    {
        if (_currentTask is not { initParam: not null } task || task.taskID != id) return;
        Signals.Find<Signal_SceneTaskSetFence>()?.Invoke(true);
        Transition(task, true, task.stagedWorld!.data.loadingTex, () => LeaveCurrentWorld(task.stagedWorld.data));
    }

    /// <summary>Covers the change or uncovers it. What follows is dropped when the game has restarted meanwhile.</summary>
    void Transition(WorldSceneTask task, bool enable, string content, Action then)
    {
        void Go()
        {
            if (_currentTask == task) then();
        }
        if (SceneSingleton<KZMain>.Get() is { } main) main.DoTransition(enable, content, Go);
        else Go();
    }

    // The view is covered: the old world can go.
    void LeaveCurrentWorld(GameData_World next)
    {
        if (Audio is { } audio && !audio.IsPlayingBGM(EventOf(next.bgm))) audio.StopBGM();
        Signals.Find<Signal_World__LoadBegin>()?.Invoke(next.ID);
        Signals.Find<Signal_Input__Enable>()?.Invoke(false, false);
        if (_mgrScene.Length == 0)
        {
            LowerFence();
            return;
        }
        _currentWorld?.Deactivate();
        _currentWorld = null;
        string manager = _mgrScene;
        _mgrScene = "";
        Singleton<GameSceneManager>.Get().UnloadScene(manager, _ => LowerFence());
    }

    static void LowerFence()
    {
        SceneSingleton<EffectMgr>.Get()?.ClearCache();
        SceneSingleton<ModelMgr>.Get()?.ClearCache();
        Signals.Find<Signal_SceneTaskSetFence>()?.Invoke(false);
    }

    void Callback_SceneLoadBegin(string name, SceneMode mode)
    {
        if (mode == SceneMode.Single) _worldPool.Clear();
    }

    void Callback_SceneLoadEnd(string name) => _currentTask?.stagedWorld?.LoadScene(name);

    void Callback_SceneTaskLoadEnd(int id)
    {
        if (_currentTask is not { load: true } task || task.taskID != id) return;
        _worldPool.Add(task.stagedWorld!);
        if (task.initParam is null) _currentTask = null;
        else ChangeWorldInTaskLoad(task, task.stagedWorld!);
    }

    void ChangeWorldInTaskLoad(WorldSceneTask task, World world)
    {
        GameData_World row = world.data;
        if (row.bgm.Length > 0 && Audio is { } audio && !audio.IsPlayingBGM(EventOf(row.bgm))) audio.PlayBGM(row.bgm);
        _currentWorld = world;
        _worldPool.Remove(world);
        _worldPool.Insert(0, world);
        _mgrScene = $"{world.Type}main";
        Singleton<GameSceneManager>.Get().LoadScene(_mgrScene, SceneMode.Additive, false, _ =>
        {
            if (_currentTask != task) return;
            Signals.Find<Signal_Input__Enable>()?.Invoke(true, true);
            TellLoaded(row.ID, task.initParam);
            Transition(task, false, "", () =>
            {
                _currentTask = null;
                if (_worldPool.Count == MAXCACHEDWORLD + 1) UnloadWorld(_worldPool[MAXCACHEDWORLD].data.ID);
            });
        });
    }

    static void TellLoaded(int world, WorldSceneInitParam? initParam)
    {
        try
        {
            Signals.Find<Signal_World__LoadEnd>()?.Invoke(world, initParam);
            if (Singleton<PlayerManager>.Get().Master.UserID is not 0 and var user)
                Signals.Find<Signal_Net__LoadingStep>()?.Invoke(user, StepLoaded);
        }
        catch (Exception e)
        {
            // Whatever fails in the new world: the loading screen must not stay.
            Debug.LogException(e);
        }
    }

    IEnumerator UnloadWorldAsync(WorldSceneTask task)
    {
        task.stagedWorld!.Unload();
        yield return null;
        if (SceneSingleton<KZMain>.Get() is { } main) main.Purge(true, End);
        else End();
        void End()
        {
            if (_currentTask == task) _currentTask = null;
        }
    }

    void UpdateInterActiveObject()
    {
        if (Clock.RealTime - _lastUpdateTime >= PollSeconds) OfferNearest();
    }

    static GameData_World? RowOf(int id) => Singleton<DataHub>.Get().GetData<GameData_World>(id);

    /// <summary>"bank/event" is known by its event.</summary>
    static string EventOf(string bgm) => bgm[(bgm.IndexOf('/') + 1)..];

    /// <summary>One load or unload that was asked for.</summary>
    sealed class WorldSceneTask
    {
        /// <summary>True for a load, false for an unload.</summary>
        public bool load;
        public int worldID;
        /// <summary>None for a world that is only kept ready.</summary>
        public WorldSceneInitParam? initParam;
        /// <summary>The loader's number for it; -1 while that is busy.</summary>
        public int taskID = -1;
        public World? stagedWorld;

        public bool Load(SceneMode mode)
        {
            GameData_World row = stagedWorld!.data;
            string[] names = [.. row.mainScene.Concat(row.gameScene).Where(static name => name.Length > 0)];
            taskID = Singleton<GameSceneManager>.Get().Load(names, mode);
            return taskID != -1;
        }
    }
}
