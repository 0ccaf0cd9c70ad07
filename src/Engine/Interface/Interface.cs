using System.Numerics;

namespace Kazro.Engine;

/// <summary>What the player's touches, typing and keys are on.</summary>
public static class Interface
{
    /// <summary>The packages that bring a Japanese font, when this machine has none.</summary>
    public static string? MissingFont => Fonts.Missing;

    static readonly List<Camera> Cameras = [];

    /// <summary>The touch whose event is being told; -1 is the left mouse button.</summary>
    public static int TouchId { get; internal set; } = Input.LeftButton;
    /// <summary>Its place in pixels from the bottom left.</summary>
    public static Vector2 TouchPosition { get; internal set; }

    /// <summary>What typing and keys go to: an input field, or what was pressed last.</summary>
    public static SceneObject? Selected { get => Selection.Current; set => Selection.Set(value); }
    /// <summary>An input field takes the keys: they steer nothing else.</summary>
    public static bool IsTyping => Selected is { } o && o.GetComponent<InputField>() is { IsTyping: true };

    /// <summary>Arrow keys move a frame from one thing to the next, Enter presses it. Off while they steer a character.</summary>
    public static bool KeysMoveSelection { get; set; } = true;
    /// <summary>The player uses them: he sees the frame, unless there is nothing to press.</summary>
    public static bool HasFrame => Selection.HasFrame;
    /// <summary>Off, keys move and press nothing, though text can still be typed: while the game waits for something.</summary>
    public static bool TakesKeys { get; set; } = true;
    /// <summary>The screen that takes all keys, if one does: who uses them finds something framed in it.</summary>
    public static SceneObject? Page { get; set; }
    /// <summary>Until this real time touches and keys press nothing: what has just appeared is to be seen first.</summary>
    public static double DeafUntil { get; set; }
    public static bool IsDeaf => Clock.RealTime < DeafUntil;

    /// <summary>
    /// In this frame a key said "go on" (Return; where no character is steered, Space and E too), and nothing framed took it.
    /// </summary>
    public static bool IsConfirmed { get; internal set; }
    /// <summary>In this frame a key or pad button has shown or pressed what is framed: it is for nobody else.</summary>
    public static bool HasAccepted => AcceptedIn == Clock.Frame;
    internal static int AcceptedIn { get; set; }
    /// <summary>In this frame a pad button has led out of an input field: it does nothing else.</summary>
    public static bool HasLeftField => LeftFieldIn == Clock.Frame;
    internal static int LeftFieldIn { get; set; }

    /// <summary>A touch is let go: what it came down on, and whether it clicks that. Before the object itself is told.</summary>
    public static event Action<SceneObject?, bool>? TouchEnding;

    /// <summary>A touch, a key or a pad has chosen that object. Before it is told.</summary>
    public static event Action<SceneObject>? Choosing;

    internal static void RaiseChoosing(SceneObject chosen) => Choosing?.Invoke(chosen);
    internal static void RaiseTouchEnding(SceneObject? pressed, bool isClick) => TouchEnding?.Invoke(pressed, isClick);

    /// <summary>That touch began on the interface: the world leaves it alone.</summary>
    public static bool Holds(int touchId) => Touches.Holds(touchId);

    /// <summary>Interface units for a pixel of the window.</summary>
    public static float UnitsPerPixel
    {
        get
        {
            Vector2 pixels = GameLoop.Platform.ScreenSize;
            return (InterfaceRoot.Current is { } root ? root.ScreenUnits : InterfaceRoot.UnitsOf(pixels)).Y
                / Math.Max(1, pixels.Y);
        }
    }

    /// <summary>
    /// The topmost object that takes touches at a point of the window, or none: frontmost camera, highest panel, highest widget.
    /// </summary>
    public static SceneObject? ObjectAt(Vector2 pixels)
    {
        foreach (Camera camera in FrontToBack())
            if (ObjectAt(camera, pixels) is { } found) return found;
        return null;
    }

