using System.Collections;

namespace Kazro.Client.World;

/// <summary>Loads worlds, switches between them and knows the current one.</summary>
public sealed class WorldSceneMgr : Component
{
    GameData_World? _current;
    string _mgrScene = "";
    bool _isLoading;

    public int CurrentWorldID => _current?.ID ?? 0;
    public WorldType CurrentWorldType { get; set; }
    public WorldMode CurrentWorldMode { get; private set; } = WorldMode.Invalid;
    public Camera? ActiveMainCamera => Camera.Main;
    public Camera? ActiveLastCamera => Camera.Main;
    public Camera[]? MainCameras => Camera.Main is { } camera ? [camera] : null;

    public void LoadWorld(int id) => LoadWorld(id, Vector3.Zero, Quaternion.Identity, "", WorldMode.WorldA);

    public void LoadWorld(int id, Vector3 bornPos, Quaternion bornRotation, string toMarker, WorldMode toMode)
    {
        if (_isLoading || Singleton<DataHub>.Get().GetData<GameData_World>(id) is not { } row) return;
        _isLoading = true;
        GameMain.RunTask(Load(row));
    }

    public bool IsLoadingWorld() => _isLoading;

    public void UnloadAllWorld()
    {
        Singleton<GameSceneManager>.Get().UnloadAll();
        _current = null;
        CurrentWorldType = WorldType.None;
        _mgrScene = "";
        _isLoading = false;
        CurrentWorldMode = WorldMode.Invalid;
    }

    protected override void OnCreated()
    {
        Singleton<SignalManager>.Get().Subscribe<Signal_World__ModeChangeRequest>(ChangeMode);
        Camera.BeforeRender += SetUp;
    }

    protected override void OnDestroyed()
    {
        Singleton<SignalManager>.Get().Unsubscribe<Signal_World__ModeChangeRequest>(ChangeMode);
        Camera.BeforeRender -= SetUp;
    }

    void SetUp(Camera camera)
    {
        if (_current is not null && camera.IsRunning) Singleton<GameSettingManager>.Get().SetupCamera(camera);
    }

    void ChangeMode(WorldMode mode, WorldChangeMode changeMode, bool immediate)
    {
        Singleton<SignalManager>.Get().Find<Signal_World__ModeChangeResponse>()?.Invoke(mode, changeMode);
        CurrentWorldMode = mode;
    }

    IEnumerator Load(GameData_World row)
    {
        SignalManager signals = Singleton<SignalManager>.Get();
        bool covered = false;
        SceneSingleton<KZMain>.Get().DoTransition(true, row.loadingTex, () => covered = true);
        while (!covered) yield return null;
        signals.Find<Signal_World__LoadBegin>()?.Invoke(row.ID);
        SceneMode mode = SceneMode.Single;
        foreach (string name in (string[])[.. row.mainScene, .. row.gameScene, $"{(WorldType)row.type}main"])
        {
            if (string.IsNullOrEmpty(name)) continue;
            yield return Scenes.LoadOverFrames(Singleton<AssetsManager>.Get().LoadResBundleForScene(name), mode);
            mode = SceneMode.Additive;
            _mgrScene = name;
        }
        _current = row;
        CurrentWorldType = (WorldType)row.type;
        signals.Find<Signal_World__LoadEnd>()?.Invoke(row.ID, null);
        SceneSingleton<KZMain>.Get().DoTransition(false, "", () => _isLoading = false);
    }

    public void ReplaceActiveArtScene(string sceneName) { }
    public void DeactivateActiveArtScene() { }
    public void ToggleMainCamera(bool value, object instigator) { }
}
