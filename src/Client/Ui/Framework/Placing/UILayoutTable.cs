namespace Kazro.Client.Ui;

/// <summary>
/// Places the children of its object in lines and columns as large as what they hold, or as large as their
/// <see cref="UILayoutElement"/> says. Off once it has done so.
/// </summary>
public class UILayoutTable : Container
{
    public enum Direction { Down, Up }
    public enum Sorting { None, Alphabetic, Horizontal, Vertical, Custom }

    static readonly List<Transform> Children = [];
    static readonly List<Bounds> Boxes = [];

    /// <summary>Below 1 for one line.</summary>
    public int columns;
    public Direction direction;
    public Sorting sorting;
    /// <summary>The point of the table that lies on its object.</summary>
    public Pivot pivot;
    /// <summary>Where a child lies in its cell.</summary>
    public Pivot cellAlignment;
    public bool hideInactive = true;
    /// <summary>Afterwards the panel above is scrolled back inside its ends.</summary>
    public bool keepWithinPanel;
    public Vector2 padding;

    [NotAuthored] public Action? onReposition;
    [NotAuthored] public Comparison<Transform>? onCustomSort;

    protected Panel? mPanel;
    protected bool mInitDone, mReposition;

    /// <summary>Set, it places the children before this frame is drawn.</summary>
    public bool repositionNow
    {
        set
        {
            if (!value) return;
            mReposition = true;
            IsOn = true;
        }
    }

    protected virtual void Sort(List<Transform> list) => list.Sort(ByName);

    protected override void OnStarted()
    {
        Init();
        Reposition();
        IsOn = false;
    }

    protected virtual void Init()
    {
        mInitDone = true;
        mPanel = GetComponentAbove<Panel>();
    }

    protected override void LateUpdate()
    {
        if (mReposition) Reposition();
        IsOn = false;
    }

    public virtual void Reposition()
    {
        if (!mInitDone && Object.IsActiveInTree) Init();
        mReposition = false;
        Collect();
        if (Children.Count > 0) Place();
        Children.Clear();
        if (keepWithinPanel && mPanel != null && mPanel!.GetComponent<ScrollView>() is { } view)
        {
            view.Constrain();
            view.UpdateBars();
        }
        onReposition?.Invoke();
    }

    static int ByName(Transform a, Transform b) => string.CompareOrdinal(a.Object.Name, b.Object.Name);

    void Collect()
    {
        Children.Clear();
        foreach (Transform child in Transform.Children)
            if (!hideInactive || child.Object.IsActiveInTree) Children.Add(child);
        if (sorting == Sorting.Alphabetic) Children.Sort(ByName);
        else if (sorting == Sorting.Horizontal) Children.Sort(static (a, b) => a.LocalPosition.X.CompareTo(b.LocalPosition.X));
        else if (sorting == Sorting.Vertical) Children.Sort(static (a, b) => b.LocalPosition.Y.CompareTo(a.LocalPosition.Y));
        else if (sorting == Sorting.Custom && onCustomSort is not null) Children.Sort(onCustomSort);
        else if (sorting == Sorting.Custom) Sort(Children);
    }

    static Bounds Measure(Transform child)
    {
        Bounds box = child.Object.GetComponent<UILayoutElement>() is { IsRunning: true } element
            ? new Bounds(new Vector3(-element.ElementWidth, -element.ElementHeight, 0) / 2,
                new Vector3(element.ElementWidth, element.ElementHeight, 0) / 2)
            : WidgetBounds.Of(child, child);
        return new Bounds(box.Min * child.LocalScale, box.Max * child.LocalScale);
    }

    void Place()
    {
        int across = columns > 0 ? columns : Children.Count, lines = columns > 0 ? Children.Count / columns + 1 : 1;
        var widths = new Bounds[across];  // each begins as a point at the origin
        var heights = new Bounds[lines];
        Boxes.Clear();
        for (int i = 0; i < Children.Count; i++)
        {
            Bounds box = Measure(Children[i]);
            Boxes.Add(box);
            widths[i % across] = widths[i % across].With(box);
            heights[i / across] = heights[i / across].With(box);
        }

        Vector2 aligned = cellAlignment.Fraction();
        float x = 0, y = 0, width = 0, widest = 0, height = 0;
        for (int i = 0; i < Children.Count; i++)
        {
            Bounds box = Boxes[i];
            Vector3 half = box.Size / 2, column = widths[i % across].Size, line = heights[i / across].Size;
            float atX = x + half.X - box.Center.X - (float.Lerp(0, box.Size.X - column.X, aligned.X) - padding.X);
            float atY = direction == Direction.Down
                ? -y - half.Y - box.Center.Y + (float.Lerp(box.Size.Y - line.Y, 0, aligned.Y) - padding.Y)
                : y + half.Y - box.Center.Y - (float.Lerp(0, box.Size.Y - line.Y, aligned.Y) - padding.Y);
            Children[i].LocalPosition = new Vector3(atX, atY, Children[i].LocalPosition.Z);
            x += column.X + 2 * padding.X;
            width += column.X + padding.X;
            if (columns < 1 || i % across != across - 1) continue;
            y += line.Y + 2 * padding.Y;
            widest = Math.Max(widest, width);
            height += line.Y + padding.Y;
            x = width = 0;
        }
        if (height == 0) height = heights[0].Size.Y + padding.Y;
        if (pivot != Pivot.TopLeft) Shift(widest == 0 ? width : widest, height);
    }

    void Shift(float width, float height)
    {
        Vector2 part = pivot.Fraction();
        var way = new Vector3(float.Lerp(0, width, part.X), float.Lerp(-height, 0, part.Y), 0);
        foreach (Transform child in Transform.Children)
        {
            if (child.Object.GetComponent<SpringMotion>() is { } spring) spring.Target -= way;
            else child.LocalPosition -= way;
        }
    }
}
