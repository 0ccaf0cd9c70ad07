namespace Kazro.Client.Ui;

/// <summary>
/// Base of long lists: a few rows that travel with the view and are filled anew, however long the data is. Whoever derives
/// from it says in <see cref="init"/> how the rows lie, and makes the first ones.
/// </summary>
public abstract class DynamicList<TComponent, TData> : Component where TComponent : UIComponentBase
{
    const int Vertical = 0;

    public Panel uiPanel;
    public ScrollView uiScrollView;
    public Transform uiTrans_addTo;
    /// <summary>Whose position follows the drag; the panel's own when not given.</summary>
    [Optional] public Transform? uiTrans_panel;

    /// <summary>Index of the data that the first row shows.</summary>
    protected int _itemIndex;
    protected Action<TComponent, TData, int>? _cb_initItem;
    /// <summary>Rows beside each other.</summary>
    protected int _NUMBER_PER_LINE = 1;
    /// <summary>Lines of rows that there are.</summary>
    protected int _MAX_ITEM_SHOW_LINE = 10;
    /// <summary>From one line to the next; below 0 where the list moves towards negative x.</summary>
    protected int _REFRESH_THRESHOLD = int.MaxValue;
    /// <summary>Where the panel stands when the first line is about to leave the view.</summary>
    protected int _FIX_OFFSET;
    /// <summary>How far a row jumps from one end to the other; that of all lines when 0.</summary>
    protected int _ITEM_POSTION_OFFSET;
    /// <summary>0 up and down, 1 sideways.</summary>
    protected int _DRAG_DIRECTION = Vertical;
    /// <summary>Lines that the view has room for.</summary>
    protected float _SHOW_SIZE = 3;
    /// <summary>As they lie.</summary>
    protected readonly List<TComponent> _listComponent = [];
    protected readonly List<TData> _listItemData = [];

    Widget? _length;
    int _measured = -1;

    /// <summary>Takes over the data that the list shows.</summary>
    protected abstract void initItemListData(List<TData> listData);
    protected abstract void callback_refreshItem(TComponent in_component, TData in_data, int in_index);
    /// <summary>Where the entry of an id is, or -1.</summary>
    protected abstract int findIndex(int in_uniId);

    int Lines => (_listItemData.Count + _NUMBER_PER_LINE - 1) / _NUMBER_PER_LINE;

    public virtual void init(List<TData> listData)
    {
        if (uiTrans_panel == null) uiTrans_panel = uiPanel.Transform;
        if (_ITEM_POSTION_OFFSET == 0) _ITEM_POSTION_OFFSET = _MAX_ITEM_SHOW_LINE * _REFRESH_THRESHOLD;
        _listItemData.Clear();
        _listComponent.Clear();
        initItemListData(listData);
        _cb_initItem = callback_refreshItem;
        _measured = -1;
    }

    public virtual void ClearComponent()
    {
        for (int i = _listComponent.Count - 1; i >= 0; i--) GLMisc.ReleaseUIComponent(_listComponent[i]);
        _listComponent.Clear();
        _listItemData.Clear();
        _itemIndex = 0;
        if (_length != null) _length!.Size = Vector2.Zero;
    }

    protected override void Update()
    {
        if (_listComponent.Count == 0) return;
        Measure();
        updateDynamicItem(_cb_initItem);
    }

    /// <summary>Brings the rows to where the view is now.</summary>
    public void updateDynamicItem(Action<TComponent, TData, int>? in_cb)
    {
        if (uiPanel == null || uiTrans_panel == null) return;
        float place = _DRAG_DIRECTION == Vertical ? uiTrans_panel!.LocalPosition.Y : uiTrans_panel!.LocalPosition.X;
        repositionPrefab(_NUMBER_PER_LINE * (int)MathF.Floor((place - _FIX_OFFSET) / _REFRESH_THRESHOLD), in_cb);
    }

    /// <summary>Lets the rows begin at a data index, or as near as the ends of the list allow.</summary>
    protected void repositionPrefab(int targetIndex, Action<TComponent, TData, int>? in_cb)
    {
        int target = Math.Clamp(targetIndex, 0, Math.Max(0, (Lines - _MAX_ITEM_SHOW_LINE) * _NUMBER_PER_LINE));
        if (target == _itemIndex || _listComponent.Count == 0) return;
        int turns = (target - _itemIndex) / (_MAX_ITEM_SHOW_LINE * _NUMBER_PER_LINE);
        if (turns != 0) TurnAll(turns, in_cb);
        while (_itemIndex < target) MoveFirstLine(in_cb);
        while (_itemIndex > target) MoveLastLine(in_cb);
    }

