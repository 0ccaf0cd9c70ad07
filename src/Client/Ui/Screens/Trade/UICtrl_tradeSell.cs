namespace Kazro.Client.Ui;

/// <summary>A page of the market's goods, or the player's shelf with its free places.</summary>
public sealed class UICtrl_tradeSell : DynamicList<UIComponent_tradeSell, ProtoData_Trade__soldList>
{
    const int RowHeight = 141, FirstX = -105, FirstY = 229;

    UI_Trade.EnumTradeMode _mode = UI_Trade.EnumTradeMode.END;

    bool IsShelf => _mode == UI_Trade.EnumTradeMode.Sell;

    public override void init(List<ProtoData_Trade__soldList> listData)
    {
        _SHOW_SIZE = 4.3f;
        _NUMBER_PER_LINE = 1;
        _MAX_ITEM_SHOW_LINE = 10;
        _REFRESH_THRESHOLD = RowHeight;
        _FIX_OFFSET = RowHeight;
        base.init(listData);
    }

    protected override void initItemListData(List<ProtoData_Trade__soldList> listData) => _listItemData.AddRange(listData);
    protected override int findIndex(int in_uniId) => -1;

    protected override void callback_refreshItem(UIComponent_tradeSell in_component,
        ProtoData_Trade__soldList in_data, int in_index) =>
        in_component.Init(in_data, in_index, IsShelf);

    public void RefreshData(List<ProtoData_Trade__soldList>? in_listSell, UI_Trade.EnumTradeMode in_enumMode)
    {
        _mode = in_enumMode;
        ResetPanelPosition();
        ClearComponent();
        if (in_listSell is null) return;
        init(in_listSell);
        for (int i = 0; i < Math.Min(in_listSell.Count, _MAX_ITEM_SHOW_LINE); i++) createComponent(in_listSell[i], i);
        for (int i = 0; IsShelf && i < UI_Trade.ShelfLimit - in_listSell.Count; i++) createComponent(null, i);
    }

    void createComponent(ProtoData_Trade__soldList? in_sell, int in_index)
    {
        if (_listComponent.AddPooled(Name_UIComponent.UIComponent_tradeSell, uiTrans_addTo) is not { } row) return;
        row.Init(in_sell, in_index, IsShelf);
        GLMisc.SetLocalXY(row.Transform, FirstX, FirstY - (_listComponent.Count - 1) * RowHeight);
    }

    public void ResetPanelPosition() => GLMisc.ResetDraggablePanelPosition_vert(uiPanel, 0);
}
