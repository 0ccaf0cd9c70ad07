namespace Kazro.Desktop;

/// <summary>Tells where things of the interface are in the window.</summary>
static class ScreenSearch
{
    /// <summary>In pixels from the window's top left.</summary>
    /// <param name="Reachable">A touch in its middle lands on it.</param>
    public sealed record Seen(string Name, string Path, string Text, float X, float Y, float Width, float Height, bool Reachable);

    /// <param name="Count">Of the touches that have ended.</param>
    /// <param name="Path">Of what took the last one. None did when something came in the way before it was let go.</param>
    public sealed record Touched(int Count, string? Path);

    public static Touched Touches { get; private set; } = new(0, null);

    public static void CountTouches() => Interface.TouchEnding += static (pressed, isClick) =>
    {
        bool waitedForClick = pressed != null && pressed!.GetComponent<EventTrigger>() is { Press.IsEmpty: true };
        Touches = new Touched(Touches.Count + 1, isClick || !waitedForClick ? pressed.OrNull()?.Path : null);
    };

    /// <summary>
    /// What bears the name or shows the text, reachable ones first. A name may be the end of a path: "Shop/Buy". A screen that is
    /// closing still takes touches, but whoever asks for something means the one that stays.
    /// </summary>
    public static List<Seen> Find(string nameOrText)
    {
        List<Seen> found = [];
        foreach (Widget widget in Objects.FindAll<Widget>())
        {
            bool fits = IsCalled(widget.Object, nameOrText)
                || widget is Label label && label.PlainText.Contains(nameOrText, StringComparison.OrdinalIgnoreCase);
            if (fits && !IsClosing(widget.Object) && Look(widget.Object, widget.LocalRect) is { } seen) found.Add(seen);
        }
        foreach (HitBox box in Objects.FindAll<HitBox>())
            if (IsCalled(box.Object, nameOrText) && !IsClosing(box.Object) && Look(box.Object, AreaOf(box)) is { } seen)
                found.Add(seen);
        return [.. found.OrderByDescending(s => s.Reachable)
            .ThenByDescending(s => s.Text.Equals(nameOrText, StringComparison.OrdinalIgnoreCase))];
    }

    /// <summary>All that a touch can land on.</summary>
    public static List<Seen> Reachable()
    {
        List<Seen> found = [];
        foreach (HitBox box in Objects.FindAll<HitBox>())
            if (Look(box.Object, AreaOf(box)) is { Reachable: true } seen) found.Add(seen);
        return found;
    }

    internal static Rect AreaOf(HitBox box) =>
        new(box.Center.X - box.Size.X / 2, box.Center.Y - box.Size.Y / 2, box.Size.X, box.Size.Y);

    static bool IsCalled(SceneObject o, string name) =>
        o.Name == name || name.Contains('/') && o.Path.EndsWith(name, StringComparison.Ordinal)
            && o.Path[^(name.Length + 1)..][0] == '/';

    static bool IsClosing(SceneObject o) => o.GetComponentAbove<UIBase>() is { IsVisible: false };

    /// <summary>None when it doesn't show in the window.</summary>
    static Seen? Look(SceneObject o, Rect part)
    {
        Rect window = new(0, 0, GameLoop.Platform.ScreenSize.X, GameLoop.Platform.ScreenSize.Y);
        Rect place = Interface.PixelsOf(o.Transform, part);
        if (place.Width <= 0 || !window.Contains(place.Center)) return null;
        Transform? touched = Interface.ObjectAt(place.Center)?.Transform;
        // A caption is as good as the button it stands on.
        bool reachable = !Interface.IsDeaf && !FinalPress.Covers(place.Center) && touched is not null
            && (touched == o.Transform || touched.IsBelow(o.Transform) || o.Transform.IsBelow(touched));
        Label? text = o.GetComponentBelow<Label>();
        return new Seen(o.Name, o.Path, text is null ? "" : text.PlainText, place.X, window.Height - place.Top,
            place.Width, place.Height, reachable);
    }
}
