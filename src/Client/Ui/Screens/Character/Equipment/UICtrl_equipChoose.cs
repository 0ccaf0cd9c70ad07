namespace Kazro.Client.Ui;

/// <summary>Cores or gems to choose from, two a line: the one that is worn first, then from the best down.</summary>
public sealed class UICtrl_equipChoose() : RowList<UIComponent_item>(_NUMBER_PER_LINE, 262, 266)
{
    const int _NUMBER_PER_LINE = 2;
    /// <summary>A bag may hold hundreds: what lies below the view is made over the next frames.</summary>
    const int RowsAtOnce = 8, RowsEachFrame = 4;

    readonly Queue<ProtoData_Item> _waiting = [];
    UIComponent_item.Delegate_pressUp? _callBack;

    /// <summary>Shows the items, which come the least first, and presses the first row.</summary>
    public void RefreshData(List<ProtoData_Item> in_listItem, UIComponent_item.Delegate_pressUp in_clickCallBack,
        ProtoData_Item? in_current)
    {
        ClearComponent();
        _waiting.Clear();
        ResetPanelPosition();
        _callBack = in_clickCallBack;
        if (in_current is not null) _waiting.Enqueue(in_current);
        foreach (ProtoData_Item item in Enumerable.Reverse(in_listItem))
            if (item.itemId != in_current?.itemId) _waiting.Enqueue(item);
        CreateRows(RowsAtOnce);
        if (_listComponent.Count > 0) in_clickCallBack(_listComponent[0]);
    }

    /// <summary>Draws the row of an item anew; none when it has none.</summary>
    public UIComponent_item? RefreshItemInList(ProtoData_Item in_item)
    {
        CreateRows(_waiting.Count);
        UIComponent_item? row = _listComponent.FindLast(row => row.Item?.itemId == in_item.itemId);
        Fill(row, in_item);
        return row;
    }

    protected override void Update() => CreateRows(RowsEachFrame);

    void CreateRows(int most)
    {
        for (; most > 0 && _waiting.TryDequeue(out ProtoData_Item? item); most--) Fill(AddRow(_listComponent.Count), item);
    }

    void Fill(UIComponent_item? row, ProtoData_Item item)
    {
        row?.Init(item);
        row?.SetLongPressCallBack(_callBack);
    }
}
