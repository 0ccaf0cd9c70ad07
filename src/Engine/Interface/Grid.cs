using System.Numerics;

namespace Kazro.Engine;

/// <summary>Places the children of its object in equal cells.</summary>
[NodeKind("Grid")]
public sealed class Grid : Container
{
    public Vector2 Cell = new(100, 100);
    /// <summary>Cells in a line before the next one begins; 0 for one line.</summary>
    public int Columns;
    /// <summary>Lines run down, one beside the other.</summary>
    public bool IsVertical;
    /// <summary>The point of the whole grid that lies on the object's position.</summary>
    public Pivot Pivot = Pivot.TopLeft;
    public ChildOrder Order;
    public Comparison<Transform>? CustomOrder;
    /// <summary>Inactive children take no cell.</summary>
    public bool SkipsInactive = true;
    /// <summary>Children glide to their new places.</summary>
    public bool IsSmooth;
    public bool StaysInPanel;

    /// <summary>The children were placed.</summary>
    public event Action? Arranged;

    /// <summary>Places the children now.</summary>
    public void Arrange() => Arranged?.Invoke();

    /// <summary>Places the children before this frame is drawn.</summary>
    public void ArrangeSoon() => Arrange();
}
