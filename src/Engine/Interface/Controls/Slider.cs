using System.Numerics;

namespace Kazro.Engine;

/// <summary>A progress bar that the player moves: by touch, by drag, and with the arrow keys.</summary>
[NodeKind("Slider"), Needs(typeof(HitBox))]
public sealed class Slider : ProgressBar, IPressHandler, IDragHandler, IKeepsDrags
{
    const float KeyStep = 0.05f;

    /// <summary>The player let go of it.</summary>
    public AuthoredEvent<float> Release = new();

    /// <summary>Where the finger is, which may lie beyond the ends or between two steps.</summary>
    float _wanted;

    bool IKeepsDrags.KeepsDrags => true;

    public void OnPress(bool pressed)
    {
        if (!pressed) { Release.Invoke(Value); return; }
        Rect track = Track;
        if (Interface.PointOn(Transform, Interface.TouchPosition) is not { } point) return;
        Value = _wanted = IsVertical
            ? (point.Y - track.Y) / Math.Max(1, track.Height)
            : (point.X - track.X) / Math.Max(1, track.Width);
    }

    public void OnDrag(Vector2 delta)
    {
        _wanted += IsVertical ? delta.Y / Math.Max(1, Track.Height) : delta.X / Math.Max(1, Track.Width);
        Value = _wanted;
    }

    /// <summary>An arrow that way moves it; the others lead away from it.</summary>
    internal bool Takes(Vector2 direction) => (IsVertical ? direction.Y : direction.X) != 0;

    /// <summary>An arrow key; false when it points across the slider.</summary>
    internal bool Nudge(Vector2 direction)
    {
        if (!Takes(direction)) return false;
        float way = IsVertical ? direction.Y : direction.X, from = Value;
        // The snap point holds on to what is near it.
        for (int i = 1; i <= 3 && Value == from; i++) Value = from + way * KeyStep * i;
        if (Value != from) Release.Invoke(Value);
        return true;
    }
}
