using System.Numerics;

namespace Kazro.Engine;

/// <summary>Places the children of its object in lines and columns as large as what they hold.</summary>
[NodeKind("Table")]
public sealed class Table : Container
{
    /// <summary>0 for one line.</summary>
    public int Columns = 1;
    public Vector2 Padding;
    public bool GrowsUp;
    public Pivot Pivot = Pivot.TopLeft;
    /// <summary>Where a child lies in its cell.</summary>
    public Pivot Alignment = Pivot.TopLeft;
    public ChildOrder Order;
    public Comparison<Transform>? CustomOrder;
    public bool SkipsInactive = true;
    public bool StaysInPanel;

    public event Action? Arranged;

    public void Arrange() => Arranged?.Invoke();
    public void ArrangeSoon() => Arrange();
}
