using System.Numerics;

namespace Kazro.Engine;

public enum TouchPhase { Began, Held, Moved, Ended, Cancelled }

/// <summary>A finger, or a pressed mouse button: id -1 is the left one, -2 the right one. Pixels from the bottom left.</summary>
public record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase);

/// <summary>What the player does, as it stood at the beginning of the frame. Platforms and tests post; everybody reads.</summary>
public static class Input
{
    public const int LeftButton = -1, RightButton = -2;

    static readonly List<Touch> TouchList = [];
    static readonly List<(int Id, TouchPhase Phase, Vector2 Position)> Waiting = [];
    static readonly HashSet<Key> Down = [], Pressed = [];

    /// <summary>Fingers and pressed mouse buttons, in the order in which they came down.</summary>
    public static IReadOnlyList<Touch> Touches => TouchList;
    public static Vector2 MousePosition { get; private set; }
    /// <summary>Notches of the wheel in this frame; up is positive.</summary>
    public static Vector2 Wheel { get; private set; }
    /// <summary>Text typed in this frame, finished by the input method.</summary>
    public static string Typed { get; private set; } = "";
    /// <summary>Text that the input method is still composing.</summary>
    public static string Composition { get; private set; } = "";
    public static int CompositionCursor { get; private set; }

    /// <summary>Every press and release at the moment it is taken in, with whether it repeats.</summary>
    public static event Action<Key, bool>? KeyPressed;
    public static event Action<Key>? KeyReleased;
    /// <summary>Finished text, in its true order among the keys: fast typing puts several of both into a frame.</summary>
    public static event Action<string>? TextTyped;

    public static bool IsDown(Key key) => Down.Contains(key);
    public static bool WasPressed(Key key) => Pressed.Contains(key);
    public static bool WasAnyPressed => Pressed.Count > 0;
    /// <summary>A touch or a mouse button came down.</summary>
    public static bool WasTouched => TouchList.Exists(static touch => touch.Phase == TouchPhase.Began);

    /// <summary>What is posted from here on belongs to the next frame.</summary>
    internal static void EndFrame()
    {
        Pressed.Clear();
        Typed = "";
        Wheel = default;
        for (int i = TouchList.Count - 1; i >= 0; i--)
        {
            if (IsOver(TouchList[i])) TouchList.RemoveAt(i);
            else TouchList[i] = TouchList[i] with { Phase = TouchPhase.Held, Delta = default };
        }
        if (Waiting.Count == 0) return;
        var waited = Waiting.ToArray();
        Waiting.Clear();
        foreach ((int id, TouchPhase phase, Vector2 position) in waited) PostTouch(id, phase, position);
    }

    public static void PostKey(Key key, bool down, bool repeat = false)
    {
        if (down)
        {
            if (Down.Add(key)) Pressed.Add(key);
            Notify.All("key pressed", KeyPressed, key, repeat);
        }
        else if (Down.Remove(key)) Notify.All("key released", KeyReleased, key);
    }

    /// <summary>Whoever hears that the key is pressed can take it: nobody else finds it pressed.</summary>
    internal static void Take(Key key) => Pressed.Remove(key);

    public static void PostMouse(Vector2 position)
    {
        MousePosition = position;
        for (int i = 0; i < TouchList.Count; i++)
            if (TouchList[i].Id < 0 && !IsOver(TouchList[i])) PostTouch(TouchList[i].Id, TouchPhase.Moved, position);
    }

    public static void PostWheel(Vector2 notches) => Wheel += notches;

    public static void PostTouch(int id, TouchPhase phase, Vector2 position)
    {
        int i = TouchList.FindLastIndex(t => t.Id == id);
        if (MustWait(id, phase, i)) { Waiting.Add((id, phase, position)); return; }
        if (i < 0)
        {
            if (phase == TouchPhase.Began) TouchList.Add(new Touch(id, position, default, phase));
            return;
        }
        Touch touch = TouchList[i];
        // A touch that came down in this frame still counts as coming down, wherever it has moved since.
        TouchPhase shown = phase == TouchPhase.Moved && touch.Phase == TouchPhase.Began ? TouchPhase.Began : phase;
        TouchList[i] = new Touch(id, position, touch.Delta + position - touch.Position, shown);
    }

    // A frame shows one phase of a touch. A tap may be shorter than that: its end, and all that follows, wait for the next.
    static bool MustWait(int id, TouchPhase phase, int i)
    {
        foreach (var waiting in Waiting)
            if (waiting.Id == id) return true;
        if (i < 0) return false;
        return IsOver(TouchList[i])
            || TouchList[i].Phase == TouchPhase.Began && phase is TouchPhase.Ended or TouchPhase.Cancelled;
    }

    static bool IsOver(Touch touch) => touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled;

    public static void PostText(string text)
    {
        Typed += text;
        Notify.All("text typed", TextTyped, text);
    }

    public static void PostComposition(string text, int cursor)
    {
        Composition = text;
        CompositionCursor = cursor;
    }

    /// <summary>
    /// What is still being composed counts as typed: the player sees it written, and the input method forgets it when its field
    /// or the window is left.
    /// </summary>
    internal static void FinishComposition()
    {
        string composed = Composition;
        Composition = "";
        if (composed.Length > 0) PostText(composed);
    }

    /// <summary>Ends everything held down: the window lost the focus.</summary>
    public static void ReleaseAll()
    {
        foreach (Key key in Down.ToArray()) PostKey(key, false);
        Waiting.Clear();
        for (int i = 0; i < TouchList.Count; i++) TouchList[i] = TouchList[i] with { Phase = TouchPhase.Cancelled };
        FinishComposition();
    }

    internal static void Forget()
    {
        TouchList.Clear();
        Down.Clear();
        KeyPressed = null;
        KeyReleased = null;
        TextTyped = null;
        Waiting.Clear();
        EndFrame();
        Composition = "";
    }
}
