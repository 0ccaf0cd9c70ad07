namespace Kazro.Client.Ui;

/// <summary>The market: goods of others to buy, page by page, and the player's own shelf.</summary>
public sealed partial class UI_Trade : UIBase
{
    public enum EnumTradeMode { Buy, Sell, END }
    public enum EnumBuyItemType { Type1 = 1, Type2, Type3, Type4, None }
    public enum EnumSortType { Price = 1, TotalPrice, LeftTime, Number, Level, None }
    public enum EnumSortOrder { Reduce, Rise, None }
    /// <summary>The tools of the page on which things are chosen for sale.</summary>
    public enum EnumShowMode { Sort, Lock, None }

    const int _NUMBER_SELL_SLOT_PER_PAGE = 20;
    const float PressInterval = 0.5f;

    /// <summary>What the server is asked for.</summary>
    readonly record struct Query(EnumBuyItemType Type, EnumSortType Sort, EnumSortOrder Order, string Filter, int Page);

    public SceneObject[] arrObj_btnType = [], arrObj_btnItemTypeChoose = [], arrObj_btnItemTypeUnchoose = [];
    public SceneObject[] arrObj_btnTradeChoose = [], arrObj_btnTradeUnchoose = [];
    public Grid uiGrid_btnType;
    public UICtrl_tradeSortButton[] arrObj_btnSortType = [];
    public SceneObject uiObj_noneNode, uiObj_shelfNode, uiObj_pageShelfRight, uiObj_pageChooseRight;
    public SceneObject uiObj_pageNode, uiObj_btnPageLeft, uiObj_btnPageRight;
    /// <summary>Shown while selling.</summary>
    public SceneObject uiObj_sellHint;
    public Label uiLabel_page;
    public UICtrl_tradeSell uiCtrl_shelfList;

    List<ProtoData_Trade__soldList> _listTotalItem = [];
    /// <summary>The page shown, and how many of them a page of the server holds.</summary>
    int _nowPage = 1, _clientPageMulti;
    Query _last;

    public EnumTradeMode TradeMode { get; private set; }
    public EnumBuyItemType GoodsType { get; private set; }
    public EnumSortType SortType { get; private set; }
    public EnumSortOrder SortOrder { get; private set; }
    public int SrvNowPage { get; private set; } = 1;
    public int SrvTotalPage { get; private set; } = 1;
    public int SrvNumPerPage { get; private set; }

