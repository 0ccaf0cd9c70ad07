/*
 * Renders small scenes through SDL's offscreen video driver and compares the colours of single
 * pixels with what should show there. The constructor first points the data and cache folders at a
 * temporary one and sets the driver hint, then starts the loop and makes the main camera. Tests
 * place boxes, lights and further cameras, run frames, and call At, which turns a world point into
 * a pixel through the main camera. Warnings and errors are gathered in a list for the shader test.
 * Dispose undoes the setup and deletes the folder last.
 */
using System.Numerics;
using SDL;
using Xunit;

namespace Kazro.Engine.Tests;

/// <summary>Draws for real, on a device without a window, and looks at single pixels.</summary>
[Trait("Category", "Window")]
public class PictureTests : IDisposable
{
    const int Width = 640, Height = 360;
    /// <summary>
    /// The text has five lines, with the fragment's main on the fifth; the broken shader test
    /// relies on that number, so adding a line here changes the message it expects.
    /// </summary>
    const string Plain =
        "color _Color 1 1 1 1\n--- vertex\nvoid main() { gl_Position = OnScreen(WorldPosition(_Position)); }\n--- "
        + "fragment\nvoid main() { _Result = "
            + "_Color; }\n";

    readonly string _folder = Directory.CreateTempSubdirectory("kazro").FullName;
    readonly Camera _camera;
    readonly List<string> _log = [];

