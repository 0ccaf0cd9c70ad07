namespace Kazro.Client.Ui;

/// <summary>The pages of the bag: each shows the items of that "itemSort". END is none yet.</summary>
public enum EnumItemPageType { Type1 = 1, Type2, Type3, Type4, Other, END }

/// <summary>What a press on an item of the bag does.</summary>
public enum EnumPackageMode { Show, Lock, Decompose }

/// <summary>The bag: all that the player holds, to be looked at, sorted, locked and broken down.</summary>
public sealed class UI_Package : UIBase
{
    const EnumItemPageType _SORT_PAGE_TYPE_1 = EnumItemPageType.Type1, _EQUIP_PAGE_TYPE = EnumItemPageType.Type3;
    const string _ANIMATOR_SWITCH_LISE = "switchList", _ANIMATOR_OPEN_DEMPOSE = "openDecompose",
        _ANIMATOR_CLOSE_DEMPOSE = "closeDecompose";
    const string _STATE_NORMAL = "normal", _STATE_SHARE = "share";

    public UIStateController uiScript_stateCtrl;
    public SceneObject[] uiArrObj_btnPageChoose = [], uiArrObj_btnPageUnchoose = [];
    public SceneObject uiObj_lockUnchoose, uiObj_lockChoose, uiObj_decomposeUnChoose, uiObj_decomposeChoose,
        uiObj_sortUnChoose, uiObj_sortChoose;
    public UICtrl_Package_item uiScript_itemListCtrl;
    public UI_Package__decompose uiScript_decompose;
    /// <summary>Panels with two sort keys, and with four.</summary>
    public SceneObject uiObj_sort2, uiObj_sort4;
    public SceneObject uiObj_lockIntro, uiObj_sideButton;
    public Panel uiPanel_scrollList;
    public StatePlayer uiAnimator_tween;

    readonly List<long> _listClearNewFlagItemId = [];
    EnumItemPageType _nowItemPageType = EnumItemPageType.END;
    EnumPackageMode _mode;
    bool _inited, _demoposeOpened, _isStale;

    public EnumItemSort NowSort { get; private set; }
    public bool NowSortAsce { get; private set; }

    protected override string StartAnimation => "UI_Package_open";

