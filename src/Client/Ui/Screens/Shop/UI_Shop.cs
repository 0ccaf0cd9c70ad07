/*
 * Loads the shop table, then asks the server for its offers. TakeOffers turns the answer into
 * shelves, end times and purchase counts, and the tabs are built from the shelves. Choosing a shop
 * type rebuilds the item tabs and chooses one of them, which fills the card list and clears red
 * dots. A command to open a certain tab may come before the offers do; it is then remembered until
 * they arrive. The cards read history and remaining time back from this screen.
 */
namespace Kazro.Client.Ui;

/// <summary>The shop: the server's offers in two rows of tabs, by shop type and by item type.</summary>
public sealed class UI_Shop : UIBase
{
    public enum ShopType { Pay, Normal, Exchange, Gift, Skin, Activity }

    const int None = -1, SpecialTab = 1;

    public UIToggleCustom[] uiToggles_shopTypeTab = [], uiToggles_itemTypeTab = [];
    /// <summary>Of the shop type tabs.</summary>
    public Sprite[] uiToggles_tab_unchooseBG = [], uiToggles_tab_chooseBG = [];
    public SceneObject[] uiArrObj_shopTypeTabRedDot = [], uiArrObj_itemTypeTabRedDot = [];
    /// <summary>Two for each tab.</summary>
    public Label[] uiLabel_shopTypeTab = [], uiLabel_itemTypeTab = [];
    public UICtrl_shopList uiCtrl_shopList;
    public UIStateController uiState_ctrl;

    /// <summary>
    /// Seconds by offer id. The card list counts these down in place, so they are current without
    /// asking the server again.
    /// </summary>
    readonly Dictionary<int, long> _limitTimeDic = [];
    readonly Dictionary<int, int> _historyDic = [];
    ShopShelves _shelves = new([]);
    /// <summary>Those of the shop type shown, as their tabs lie.</summary>
    List<int> _itemTypes = [];
    /// <summary>What a command has asked for: the item tab by its type, or else by its place.</summary>
    int _defaultOpenShopTypeTab, _defaultOpenItemTypeTab, _defaultOpenItemTypeTabIndex;
    /// <summary>
    /// None means that no tab has been chosen yet, which is also how OpenAt knows that the offers
    /// haven't been shown.
    /// </summary>
    int _curShopTypeTab = None, _curItemTypeTab = None;

    /// <summary>Where each kind of money is spent: shop type and item type of the first offer that takes it.</summary>
    public static Dictionary<int, VecInt2> DictShopCoins { get; } = [];

    public UICtrl_shopList ShopList => uiCtrl_shopList;

    bool IsOpen => this.IsAlive() && IsVisible;

    /// <summary>Seconds until an offer ends, 0 for one without an end.</summary>
    public long GetLimitTime(int id) => _limitTimeDic.GetValueOrDefault(id);
    /// <summary>How many the player has bought in this period.</summary>
    public int GetHistory(int id) => _historyDic.GetValueOrDefault(id);
    /// <summary>
    /// The number is the new total for the period and overwrites the old one.
    /// </summary>
    public void UpdateHistory(int id, int num) => _historyDic[id] = num;

    /// <summary>Takes the offers of the server's list.</summary>
    public static void UpdateShopCoin(ProtoData_Shop[]? offers)
    {
        if (offers is null) return;
        DictShopCoins.Clear();
        // TryAdd keeps the first offer for each kind of money; later ones with the same
        // pay_item_id are ignored.
        foreach (CSV_shop row in RowsOf(offers)) DictShopCoins.TryAdd(row.pay_item_id, new VecInt2(row.shop_type, row.type));
    }

