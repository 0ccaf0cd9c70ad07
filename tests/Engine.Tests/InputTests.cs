/*
 * Posts keys, touches and pad states to a headless game loop and checks what Input, Pads and
 * TouchControls make of them. Touches and keys are followed over frames run by hand, while pad
 * changes and ReleaseAll are checked at once, with no frame between.
 */
using System.Numerics;
using Xunit;

namespace Kazro.Engine.Tests;

public class InputTests : IDisposable
{
    public InputTests() => GameLoop.Start(new HeadlessPlatform());
    public void Dispose() => GameLoop.Shutdown();

    /// <summary>
    /// All four phases are posted before the first frame, yet the watcher must find them one after
    /// the other. The fifth frame would show a phase that stayed too long.
    /// </summary>
    [Fact]
    public void ATapShorterThanAFrameIsSeenComingDownAndGoing()
    {
        Vector2 at = new(100, 50);
        for (int tap = 0; tap < 2; tap++)
        {
            Input.PostTouch(Input.LeftButton, TouchPhase.Began, at);
            Input.PostTouch(Input.LeftButton, TouchPhase.Ended, at);
        }
        List<TouchPhase> seen = [];
        SceneObject watcher = new("watcher");
        watcher.AddComponent<Watcher>().Seen = seen;
        for (int i = 0; i < 5; i++) GameLoop.RunFrame();
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended], seen);
    }

    [Fact]
    public void LosingTheFocusLetsGoOfAllThatIsHeld()
    {
        List<Key> released = [];
        Input.KeyReleased += released.Add;
        Input.PostKey(Key.W, true);
        Input.PostTouch(0, TouchPhase.Began, default);
        GameLoop.RunFrame();
        Input.ReleaseAll();
        Assert.Equal([Key.W], released);
        // The cancelled touch stays readable for a frame, so that components can see it end, and
        // is gone after the next.
        Assert.Equal(TouchPhase.Cancelled, Input.Touches[0].Phase);
        GameLoop.RunFrame();
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void ThePadUsedLastIsActiveUntilItIsGone()
    {
        Pad first = new("first"), second = new("second");
        Pads.Attach(first);
        Pads.Attach(second);
        Assert.Same(Pads.None, Pads.Active);
        second.PostSticks(new Vector2(0.5f, 0), default);
        first.Post(PadButton.Action1, true);
        // Repeats the stick position already posted, which is no change and so doesn't take the
        // lead from the first pad.
        second.PostSticks(new Vector2(0.5f, 0), default);
        Assert.Same(first, Pads.Active);
        Pads.Detach(first);
        // Nothing falls back to the second pad; it would have to be used again first.
        Assert.Same(Pads.None, Pads.Active);
        Assert.False(first.IsDown(PadButton.Action1));
    }

    /// <summary>
    /// A drag of half the screen height must add up to 0.5 of stick times seconds, whether it comes
    /// in 1 frame or in 12.
    /// </summary>
    [Theory, InlineData(1), InlineData(12)]
    public void TheSameWayOfTheHandTurnsAsFarQuickOrSlow(int frames)
    {
        SceneObject controls = new("controls") { Active = false };
        TouchControls touch = controls.AddComponent<TouchControls>();
        touch.Content = new SceneObject("shown");
        controls.Active = true;
        touch.Works = true;
        Input.PostTouch(Input.LeftButton, TouchPhase.Began, default);
        GameLoop.RunFrame();
        float turned = 0, way = GameLoop.Platform.ScreenSize.Y / 2;
        for (int i = 1; i <= 60; i++)
        {
            if (i <= frames) Input.PostTouch(Input.LeftButton, TouchPhase.Moved, new Vector2(way * i / frames, 0));
            GameLoop.RunFrame();
            // The stick can't pass 1, so a quick drag is paid out over the frames that follow; the
            // loop therefore runs on well after the last move.
            Assert.InRange(touch.Device.RightStick.X, 0, 1.0001f);
            turned += touch.Device.RightStick.X * Clock.Delta;
        }
        Assert.Equal(0.5f, turned, 0.01f);
    }

    /// <summary>
    /// Works isn't set here, so the controls have to be woken by the key itself, and that same
    /// press must already reach the bound button.
    /// </summary>
    [Fact]
    public void WhoLaysThePadAsideIsObeyedFromTheFirstKey()
    {
        SceneObject controls = new("controls") { Active = false };
        TouchControls touch = controls.AddComponent<TouchControls>();
        touch.Content = new SceneObject("shown");
        touch.Keys.Add(new TouchControls.KeyBinding { Key = Key.J, Button = PadButton.Action3 });
        touch.WakesWhenTouched = true;
        controls.Active = true;
        Input.PostKey(Key.J, true);
        GameLoop.RunFrame();
        Assert.True(touch.Device.IsDown(PadButton.Action3));
    }

    sealed class Watcher : Component
    {
        public List<TouchPhase> Seen = [];
        protected override void Update() => Seen.AddRange(Input.Touches.Select(t => t.Phase));
    }
}
