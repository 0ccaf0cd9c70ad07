using System.Collections;

namespace Kazro.Client.Ui;

/// <summary>
/// Reveals what a draw has brought: a scene by the best rarity, then one large page, or ten items one after the other with a
/// large page for each rare buddy and core. It gives nothing: the items are in the bag already.
/// </summary>
public sealed partial class UI_Gacha_result : UIBase
{
    const int _NUMBER_PER_LINE = 5, _animFrame = 120;
    /// <summary>What is rarer than this is celebrated.</summary>
    const int Plain = 3;
    const int Legendary = 5, ShardsOfBuddy = 10, AlwaysOwned = 1, BuddyItemIds = 10000;
    const float LookInterval = 0.1f, CoreDelay = 0.7f, BuddyDelay = 0.8f, EndDelay = 1, HurriedInterval = 0.05f;
    const string CommonSound = "choujiang/Play_putong_jiang", RareSound = "choujiang/Play_xiyou_jiang",
        GrandSound = "choujiang/Play_xiyou_dajiang";
    static readonly Vector2 FirstCell = new(-666, 209), CellStep = new(328, -346);

    public ItemTipTrigger uiTrigger_item;
    public Transform uiTrans_addTo;
    public SceneObject uiObj_btnSkipAnim, uiObj_btnSkipTen, uiObj_btnConfirm, uiObj_spriteConfirm, uiObj_pageOne, uiObj_pageTen;
    /// <summary>Keeps touches from the way out until the show is over.</summary>
    public SceneObject uiObj_colMask;
    public Label uiLabel_continue;
    /// <summary>For each of the ten: its back, until it shows, and its name.</summary>
    public SceneObject[] uiArrObj_cover = [];
    public Label[] uiArrLabel_cellName = [];

    readonly List<UIComponent_item> _listComponent = [];
    readonly List<CommonEffect> _effectList = [];
    /// <summary>By the server id of shards: the buddy that was owned already and came as these.</summary>
    readonly Dictionary<long, ProtoData_Item> _dictBuddyItem = [];
    List<ProtoData_Item?> _itemList = [];
    /// <summary>Of the bound scene; its children are the animations, by rarity.</summary>
    SceneObject? _animRoot;
    bool _isComfirm = true, _isShowModel = true, _isInit;
    int _gachaNumber = 1;
    uint _currentBgm;
    float _perItemInterval = 0.5f;

    // Effects wait for the end of an opening, and the first of them is the point of this screen.
    protected override string StartAnimation => "";

    static EnumItemType TypeOf(ProtoData_Item item) => (EnumItemType)(item.Csv?.itemType ?? 0);
    static int RareOf(ProtoData_Item? item) => item?.Csv?.rare ?? 1;
    static bool IsCore(ProtoData_Item item) => TypeOf(item) is EnumItemType.CoreAttack or EnumItemType.CoreLife;

    Transform? PlayingScene =>
        _animRoot.OrNull() is { Active: true } root
            ? root.Transform.Children.FirstOrDefault(static child => child.Object.Active)
            : null;