    /// <summary>
    /// Null entries, and offers whose id has no row in the client's table, drop out here, so later
    /// code gets only real rows.
    /// </summary>
    static IEnumerable<CSV_shop> RowsOf(IEnumerable<ProtoData_Shop?> offers) =>
        offers.Select(static offer => offer is null ? null : ClientCsvCacheSystem.Get_shop(offer.id)).OfType<CSV_shop>();

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc((UICmd_UI_Shop__openTypeIndex)((shopType, index) => OpenAt(shopType, 0, index)));
        registerDelegateFunc((UICmd_UI_Shop__openType)((shopType, itemType) => OpenAt(shopType, itemType, 0)));
    }

    /// <summary>
    /// Before the first tab is chosen this only stores the wish, and proto_getAll carries it out.
    /// Afterwards it switches at once.
    /// </summary>
    void OpenAt(int shopType, int itemType, int index)
    {
        _defaultOpenShopTypeTab = shopType;
        _defaultOpenItemTypeTab = itemType;
        _defaultOpenItemTypeTabIndex = index;
        if (_curShopTypeTab != None) ChooseShopType(getToggleIndexOfShopType(shopType));
    }

    public override void Init()
    {
        base.Init();
        foreach (UIToggleCustom tab in uiToggles_shopTypeTab.Concat(uiToggles_itemTypeTab)) tab.Object.Active = false;
        foreach (SceneObject dot in uiArrObj_shopTypeTabRedDot.Concat(uiArrObj_itemTypeTabRedDot)) dot.Active = false;
        // Wishes and chosen tabs must be cleared before the request goes out, as the answer reads
        // the first and compares with the second.
        _defaultOpenShopTypeTab = _defaultOpenItemTypeTab = _defaultOpenItemTypeTabIndex = 0;
        _curShopTypeTab = _curItemTypeTab = None;
        // The offers are requested only from the callback of the table's refresh, because their
        // ids are looked up in that table.
        ClientCsvCacheSystem.Proto_RefreshShopCsv(
            () => ServerRequest.Send<Proto_Shop_getAll>(Proto_Shop_getAll.GetUrl(), proto_getAll), false);
    }

    public override void Term()
    {
        base.Term();
        uiCtrl_shopList.ClearComponent();
    }

    protected override void Update()
    {
        base.Update();
        uiCtrl_shopList.UpdateData(_limitTimeDic, Clock.Delta);
    }

    public void CB_close() => closeMe();

    /// <summary>A new day has begun: what was sold out or over may be on sale again.</summary>
    public void CB_RefreshData() => ServerRequest.Send<Proto_Shop_getAll>(Proto_Shop_getAll.GetUrl(), body =>
    {
        TakeOffers(body);
        // The tabs and the choice stay as they are; only the cards are filled anew.
        if (IsOpen) refreshItemList();
    });

    void proto_getAll(Proto_Shop_getAll body)
    {
        TakeOffers(body);
        // The player may have closed the shop while the request was under way.
        if (!IsOpen) return;
        initShopTypeTab();
        ChooseShopType(getToggleIndexOfShopType(_defaultOpenShopTypeTab));
    }

    /// <summary>
    /// The places to spend money and the red dots are updated even if the screen is closed; the
    /// rest belongs to the open screen. The first come from the full list, but the shelves only
    /// from what GetShopItemWithoutIllegalSkin leaves for the player's Disposition.
    /// </summary>
    void TakeOffers(Proto_Shop_getAll body)
    {
        UpdateShopCoin(body.SHOP_ITEM_LIST);
        List<ProtoData_Shop> offers = body.GetShopItemWithoutIllegalSkin(Singleton<PlayerManager>.Get().Master.Disposition);
        HintObject_Shop.UpdateData_shopItem(offers);
        if (!IsOpen) return;
        _shelves = new ShopShelves(RowsOf(offers));
        _limitTimeDic.Clear();
        // Divided by 1000 to get whole seconds: 90500 becomes 90. Offers that aren't listed have
        // no entry and count as 0.
        foreach (ProtoDate_shopExp end in body.SHOP_ITEM_EXPIRE ?? []) _limitTimeDic[end.id] = end.exp / 1000;
        InitHistory(body.PURCHASE_HISTORY);
    }

    void InitHistory(ProtoDate_history[]? records)
    {
        _historyDic.Clear();
        foreach (ProtoDate_history record in records ?? []) _historyDic[record.id] = record.num;
    }

    /// <summary>
    /// A shop type that isn't on the shelves gives -1, which becomes the first tab.
    /// </summary>
    int getToggleIndexOfShopType(int shopType) => Math.Max(0, _shelves.ShopTypes.IndexOf(shopType));

    void initShopTypeTab()
    {
        // Shop types beyond the number of tabs aren't shown.
        for (int k = 0; k < Math.Min(_shelves.ShopTypes.Count, uiToggles_shopTypeTab.Length); k++)
        {
            int type = _shelves.ShopTypes[k];
            if (type == (int)ShopType.Activity)
                uiToggles_tab_unchooseBG[k].Source = uiToggles_tab_chooseBG[k].Source = GLMisc.GetTabSprite(SpecialTab);
            // Both labels of a tab get the same text; tab 2 has labels 4 and 5.
            uiLabel_shopTypeTab[2 * k].Text = uiLabel_shopTypeTab[2 * k + 1].Text = Localization.Get($"UI_Shop__shopType{type}");
            uiToggles_shopTypeTab[k].Object.Active = true;
            uiArrObj_shopTypeTabRedDot[k].Active = HintObject_Shop.IsShopTypeShowRedDot(type);
        }
    }

    /// <summary>
    /// The tab that goes off reports too, and only the one that goes on counts.
    /// </summary>
    public void CB_shopType(int index, bool isOn) { if (isOn) ChooseShopType(index); }
    public void CB_itemType(int index, bool isOn) { if (isOn) ChooseItemType(index); }

    // Hidden tabs too: their group doesn't switch them off, and they may come back with the next shop type.
    static void Mark(UIToggleCustom[] tabs, int index)
    {
        for (int k = 0; k < tabs.Length; k++)
            if (k != index) tabs[k].Set(false, false);
        tabs[index].Set(true, false);
    }

    void ChooseShopType(int index)
    {
        // Also catches an empty shop, where index 0 isn't below a count of 0. Choosing the current
        // type again does nothing.
        if (index >= Math.Min(_shelves.ShopTypes.Count, uiToggles_shopTypeTab.Length)
            || _shelves.ShopTypes[index] == _curShopTypeTab)
        {
            return;
        }
        // The item type is forgotten: one of the same number holds other offers here.
        _curShopTypeTab = _shelves.ShopTypes[index];
        _curItemTypeTab = None;
        Mark(uiToggles_shopTypeTab, index);
        uiState_ctrl.SetState(((ShopType)_curShopTypeTab).ToString());
        Signals.Find<Signal_UI__shopPageRefreshItemType>()?.Invoke();
        initItemTypeTab();
    }

    void initItemTypeTab()
    {
        // Cut to the number of tabs, so every index into _itemTypes has a tab.
        _itemTypes = [.. _shelves.ItemTypes(_curShopTypeTab).Take(uiToggles_itemTypeTab.Length)];
        for (int k = 0; k < uiToggles_itemTypeTab.Length; k++)
        {
            bool isUsed = uiToggles_itemTypeTab[k].Object.Active = k < _itemTypes.Count;
            uiArrObj_itemTypeTabRedDot[k].Active = isUsed
                && HintObject_Shop.IsShopTypeItemTypeShowRedDot(_curShopTypeTab, _itemTypes[k]);
            if (isUsed)
            {
                uiLabel_itemTypeTab[2 * k].Text = uiLabel_itemTypeTab[2 * k + 1].Text =
                    Localization.Get($"UI_Shop__itemType{_itemTypes[k]}");
            }
        }
        // A type goes before a place. With item types 3, 1 and 7, asking for 7 gives place 2;
        // asking for 9 gives -1, and the first tab opens instead.
        int wanted = _defaultOpenItemTypeTab > 0 ? _itemTypes.IndexOf(_defaultOpenItemTypeTab) : _defaultOpenItemTypeTabIndex;
        // A wish holds once; later changes of shop type open the first item tab.
        _defaultOpenItemTypeTab = _defaultOpenItemTypeTabIndex = 0;
        ChooseItemType(wanted >= 0 && wanted < _itemTypes.Count ? wanted : 0);
    }

    void ChooseItemType(int index)
    {
        if (index >= _itemTypes.Count || _itemTypes[index] == _curItemTypeTab) return;
        _curItemTypeTab = _itemTypes[index];
        Mark(uiToggles_itemTypeTab, index);
        // The top bar gets each kind of money that this tab's offers take, once.
        refreshTopItemList([.. _shelves.Offers(_curShopTypeTab, _curItemTypeTab).Select(static row => row.pay_item_id)
            .Where(static id => id > 0).Distinct()]);
        // The cards ask HintObject_Shop for their red dots while they are filled, so this comes
        // before the tab is reported as shown.
        refreshItemList();
        HintObject_Shop.SetRedDotShown(_curShopTypeTab, _curItemTypeTab);
        uiArrObj_itemTypeTabRedDot[index].Active = false;
        // The shop type keeps its dot as long as another of its item tabs still has one.
        if (!uiArrObj_itemTypeTabRedDot.Any(static dot => dot.Active))
            uiArrObj_shopTypeTabRedDot[getToggleIndexOfShopType(_curShopTypeTab)].Active = false;
        Signals.Find<Signal_Player__HintInstigateAll>()?.Invoke();
    }

    void refreshItemList()
    {
        // A refresh can come before any tab is chosen, and then there is nothing to fill.
        if (_curItemTypeTab != None)
            uiCtrl_shopList.SetData(_shelves.Offers(_curShopTypeTab, _curItemTypeTab), (ShopType)_curShopTypeTab);
    }
}