    public PictureTests()
    {
        Move(_folder);
        // The hint has to be set before the platform starts, because SDL picks its video driver
        // when video is initialized.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        GameLoop.Start(new SdlPlatform(new ApplicationFacts("com.kazro.tests", "KAZRO tests", "1.0.0"),
            new Vector2(Width, Height)));
        Log.Written += Listen;
        _camera = MakeCamera(0, ClearMode.Color);
    }

    void Listen(LogLevel level, string text) { if (level != LogLevel.Information) _log.Add(text); }

    public void Dispose()
    {
        Log.Written -= Listen;
        GameLoop.Shutdown();
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_DRIVER);
        Move(null);
        Directory.Delete(_folder, true);
    }

    // The user's own are none of the tests' business.
    static void Move(string? folder)
    {
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", folder);
        Environment.SetEnvironmentVariable("XDG_CACHE_HOME", folder);
    }

    static Camera MakeCamera(float depth, ClearMode clear)
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Depth = depth;
        camera.Clear = clear;
        return camera;
    }

    static MeshRenderer Box(Vector3 place, Color color, string shader = "Test/Plain")
    {
        Shader.Register("Test/Plain", Plain);
        var box = new SceneObject("box").AddComponent<MeshRenderer>();
        box.Mesh = new MeshBuilder().Box(1, 1, 1).Build();
        box.Materials.Add(new Material(shader) { Color = color });
        // Lowered by half a unit so that place falls on the middle of a box that rises from its
        // own origin.
        box.Transform.Position = place - Vector3.UnitY / 2;
        return box;
    }

    /// <summary>The colour where a point of the world shows.</summary>
    Color At(Vector3 world)
    {
        Vector3 at = _camera.WorldToScreen(world);
        byte[] pixels = RenderTexture.Screen.ReadPixels()!;
        // Rows of 640 pixels with four bytes each: pixel (320, 180) begins at (180 * 640 + 320) *
        // 4 = 462080. The fourth byte is left out.
        int first = ((int)at.Y * Width + (int)at.X) * 4;
        return new Color(pixels[first] / 255f, pixels[first + 1] / 255f, pixels[first + 2] / 255f);
    }

    [Fact]
    public void ThingsShowWhereTheCameraSaysAndHideOthers()
    {
        Color red = new(1, 0, 0), green = new(0, 1, 0);
        Vector3 right = new(2, 0, 6), up = new(0, 2, 6), atEdge = new(-6.3f, 0, 6);
        // The negative scale mirrors the box and turns its winding round, yet it must still show.
        Box(up, green).Transform.LocalScale = new Vector3(-1, 1, 1);
        GameLoop.RunFrame();
        Box(right, red);
        // Seen from the camera at the origin this lies on the same line as the red box, as 3 / 9 =
        // 2 / 6, so green there would mean that depth is ignored.
        Box(right with { Z = 9, X = 3 }, green);
        Box(atEdge, red);
        // Standing still, what came later changes over to being drawn together with the rest: the picture must stay.
        for (int i = 0; i < 30; i++)
        {
            GameLoop.RunFrame();
            Assert.Equal((red, green, Color.Black), (At(right), At(up), At(-right with { Z = 6 })));
            // Samples the side face turned to the middle of the picture, half a unit from the
            // centre of the box at the edge.
            Assert.Equal(red, At(atEdge + new Vector3(0.5f, 0, 0.4f)));
        }
    }

    [Fact]
    public void AFadeOnTheLastCameraDarkensWhatEarlierOnesDrew()
    {
        Box(new Vector3(0, 0, 5), Color.White);
        // Drawn after the main camera, it clears depth but keeps the colours, and with an empty
        // layer mask it adds no objects, so just its filters act on the picture.
        Camera front = MakeCamera(70, ClearMode.Depth);
        front.LayerMask = 0;
        front.Object.AddComponent<ColorFilter>().Color = new Color(0, 0, 1);
        // A second filter left at its default colour must not change the result.
        front.Object.AddComponent<ColorFilter>();
        GameLoop.RunFrame();
        Assert.Equal(new Color(0, 0, 1), At(new Vector3(0, 0, 5)));
    }

    [Fact]
    public void TheSunThrowsShadowsBesideAStrongerLampForFigures()
    {
        const int figures = 11;
        Box(new Vector3(0, 0, 10), Color.White, "World/Lit").Transform.LocalScale = new Vector3(12, 12, 0.1f);
        Box(new Vector3(-2, 0, 7), Color.White, "World/Lit");
        // This light reaches layer 0, where the boxes are. The stronger one is limited to the
        // figures' layer, so it must neither light the wall nor take the shadow's place.
        Shine(0.5f, 1).CastsShadow = true;
        Shine(0.8f, 1 << figures);
        GameLoop.RunFrame();
        // The light falls 30 degrees to the right of where the camera looks.
        float shadow = -2 + 3 * MathF.Tan(MathF.PI / 6);
        Assert.True(At(new Vector3(shadow, 0, 9.95f)).G < At(new Vector3(shadow, 2.5f, 9.95f)).G - 0.2f);
    }

    [Fact]
    public void APostGivesWayOnlyWhileItHidesWhatTheCameraLooksAt()
    {
        Color red = new(1, 0, 0), green = new(0, 1, 0);
        Vector3 before = new(0, 0, 3), beside = new(2.5f, 0, 3), behind = new(0, 0, 9);
        Post(before, red);
        Post(beside, red);
        Post(behind, green);
        // The first post stands on the line from the camera to this point and must let the green
        // one show through; the one beside it must stay. Red and green are compared with each
        // other, as lighting may change the exact values.
        _camera.LooksAt = new Vector3(0, 0, 6);
        GameLoop.RunFrame();
        Assert.True(At(before).G > At(before).R, "it shows what is behind");
        Assert.True(At(beside).R > At(beside).G);
        _camera.LooksAt = null;
        GameLoop.RunFrame();
        Assert.True(At(before).R > At(before).G);

        static void Post(Vector3 place, Color color)
        {
            Mesh mesh = Box(place, color, "World/Leaves").Mesh!;
            // Gives all corners the same pair, the post's x and z, so the whole mesh carries one
            // place on the ground.
            mesh.Uvs = [.. mesh.Positions.Select(_ => new Vector2(place.X, place.Z))];
        }
    }

    static Light Shine(float intensity, int layers)
    {
        Light light = new SceneObject("light").AddComponent<Light>();
        light.Intensity = intensity;
        light.LayerMask = layers;
        light.Transform.EulerAngles = new Vector3(0, 30, 0);
        return light;
    }

    [Fact, Logs("shader Test/Broken")]
    public void ABrokenShaderIsNamedInOneLineAndShowsLoudly()
    {
        Shader.Register("Test/Broken", Plain.Replace("_Result = _Color", "_Result = _Colour"));
        Box(new Vector3(0, 0, 5), Color.White, "Test/Broken");
        // Three frames with the faulty shader must still leave a single line in the log, and the
        // box shows in magenta.
        for (int i = 0; i < 3; i++) GameLoop.RunFrame();
        Assert.StartsWith("shader Test/Broken.glsl, line 5: ", Assert.Single(_log));
        Assert.Equal(new Color(1, 0, 1), At(new Vector3(0, 0, 5)));

        Shader.Register("Test/Broken", "colour _Color 1 1 1 1");
        // Registering again under the same name reports the new fault at once, before a frame is
        // drawn, and the next frame doesn't repeat it.
        Assert.Equal("shader Test/Broken.glsl, line 1: \"colour _Color 1 1 1 1\" isn't understood", _log[1]);
        GameLoop.RunFrame();
        Assert.Equal(2, _log.Count);
    }
}
