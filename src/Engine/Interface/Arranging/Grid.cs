using System.Numerics;

namespace Kazro.Engine;

/// <summary>Places the children of its object in equal cells, each child in the middle of its own.</summary>
[NodeKind("Grid")]
public sealed class Grid : Arrangement
{
    public Vector2 Cell = new(100, 100);
    /// <summary>Cells in a line before the next one begins; 0 for one line.</summary>
    public int Columns;
    /// <summary>Lines run down, one beside the other.</summary>
    public bool IsVertical;
    /// <summary>Children glide to their new places.</summary>
    public bool IsSmooth;

    private protected override void Place(List<Transform> children)
    {
        int perLine = Columns > 0 ? Columns : children.Count;
        int across = Math.Min(perLine, children.Count), lines = (children.Count + perLine - 1) / perLine;
        Vector2 size = (IsVertical ? new Vector2(lines, across) : new Vector2(across, lines)) * Cell;
        Vector2 pivot = Pivot.Fraction();
        var first = new Vector2(-pivot.X * size.X + Cell.X / 2, (1 - pivot.Y) * size.Y - Cell.Y / 2);
        for (int i = 0; i < children.Count; i++)
        {
            int line = i / perLine, place = i % perLine;
            Vector2 step = IsVertical ? new Vector2(line, -place) : new Vector2(place, -line);
            MoveTo(children[i], first + step * Cell, IsSmooth && Object.IsActiveInTree);
        }
    }
}
