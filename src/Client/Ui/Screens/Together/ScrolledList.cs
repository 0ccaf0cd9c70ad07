namespace Kazro.Client.Ui;

/// <summary>A pooled list in a view that scrolls up and down.</summary>
public abstract class ScrolledList<TRow>(string rowName) : PooledList<TRow>(rowName) where TRow : UIComponentBase
{
    public ScrollView uiScrollView;
    public Panel uiPanel;

    public override void ResetPanelPosition() => uiScrollView.ResetPosition();

    /// <summary>Begins anew at the top, with a row for each entry.</summary>
    protected void Fill<T>(IEnumerable<T>? entries, Func<T, object?> idOf, Action<TRow, T> show)
    {
        ClearComponent();
        ResetPanelPosition();
        foreach (T entry in entries ?? [])
            if (Add(idOf(entry)) is { } row) show(row, entry);
        uiScrollView.UpdateBars();
    }
}
