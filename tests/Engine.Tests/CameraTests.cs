/*
 * Checks the projection, drawing order and visibility of cameras on a headless screen of 1600 by
 * 900. The constructor starts a fresh GameLoop for each test and hooks Camera.BeforeRender, which
 * notes camera names in _drawn as they render. Tests of drawing run whole frames over a box made
 * by Box, while those of projection ask the camera directly.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class CameraTests : IDisposable
{
    readonly List<string> _drawn = [];

    public CameraTests()
    {
        GameLoop.Start(new HeadlessPlatform { Size = new Vector2(1600, 900) });
        Camera.BeforeRender += camera => _drawn.Add(camera.Object.Name);
    }

    public void Dispose() => GameLoop.Shutdown();

    static Camera Make(string name, float depth = 0)
    {
        var camera = new SceneObject(name).AddComponent<Camera>();
        camera.Depth = depth;
        return camera;
    }

    static MeshRenderer Box(Vector3 place)
    {
        var box = new SceneObject("box").AddComponent<MeshRenderer>();
        box.Mesh = new MeshBuilder().Box(1, 1, 1).Build();
        box.Transform.Position = place;
        return box;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ScreenPointsLeadBackToTheWorld(bool orthographic)
    {
        Camera camera = Make("camera");
        camera.IsOrthographic = orthographic;
        camera.Transform.Position = new Vector3(3, 4, -5);
        camera.Transform.EulerAngles = new Vector3(20, 35, 5);
        // The last point lies behind the camera, so the way back must also work for a negative
        // distance.
        foreach (Vector3 point in (Vector3[])[new(4, 3, 2), new(5, 6, 9), new(-2, 0, -12)])
        {
            Vector3 screen = camera.WorldToScreen(point);
            Assert.True(Vector3.Distance(point, camera.ScreenToWorld(screen)) < 0.01f,
                $"{point} came back as {camera.ScreenToWorld(screen)}");
        }
    }

    /// <summary>
    /// With a field of view of 90 degrees, half the height, 450 pixels, stands for a slope of 1.
    /// The point is 2 aside and 5 up at distance 10, which gives 800 + 90 and 450 + 225.
    /// </summary>
    [Fact]
    public void ScreenPointsCountFromTheBottomLeftWithTheDistanceAhead()
    {
        Camera camera = Make("camera");
        camera.FieldOfView = 90;
        Vector3 upRight = camera.WorldToScreen(new Vector3(2, 5, 10));
        Assert.Equal(800 + 450 * 0.2f, upRight.X, 2);
        Assert.Equal(450 + 450 * 0.5f, upRight.Y, 2);
        Assert.Equal(10, upRight.Z, 3);
        Assert.True(camera.WorldToScreen(new Vector3(2, 5, -10)).Z < 0, "behind the camera the distance is negative");

        // A target replaces the screen as the measure, so the middle moves from 800 to 50.
        camera.Target = new RenderTexture(100, 100);
        Assert.Equal(50, camera.WorldToScreen(Vector3.UnitZ).X, 3);
    }

    [Fact]
    public void CamerasDrawByDepthAndTheHookMaySwitchThingsOff()
    {
        Make("front", 40);
        Make("back", -5);
        Make("same", 40);
        Make("off", 3).IsOn = false;
        MeshRenderer box = Box(new Vector3(0, 0, 5));
        GameLoop.RunFrame();
        // Cameras of equal depth keep the order in which they were made, and the one that is off
        // is left out.
        Assert.Equal(["back", "front", "same"], _drawn);
        Assert.True(box.IsVisible);

        // The mask is cleared just before each render and must still count for it. Two frames pass
        // before the check, so visibility may follow one frame late.
        Camera.BeforeRender += static camera => camera.LayerMask = 0;
        GameLoop.RunFrame();
        GameLoop.RunFrame();
        Assert.False(box.IsVisible);
    }

    [Fact]
    public void ACameraMayBeRenderedWhileAnotherDraws()
    {
        Make("main");
        Camera mirror = Make("mirror");
        // Switched off, the mirror isn't drawn by the frame itself but solely through the Render
        // call below.
        mirror.IsOn = false;
        var seen = new List<string>();
        MeshRenderer box = Box(new Vector3(0, 0, 5));
        box.BeforeDrawn += (_, camera) =>
        {
            seen.Add($"{camera.Object.Name} inside {Camera.Current!.Object.Name}");
            // Without this condition the mirror's own drawing of the box would render the mirror
            // again, without end.
            if (camera != mirror) mirror.Render();
        };
        GameLoop.RunFrame();
        Assert.Equal(["main inside main", "mirror inside mirror"], seen);
        Assert.Equal(["main", "mirror"], _drawn);
        Assert.Null(Camera.Current);
    }

    /// <summary>
    /// Three frames with the box in view make one true, and three with the camera turned away make
    /// one false.
    /// </summary>
    [Fact]
    public void VisibilityIsToldOnceWhenItChanges()
    {
        Camera camera = Make("camera");
        MeshRenderer box = Box(new Vector3(0, 0, 5));
        var changes = new List<bool>();
        box.VisibilityChanged += changes.Add;
        for (int i = 0; i < 3; i++) GameLoop.RunFrame();
        camera.Transform.EulerAngles = new Vector3(0, 180, 0);
        for (int i = 0; i < 3; i++) GameLoop.RunFrame();
        Assert.Equal([true, false], changes);
    }

    [Fact]
    public void ACutProjectionKeepsWhatLiesBeforeThePlane()
    {
        Camera camera = Make("camera");
        // A slanted plane 4 ahead of the camera.
        Vector3 normal = Vector3.Normalize(new Vector3(0.3f, 0.2f, 1)), on = new(0, 0, 4);
        // The plane is given as normal and offset, so its value is positive beyond it as seen from
        // the camera and negative on the near side.
        Matrix4x4 cut = Camera.CutBehind(camera.Projection, new Vector4(normal, -Vector3.Dot(normal, on)));
        foreach (float side in (float[])[-0.5f, 0.5f])
        {
            // Takes the sideways offset without its part along the normal, which leaves a point in
            // the plane, then goes half a unit to either side of it.
            Vector4 clip = Vector4.Transform(new Vector4(new Vector3(0.5f, -0.3f, 0) + on + normal * side
                - normal * Vector3.Dot(new Vector3(0.5f, -0.3f, 0), normal), 1), cut);
            // A depth of -W is the near limit of clip space, so the point on the near side has to
            // fall outside it.
            Assert.Equal(side > 0, clip.Z >= -clip.W);
        }
    }
}
