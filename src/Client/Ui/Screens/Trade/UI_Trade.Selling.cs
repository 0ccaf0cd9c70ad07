namespace Kazro.Client.Ui;

// The player's shelf, and the page on which he chooses what to put on it.
public sealed partial class UI_Trade
{
    public SceneObject uiObj_pickNodeButtons, uiObj_panelSortTwo, uiObj_panelSortFour, uiObj_panelLock;
    public UICtrl_tradeMyChooseSell uiCtrl_chooseList;

    List<ProtoData_Trade__soldList> _listMySelling = [];

    public EnumShowMode ShowPickMode { get; private set; }
    public EnumItemSort ShowSortMode { get; private set; }
    /// <summary>The order of what can be sold; goods on the market have their own.</summary>
    public bool ChoiceRises { get; private set; } = true;

    /// <summary>The most goods that a player may have on sale.</summary>
    public static int ShelfLimit => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_SHELF_GOOD_MAX_NUM);

    /// <summary>Goods of equal keys keep their order.</summary>
    public static List<ProtoData_Trade__soldList> getSortedMySellList(List<ProtoData_Trade__soldList>? in_listSold,
        EnumSortType in_sort,
        EnumSortOrder in_asc) =>
    [
        .. (in_listSold ?? []).Where(static good => good is not null)
            .OrderBy(good => (in_asc == EnumSortOrder.Rise ? 1 : -1) * in_sort switch
            {
                EnumSortType.Price => good.price,
                EnumSortType.TotalPrice => (long)good.price * good.itemNum,
                EnumSortType.LeftTime => good.lesstime,
                EnumSortType.Number => good.itemNum,
                _ => 0,
            }),
    ];

    static void proto_Trade__mySoldList() =>
        ServerRequest.Send<Proto_Trade__mySoldList>(Proto_Trade__mySoldList.GetUrl(), static body =>
        {
            if (Open is not { } market) return;
            market._listMySelling = [.. body.LIST ?? []];
            if (market.uiObj_pageShelfRight.Active) market.refreshRightShelfPage();  // he may be choosing goods by now
        });

    /// <summary>Something may have left the player's shelf.</summary>
    public void FollowSale()
    {
        if (TradeMode == EnumTradeMode.Sell) proto_Trade__mySoldList();
    }

    public void Callback_choose() => refreshRightChoosePage();
    public void CB_backSell() => refreshRightShelfPage();

    void refreshRightChoosePage()
    {
        uiObj_pageShelfRight.Active = false;
        uiObj_pageChooseRight.Active = true;
        uiCtrl_chooseList.RefreshData();
    }

    public void CallBack_clickChooseSell(ProtoData_Item? in_item)
    {
        if (in_item is null) return;
        if (_listMySelling.Count >= ShelfLimit)
        {
            UI_FloatText.Tell("Code_UI_FloatText__canNotSellMore");
            return;
        }
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TradeTip_Sell);
        UIMgr.CmdUI<UICmd_UI_TradeSell>.Send(in_item);
    }

    /// <param name="in_price">Of one piece.</param>
    /// <param name="in_time">Days: 1, 3 or 5.</param>
    public void CallBack_sell(ProtoData_Item? in_item, int in_count, int in_price, int in_time)
    {
        if (in_item is null) return;
        ServerRequest.Send<Proto_Trade__sell>(Proto_Trade__sell.GetUrl(), static body =>
        {
            Belongings.Package.UpdateData_numDecrease(body.USE_ITEMLIST);
            if (Open is not { } market) return;
            if (body.GOOD is not null) market._listMySelling.Add(body.GOOD);
            market.refreshRightShelfPage();
        }, in_item.itemId, in_count, in_price, in_time);
    }

    public void CB_openSort()
    {
        SetPickMode(EnumShowMode.Sort);
        refreshPickSortNodeBtn();
    }

    public void CB_lock() => SetPickMode(EnumShowMode.Lock);
    public void CB_closeSet() => SetPickMode(EnumShowMode.None);

    void SetPickMode(EnumShowMode mode)
    {
        ShowPickMode = mode;
        refreshPickNodeBtn();
    }

    void refreshPickNodeBtn()
    {
        uiObj_pickNodeButtons.Active = ShowPickMode == EnumShowMode.None;
        uiObj_panelSortTwo.Active = ShowPickMode == EnumShowMode.Sort && GoodsType == EnumBuyItemType.Type4;
        uiObj_panelSortFour.Active = ShowPickMode == EnumShowMode.Sort && GoodsType < EnumBuyItemType.Type4;
        uiObj_panelLock.Active = ShowPickMode == EnumShowMode.Lock;
    }

    public void CB_clickSortType() => SortChoiceBy(EnumItemSort.Type);
    public void CB_clickSortRare() => SortChoiceBy(EnumItemSort.Rare);
    public void CB_clickSortStar() => SortChoiceBy(EnumItemSort.Star);
    public void CB_clickSortLevel() => SortChoiceBy(EnumItemSort.Level);

    void SortChoiceBy(EnumItemSort key)
    {
        if (key == ShowSortMode) ChoiceRises = !ChoiceRises;
        ShowSortMode = key;
        refreshPickSortNodeBtn();
        refreshRightChoosePage();
    }

    void refreshPickSortNodeBtn() =>
        ChoiceLooks.MarkSortKey(uiObj_panelSortTwo.Active ? uiObj_panelSortTwo : uiObj_panelSortFour, ShowSortMode,
            ChoiceRises);
}
