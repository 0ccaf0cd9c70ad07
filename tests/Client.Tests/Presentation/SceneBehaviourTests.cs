namespace Kazro.Client.Tests.Presentation;

public class SceneBehaviourTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose()
    {
        Atmosphere.Now = new AtmosphereSettings();
        _game.Dispose();
    }

    [Fact]
    public void AProfileShowsTheFogOfListedScenesAndGivesTheSavedOneBack()
    {
        var profile = new SceneFogProfile();
        AtmosphereSettings day = Atmosphere.Now with
        {
            Fog = FogMode.Linear,
            FogEnd = 120,
            SkyLight = new Color(0.9f, 0.8f, 0.7f),
        };
        AtmosphereSettings night = day with { Fog = FogMode.Off, AmbientMode = AmbientMode.Flat, SkyLight = Color.Black };
        profile.RestoreFog();
        AtmosphereSettings start = Atmosphere.Now;
        Atmosphere.Now = day;
        profile.AddFogSetting("city");
        Atmosphere.Now = night;
        profile.AddFogSetting("cave");
        profile.SaveFog();

        profile.Apply("city");
        Assert.Equal(day, Atmosphere.Now);
        profile.Apply("unlisted");
        Assert.Equal(day, Atmosphere.Now);
        profile.RestoreFog();
        Assert.Equal(night, Atmosphere.Now);
        Assert.NotEqual(start, Atmosphere.Now);
    }

    [Fact]
    public void ATurnTakesARadianInItsTime()
    {
        Transform guide = new SceneObject("guide").Transform;
        ConstRotation.Rotate(guide, Quaternion.Identity, 2);
        Assert.Null(guide.Object.GetComponent<ConstRotation>());

        Quaternion target = Rotations.FromEuler(0, 57.3f, 0);
        ConstRotation.Rotate(guide, target, 2);
        _game.Frames(60);
        Assert.Equal(28.65f, guide.EulerAngles.Y, 0);
        _game.Frames(62);
        Assert.Equal(target, guide.Rotation);
    }

    [Fact, Logs("Mirror Camera Object Missing")]
    public void TwoMirrorsOfOneCameraCostOneReflectionAFrame()
    {
        SceneObject[] mirrors = [Mirror(-1), Mirror(1)];
        var viewer = new SceneObject("viewer") { Tag = "MainCamera" }.AddComponent<Camera>();
        viewer.Transform.Position = new Vector3(0, 2, -5);
        viewer.Transform.EulerAngles = new Vector3(20, 0, 0);
        SceneObject holder = new("mirror") { Active = false };
        var mirror = holder.AddComponent<MirrorCamera>();
        mirror.normalForward = false;
        mirror.mirrorObjects = [mirrors[0], null!, mirrors[1]];
        holder.Active = true;
        Assert.Contains("Mirror Camera Object Missing", _game.LogText);

        int renders = 0;
        Camera.BeforeRender += camera => { if (ReferenceEquals(camera.Object, holder)) renders++; };
        _game.Frames(3);
        Assert.Equal(3, renders);

        RenderTexture first = mirror.ReflectionTexture!;
        mirror.textureSize = 64;
        _game.Frames();
        Assert.Equal(64, mirror.ReflectionTexture!.Width);
        Assert.False(first);
        Assert.All(mirrors, o => Assert.Same(mirror.ReflectionTexture, o.GetComponent<MeshRenderer>()!.Materials[0].MainTexture));
        mirror.IsOn = false;
        Assert.Null(mirrors[0].GetComponent<MeshRenderer>()!.Materials[0].MainTexture);
    }

    static SceneObject Mirror(float x)
    {
        var renderer = new SceneObject("water") { Layer = 4 }.AddComponent<MeshRenderer>();
        renderer.Mesh = new MeshBuilder().Box(1, 0.1f, 1).Build();
        renderer.Materials.Add(new Material("World/Water"));
        renderer.Transform.Position = new Vector3(x, 0, 0);
        return renderer.Object;
    }
}
