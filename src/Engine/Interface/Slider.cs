using System.Numerics;

namespace Kazro.Engine;

/// <summary>A progress bar that the player moves: by touch, by drag, and with the arrow keys.</summary>
[NodeKind("Slider"), Needs(typeof(HitBox))]
public sealed class Slider : ProgressBar, IPressHandler, IDragHandler, IKeepsDrags
{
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
        Value = _wanted = IsVertical ? (point.Y - track.Y) / Math.Max(1, track.Height) : (point.X - track.X) / Math.Max(1, track.Width);
    }

    public void OnDrag(Vector2 delta)
    {
        _wanted += IsVertical ? delta.Y / Math.Max(1, Track.Height) : delta.X / Math.Max(1, Track.Width);
        Value = _wanted;
    }
}
