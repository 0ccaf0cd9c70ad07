namespace Kazro.Client.Ui;

/// <summary>Offers to exchange one item for another.</summary>
public sealed partial class UI_Tooltip_exchange : UIBase
{
    const string _STATE_COMMON = "Common", _STATE_STAMINA = "Stamina", _STATE_EQUIP = "Equip";
    const int Unusable = -1;
    const float StaminaInterval = 0.5f;

    public UIStateController uiScript_state;
    public UIComponent_item uiScript_srcItem, uiScript_dstItem;
    public Label uiLabel_srcName, uiLabel_dstName, uiLabel_srcNum, uiLabel_dstNum, uiLabel_ownNum, uiLabel_desc, uiLabel_stamina;
    /// <summary>Shows the cost; what is typed into it is the number of exchanges.</summary>
    public InputField uiInput_count;

    GameData_ItemExchange? _exchangeData;
    /// <summary>Made in this period, and chosen now.</summary>
    int _exchangedCount, _plusExchangeCount = 1;
    int _ownNum, _costSrcItemNum, _exchangeItemNum;
    float _lastUpdateStaminaTime;
    bool _isExchangeStamina, _isWaiting;

    /// <summary>Opens the offer for an item; false when it can't be had by exchange.</summary>
    public static bool OpenExchangeTip(int destCItemId)
    {
        if (findExchangeData(row => row.itemId == destCItemId) is null) return false;
        ServerRequest.Send<Proto_ItemExchange__exchangedCount>(Proto_ItemExchange__exchangedCount.GetUrl(), body =>
        {
            UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_exchange);
            UIMgr.CmdUI<UICmd_UI_Tooltip_exchange__setContentFromDst>.Send(destCItemId, body.DATA?.count ?? 0);
        }, destCItemId);
        return true;
    }

    static GameData_ItemExchange? findExchangeData(Predicate<GameData_ItemExchange> fits)
    {
        Singleton<DataHub>.Get().GetDataList(out List<GameData_ItemExchange> rows);
        return rows.Find(fits);
    }

    protected override void setupDelegateCmd()
    {
        registerDelegateFunc(
            (UICmd_UI_Tooltip_exchange__setContentFromDst)((item, count) => SetData(row => row.itemId == item, count)));
        registerDelegateFunc((UICmd_UI_Tooltip_exchange__setContentFromDstSrc)((item, source, count) =>
            SetData(row => row.itemId == item && row.useItemId == source, count)));
    }

    public override void Init()
    {
        base.Init();
        Reset();
    }

    public void Reset()
    {
        _exchangeData = null;
        _plusExchangeCount = 1;
        _isExchangeStamina = false;
        _lastUpdateStaminaTime = _exchangedCount = _ownNum = _costSrcItemNum = _exchangeItemNum = 0;
    }

    void SetData(Predicate<GameData_ItemExchange> fits, int exchangedCount)
    {
        UIMgr.CmdUI<UICmd_CloseUI>.Send(Name_UI.UI_Tooltip_item);
        if (findExchangeData(fits) is not { useItemId: not Unusable } row)
        {
            UI_FloatText.Tell(Name_FloatText.CommonUse, "No ItemExchange data!");
            closeMe();
            return;
        }
        if (row != _exchangeData) Reset();
        _exchangeData = row;
        _exchangedCount = exchangedCount;
        ShowItem(uiScript_srcItem, uiLabel_srcName, row.useItemId);
        ShowItem(uiScript_dstItem, uiLabel_dstName, row.itemId);
        BackRefreshUI();
        refreshCount();
        if (Belongings.Row(row.itemId) is not { } item) return;
        _isExchangeStamina = item.itemType == (int)EnumItemType.Stamina;
        if (_isExchangeStamina) uiScript_state.SetState(_STATE_STAMINA);
        else uiScript_state.SetState(UIComponent_item.IsEquipType(item.itemType) ? _STATE_EQUIP : _STATE_COMMON);
    }

    static void ShowItem(UIComponent_item cell, Label name, int itemId)
    {
        cell.Init(itemId);
        cell.BottomTextWhite();
        cell.uiObj_bottom.Active = false;  // the count stands beside it, and changes
        name.Text = cell.Data?.name ?? "";
    }

    public override void BackRefreshUI()
    {
        if (_exchangeData is not { } row) return;
        _ownNum = GLMisc.GetMyItemNumber(row.useItemId);
        uiLabel_ownNum.Text = Belongings.HeldText(row.useItemId);
    }

    void refreshCount()
    {
        GameData_ItemExchange row = _exchangeData!;
        _costSrcItemNum = GetTotalCost(row, _exchangedCount, _plusExchangeCount);
        _exchangeItemNum = Bounded((long)_plusExchangeCount * row.itemNum);
        if (Belongings.Row(row.useItemId) is not { } source || Belongings.Row(row.itemId) is not { } wanted) return;
        uiLabel_srcNum.Text = $"{_costSrcItemNum}";
        uiLabel_dstNum.Text = $"{_exchangeItemNum}";
        if (!_isExchangeStamina) uiInput_count.SetQuietly($"{_costSrcItemNum}");
        int limit = GetExchangeLimit(row);
        uiLabel_desc.Text = limit < 1
            ? ""
            : GLMisc.Format(Localization.Get("UI_Tooltip_exchange_timesTitle"), $"{source.name} {_costSrcItemNum}",
                $"{wanted.name} {_exchangeItemNum} ", $"{Math.Max(0, limit - _exchangedCount)}/{limit}");
    }

    int getMaxTimes() => _exchangeData is { } row ? Affordable(row, _exchangedCount, _ownNum, TimesLeft(row)).Times : 0;

    int TimesLeft(GameData_ItemExchange row) =>
        GetExchangeLimit(row) is >= 0 and var limit ? Math.Max(0, limit - _exchangedCount) : SOME_BIG_INT - 1;

    void SetCount(int count)
    {
        if (_exchangeData is null || count < 1 || count == _plusExchangeCount) return;
        _plusExchangeCount = count;
        refreshCount();
    }

    public void CB_plusCount() => SetCount(Bounded(_plusExchangeCount + 1L));
    public void CB_minusCount() => SetCount(Math.Max(1, _plusExchangeCount - 1));
    public void CB_maxCount() => SetCount(getMaxTimes());
    public void CB_minCount() => SetCount(1);
    public void CB_close() => closeMe();

    /// <summary>The prices follow what is typed: nobody pays what he hasn't seen.</summary>
    public void CB_inputTyped()
    {
        if (_exchangeData is null) return;
        string typed = uiInput_count.Value;
        // Who can pay for none is shown one: pressing "exchange" then tells him what he lacks.
        _plusExchangeCount = Math.Clamp(GLMisc.ToInt(typed), 0, Math.Max(1, getMaxTimes()));
        refreshCount();
        uiInput_count.SetQuietly(typed.Length > 0 ? $"{_plusExchangeCount}" : "");
    }

    public void CallBack_inputConfirm() { if (_exchangeData is not null) refreshCount(); }

    bool IsReachLimit(GameData_ItemExchange row)
    {
        if (GetExchangeLimit(row) < 0 || Math.Max(1, _plusExchangeCount) <= TimesLeft(row)) return false;
        UI_FloatText.Tell(Name_FloatText.ItemExchangeLimit, Localization.Get($"UI_Tooltip_exchange_cycleType{row.type}"));
        return true;
    }

    public void CB_exchange()
    {
        if (_isWaiting || !IsVisible || _exchangeData is not { } row || IsReachLimit(row) || _plusExchangeCount < 1) return;
        if (Belongings.Lacks(row.useItemId, _costSrcItemNum)) return;
        _isWaiting = true;
        Singleton<GameOnlineManager>.Get()
            .ApiRequest<Proto_ItemExchange__exchange>(Proto_ItemExchange__exchange.GetUrl(), (body, answer) =>
            {
                _isWaiting = false;
                if (!Belongings.Accepted(body, answer)) return;
                Belongings.PayThenGet(body.USE_ITEMLIST, body.GET_ITEMLIST);
                Belongings.ShowReceived(body.GET_ITEMLIST);
                if (this.IsAlive() && IsVisible) closeMe();
            }, row.itemId, _exchangeItemNum, row.useItemId, _costSrcItemNum);
    }

    protected override void Update()
    {
        base.Update();
        if (!_isExchangeStamina || Now - _lastUpdateStaminaTime < StaminaInterval) return;
        _lastUpdateStaminaTime = Now;
        uiLabel_stamina.Text = StaminaText(Singleton<PlayerManager>.Get().Master);
    }

    static string StaminaText(MasterPlayer master)
    {
        if (master.MaxStaminia <= 0) return "";
        if (master.Stamina == master.MaxStaminia) return Localization.Get("Code_UI_City__staminiaFull");
        long left = master.StaminiaAddTime - Singleton<GameOnlineManager>.Get().ApiServerTimeSec;
        return left <= 0
            ? ""
            : GLMisc.Format(Localization.Get("Code_UI_City__staminiaRaise"), master.Stamina, master.MaxStaminia,
                Math.Min(GlobalConfig.Get(GlobalConfigKey.GLOBAL_CONFIG_STAMINA_RESTORE_TIME), left));
    }
}