    protected override void OnCreated() => _signals.Listen<Signal_Item__Change>(callBack_itemChange);

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Package__shareItem)cmd_shareItem);

    public override void Init()
    {
        base.Init();
        _inited = _demoposeOpened = false;
        _listClearNewFlagItemId.Clear();
        NowSort = EnumItemSort.Type;
        NowSortAsce = false;
        uiScript_itemListCtrl.IsManualSort = false;
        setNowModeShow(EnumPackageMode.Show);
        CB_switch1();
        CB_closeSort();
        _inited = true;
        uiScript_stateCtrl.SetState(_STATE_NORMAL);
    }

    public override void Term()
    {
        base.Term();
        uiScript_itemListCtrl.ClearComponent();
    }

    void cmd_shareItem()
    {
        uiScript_stateCtrl.SetState(_STATE_SHARE);
        setActiveCloseButton(false);
    }

    /// <summary>The player is choosing an item to show in the chat.</summary>
    public bool IsInShareState() => uiScript_stateCtrl.currentStateName == _STATE_SHARE;

    public void AddClearFlagItemId(long in_itemId)
    {
        if (in_itemId > 0 && !_listClearNewFlagItemId.Contains(in_itemId)) _listClearNewFlagItemId.Add(in_itemId);
    }

    // One answer may change a hundred items: the page is built once, before the frame is drawn.
    void callBack_itemChange(int cItemId) => _isStale = true;

    protected override void LateUpdate() { if (_isStale) Refresh_nowList(false, false, true); }

    void Refresh_nowList(bool clearChoose, bool resetPanel, bool switchAnimation)
    {
        _isStale = false;
        if (_nowItemPageType == EnumItemPageType.END) return;
        uiScript_itemListCtrl.RefreshData(_nowItemPageType, _mode, NowSort, NowSortAsce, clearChoose, resetPanel);
        if (_mode == EnumPackageMode.Decompose) uiScript_decompose.Refresh(_nowItemPageType);
        if (switchAnimation && _inited) PlayUIAnimation(_ANIMATOR_SWITCH_LISE);
    }

    // What was begun ends first, then the bag closes.
    internal override bool TakesBackKey()
    {
        if (base.TakesBackKey()) return true;
        if (uiObj_sortChoose.Active) CB_closeSort();
        else if (_mode == EnumPackageMode.Lock) CB_switchLock();
        else if (_mode == EnumPackageMode.Decompose) CB_switchDecompose();
        else return false;
        return true;
    }

    public void CB_close() => closeMe();
    public void CB_switch1() => SwitchPage(EnumItemPageType.Type1);
    public void CB_switch2() => SwitchPage(EnumItemPageType.Type2);
    public void CB_switch3() => SwitchPage(EnumItemPageType.Type3);
    public void CB_switch4() => SwitchPage(EnumItemPageType.Type4);
    public void CB_switch5() => SwitchPage(EnumItemPageType.Other);

    void SwitchPage(EnumItemPageType page)
    {
        ChoiceLooks.Mark(uiArrObj_btnPageChoose, uiArrObj_btnPageUnchoose, (int)page - 1);
        if (page == _nowItemPageType) return;
        _nowItemPageType = page;
        Refresh_nowList(_mode == EnumPackageMode.Decompose, true, true);
    }

    public void CB_switchLock()
    {
        setNowModeShow(_mode == EnumPackageMode.Lock ? EnumPackageMode.Show : EnumPackageMode.Lock);
        if (_nowItemPageType != uiScript_itemListCtrl.NowPageType) Refresh_nowList(false, true, true);
    }

    public void CB_switchDecompose()
    {
        setNowModeShow(_mode == EnumPackageMode.Decompose ? EnumPackageMode.Show : EnumPackageMode.Decompose);
        Refresh_nowList(true, true, false);
    }

    void setNowModeShow(EnumPackageMode mode)
    {
        _mode = mode;
        bool locks = mode == EnumPackageMode.Lock, breaks = mode == EnumPackageMode.Decompose;
        uiObj_sideButton.Active = mode == EnumPackageMode.Show;
        uiObj_lockChoose.Active = locks;
        uiObj_lockIntro.Active = locks;
        uiObj_lockUnchoose.Active = !locks;
        uiObj_decomposeChoose.Active = breaks;
        uiObj_decomposeUnChoose.Active = !breaks;
        PlayDecomposeTween(breaks);
        uiScript_itemListCtrl.SetMode(mode);
    }

    void PlayDecomposeTween(bool opens)
    {
        if (!_inited || opens == _demoposeOpened) return;
        _demoposeOpened = opens;
        PlayUIAnimation(opens ? _ANIMATOR_OPEN_DEMPOSE : _ANIMATOR_CLOSE_DEMPOSE);
    }

    // The next clip may cut this one short: its end is put in place all the same.
    void PlayUIAnimation(string trigger)
    {
        string clip = "UI_Package_" + trigger;
        if (!uiAnimator_tween.HasClip(clip)) return;
        uiAnimator_tween.PlayClip(clip);
        GameTimer.Create(uiAnimator_tween.LengthOf(clip), null, () => uiAnimator_tween.OrNull()?.PlayClip(clip, 1));
    }

    public void CB_openSort()
    {
        ShowSortPanel(true);
        refreshNowSortShow();
    }

    public void CB_closeSort() => ShowSortPanel(false);

    void ShowSortPanel(bool shows)
    {
        bool hasAllKeys = _nowItemPageType is _SORT_PAGE_TYPE_1 or _EQUIP_PAGE_TYPE;
        uiObj_sideButton.Active = !shows;
        uiObj_sortUnChoose.Active = !shows;
        uiObj_sortChoose.Active = shows;
        uiObj_sort4.Active = shows && hasAllKeys;
        uiObj_sort2.Active = shows && !hasAllKeys;
    }

    public void CB_clickSortType() => SortBy(EnumItemSort.Type);
    public void CB_clickSortRare() => SortBy(EnumItemSort.Rare);
    public void CB_clickSortStar() => SortBy(EnumItemSort.Star);
    public void CB_clickSortLevel() => SortBy(EnumItemSort.Level);

    void SortBy(EnumItemSort key)
    {
        if (key == NowSort) NowSortAsce = !NowSortAsce;
        NowSort = key;
        uiScript_itemListCtrl.IsManualSort = true;
        refreshNowSortShow();
        Refresh_nowList(false, true, true);
    }

    void refreshNowSortShow() => ChoiceLooks.MarkSortKey(uiObj_sort2.Active ? uiObj_sort2 : uiObj_sort4, NowSort, NowSortAsce);
}
