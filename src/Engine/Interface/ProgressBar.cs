namespace Kazro.Engine;

/// <summary>Shows a value from 0 to 1 as the fill or the length of a widget.</summary>
[NodeKind("ProgressBar")]
public class ProgressBar : Component
{
    /// <summary>A picture with a fill is filled; any other widget gets shorter.</summary>
    public Widget? Foreground;
    /// <summary>Moves along with the value.</summary>
    public SceneObject? Thumb;
    public bool IsVertical;
    /// <summary>0 for none; else the value stands on whole steps.</summary>
    public int Steps;
    /// <summary>A value within 0.05 of this one becomes it; 0 for none.</summary>
    public float SnapPoint;

    /// <summary>0 to 1. Setting it raises <see cref="Change"/> when it differs.</summary>
    [Authored] public float Value { get; set; }

    public void SetQuietly(float value) => Value = value;

    public AuthoredEvent<float> Change = new();
}
