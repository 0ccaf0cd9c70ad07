/*
 * Changes settings through their signals, as a settings screen would, and reads the effect from
 * GameSettingManager, GameLoop and a camera. Changes act at once but reach the stored GSET row
 * through Save alone. To prove that they last, a second manager is initialised from the same store
 * after the first has been shut down.
 */
namespace Kazro.Client.Tests.App;

public sealed class SettingTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    static PlayerDataCacheManager Stored => Singleton<PlayerDataCacheManager>.Get();

    [Fact]
    public void Settings_work_at_once_and_last_when_saved()
    {
        GameSettingManager settings = Singleton<GameSettingManager>.Get();
        Assert.Equal(GraphicProfile.Level.Level2, settings.CurrentGraphicLevel);
        Assert.Empty(Stored.Load<GSET>());

        // The second argument is the eco mode. Level4 draws 1080 lines at 60 frames; with eco it
        // drops to 648 lines, which is 60 percent, and 30 frames.
        Signals.Find<Signal_Setting__GraphicLevelChange>()!.Invoke(GraphicProfile.Level.Level4, false);
        Assert.Equal((1080, 60), (settings.HeightMainRT, GameLoop.FrameRate));
        Signals.Find<Signal_Setting__GraphicLevelChange>()!.Invoke(GraphicProfile.Level.Level4, true);
        Assert.Equal((648, 30), (settings.HeightMainRT, GameLoop.FrameRate));
        // These values lie outside what is allowed. After saving and loading, 3 has become 0.5, -3
        // has become -0.5 and the unknown control type 7 has become 0.
        Signals.Find<Signal_Setting__CameraManualRotFactorChange>()!.Invoke(3);
        Signals.Find<Signal_Setting__CameraDistanceFactorChange>()!.Invoke(-3);
        Signals.Find<Signal_Setting__PlayerControlTypeChange>()!.Invoke(7);
        Assert.Empty(Stored.Load<GSET>());

        settings.Save();
        Assert.Equal(53, Stored.Load<GSET>().Single().graphic_bit);
        settings.Term();
        var next = new GameSettingManager();
        next.Init();
        // HighFrameRate is still true although eco holds the rate at 30, so both wishes are kept
        // separately.
        Assert.Equal((GraphicProfile.Level.Level4, true, true), (next.CurrentGraphicLevel, next.EcoMode, next.HighFrameRate));
        Assert.Equal((0.5f, -0.5f, 0), (next.CameraManualRotFactor, next.CameraDistanceFactor, next.PlayerControlType));
        next.Term();
    }

    [Fact]
    public void The_worlds_cameras_draw_into_a_new_picture_at_once()
    {
        GameSettingManager settings = Singleton<GameSettingManager>.Get();
        Camera camera = new SceneObject("World").AddComponent<Camera>();
        // The camera is registered before the level changes and must have its new size without a
        // frame being run.
        settings.SetupCamera(camera);
        Signals.Find<Signal_Setting__GraphicLevelChange>()!.Invoke(GraphicProfile.Level.Level4, true);
        Assert.Equal(648, camera.TargetSize.Y);
    }

    [Theory]
    [InlineData("llvmpipe (LLVM 21.1.0, 512 bits)", GraphicProfile.Level.Level1, 864)]
    [InlineData("A card in no list", GraphicProfile.Level.Level2, 864)]
    public void The_graphics_device_decides_the_first_tier(string device, GraphicProfile.Level level, int height)
    {
        // The device has to be known before the manager is initialised, as the first tier is
        // picked from its name. An unlisted card gets Level2.
        _game.Platform.Facts = new DeviceFacts { GraphicsDevice = device };
        var settings = new GameSettingManager();
        settings.Init();
        Assert.Equal((level, height), (settings.CurrentGraphicLevel, settings.HeightMainRT));
        settings.Term();
    }
}
