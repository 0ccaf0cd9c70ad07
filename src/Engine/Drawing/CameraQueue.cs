namespace Kazro.Engine;

/// <summary>Renders the running cameras by depth, and any camera by hand.</summary>
static class CameraQueue
{
    /// <summary>Cameras that render each other in a circle end here.</summary>
    const int Deepest = 8;
    /// <summary>
    /// Seconds before the first camera's turn from which a frame is long. A world takes as many again, or more.
    /// </summary>
    const double LongBefore = 0.012;

    static readonly List<Camera> Queue = [];
    static readonly List<CameraPass> Passes = [];
    static int _depth;
    static bool _repeats;

    /// <summary>The cameras that render now only look: their hooks and notices run, and nothing is drawn.</summary>
    public static bool OnlyLooks { get; private set; }

    /// <summary>The cameras that render now are those of every frame, and none that somebody has asked for once.</summary>
    public static bool DrawsAgain { get; private set; }

    public static void RenderAll(bool draws)
    {
        if (Gpu.Ready())
        {
            Gpu.FreeDropped();
            Painter.FreeIdle();
            if (draws) GpuTexture.RenewStale();
        }
        Queue.Clear();
        TypeIndex.For<Camera>.Index.CopyTo(Queue);
        Queue.SortStably(static (a, b) => a.Depth.CompareTo(b.Depth));
        DrawsAgain = true;
        _repeats = Gpu.IsSoftware && GameLoop.SecondsInFrame > LongBefore && !MustDrawWorld;
        for (int i = 0; i < Queue.Count; i++)
        {
            if (!Queue[i].IsRunning || Queue[i].RestsIn == Clock.Frame) continue;
            OnlyLooks = !draws || _repeats && Queue[i].MayRepeat;
            Render(Queue[i]);
        }
        OnlyLooks = DrawsAgain = false;
        Renderer.RaiseVisibilityChanges();
    }

    /// <summary>
    /// This frame has already drawn as much as a world: if it can, that camera's target shows the last picture once more.
    /// </summary>
    public static bool Repeat(Camera camera)
    {
        if (!Gpu.IsSoftware || !DrawsAgain || !camera.MayRepeat || MustDrawWorld) return false;
        return _repeats = OnlyLooks = true;
    }

    /// <summary>The last frame's picture of the world can't stand for this one's.</summary>
    public static bool MustDrawWorld => Queue.Exists(MustDraw);

    /// <summary>
    /// Its picture isn't the last frame's, so it can't stand for this one's: none is ever shown three times.
    /// </summary>
    static bool MustDraw(Camera camera) =>
        camera.MayRepeat && camera.IsRunning && camera.Target.OrNull()?.LastDrawn.Frame != Clock.Frame - 1;

    public static void Render(Camera camera) => Render(camera, true);

    /// <summary>Draws without hooks: a camera of the engine's own.</summary>
    public static void RenderPass(Camera camera) => Render(camera, false);

    static void Render(Camera camera, bool hooks)
    {
        if (_depth == Deepest) { Log.Warning($"{camera}: cameras render each other without end"); return; }
        if (Passes.Count == _depth) Passes.Add(new CameraPass());
        Camera? before = Camera.Current;
        Camera.Current = camera;
        CameraPass pass = Passes[_depth++];
        try
        {
            if (hooks) camera.RaiseBeforeRender();
            if (camera != null) pass.Run(camera!);
        }
        catch (Exception e) { Log.Exception($"rendering {camera}", e); }
        finally
        {
            _depth--;
            if (FrameTimes.IsOn && camera != null) FrameTimes.Mark(camera!.Object.Name);
            Camera.Current = before;
        }
    }
}
