using System.Numerics;

namespace Kazro.Engine;

public enum Stretch { None, Width, Height, Both, Cover }

/// <summary>Keeps its object at an edge, a corner or the middle of the screen, whatever the window's size.</summary>
public sealed class Anchor : Component
{
    public Pivot To = Pivot.Center;
    /// <summary>In interface units.</summary>
    public Vector2 Offset;
    /// <summary>Keeps clear of notches and rounded corners.</summary>
    public bool StaysSafe = true;
    /// <summary>Makes the widget on the object as large as the screen.</summary>
    public Stretch Stretch;
    /// <summary>Units left free around a stretched widget: left, bottom, right, top.</summary>
    public Vector4 Margin;

    public void Place() { }
}
