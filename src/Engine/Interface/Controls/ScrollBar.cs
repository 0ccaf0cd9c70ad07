using System.Numerics;

namespace Kazro.Engine;

/// <summary>Shows which part of a list can be seen, and moves it by drag.</summary>
[NodeKind("ScrollBar"), Needs(typeof(HitBox))]
public sealed class ScrollBar : Component, IDragHandler, IKeepsDrags
{
    const float ShortestThumb = 40;

    public Widget? Thumb;
    public bool IsHorizontal;

    ScrollView? _view;
    float _position, _part = 1;

    bool IKeepsDrags.KeepsDrags => true;

    internal void Belong(ScrollView view) => _view = view;

    /// <param name="position">0 at the beginning, 1 at the end.</param>
    /// <param name="part">How much of the content the view shows.</param>
    public void Show(float position, float part)
    {
        _position = Math.Clamp(position, 0, 1);
        _part = Math.Clamp(part, 0, 1);
        if (Thumb == null) return;
        Thumb!.Object.Active = _part < 0.999f;
        if (GetComponent<Widget>() is { } rail) rail.Alpha = Thumb.Object.Active ? 1 : 0;
        Rect track = GetComponent<HitBox>()!.LocalRect;
        float length = IsHorizontal ? track.Width : track.Height;
        float thumb = Math.Max(Math.Min(ShortestThumb, length), length * _part);
        float at = (length - thumb) * _position + thumb / 2;
        Vector2 center = IsHorizontal ? new Vector2(track.X + at, track.Center.Y) : new Vector2(track.Center.X, track.Top - at);
        if (IsHorizontal) Thumb.Width = thumb;
        else Thumb.Height = thumb;
        Thumb.Transform.LocalPosition = new Vector3(center, Thumb.Transform.LocalPosition.Z);
    }

    public void OnDrag(Vector2 delta)
    {
        if (_view == null) return;
        Rect track = GetComponent<HitBox>()!.LocalRect;
        float room = (IsHorizontal ? track.Width : track.Height) * (1 - _part);
        if (room <= 0) return;
        _view!.ScrollToPart(Math.Clamp(_position + (IsHorizontal ? delta.X : -delta.Y) / room, 0, 1), IsHorizontal);
    }
}
