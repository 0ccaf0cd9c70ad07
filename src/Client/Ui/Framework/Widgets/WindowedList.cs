namespace Kazro.Client.Ui;

/// <summary>A <see cref="DynamicList{TComponent,TData}"/> of one column, whose rows' layout is named as their class.</summary>
/// <param name="pitch">From one row down to the next.</param>
/// <param name="rows">How many rows there are at most.</param>
/// <param name="rowsInView">How many the view has room for.</param>
public abstract class WindowedList<TRow, TData>(int pitch, int rows, float rowsInView)
    : DynamicList<TRow, TData> where TRow : UIComponentBase
{
    bool _hasChanged;

    /// <summary>The rows that show an entry, from the top.</summary>
    public IEnumerable<TRow> Rows => _listComponent.Where(static row => row.Object.Active);

    public int GetCount() => _listItemData.Count;

    public void ResetPanelPosition() => uiScrollView.ResetPosition();

    public override void init(List<TData> listData)
    {
        _SHOW_SIZE = rowsInView;
        _MAX_ITEM_SHOW_LINE = rows;
        _REFRESH_THRESHOLD = pitch;
        _FIX_OFFSET = pitch;
        base.init(listData);
    }

    protected abstract int IdOf(TData data);

    /// <summary>Lets a row that was reset show an entry.</summary>
    protected abstract void Fill(TRow row, TData data, int index);

    protected sealed override void initItemListData(List<TData> listData) => _listItemData.AddRange(listData);

    protected sealed override int findIndex(int in_uniId) => _listItemData.FindIndex(data => IdOf(data) == in_uniId);

    protected sealed override void callback_refreshItem(TRow in_component, TData in_data, int in_index)
    {
        in_component.Reset();
        in_component.Object.Name = $"{typeof(TRow).Name}_{IdOf(in_data)}";
        Fill(in_component, in_data, in_index);
    }

    /// <summary>Shows these entries, with new rows.</summary>
    protected void Rebuild(IEnumerable<TData> entries)
    {
        ClearComponent();
        init([.. entries]);
        Refill();
    }

    /// <summary>Shows other entries where the list stands.</summary>
    protected void Replace(IEnumerable<TData> entries)
    {
        List<TData> next = [.. entries];
        if (_listComponent.Count == 0) init([]);
        _listItemData.Clear();
        _listItemData.AddRange(next);
        Refill();
    }

    protected void Append(TData entry) => Replace([.. _listItemData, entry]);

    protected void Remove(int id) => Replace(_listItemData.Where(data => IdOf(data) != id));

    /// <summary>The row of an entry; none while it is far out of view.</summary>
    protected TRow? RowOf(int id) =>
        findIndex(id) is >= 0 and var index ? _listComponent.ElementAtOrDefault(index - _itemIndex) : null;

    /// <summary>The same, for which the list scrolls when it must.</summary>
    protected TRow? Reach(int id)
    {
        if (RowOf(id) is { } row) return row;
        if (findIndex(id) < 0) return null;
        ResetPanelPosition();
        CenterAtStep(id);
        return RowOf(id);
    }

    /// <summary>Puts every row where its entry belongs.</summary>
    protected void PlaceRows()
    {
        for (int i = 0; i < _listComponent.Count; i++)
            GLMisc.SetLocalXY(_listComponent[i].Transform, 0, -pitch * (_itemIndex + i));
    }

    // The scroll bar follows the view's motion by itself, but not its content.
    protected override void Update()
    {
        base.Update();
        if (_hasChanged) uiScrollView.UpdateBars();
        _hasChanged = false;
    }

    void Refill()
    {
        _hasChanged = true;
        while (_listComponent.Count < Math.Min(rows, _listItemData.Count)
            && GLMisc.GetUIComponent<TRow>(typeof(TRow).Name, uiTrans_addTo) is { } row)
        {
            _listComponent.Add(row);
        }
        for (int i = 0, index = _itemIndex; i < _listComponent.Count; i++, index++)
        {
            _listComponent[i].Object.Active = index < _listItemData.Count;
            if (index < _listItemData.Count) callback_refreshItem(_listComponent[i], _listItemData[index], index);
        }
        PlaceRows();
    }
}