    /// <summary>A long way: all rows go together.</summary>
    void TurnAll(int turns, Action<TComponent, TData, int>? fill)
    {
        _itemIndex += turns * _MAX_ITEM_SHOW_LINE * _NUMBER_PER_LINE;
        for (int i = 0; i < _listComponent.Count; i++)
        {
            Move(_listComponent[i], -turns * _ITEM_POSTION_OFFSET);
            Fill(_listComponent[i], _itemIndex + i, fill);
        }
    }

    void MoveFirstLine(Action<TComponent, TData, int>? fill)
    {
        _itemIndex += _NUMBER_PER_LINE;
        for (int i = 0; i < _NUMBER_PER_LINE; i++)
        {
            TComponent row = _listComponent[0];
            _listComponent.RemoveAt(0);
            _listComponent.Add(row);
            Move(row, -_ITEM_POSTION_OFFSET);
            Fill(row, _itemIndex + i + _NUMBER_PER_LINE * (_MAX_ITEM_SHOW_LINE - 1), fill);
        }
    }

    void MoveLastLine(Action<TComponent, TData, int>? fill)
    {
        _itemIndex -= _NUMBER_PER_LINE;
        for (int i = 0; i < _NUMBER_PER_LINE; i++)
        {
            TComponent row = _listComponent[^1];
            _listComponent.RemoveAt(_listComponent.Count - 1);
            _listComponent.Insert(0, row);
            Move(row, _ITEM_POSTION_OFFSET);
            Fill(row, _itemIndex + _NUMBER_PER_LINE - 1 - i, fill);
        }
    }

    void Move(TComponent row, int by) =>
        row.Transform.LocalPosition += _DRAG_DIRECTION == Vertical ? new Vector3(0, by, 0) : new Vector3(by, 0, 0);

    void Fill(TComponent row, int index, Action<TComponent, TData, int>? fill)
    {
        if (index < _listItemData.Count) fill?.Invoke(row, _listItemData[index], index);
        row.Object.Active = index < _listItemData.Count;
    }

    /// <summary>
    /// Takes out the first entry that the comparison finds, and moves the rest up. The rows stay where they are.
    /// </summary>
    public void removeItem<TValue>(Func<TData, TValue, bool>? comparator, TValue in_value, Action? in_finish)
    {
        if (comparator is null) return;
        int found = _listItemData.FindIndex(data => comparator(data, in_value));
        if (found >= 0) _listItemData.RemoveAt(found);
        for (int i = 0; i < _listComponent.Count; i++) Fill(_listComponent[i], _itemIndex + i, _cb_initItem);
    }

    /// <summary>
    /// After the rows were made anew: they go to where the view stands, or to the end of a list that has become shorter.
    /// </summary>
    protected void KeepPlace()
    {
        Measure();
        uiScrollView.Constrain();
        updateDynamicItem(_cb_initItem);
    }

    /// <summary>Scrolls to an entry, from the beginning of the list.</summary>
    public void CenterAtStep(int in_uniId)
    {
        int index = findIndex(in_uniId);
        if (index < 0) return;
        Measure();
        float way = Math.Max(0, Math.Min(Lines - _SHOW_SIZE, index / _NUMBER_PER_LINE)) * _REFRESH_THRESHOLD;
        uiScrollView.MoveBy(_DRAG_DIRECTION == Vertical ? new Vector2(0, way) : new Vector2(way, 0));
        updateDynamicItem(_cb_initItem);
    }

    /// <summary>
    /// Scroll bar, wheel and spring go by what the panel holds: a thing as long as the whole list lies behind the few rows.
    /// </summary>
    void Measure()
    {
        if (_measured == _listItemData.Count || _listComponent.Count == 0) return;
        _measured = _listItemData.Count;
        if (_length == null) _length = new SceneObject("Length", uiTrans_panel).AddComponent<Widget>();
        float pitch = -_REFRESH_THRESHOLD, way = Math.Max(0, Lines - 1) * pitch, before = _itemIndex / _NUMBER_PER_LINE * pitch;
        Vector3 first = uiTrans_panel!.ToLocalPoint(_listComponent[0].Transform.Position);
        bool isVertical = _DRAG_DIRECTION == Vertical;
        _length.Size = isVertical ? new Vector2(1, MathF.Abs(way)) : new Vector2(MathF.Abs(way), 1);
        _length.Transform.LocalPosition = first
            + (isVertical ? new Vector3(0, way / 2 - before, 0) : new Vector3(way / 2 - before, 0, 0));
    }
}
