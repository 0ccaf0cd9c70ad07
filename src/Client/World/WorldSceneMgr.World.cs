namespace Kazro.Client.World;

// A loaded world and its scenes.
public sealed partial class WorldSceneMgr
{
    /// <summary>One loaded world. Where a mode has no scene of its own, it shows that of the first.</summary>
    public sealed class World(GameData_World data)
    {
        const int Modes = 2;

        public readonly GameData_World data = data;
        public readonly ArtScene?[] artScenes = new ArtScene?[Modes];
        public readonly GameScene?[] gameScenes = new GameScene?[Modes];
        public WorldMode activeMode = WorldMode.WorldA;

        public WorldType Type => (WorldType)data.type;
        public ArtScene? ActiveArtScene => artScenes[ActiveArtSceneIndex];
        public int ActiveArtSceneIndex => artScenes[(int)activeMode] is null ? 0 : (int)activeMode;
        public GameScene? ActiveGameScene => gameScenes[(int)activeMode] ?? gameScenes[0];
        public Camera? ActiveMainCamera => ActiveArtScene?.mainCamera.OrNull();
        public Camera? ActiveLastCamera => ActiveArtScene?.LastCamera;
        public Camera[]? ActiveCameras => ActiveArtScene?.cameras;
        public Camera[] MainCameras => [.. artScenes.Select(static scene => scene?.mainCamera.OrNull()).OfType<Camera>()];
        public Light? ActiveLight => ActiveArtScene?.light.OrNull();
        public Light[] Lights => [.. artScenes.Select(static scene => scene?.light.OrNull()).OfType<Light>()];
        public int StartRouter => ActiveGameScene?.cameraRouterArray.OrNull()?.initRouter ?? 0;
        public WorldCameraRouter[]? Routers => ActiveGameScene?.cameraRouterArray.OrNull()?.array;
        public WorldMarkerArray? MarkerArray => ActiveGameScene?.markerArray.OrNull();
        public WorldTriggerArray? TriggerArray => ActiveGameScene?.triggerArray.OrNull();

        public bool IsType(WorldType type) => Type == type;

        /// <summary>Takes a scene that has been loaded for this world, and hides it.</summary>
        public void LoadScene(string name)
        {
            for (int i = 0; i < Modes; i++)
                if (i < data.mainScene.Length && data.mainScene[i] == name) { artScenes[i] = CreateArtScene(this, name); return; }
            for (int i = 0; i < Modes; i++)
                if (i < data.gameScene.Length && data.gameScene[i] == name)
                {
                    gameScenes[i] = CreateGameScene(this, name);
                    return;
                }
        }

        /// <summary>Hides everything, with the cameras back in their scenes.</summary>
        public void Deactivate()
        {
            foreach (ArtScene? scene in artScenes)
            {
                scene?.TakeCameraBack();
                scene?.Activate(false);
            }
            foreach (GameScene? scene in gameScenes) scene?.Activate(false);
        }

        public void Unload()
        {
            foreach (BaseScene? scene in (BaseScene?[])[.. artScenes, .. gameScenes])
                if (scene is not null) Scenes.Unload(scene.scene);
        }

        public void ChangeWorldMode(WorldMode mode, WorldChangeMode changeMode)
        {
            if ((changeMode & WorldChangeMode.Scene) != 0)
            {
                int shown = (int)mode, other = shown == 0 ? 1 : 0;
                artScenes[other]?.Activate(false);
                gameScenes[other]?.Activate(false);
                (artScenes[shown] ?? artScenes[0])?.Activate(true);
                (gameScenes[shown] ?? gameScenes[0])?.Activate(true);
                Audio?.SetSoundParam("bgm_switch", shown == 0 ? 0 : 2);
            }
            Signals.Find<Signal_World__ModeChangeResponse>()?.Invoke(mode, changeMode);
            activeMode = mode;
        }

        /// <summary>Before a camera draws the world: the player's graphic settings.</summary>
        public void PreRenderSetup(Camera camera)
        {
            if (camera.Depth is <= -100 or >= 21 || !camera.IsRunning) return;
            GameSettingManager settings = Singleton<GameSettingManager>.Get();
            settings.SetupCamera(camera);
            foreach (ArtScene? scene in artScenes)
                if (scene?.mirrorCamera.OrNull() is { } mirror) mirror.IsOn = settings.MirrorReflect;
        }
    }

