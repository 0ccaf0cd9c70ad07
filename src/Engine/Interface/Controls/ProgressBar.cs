using System.Numerics;

namespace Kazro.Engine;

/// <summary>Shows a value from 0 to 1 as the fill or the length of a widget.</summary>
[NodeKind("ProgressBar")]
public class ProgressBar : Component
{
    const float SnapDistance = 0.05f;

    /// <summary>A picture with a fill is filled; any other widget gets shorter.</summary>
    [Optional] public Widget? Foreground;
    /// <summary>Stands where the value ends.</summary>
    [Optional] public SceneObject? Thumb;
    public bool IsVertical;
    /// <summary>Above 1: the value stands on as many equal steps, both ends included.</summary>
    public int Steps;
    /// <summary>A value within 0.05 of this one becomes it; 0 for none.</summary>
    public float SnapPoint;

    [Authored] float _value;
    Rect _track;
    bool _isReady;

    /// <summary>0 to 1. Setting it raises <see cref="Change"/> when it differs.</summary>
    public float Value { get => _value; set => Set(value, true); }

    public void SetQuietly(float value) => Set(value, false);

    public AuthoredEvent<float> Change = new();

    void Set(float value, bool notify)
    {
        value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
        if (SnapPoint > 0 && MathF.Abs(value - SnapPoint) < SnapDistance) value = SnapPoint;
        if (Steps > 1) value = MathF.Round(value * (Steps - 1)) / (Steps - 1);
        if (value == _value) return;
        _value = value;
        Refresh();
        if (notify) Change.Invoke(value);
    }

    protected override void OnCreated() => Refresh();

    /// <summary>The whole length, in the object's space: that of the foreground as it was laid out.</summary>
    private protected Rect Track
    {
        get
        {
            if (_isReady) return _track;
            _isReady = true;
            if (Foreground == null) return _track = GetComponent<Widget>() is { } own ? own.LocalRect : default;
            Rect rect = Foreground!.LocalRect;
            Vector3 at = ReferenceEquals(Foreground.Object, Object) ? default : Foreground.Transform.LocalPosition;
            return _track = new Rect(rect.X + at.X, rect.Y + at.Y, rect.Width, rect.Height);
        }
    }

    void Refresh()
    {
        Rect track = Track;
        if (Foreground is Picture { Fill: not FillKind.None } picture) picture.FillAmount = _value;
        else if (Foreground != null)
        {
            float length = (IsVertical ? track.Height : track.Width) * _value;
            // Sliced corners can't get shorter than they are: an empty bar shows nothing at all.
            Foreground!.Object.Active = length >= 0.5f;
            Foreground.Pivot = IsVertical ? Pivot.Bottom : Pivot.Left;
            if (IsVertical) Foreground.Height = length;
            else Foreground.Width = length;
            if (!ReferenceEquals(Foreground.Object, Object))
            {
                Foreground.Transform.LocalPosition = new Vector3(IsVertical ? track.Center.X : track.X,
                    IsVertical ? track.Y : track.Center.Y, Foreground.Transform.LocalPosition.Z);
            }
        }
        if (Thumb == null) return;
        Vector3 place = Thumb!.Transform.LocalPosition;
        Thumb.Transform.LocalPosition = IsVertical
            ? place with { Y = track.Y + track.Height * _value }
            : place with { X = track.X + track.Width * _value };
    }
}
