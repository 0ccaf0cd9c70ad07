namespace Kazro.Client.Ui;

/// <summary>
/// Base of short lists: their rows come from the pool, each to its place, and all go back before the list is filled anew. One
/// that scrolls and has its rows in a grid is a <see cref="RowList{TRow}"/>.
/// </summary>
public abstract class PooledList<TRow>(string rowName) : Component where TRow : UIComponentBase
{
    public Transform uiTrans_addTo;

    protected readonly List<TRow> _listComponent = [];

    public IReadOnlyList<TRow> Rows => _listComponent;

    protected abstract Vector2 PlaceOf(int index);

    public virtual void ClearComponent()
    {
        for (int i = _listComponent.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(_listComponent[i]);
        _listComponent.Clear();
    }

    public virtual void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_hori(GetComponent<Panel>(), 0);

    /// <summary>One more row, named after its place and what it shows; none when the pool gives none.</summary>
    protected TRow? Add(object? id)
    {
        if (GLMisc.GetUIComponent<TRow>(rowName, uiTrans_addTo) is not { } row) return null;
        row.Object.Name = $"{rowName}_{_listComponent.Count}" + (id is null ? "" : $"({id})");
        Vector2 place = PlaceOf(_listComponent.Count);
        GLMisc.SetLocalXY(row.Transform, place.X, place.Y);
        _listComponent.Add(row);
        return row;
    }
}