    static SceneObject? ObjectAt(Camera camera, Vector2 pixels)
    {
        var sight = new Sight(camera, pixels);
        SceneObject? best = null;
        long order = long.MinValue;
        float distance = float.MaxValue;
        foreach (Panel panel in InterfaceMeasure.Panels)
        {
            if (panel.Order < order || panel.Content.HitBoxCount == 0
                || !Matrix4x4.Invert(panel.Transform.World, out Matrix4x4 toPanel))
            {
                continue;
            }
            if (sight.Meet(toPanel, out float away) is not { } point) continue;
            // Signs in the world are equals: the nearer one is in front.
            if (panel.Order == order && away > distance + 0.001f) continue;
            if (panel.VisibleArea is { } area)
            {
                Vector3 world = Vector3.Transform(new Vector3(point, 0), panel.Transform.World);
                if (world.X < area.X || world.Y < area.Y || world.X > area.Z || world.Y > area.W) continue;
            }
            if (panel.Content.TouchedAt(point, camera.LayerMask) is not { } found) continue;
            best = found;
            order = panel.Order;
            distance = away;
        }
        return best;
    }

    /// <summary>The camera that shows a layer in the window, the frontmost if there are several.</summary>
    public static Camera? CameraOf(int layer)
    {
        foreach (Camera camera in FrontToBack())
            if ((camera.LayerMask & 1 << layer) != 0) return camera;
        return null;
    }

    /// <summary>Where a part of an object's own space shows in the window, in pixels from the bottom left.</summary>
    public static Rect PixelsOf(Transform t, Rect rect)
    {
        if (CameraOf(t.Object.Layer) is not { } camera) return default;
        Bounds bounds = new Bounds(new Vector3(rect.X, rect.Y, 0), new Vector3(rect.Right, rect.Top, 0)).Transformed(t.World);
        Vector3 low = camera.WorldToScreen(bounds.Min), high = camera.WorldToScreen(bounds.Max);
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>A point of the window in an object's own space, or none when no camera shows its layer.</summary>
    public static Vector2? PointOn(Transform t, Vector2 pixels)
    {
        if (CameraOf(t.Object.Layer) is not { } camera || !Matrix4x4.Invert(t.World, out Matrix4x4 toLocal)) return null;
        return new Sight(camera, pixels).Meet(toLocal, out _);
    }

    /// <summary>The line of sight through a pixel.</summary>
    readonly struct Sight(Camera camera, Vector2 pixels)
    {
        readonly Vector3 _from = camera.ScreenToWorld(new Vector3(pixels, camera.Near)),
            _to = camera.ScreenToWorld(new Vector3(pixels, camera.Near + 1));

        /// <summary>Where it meets z = 0 of a space, and how far in front of the camera.</summary>
        public Vector2? Meet(in Matrix4x4 toLocal, out float distance)
        {
            distance = 0;
            Vector3 from = Vector3.Transform(_from, toLocal), along = Vector3.Transform(_to, toLocal) - from;
            if (MathF.Abs(along.Z) < 1e-9f) return null;
            distance = -from.Z / along.Z;
            Vector3 point = from + along * distance;
            return new Vector2(point.X, point.Y);
        }
    }

    // Cameras that draw into textures show nothing that could be touched.
    static List<Camera> FrontToBack()
    {
        Cameras.Clear();
        TypeIndex.For<Camera>.Index.CopyTo(Cameras);
        Cameras.RemoveAll(static camera => !camera.IsRunning || camera.Target != null);
        Cameras.SortStably(static (a, b) => b.Depth.CompareTo(a.Depth));
        return Cameras;
    }

    /// <summary>Frees what panels that show nothing now have built.</summary>
    public static void ReleaseUnusedBuffers()
    {
        foreach (Panel panel in InterfaceMeasure.Panels) panel.Drawing.FreeUnused();
    }

    internal static void Forget()
    {
        KeysMoveSelection = TakesKeys = true;
        IsConfirmed = false;
        Page = null;
        DeafUntil = 0;
        AcceptedIn = LeftFieldIn = 0;
        FinalPress.Forget();
        TouchEnding = null;
        Choosing = null;
        Touches.Forget();
        Selection.Forget();
        InterfaceSounds.Forget();
        InterfaceMeasure.Forget();
        InterfaceMotion.Forget();
    }
}
