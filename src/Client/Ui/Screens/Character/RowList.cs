namespace Kazro.Client.Ui;

/// <summary>A scrolling list of pooled rows that is built whole.</summary>
public abstract class RowList<TRow> : Component where TRow : UIComponentBase
{
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;

    protected readonly List<TRow> _listComponent = [];

    public IReadOnlyList<TRow> Rows => _listComponent;

    public virtual void ClearComponent()
    {
        for (int i = _listComponent.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(_listComponent[i]);
        _listComponent.Clear();
    }

    public void ResetPanelPosition() => uiScrollView.ResetPosition();

    /// <summary>Where the row of an index lies.</summary>
    protected abstract Vector2 PlaceOf(int index);

    /// <summary>Appends a row; none when the pool has none to give.</summary>
    protected TRow? AddRow(string layout, string name)
    {
        if (GLMisc.GetUIComponent<TRow>(layout, uiTrans_addTo) is not { } row) return null;
        Vector2 place = PlaceOf(_listComponent.Count);
        GLMisc.SetLocalXY(row.Transform, place.X, place.Y);
        row.Object.Name = name;
        _listComponent.Add(row);
        return row;
    }
}
