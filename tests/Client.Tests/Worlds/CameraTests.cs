namespace Kazro.Client.Tests.Worlds;

/// <summary>Where the schemes look, and how the rig that carries the cameras follows.</summary>
public sealed class CameraTests : IDisposable
{
    readonly CityGame _city = new();

    public void Dispose() => _city.Dispose();

    /// <summary>Straight ahead, at some distance to the right and some height.</summary>
    static CameraPath Path(float x, float height)
    {
        CameraPath path = new SceneObject("path").AddComponent<CameraPath>();
        for (int i = 0; i <= 4; i++)
            new SceneObject("point", path.Transform).Transform.LocalPosition = new Vector3(x, height, i * 10);
        return path;
    }

    static WorldCameraRouter Router(RouterSchema schema, params CameraPath[] paths)
    {
        SceneObject o = new("router") { Active = false };
        WorldCameraRouter router = o.AddComponent<WorldCameraRouter>();
        router.schema = schema;
        router.paths = [.. paths];
        router.applySettingLag = false;
        o.Active = true;
        return router;
    }

    /// <summary>The rig behind the player's character, with the routers of a world.</summary>
    WorldCameraCradle Follow(params WorldCameraRouter[] routers)
    {
        SceneObject list = new("routers");
        list.AddComponent<WorldCameraRouterArray>().array = routers;
        var world = new WorldSceneMgr.World(new GameData_World { type = (int)WorldType.City });
        world.gameScenes[0] = new WorldSceneMgr.GameScene(world, Scenes.Active)
        {
            cameraRouterArray = list.GetComponent<WorldCameraRouterArray>(),
        };
        Misc.SetFieldRefl("_currentWorld", SceneSingleton<WorldSceneMgr>.Get()!, world);
        WorldCameraCradle rig = new SceneObject("rig").AddComponent<WorldCameraCradle>();
        Signals.Find<Signal_World__TargetChange>()!(_city.Character);
        rig.ChangeRouter(0, 0, 0);
        return rig;
    }

    [Theory]
    [InlineData(RouterSchema._000, 1, 0, 0)]         // along the first path
    [InlineData(RouterSchema._001, 1, 0.4f, 0.2f)]   // all of them, the near ones most
    [InlineData(RouterSchema._003, 0.5f, 0.5f, 0.25f)]  // over the character, between the paths to both sides
    public void PathsShareInThePicture(RouterSchema schema, float at, float x, float height)
    {
        WorldCameraRouter router = Router(schema, Path(0, 0), Path(2, 1));
        Transform target = _city.Character.ActiveModel!.CachedTrans;
        target.Position = new Vector3(at, 0, 20);
        Vector3 pos = default, dir = default, dest = default;
        Quaternion rot = default;
        router.CalcCameraCradle(target, router.Lag, ref pos, ref dir, ref dest, ref rot);
        Assert.Equal(0, Vector3.Distance(new Vector3(x, height, 20), pos), 0.02f);
        Assert.Equal(0, Vector3.Distance(pos - 5 * Vector3.UnitZ, dest), 0.02f);
    }

    [Fact]
    public void ATriggerPutsTheCameraOnAnotherPath()
    {
        WorldCameraRouter router = Router(RouterSchema._000, Path(0, 0), Path(2, 1));
        Follow(router);
        TriggerFuncChangeCameraPath change = new();
        change.Init(null!, new WorldTrigger.Param { intParams = [1] }, null!);
        change.CharacterEnter(_city.Character, null);
        Vector3 pos = default, dir = default, dest = default;
        Quaternion rot = default;
        router.CalcCameraCradle(_city.Character.ActiveModel!.CachedTrans, router.Lag, ref pos, ref dir, ref dest, ref rot);
        Assert.Equal(2, pos.X, 0.02f);
    }