    /// <summary>A loaded scene of a world, with the flags that its root objects had.</summary>
    public abstract class BaseScene(World world, Scene scene)
    {
        public readonly World world = world;
        public readonly Scene scene = scene;
        public readonly Dictionary<SceneObject, bool> gameObjectState = [];
        bool _enabled;

        public void Activate(bool value)
        {
            if (value == _enabled) return;
            Enable(value);
            _enabled = value;
        }

        protected virtual void Enable(bool value)
        {
            foreach ((SceneObject root, bool active) in gameObjectState)
                if (root != null) root.Active = value && active;
        }

        internal void Hide(SceneObject root)
        {
            gameObjectState[root] = root.Active;
            root.Active = false;
        }
    }

    /// <summary>What is seen of a world in one of its modes.</summary>
    public sealed class ArtScene(World world, Scene scene) : BaseScene(world, scene)
    {
        public Camera? mainCamera;
        public MirrorCamera? mirrorCamera;
        public ShadowCamera? shadowCamera;
        public Light? light;
        /// <summary>The main camera and those below it, as they draw.</summary>
        public Camera[] cameras = [];

        public Camera? LastCamera => cameras.Length == 0 ? null : cameras[^1].OrNull();

        protected override void Enable(bool value)
        {
            base.Enable(value);
            if (!value) return;
            Signals.Find<Signal_World__ArtSceneEnable>()?.Invoke(world.data, scene.Name);
            if (scene.IsLoaded) Scenes.SetActive(scene);
            SceneSingleton<KZMain>.Get()?.Fog.OrNull()?.Apply(scene.Name);
        }

        /// <summary>From the rig, on which it hangs while the world is played.</summary>
        internal void TakeCameraBack()
        {
            if (mainCamera == null) return;
            mainCamera!.Transform.SetParent(null);
            Scenes.MoveRoot(mainCamera.Object, scene);
        }
    }

    /// <summary>What is played in a world in one of its modes.</summary>
    public sealed class GameScene(World world, Scene scene) : BaseScene(world, scene)
    {
        public WorldMarkerArray? markerArray;
        public WorldTriggerArray? triggerArray;
        public WorldCameraRouterArray? cameraRouterArray;
    }

    static ArtScene CreateArtScene(World world, string sceneName)
    {
        var made = new ArtScene(world, Newest(sceneName));
        foreach (Transform root in made.scene.Roots.ToArray())
        {
            SceneObject o = root.Object;
            switch (o.Tag)
            {
                case "MainCamera": made.mainCamera = o.GetComponent<Camera>(); break;
                case "MirrorCamera":
                    made.mirrorCamera = o.GetComponent<MirrorCamera>();
                    if (made.mirrorCamera is not null) o.AddComponent<MirrorCameraObserver>();
                    break;
                case "ShadowCamera":
                    made.shadowCamera = o.GetComponent<ShadowCamera>();
                    if (made.shadowCamera is not null) o.AddComponent<ShadowCameraObserver>();
                    break;
                case "CharacterLight": made.light = o.GetComponent<Light>(); break;
            }
            made.Hide(o);
        }
        if (made.mainCamera is not { } main) return made;
        if (made.light is not null) FollowTransform.Follow(made.light.Transform, main.Transform, 0, 0.05f);
        made.cameras = [.. main.Object.GetComponentsBelow<Camera>(inactiveToo: true).OrderBy(static camera => camera.Depth)];
        foreach (Camera camera in made.cameras) camera.FieldOfView = main.FieldOfView;
        return made;
    }

    static GameScene CreateGameScene(World world, string sceneName)
    {
        var made = new GameScene(world, Newest(sceneName));
        foreach (Transform root in made.scene.Roots.ToArray())
        {
            made.cameraRouterArray ??= root.Object.GetComponentBelow<WorldCameraRouterArray>();
            made.markerArray ??= root.Object.GetComponentBelow<WorldMarkerArray>();
            made.triggerArray ??= root.Object.GetComponentBelow<WorldTriggerArray>();
            made.Hide(root.Object);
        }
        return made;
    }

    // The world that is played may have a scene of the same name.
    static Scene Newest(string name) => Scenes.AllLoaded.Last(scene => scene.Name == name);
}
