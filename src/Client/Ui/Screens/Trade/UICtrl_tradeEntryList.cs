namespace Kazro.Client.Ui;

/// <summary>The columns of the market's filter.</summary>
public sealed class UICtrl_tradeEntryList : Component
{
    const int FirstX = -484, StepX = 472, Y = 159;

    public Transform uiTrans_addTo;
    public Panel uiPanel;

    readonly List<UIComponent_tradeFilterEntry> _listComponent = [];

    /// <param name="in_listFilter">The values in force, by <see cref="FilterEntryType"/>.</param>
    public void RefreshData(List<FilterEntryType>? in_listEntry, int[] in_listFilter)
    {
        ResetPanelPosition();
        ClearComponent();
        if (in_listEntry is null || in_listFilter.Length < in_listEntry.Count) return;
        foreach (FilterEntryType kind in in_listEntry)
        {
            if (kind == FilterEntryType.None
                || _listComponent.AddPooled(Name_UIComponent.UIComponent_tradeFilterEntry, uiTrans_addTo) is not { } column)
            {
                continue;
            }
            column.Init(kind, in_listFilter[(int)kind]);
            GLMisc.SetLocalXY(column.Transform, FirstX + StepX * (_listComponent.Count - 1), Y);
        }
    }

    /// <summary>By <see cref="FilterEntryType"/>; 0 for a kind without a column.</summary>
    public int[] GetComponentFilter()
    {
        int[] values = new int[(int)FilterEntryType.None];
        foreach (UIComponent_tradeFilterEntry column in _listComponent) values[(int)column.EntryType] = column.GetEntryFilter();
        return values;
    }

    public void ClearComponent() => _listComponent.ReleaseAll();
    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
}