    /// <summary>The market, while it is open.</summary>
    public static UI_Trade? Open => UIMgr.GetUI<UI_Trade>(Name_UI.UI_Trade);
    /// <summary>The item in which all is paid here.</summary>
    public static int Currency => GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_ANOTHER_GOLD);

    static bool MayPress => GLMisc.IsTimeIntervalOk_careAboutKey(Name_UI.UI_Trade, PressInterval);
    Query Held => new(GoodsType, SortType, SortOrder, UI_TradeFilter.FilterString, SrvNowPage);

    internal static EnumSortOrder Opposite(EnumSortOrder order) =>
        order == EnumSortOrder.Rise ? EnumSortOrder.Reduce : EnumSortOrder.Rise;

    protected override void setupDelegateCmd() { }

    public override void Init()
    {
        base.Init();
        TradeMode = EnumTradeMode.END;
        GoodsType = EnumBuyItemType.Type1;
        SortType = EnumSortType.Number;
        ShowPickMode = EnumShowMode.None;
        ShowSortMode = EnumItemSort.Rare;
        _clientPageMulti = 0;
        _nowPage = 1;
        for (int i = 0; i < arrObj_btnSortType.Length; i++) arrObj_btnSortType[i].Init(i + 1);
        refresh_typeBtns();
        HintObject__Trade.SetOpenShown();
    }

    void refresh_typeBtns()
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_Trade> rows);
        for (int i = 0; i < arrObj_btnType.Length; i++) arrObj_btnType[i].Active = rows.Exists(row => row.TabType == i + 1);
        uiGrid_btnType.Arrange();
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        _last = Held;
        if (Array.FindIndex(arrObj_btnType, static tab => tab.Active) is >= 0 and int first)
            SelectType((EnumBuyItemType)(first + 1));
        refreshPickNodeBtn();
        Callback_sort(EnumSortType.Number, EnumSortOrder.Reduce);
        CB_buy();
    }

    public void CB_close() => closeMe();
    public void CB_selectType1() => SelectType(EnumBuyItemType.Type1);
    public void CB_selectType2() => SelectType(EnumBuyItemType.Type2);
    public void CB_selectType3() => SelectType(EnumBuyItemType.Type3);
    public void CB_selectType4() => SelectType(EnumBuyItemType.Type4);

    void SelectType(EnumBuyItemType type)
    {
        GoodsType = type;
        ShowPickMode = EnumShowMode.None;
        _clientPageMulti = 0;
        _nowPage = 1;
        _last = _last with { Page = 0 };  // no page is that: the server is asked anew
        ChoiceLooks.Mark(arrObj_btnItemTypeChoose, arrObj_btnItemTypeUnchoose, (int)type - 1);
        refreshPickNodeBtn();
        tryUpdateSell();
    }

    public void CB_buy() { if (SwitchMode(EnumTradeMode.Buy)) proto_Trade__sellList(_last = Held); }
    public void CB_sell() { if (SwitchMode(EnumTradeMode.Sell)) proto_Trade__mySoldList(); }

    bool SwitchMode(EnumTradeMode mode)
    {
        // Without a mode it is the opening itself, which counts as a press but is never one too many.
        if (mode == TradeMode || !MayPress && TradeMode != EnumTradeMode.END) return false;
        TradeMode = mode;
        uiObj_pageShelfRight.Active = true;
        uiObj_pageChooseRight.Active = false;
        uiGrid_btnType.Object.Active = uiObj_pageNode.Active = mode == EnumTradeMode.Buy;
        uiObj_sellHint.Active = mode == EnumTradeMode.Sell;
        ChoiceLooks.Mark(arrObj_btnTradeChoose, arrObj_btnTradeUnchoose, (int)mode);
        return true;
    }

    /// <param name="in_order">That of the button pressed.</param>
    public void Callback_sort(EnumSortType in_type, EnumSortOrder in_order)
    {
        SortOrder = in_type == SortType ? Opposite(in_order) : in_order;
        foreach (UICtrl_tradeSortButton button in arrObj_btnSortType) button.Refresh(SortType, in_type);
        SortType = in_type;
        tryUpdateSell();
    }

    public void CB_filter()
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_TradeFilter);
        UIMgr.CmdUI<UICmd_UI_TradeFilter__setMode>.Send((int)GoodsType);
    }

    public void CallBack_newFilter() => tryUpdateSell();

    /// <summary>Asks the server when the goods held aren't those wanted.</summary>
    void tryUpdateSell()
    {
        Query wanted = Held with { Page = _clientPageMulti < 1 ? 1 : (_nowPage - 1) / _clientPageMulti + 1 };
        if (TradeMode == EnumTradeMode.Buy && wanted != _last) proto_Trade__sellList(_last = wanted);
        else refreshRightShelfPage();
    }

    static void proto_Trade__sellList(Query query) =>
        ServerRequest.Send<Proto_Trade__sellList>(Proto_Trade__sellList.GetUrl(), static body => Open?.TakePage(body.DATA),
            (int)query.Type, (int)query.Sort, (int)query.Order, query.Filter, query.Page);

    void TakePage(ProtoData_Trade__sellList? page)
    {
        if (page is not null)
        {
            SrvNowPage = Math.Max(1, page.curpage);
            SrvNumPerPage = Math.Max(1, page.pagesize);
            SrvTotalPage = Math.Max(SrvNowPage, page.totalpage);
            _clientPageMulti = Math.Max(1, SrvNumPerPage / _NUMBER_SELL_SLOT_PER_PAGE);
            _listTotalItem = [.. page.list ?? []];
            if (_nowPage < FirstPageHeld || _nowPage > _clientPageMulti * SrvNowPage) _nowPage = FirstPageHeld;
            updatePageBtnStatus();
        }
        refreshRightShelfPage();
    }

    int FirstPageHeld => _clientPageMulti * (SrvNowPage - 1) + 1;

    void refreshRightShelfPage()
    {
        uiObj_pageShelfRight.Active = true;
        uiObj_pageChooseRight.Active = false;
        if (TradeMode == EnumTradeMode.END) return;
        bool isEmpty = TradeMode == EnumTradeMode.Buy && _listTotalItem.Count == 0;
        uiObj_noneNode.Active = isEmpty;
        uiObj_shelfNode.Active = !isEmpty;
        if (isEmpty) return;
        int start = Math.Max(0, _nowPage - FirstPageHeld) * _NUMBER_SELL_SLOT_PER_PAGE;
        uiCtrl_shelfList.RefreshData(TradeMode == EnumTradeMode.Sell ? getSortedMySellList(_listMySelling, SortType, SortOrder)
            : [.. _listTotalItem.Skip(start).Where(static good => good is not null).Take(_NUMBER_SELL_SLOT_PER_PAGE)], TradeMode);
    }

    bool isNextPageExist() =>
        SrvNowPage < SrvTotalPage
        || _nowPage < (_listTotalItem.Count + _NUMBER_SELL_SLOT_PER_PAGE - 1) / _NUMBER_SELL_SLOT_PER_PAGE
            + _clientPageMulti * (SrvTotalPage - 1);

    void updatePageBtnStatus()
    {
        GLMisc.SetButtonEnable(uiObj_btnPageLeft, TradeMode == EnumTradeMode.Buy && _nowPage != 1, false);
        GLMisc.SetButtonEnable(uiObj_btnPageRight, TradeMode == EnumTradeMode.Buy && isNextPageExist(), false);
        uiLabel_page.Text = $"{_nowPage}";
    }

    public void CB_prePage() { if (MayPress && _nowPage != 1) Turn(-1); }
    public void CB_nextPage() { if (MayPress && isNextPageExist()) Turn(+1); }

    void Turn(int pages)
    {
        _nowPage += pages;
        updatePageBtnStatus();
        tryUpdateSell();
    }

    /// <summary>Offers a lot, which is bought whole.</summary>
    public void CallBack_showBuyUI(ProtoData_Trade__soldList? in_list)
    {
        if (in_list is not { } good || Belongings.Row(Currency) is null
            || Belongings.Lacks(Currency, (long)good.price * good.itemNum))
        {
            return;
        }
        UIMgr.CmdUI_delay<UICmd_OpenUI>(0, onOpenItemTip).Send(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setTradeContent>.Send(
            Belongings.Record(good.cItemId, good.itemNum, good.star, good.level), good.goodid, good.price, good.itemNum);
    }

    static void onOpenItemTip()
    {
        if (UIMgr.GetUI<UI_Tooltip_item>(Name_UI.UI_Tooltip_item) is { } tooltip) tooltip.CallBack_onButtonClick = CB_onClickYes;
    }

    static void CB_onClickYes(int in_goodId) => ServerRequest.Send<Proto_Trade__buy>(Proto_Trade__buy.GetUrl(), static body =>
    {
        Belongings.GetThenPay(body.GET_ITEMLIST, body.USE_ITEMLIST);
        UISound.Play("ui/Play_ui_mainmenu_click_se_20");
        if (Open is { } market) proto_Trade__sellList(market._last = market.Held);
    }, in_goodId);
}
