using System.Numerics;

namespace Kazro.Engine;

public enum ChildOrder { AsTheyCome, Name, Horizontal, Vertical, Custom }

/// <summary>What grids and tables share: which children they place, in which order, and when.</summary>
public abstract class Arrangement : Container
{
    static readonly List<Arrangement> Waiting = [];
    static readonly List<Transform> Placed = [];

    /// <summary>The point of the whole arrangement that lies on the object's position.</summary>
    public Pivot Pivot = Pivot.TopLeft;
    public ChildOrder Order;
    [NotAuthored] public Comparison<Transform>? CustomOrder;
    /// <summary>Inactive children take no place.</summary>
    public bool SkipsInactive = true;
    /// <summary>Afterwards the panel above is scrolled back inside its ends.</summary>
    public bool StaysInPanel;

    bool _waits, _hasSkipped;

    /// <summary>The children were placed.</summary>
    public event Action? Arranged;

    /// <summary>Places the children now.</summary>
    public void Arrange()
    {
        _waits = false;
        Placed.Clear();
        foreach (Transform child in Transform.ChildList)
            if (!SkipsInactive || child.Object.Active) Placed.Add(child);
        _hasSkipped = Placed.Count < Transform.ChildList.Count;
        Sort(Placed);
        if (Placed.Count > 0) Place(Placed);
        if (StaysInPanel && GetComponentAbove<ScrollView>() is { } view) view.Constrain();
        Arranged?.Invoke();
    }

    /// <summary>Places the children before this frame is drawn.</summary>
    public void ArrangeSoon()
    {
        if (_waits) return;
        _waits = true;
        Waiting.Add(this);
    }

    protected override void OnStarted() => Arrange();

    // One that was skipped has no place yet, and would lie on another.
    internal override void ChildSwitchedOn()
    {
        if (_hasSkipped) ArrangeSoon();
    }

    private protected abstract void Place(List<Transform> children);

    void Sort(List<Transform> children)
    {
        Comparison<Transform>? by = Order switch
        {
            ChildOrder.Name => static (a, b) => string.CompareOrdinal(a.Object.Name, b.Object.Name),
            ChildOrder.Horizontal => static (a, b) => a.LocalPosition.X.CompareTo(b.LocalPosition.X),
            ChildOrder.Vertical => static (a, b) => b.LocalPosition.Y.CompareTo(a.LocalPosition.Y),
            ChildOrder.Custom => CustomOrder,
            _ => null,
        };
        if (by is not null) children.SortStably(by);
    }

    private protected static void MoveTo(Transform child, Vector2 place, bool isSmooth = false)
    {
        var target = new Vector3(place, child.LocalPosition.Z);
        if (isSmooth) SpringMotion.Begin(child.Object, target, 12);
        else if (child.Object.GetComponent<SpringMotion>() is { IsOn: true } spring) spring.Target = target;
        else child.LocalPosition = target;
    }

    internal static void ArrangeWaiting()
    {
        for (int i = 0; i < Waiting.Count; i++)
        {
            Arrangement next = Waiting[i];
            if (!next._waits || next == null) continue;
            try { next.Arrange(); }
            catch (Exception e) { next.LogFailure("arranging children", e); }
        }
        Waiting.Clear();
    }
}
