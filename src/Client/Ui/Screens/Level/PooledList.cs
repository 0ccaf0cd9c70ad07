namespace Kazro.Client.Ui;

/// <summary>
/// A short list whose rows come from the pool, each to a place of its own, and all go back before it is filled anew.
/// </summary>
public abstract class PooledList<TRow>(string rowName) : Component where TRow : UIComponentBase
{
    public Transform uiTrans_addTo;

    protected readonly List<TRow> _listComponent = [];

    public IReadOnlyList<TRow> Rows => _listComponent;

    protected abstract Vector2 PlaceOf(int index);

    public void ClearComponent()
    {
        foreach (TRow row in _listComponent) GLMisc.ReleaseUIComponent(row);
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
