using System.Numerics;

namespace Kazro.Engine;

/// <summary>A place in a box: its corners, the middles of its sides and its centre.</summary>
public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

public static class Pivots
{
    /// <summary>0 to 1 from the left and from the bottom.</summary>
    public static Vector2 Fraction(this Pivot pivot) => new((int)pivot % 3 / 2f, 1 - (int)pivot / 3 / 2f);
}
