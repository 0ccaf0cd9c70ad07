using System.Globalization;
using System.Runtime;

namespace Kazro.Engine;

/// <summary>Starts, steps and ends the engine. One frame runs its phases in a fixed order, all on one thread.</summary>
public static class GameLoop
{
    const int UnwatchedFrames = 90;
    /// <summary>Half of what may be made before the collector comes by itself.</summary>
    const long MuchMade = 4 << 20;
    const double ShortFrame = 0.025;

    static Platform _platform = new HeadlessPlatform();
    static double _fixedTime, _began;
    static bool _isToShow;
    static long _made;
    static int _collections;

    internal static List<SceneLoad> Loads { get; } = [];

    /// <summary>Window, clocks, folders and device facts; the headless one until the engine starts.</summary>
    public static Platform Platform => _platform;

    /// <summary>Frames a second that the game wants: 60 or 30. Some things move by the frame.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Seconds that the last frame's work took, without the wait for the next one.</summary>
    public static float FrameCost { get; private set; }

    /// <summary>Seconds that this frame has taken so far.</summary>
    internal static double SecondsInFrame => _platform.Seconds - _began;

    public static bool IsQuitting { get; private set; }

    /// <summary>
    /// Off while nobody looks at the window: cameras run as ever, but a frame is drawn only now and then. What is rendered by
    /// hand always is.
    /// </summary>
    public static bool IsWatched { get; set; } = true;

    /// <summary>The application was paused (true) or resumed.</summary>
    public static event Action<bool>? Paused;
    /// <summary>The window got (true) or lost the focus.</summary>
    public static event Action<bool>? FocusChanged;
    /// <summary>The window's size changed; counts as a change of orientation.</summary>
    public static event Action? Resized;
    public static event Action? Quitting;

    public static void Start(Platform platform)
    {
        Shutdown();
        // Numbers and dates as text are the same on every machine; the player's language is a matter of Localization.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        _platform = platform;
        IsQuitting = false;
        _fixedTime = 0;
        Clock.Restart();
        Scenes.Restart();
    }

    /// <summary>Runs frames at the wanted rate until the game quits.</summary>
    public static void Run()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
        double next = _platform.Seconds;
        while (!IsQuitting)
        {
            RunFrame();
            // Half a frame late is caught up with; after a longer stall the beat starts anew.
            double step = 1.0 / FrameRate, now = _platform.Seconds;
            next = next + step < now - step / 2 ? now : next + step;
            if (next > now) ShowFrame();
            _platform.WaitUntil(next);
        }
        Notify.All("application quits", Quitting);
        Shutdown();
    }

    public static void RunFrame()
    {
        _began = _platform.Seconds;
        FrameTimes.BeginFrame();
        _platform.BeginFrame();
        Clock.BeginFrame();
        _platform.PumpEvents();
        FrameTimes.Mark("input");
        InterfaceMotion.Step(Clock.UnscaledDelta);
        FrameTimes.Mark("interface motion");
        for (int i = Loads.Count - 1; i >= 0; i--)
        {
            Loads[i].Step();
            if (Loads[i].IsDone) Loads.RemoveAt(i);
        }
        Assets.Step();
        Steps.RunStarted();
        FrameTimes.Mark("loads");
        _fixedTime += Clock.Delta;
        while (_fixedTime >= Clock.FixedStep)
        {
            _fixedTime -= Clock.FixedStep;
            Steps.RunFixed();
            if (Physics.StepsItself) Physics.Step();
        }
        FrameTimes.Mark("fixed steps");
        Steps.RunFrame();
        FrameTimes.Mark("frame steps");
        TaskRunner.Run(frameEnd: false);
        FrameTimes.Mark("tasks");
        Steps.RunStarted();
        Steps.RunLate();
        FrameTimes.Mark("late steps");
        Objects.CarryOutDestructions();
        Sounds.Step(Clock.UnscaledDelta);
        InterfaceMeasure.MeasureChanged();
        FrameTimes.Mark("sounds and measures");
        bool draws = IsWatched || Clock.Frame % UnwatchedFrames == 0;
        CameraQueue.RenderAll(draws);
        TaskRunner.Run(frameEnd: true);
        Objects.CarryOutDestructions();
        FrameTimes.Mark("end of frame");
        _isToShow |= draws;
        if (Gpu.Ready() && Gpu.IsSoftware) Gpu.Gl.Flush();
        else ShowFrame();
        FrameTimes.Mark("present");
        if (_platform is not HeadlessPlatform) CollectEarly();
        FrameTimes.Mark("collecting");
        FrameTimes.EndFrame();
        Input.EndFrame();
        FrameCost = (float)SecondsInFrame;
    }

    /// <summary>
    /// The collector comes when much has been made, so as a rule in the middle of a frame that makes much, and is long for that.
    /// Before it does, a short frame calls it.
    /// </summary>
    static void CollectEarly()
    {
        long made = GC.GetTotalAllocatedBytes();
        if (_collections == GC.CollectionCount(0))
        {
            if (made - _made < MuchMade || SecondsInFrame > ShortFrame) return;
            GC.Collect(1, GCCollectionMode.Forced, blocking: true);
        }
        _collections = GC.CollectionCount(0);
        _made = made;
    }

    /// <summary>
    /// Brings the finished frame to the window. Where the processor draws, that waits for its last pixel. So it comes only when
    /// the next one is about to draw over it: the game's steps and the next world's corners don't wait.
    /// </summary>
    internal static void ShowFrame()
    {
        if (!_isToShow) return;
        _isToShow = false;
        Painter.ShowOnWindow();
        _platform.Present();
    }

    public static void Quit() => IsQuitting = true;

    /// <summary>Destroys every object, while assets and the platform still answer.</summary>
    public static void EndScenes() => Scenes.Restart();

    /// <summary>Ends all scenes. Static state of the engine is as after a start.</summary>
    public static void Shutdown()
    {
        Scenes.Restart();
        Physics.Restart();
        Objects.ForgetRequests();
        Loads.Clear();
        Assets.Restart();
        Interface.Forget();
        Input.Forget();
        Camera.Forget();
        Pads.Forget();
        Sounds.Forget();
        Log.Forget();
        Paused = null;
        FocusChanged = null;
        Resized = null;
        Quitting = null;
        FrameRate = 60;
        IsWatched = true;
        _isToShow = false;
        Platform ended = _platform;
        _platform = new HeadlessPlatform();
        ended.Dispose();
    }

    // Platforms report what happened to the window through these, from inside PumpEvents.
    public static void ReportPaused(bool paused) => Notify.All("application paused", Paused, paused);
    public static void ReportFocus(bool focused) => Notify.All("focus changed", FocusChanged, focused);
    public static void ReportResized() => Notify.All("window resized", Resized);
}
