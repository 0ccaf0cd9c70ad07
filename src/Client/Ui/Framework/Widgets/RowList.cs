namespace Kazro.Client.Ui;

/// <summary>Base of short lists: a row for each entry, in a grid. The rows' layout is named as their class.</summary>
/// <param name="stepX">From one column to the next.</param>
/// <param name="stepY">From one line down to the next.</param>
public abstract class RowList<TRow>(int columns, float stepX, float stepY) : Component where TRow : UIComponentBase
{
    public ScrollView uiScrollView;
    public Panel uiPanel;
    public Transform uiTrans_addTo;

    protected readonly List<TRow> _listComponent = [];

    bool _hasChanged;

    public IReadOnlyList<TRow> Rows => _listComponent;

    public void ResetPanelPosition() => uiScrollView.ResetPosition();

    public void ClearComponent()
    {
        for (int i = _listComponent.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(_listComponent[i]);
        _listComponent.Clear();
        _hasChanged = true;
    }

    /// <summary>An empty row behind the others, named after what it will show; none when there is no such layout.</summary>
    protected TRow? AddRow(object id)
    {
        if (GLMisc.GetUIComponent<TRow>(typeof(TRow).Name, uiTrans_addTo) is not { } row) return null;
        row.Object.Name = $"{typeof(TRow).Name}_{id}";
        GLMisc.SetLocalXY(row.Transform, _listComponent.Count % columns * stepX, _listComponent.Count / columns * -stepY);
        _listComponent.Add(row);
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
