namespace Kazro.Engine;

public enum FillKind { None, Horizontal, Vertical, Radial90, Radial180, Radial360 }
public enum Flip { None, Horizontal, Vertical, Both }

/// <summary>What sprites and textures share: filling, flipping, gradient, shader.</summary>
public abstract class Picture : Widget
{
    /// <summary>How <see cref="FillAmount"/> cuts the picture; none shows all of it.</summary>
    [Authored] public FillKind Fill { get; set; }
    /// <summary>0 to 1.</summary>
    [Authored] public float FillAmount { get; set; } = 1;
    /// <summary>Fills from the right, from the top, or counter-clockwise.</summary>
    [Authored] public bool FillsBackwards { get; set; }
    [Authored] public Flip Flip { get; set; }

    /// <summary>Colours of the top and the bottom edge, multiplied with the widget's colour.</summary>
    [Authored] public Color GradientTop { get; set; } = Color.White;
    [Authored] public Color GradientBottom { get; set; } = Color.White;

    /// <summary>Drawn in grey: for what can't be used.</summary>
    [Authored] public bool IsGrey { get; set; }

    /// <summary>Replaces the kit's own shader; "Sprite/Gray" and "Sprite/Colored" do the same as <see cref="IsGrey"/>.</summary>
    public Shader? Shader { get; set; }
}
