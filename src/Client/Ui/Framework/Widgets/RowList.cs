namespace Kazro.Client.Ui;

/// <summary>Base of lists that scroll: a row for each entry, in a grid. The rows' layout is named as their class.</summary>
/// <param name="stepX">From one column to the next.</param>
/// <param name="stepY">From one line down to the next.</param>
public abstract class RowList<TRow>(int columns, float stepX, float stepY) : PooledList<TRow>(typeof(TRow).Name)
    where TRow : UIComponentBase
{
    public ScrollView uiScrollView;
    public Panel uiPanel;

    bool _hasChanged;

    protected override Vector2 PlaceOf(int index) => new(index % columns * stepX, index / columns * -stepY);

    public override void ResetPanelPosition() => uiScrollView.ResetPosition();

    public override void ClearComponent()
    {
        base.ClearComponent();
        _hasChanged = true;
    }

    /// <summary>An empty row behind the others, named after what it will show; none when there is no such layout.</summary>
    protected TRow? AddRow(object id)
    {
        if (Add(id) is not { } row) return null;
        row.Object.Name = $"{typeof(TRow).Name}_{id}";
        _hasChanged = true;
        return row;
    }

    // The scroll bar follows the view's motion by itself, but not its content.
    protected override void LateUpdate()
    {
        if (_hasChanged) uiScrollView.UpdateBars();
        _hasChanged = false;
    }
}
