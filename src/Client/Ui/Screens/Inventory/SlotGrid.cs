namespace Kazro.Client.Ui;

/// <summary>
/// A grid of items, five to a line, of any length: six lines of pooled cells travel with the view, so that an arrow finds one
/// above and below what is in sight.
/// </summary>
/// <param name="first">Where the first cell lies below <paramref name="parent"/>.</param>
/// <param name="step">From a cell to the next one, and to the one below.</param>
/// <param name="fill">Shows a record on a cell, and is told its slot.</param>
sealed class SlotGrid<TCell>(Panel panel, Transform parent, string cellName, Vector2 first, Vector2 step,
    Action<TCell, ProtoData_Item, int> fill)
    where TCell : UIComponentBase
{
    const int PerLine = UICtrl_Package_item._NUMBER_PER_LINE, InWindow = UICtrl_Package_item.NUMBER_LINE_IN_WINDOW,
        MostLines = UICtrl_Package_item.MAX_PREFAB_LINE + 2, MostCells = PerLine * MostLines;

    /// <summary>The slot that each cell shows. Slot n is always on cell n modulo their number.</summary>
    readonly int[] _slots = new int[MostCells];
    Widget? _length;
    int _topLine;

    /// <summary>In the order in which they lie, empty slots last.</summary>
    public List<ProtoData_Item> Records { get; } = [];
    public List<TCell> Cells { get; } = [];
    public float Height => Records.Count / PerLine * -step.Y;

    /// <summary>Shows the records where the view is, with empty slots to the end of the last line and of the window.</summary>
    public void Show(IEnumerable<ProtoData_Item> records)
    {
        int framed = FramedSlot;
        Clear();
        Records.AddRange(records);
        while (Records.Count % PerLine != 0 || Records.Count < PerLine * InWindow)
            Records.Add(Belongings.Record(0, 0));
        for (int i = 0; i < Math.Min(MostCells, Records.Count); i++)
            if (GLMisc.GetUIComponent<TCell>(cellName, parent) is { } cell) Cells.Add(cell);

        // Scroll bar, wheel and spring go by what the panel holds: this is as long as the whole grid.
        if (_length == null) _length = new SceneObject("Length", parent) { Layer = parent.Object.Layer }.AddComponent<Widget>();
        _length!.Size = new Vector2(1, Height);
        _length.Transform.LocalPosition = new Vector3(first.X, first.Y - (Height + step.Y) / 2, 0);
        float end = Math.Max(0, Height - panel.ViewSize.Y);
        if (panel.Transform.LocalPosition.Y > end) GLMisc.ResetDraggablePanelPosition_vert(panel, end);
        Refill();
        KeepFrame(framed, (int)MathF.Round(panel.Transform.LocalPosition.Y / -step.Y), InWindow);
    }

    /// <summary>Shows the records anew, which have changed in their places.</summary>
    public void Refill()
    {
        Array.Fill(_slots, -1);
        _topLine = -1;
        Follow();
    }

    /// <summary>Brings the cells to where the view is now; only those that change their slot are filled.</summary>
    public void Follow()
    {
        int top = Math.Clamp((int)(panel.Transform.LocalPosition.Y / -step.Y) - 1, 0,
            Math.Max(0, Records.Count - MostCells) / PerLine);
        if (top == _topLine) return;
        _topLine = top;
        int framed = FramedSlot;
        for (int slot = top * PerLine; slot < top * PerLine + Cells.Count; slot++)
        {
            int at = slot % Cells.Count;
            if (_slots[at] == slot) continue;
            _slots[at] = slot;
            fill(Cells[at], Records[slot], slot);
            GLMisc.SetLocalXY(Cells[at].Transform, first.X + slot % PerLine * step.X, first.Y + slot / PerLine * step.Y);
        }
        KeepFrame(framed, top, MostLines);
    }

    /// <summary>Where the player's frame is; below 0 when it is elsewhere.</summary>
    int FramedSlot
    {
        get
        {
            int at = Interface.Selected?.GetComponentAbove<TCell>() is { } framed ? Cells.IndexOf(framed) : -1;
            return at < 0 ? -1 : _slots[at];
        }
    }

    /// <summary>
    /// The frame doesn't travel with its cell: it stays where it was, or on the nearest of these lines. There an arrow finds it.
    /// </summary>
    void KeepFrame(int slot, int line, int lines)
    {
        if (slot < 0 || Cells.Count == 0) return;
        int kept = Math.Clamp(slot / PerLine, line, line + Math.Min(lines, Cells.Count / PerLine) - 1) * PerLine + slot % PerLine;
        Interface.Selected = Cells[kept % Cells.Count].GetComponentBelow<FirstChoice>(inactiveToo: true)!.Object;
    }

    public void Clear()
    {
        Cells.ReleaseAll();
        Records.Clear();
    }
}