    /// <summary>A new player's first draw.</summary>
    internal override bool IsPartOfStory => SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldType == WorldType.Debut;

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_GachaResult__setContent)cmd_setContent);

    internal override bool GoesOn => uiLabel_continue.Object.Active;

    protected override void callBack_Release_A(int in_index)
    {
        if (!uiObj_colMask.Active) CB_continue();
    }

    void cmd_setContent(List<ProtoData_Item>? in_itemList)
    {
        if (in_itemList is null) return;
        _itemList = in_itemList!;
        uiLabel_continue.Object.Active = uiTrigger_item.Object.Active = uiObj_btnConfirm.Active =
            uiObj_spriteConfirm.Active = false;
        BeginTask(playGachaAnim());
    }

    protected override void showBeginProcess()
    {
        base.showBeginProcess();
        _animRoot = BindUIScene.Length == 0
            ? null
            : Scenes.Find(BindUIScene)?.Roots.FirstOrDefault(static root => root.Object.Name == "Scene")?.Object;
        int rare = _itemList.Count == 2 ? Legendary : _itemList.Select(RareOf).DefaultIfEmpty(1).Max();
        foreach ((int i, Transform child) in (_animRoot?.Transform.Children ?? []).Index()) child.Object.Active = i + 1 == rare;
        uiObj_colMask.Active = true;
        SceneSingleton<BankAudioMgr>.Get()
            ?.PlaySFX(BankAudioMgr.Bus.SFX_UI, "choujiang/Play_choujiang", id => _currentBgm = id);
        _isInit = true;
    }

    /// <summary>Nobody leaves before he has seen what he got: going back first leads on to it.</summary>
    internal override bool TakesBackKey()
    {
        if (!uiObj_colMask.Active || _itemList.Count == 0) return false;
        CB_skip();
        CB_skipTenGacha();
        return true;
    }

    public override void BackExtCallBack()
    {
        _effect.OrNull()?.Term();
        StopMusic();
    }

    public override void Term()
    {
        base.Term();
        GameTimer.Clear(GameTimer.TIMER_GACHA, true);
    }

    void StopMusic() { if (_currentBgm != 0) SceneSingleton<BankAudioMgr>.Get()?.StopSFX(_currentBgm); }

    protected override void Update()
    {
        base.Update();
        uiLabel_continue.Alpha = Math.Max(0.1f, Math.Abs(_animFrame - Clock.Frame % (2 * _animFrame)) / (float)_animFrame);
    }

    IEnumerator playGachaAnim()
    {
        while (BindUIScene.Length > 0 && !_isInit) yield return null;
        while (PlayingScene is not null) yield return Wait.Seconds(LookInterval);
        StopMusic();
        uiObj_btnSkipAnim.Active = false;
        if (_itemList is [{ } only]) yield return ShowOne(only);
        else if (_itemList is [var first, var second]) yield return ShowTurned(first, second);
        else if (UI_Gacha.Open is { } gacha) yield return ShowTen(gacha.NowCollection);
        else
        {
            ShowGrid();
            uiObj_colMask.Active = false;
            yield break;
        }
        uiObj_btnSkipTen.Active = false;
        yield return Wait.Seconds(EndDelay);
        uiObj_colMask.Active = false;
        uiLabel_continue.Object.Active = true;
    }

    IEnumerator ShowOne(ProtoData_Item item)
    {
        bool isBuddy = TypeOf(item) == EnumItemType.BuddyItem;
        if (isBuddy) showPageBuddyModel(item);
        else if (IsCore(item)) showPageCoreModel(item);
        else
        {
            SetTitle("UI_Gacha__newItem");
            ShowCommonPage(item);
        }
        Celebrate(item, RareOf(item) > Plain ? RareSound : CommonSound);
        if (isBuddy || IsCore(item)) yield return ConfirmThenShow(item, isBuddy);
        AllowTooltip(item);
    }

    /// <summary>A buddy that was owned already, and what has come in its place.</summary>
    IEnumerator ShowTurned(ProtoData_Item? first, ProtoData_Item? second)
    {
        if (first is not null && second is not null)
        {
            ProtoData_Item buddy = TypeOf(first) == EnumItemType.BuddyItem ? first : second;
            showPageBuddyModel(buddy);
            SetTitle("UI_Gacha__metAgain");
            Celebrate(buddy, RareSound);
            yield return ConfirmThenShow(second, true);
            SetTitle("UI_Gacha__newItem");
        }
        AllowTooltip(second);
    }

    IEnumerator ConfirmThenShow(ProtoData_Item item, bool wasBuddy)
    {
        yield return OfferConfirm(CoreDelay);
        while (!_isComfirm) yield return Wait.Seconds(LookInterval);
        if (wasBuddy) CompositeValueNotify.UpdateValue();
        uiObj_pedestal.Active = uiObj_core.Active = false;
        ShowCommonPage(item);
    }

    IEnumerator OfferConfirm(float seconds)
    {
        _isComfirm = false;
        uiObj_btnConfirm.Active = true;
        GLMisc.SetButtonEnable(uiObj_btnConfirm, false, false);
        yield return Wait.Seconds(seconds);
        GLMisc.SetButtonEnable(uiObj_btnConfirm, true, false);
    }

    void AllowTooltip(ProtoData_Item? item)
    {
        uiTrigger_item.Object.Active = true;
        uiTrigger_item.Init(item?.Csv?.ID ?? 0, 0);
    }

    void ShowGrid()
    {
        _gachaNumber = 10;
        uiObj_pageOne.Active = false;
        uiObj_pageTen.Active = true;
        _listComponent.ReleaseAll();
    }

    IEnumerator ShowTen(HashSet<int> owned)
    {
        ShowGrid();
        List<ProtoData_Item> shown = SortOut(_itemList, owned, _dictBuddyItem);
        for (int i = 0; i < uiArrObj_cover.Length; i++) uiArrObj_cover[i].Active = i < shown.Count;
        for (int i = 0; i < shown.Count; i++)
        {
            if (i > 0) yield return Wait.Seconds(_perItemInterval);
            if (_isShowModel && RareOf(shown[i]) > Plain) yield return Interrupt(shown[i]);
            PopIn(shown[i], i);
        }
    }

    /// <summary>
    /// The entries that get a place in the grid. A buddy that is owned gets none: the next entry is what it has become.
    /// </summary>
    public static List<ProtoData_Item> SortOut(List<ProtoData_Item?> items, HashSet<int> owned,
        Dictionary<long, ProtoData_Item> turned)
    {
        List<ProtoData_Item> shown = [];
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i] is not { } item) continue;
            int buddy = TypeOf(item) == EnumItemType.BuddyItem ? BuddyOf(item) : 0;
            bool isLast = i == items.Count - 1, isNew = buddy == 0 || owned.Add(buddy);
            if (buddy != AlwaysOwned && (isNew || isLast)) shown.Add(item);
            else if (!isLast && items[i + 1] is { } next) turned.TryAdd(next.itemId, item);
        }
        return shown;
    }

    /// <summary>The last digits of its item's id name a buddy; where they don't, the item's effect does.</summary>
    static int BuddyOf(ProtoData_Item item) => Tables.GetData<GameData_Buddy>(item.cItemId % BuddyItemIds)?.ID
        ?? Tables.GetData<GameData_ItemEffect>(item.cItemId)?.value ?? item.cItemId % BuddyItemIds;

    IEnumerator Interrupt(ProtoData_Item item)
    {
        ProtoData_Item? buddy;
        if (TypeOf(item) == EnumItemType.BuddyItem) buddy = item;
        else if (TypeOf(item) == EnumItemType.ShardBuddy && item.itemNum >= ShardsOfBuddy)
            buddy = _dictBuddyItem.GetValueOrDefault(item.itemId);
        else buddy = null;
        if (buddy is not null) showPageBuddyModel(buddy);
        else if (IsCore(item)) showPageCoreModel(item);
        else yield break;
        if (buddy is not null && buddy != item) SetTitle("UI_Gacha__metAgain");
        uiObj_spriteConfirm.Active = true;
        showEffect(false);
        Celebrate(buddy ?? item, GrandSound);
        yield return OfferConfirm(buddy is null ? CoreDelay : BuddyDelay);
        if (buddy is not null) CompositeValueNotify.UpdateValue();
        while (!_isComfirm) yield return null;
    }

    // Each is made when its turn has come: ten at once would be a long frame.
    void PopIn(ProtoData_Item item, int place)
    {
        if (_listComponent.AddPooled(Name_UIComponent.UIComponent_item, uiTrans_addTo) is not { } cell) return;
        cell.Object.Name += $"({item.itemId})";
        cell.Init(item);
        cell.BottomTextWhite();
        GLMisc.SetLocalXY(cell.Transform, FirstCell.X + place % _NUMBER_PER_LINE * CellStep.X,
            FirstCell.Y + place / _NUMBER_PER_LINE * CellStep.Y);
        if (place < uiArrObj_cover.Length)
        {
            uiArrObj_cover[place].Active = false;
            uiArrLabel_cellName[place].Text = item.Csv?.name ?? "";
        }
        int rare = RareOf(item);
        string effect = rare == Legendary ? "eff_UI_daoju_yellow01" : rare > Plain ? "eff_UI_daoju_purple01" : "eff_UI_daoju";
        if (GLMisc.PlayUIEffect(effect, cell.Transform, false) is { } playing) _effectList.Add(playing);
        UISound.Play(rare > Plain ? RareSound : CommonSound);
        BeginTask(playItemScaleAnim(cell.Transform));
    }

    static IEnumerator playItemScaleAnim(Transform cell)
    {
        const float Aim = 1.1f, Share = 0.4f;
        cell.LocalScale = new Vector3(1, 0, 1);
        for (float y = 0; y < 1;)
        {
            yield return null;
            cell.LocalScale = new Vector3(1, y += (Aim - y) * Share, 1);
        }
    }

    void showEffect(bool shows)
    {
        foreach (CommonEffect effect in _effectList)
            if (effect != null) Misc.SetLayer(effect.Object, shows ? Layers.Find(UIMgr.NAME_UI_LAYER_MIDDLE) : Layers.Hidden);
    }

    public void CB_confirm()
    {
        _isComfirm = true;
        uiObj_btnConfirm.Active = uiObj_spriteConfirm.Active = false;
        if (_gachaNumber != 1)
        {
            uiObj_pageOne.Active = false;
            GLMisc.ClearUiEffect(uiTrans_effect);
        }
        showEffect(true);
    }

    public void CB_skipTenGacha()
    {
        uiObj_btnSkipTen.Active = false;
        CB_confirm();
        _isShowModel = false;
        _perItemInterval = HurriedInterval;
    }

    public void CB_skip()
    {
        if (_animRoot == null) return;
        PlayingScene?.Object.GetComponent<CommonEffect>()?.Destroy();
        _animRoot!.Active = uiObj_btnSkipAnim.Active = false;
    }

    public void CB_continue()
    {
        UISound.Play("ui/Play_ui_mainmenu_click_se_21");
        closeMe();
        UIMgr.LetHandsRest();  // who goes on quickly draws nothing more
    }
}
