using System.Numerics;

namespace Kazro.Engine;

/// <summary>A place in a box: its corners, the middles of its sides and its centre.</summary>
public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

public static class Pivots
{
    static readonly Vector2[] Fractions = [new(0, 1), new(0.5f, 1), new(1, 1), new(0, 0.5f), new(0.5f, 0.5f), new(1, 0.5f),
        new(0, 0), new(0.5f, 0), new(1, 0)];

    /// <summary>0 to 1 from the left and from the bottom.</summary>
    public static Vector2 Fraction(this Pivot pivot) => Fractions[(int)pivot];
}