    [Fact]
    public void TheCityCameraComesAlongAndTurnsWithTheStick()
    {
        WorldCameraCradle rig = Follow(Router(RouterSchema._002));
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 0, -5), rig.Position), 0.01f);
        _city.Character.SetLocation(new Vector3(0, 0, 3), Quaternion.Identity);
        _city.Game.Seconds(2);
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 0, -2), rig.CameraCradle.Position), 0.01f);
        Assert.Equal(Vector3.UnitX, rig.AxisToDirInWorld(new Vector2(0.4f, 0)));

        rig.ChangeManualRotation(new Vector2(0, 0.3f));
        _city.Game.Seconds(1);
        rig.ChangeManualRotation(default);
        _city.Game.Seconds(3);
        Assert.InRange(rig.AxisToDirInWorld(Vector2.UnitY).X, 0.95f, 1);
        Assert.Equal(5, Vector3.Distance(_city.Character.Position, rig.CameraCradle.Position), 0.05f);
    }

    [Fact]
    public void NoWallComesBetween()
    {
        BoxCollider wall = new SceneObject("wall") { Layer = Layers.Find("Scene1") }.AddComponent<BoxCollider>();
        wall.Size = new Vector3(20, 10, 1);
        wall.Transform.Position = new Vector3(0, 0, -2);
        WorldCameraCradle rig = Follow(Router(RouterSchema._002));
        for (int i = 0; i < 20; i++)
        {
            _city.Game.Seconds(0.1);
            Assert.InRange(rig.CameraCradle.Position.Z, -1.5f, 0);
        }
    }

    [Theory]
    [InlineData(0, false, true)]
    [InlineData(0.55f, false, true)]  // beside the line, but over the player's shoulder
    [InlineData(1.2f, false, false)]
    [InlineData(0, true, false)]  // an enemy's blows are to be seen coming
    public void WhoStandsInTheWayIsSeenThrough(float aside, bool isEnemy, bool fades)
    {
        SceneObject template = SceneObject.Detached("somebody");
        MeshRenderer body = template.AddComponent<MeshRenderer>();
        body.Mesh = new MeshBuilder().Box(1, 1, 1).Build();
        body.Materials.Add(new Material("World/Character") { Name = "skin" });
        template.AddComponent<CommonModel>().rendererAuxData =
            [new CommonModel.CharacterRendererAux { matName = "skin", colorNames = ["_Color"], colors = [Color.White] }];
        CapsuleController capsule = template.AddComponent<CapsuleController>();
        capsule.Radius = 0.3f;
        capsule.Height = 1.8f;
        capsule.Center = new Vector3(0, 0.9f, 0);
        SceneObject somebody = Objects.Copy(template);
        somebody.Layer = Layers.Find("CharacterSpecial");
        somebody.Transform.Position = new Vector3(aside, 0, -2);
        if (isEnemy) somebody.AddComponent<Character>().Trait.Add(TagEnum.Hostile);

        WorldCameraRouter router = Router(RouterSchema._002);
        router.offset = new Vector3(0, 1.5f, 0);
        WorldCameraCradle rig = Follow(router);
        Camera camera = new SceneObject("eye").AddComponent<Camera>();
        WorldSceneMgr.World world = Misc.GetFieldRefl<WorldSceneMgr.World>("_currentWorld",
            SceneSingleton<WorldSceneMgr>.Get()!)!;
        world.artScenes[0] = new WorldSceneMgr.ArtScene(world, Scenes.Active) { mainCamera = camera };
        rig.InitMainCameras();
        _city.Game.Seconds(1);
        float alpha = somebody.GetComponent<MeshRenderer>()!.Materials[0].Color.A;
        Assert.Equal(fades ? 0.3f : 1, alpha, 0.01f);

        somebody.Transform.Position = new Vector3(5, 0, -2);
        _city.Game.Seconds(1);
        Assert.Equal(1, somebody.GetComponent<MeshRenderer>()!.Materials[0].Color.A);
    }

    [Fact]
    public void TheViewIsOffAsLongAsAnybodyWantsIt()
    {
        WorldCameraCradle rig = Follow(Router(RouterSchema._002));
        SceneObject carrier = rig.CameraCradle.Object;
        Signal_World__CameraToggle toggle = Signals.Find<Signal_World__CameraToggle>()!;
        object menu = new(), story = new();
        toggle(false, menu);
        toggle(false, story);
        toggle(true, menu);
        Assert.False(carrier.Active);
        toggle(true, story);
        Assert.True(carrier.Active);
        toggle(false, menu);
        toggle(true, null);
        Assert.True(carrier.Active);
    }
}
