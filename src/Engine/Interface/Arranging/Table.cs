using System.Numerics;

namespace Kazro.Engine;

/// <summary>Places the children of its object in lines and columns as large as what they hold.</summary>
[NodeKind("Table")]
public sealed class Table : Arrangement
{
    /// <summary>0 for one line.</summary>
    public int Columns = 1;
    /// <summary>Units between children.</summary>
    public Vector2 Padding;
    public bool GrowsUp;
    /// <summary>Where a child lies in its cell.</summary>
    public Pivot Alignment = Pivot.TopLeft;

    readonly List<Bounds> _sizes = [];

    private protected override void Place(List<Transform> children)
    {
        int columns = Columns > 0 ? Columns : children.Count, lines = (children.Count + columns - 1) / columns;
        Span<float> widths = new float[Math.Min(columns, children.Count)], heights = new float[lines];
        _sizes.Clear();
        for (int i = 0; i < children.Count; i++)
        {
            Vector3 scale = children[i].LocalScale;
            Bounds own = WidgetBounds.Of(children[i], children[i]);
            own = new Bounds(own.Min * scale, own.Max * scale);
            _sizes.Add(own);
            widths[i % columns] = Math.Max(widths[i % columns], own.Size.X);
            heights[i / columns] = Math.Max(heights[i / columns], own.Size.Y);
        }
        Vector2 whole = new Vector2(Sum(widths), Sum(heights)) + Padding * new Vector2(widths.Length - 1, lines - 1);
        Vector2 pivot = Pivot.Fraction(), alignment = Alignment.Fraction();
        float top = (1 - pivot.Y) * whole.Y;
        for (int line = 0; line < lines; line++)
        {
            float height = heights[line], left = -pivot.X * whole.X;
            float bottom = GrowsUp ? -pivot.Y * whole.Y + ((1 - pivot.Y) * whole.Y - top) : top - height;
            for (int column = 0; column < widths.Length && line * columns + column < children.Count; column++)
            {
                int i = line * columns + column;
                Bounds own = _sizes[i];
                Vector2 room = new Vector2(widths[column], height) - new Vector2(own.Size.X, own.Size.Y);
                MoveTo(children[i], new Vector2(left, bottom) + room * alignment - new Vector2(own.Min.X, own.Min.Y));
                left += widths[column] + Padding.X;
            }
            top -= height + Padding.Y;
        }
    }

    static float Sum(ReadOnlySpan<float> values)
    {
        float sum = 0;
        foreach (float value in values) sum += value;
        return sum;
    }
}
