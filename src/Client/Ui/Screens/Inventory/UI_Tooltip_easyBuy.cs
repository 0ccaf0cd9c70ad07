namespace Kazro.Client.Ui;

/// <summary>Makes up for a missing item by an exchange, or by two: the second brings what the first one costs.</summary>
public sealed class UI_Tooltip_easyBuy : UIBase
{
    const string _MY_TOKEN = "UI_Tooltip_easyBuy";

    public Label uiLabel_leftTimes, uiLabel_desc;
    /// <summary>For paying with one item, and with two.</summary>
    public SceneObject uiObj_oneSrc, uiObj_twoSrc;
    public UIComponent_item uiScript_oneSrc, uiScript_oneDst, uiScript_twoSrc1, uiScript_twoSrc2, uiScript_twoDst;

    GameData_ItemExchange? _exData1, _exData2;
    /// <summary>Of each row: exchanges to make, and those made in this period.</summary>
    int _exUseTime1, _exChangedCount1, _exUseTime2, _exChangedCount2;
    bool _isWaiting;
    string _batch = "";

    static GameOnlineManager Online => Singleton<GameOnlineManager>.Get();

    protected override void setupDelegateCmd() => registerDelegateFunc((UICmd_UI_Tooltip_easyBuy__setContent)cmd_setContent);

    public override void Init()
    {
        base.Init();
        uiObj_oneSrc.Active = uiObj_twoSrc.Active = false;
    }

    public override void Term()
    {
        base.Term();
        UIMgr.GetUI<UI_Tooltip_exchange>(Name_UI.UI_Tooltip_exchange)?.BackRefreshUI();
    }

    void cmd_setContent(
        GameData_ItemExchange in_exData1, int in_exUseTimes1, int in_exChanged1, GameData_ItemExchange? in_exData2,
        int in_exUseTimes2, int in_exChanged2)
    {
        _exData1 = in_exData1;
        _exUseTime1 = in_exUseTimes1;
        _exChangedCount1 = in_exChanged1;
        _exData2 = in_exData2;
        _exUseTime2 = in_exUseTimes2;
        _exChangedCount2 = in_exChanged2;
        UIMgr.LetHandsRest();  // it comes when the server has answered, in place of what was wanted
        if (_exUseTime2 < 1) ShowOneStep();
        else if (_exData1 is not null && _exData2 is not null && _exUseTime1 >= 0) ShowTwoSteps(_exData1, _exData2);
    }

    /// <summary>
    /// The most exchanges that a stock pays for; <paramref name="used"/> is their cost, or the whole stock when it pays for none.
    /// </summary>
    public static int getMaxChangeCount(GameData_ItemExchange row, int exchanged, int have, out int used)
    {
        (int times, int cost) = UI_Tooltip_exchange.Affordable(row, exchanged, have, UI_Tooltip_exchange.SOME_BIG_INT);
        used = times > 0 ? cost : have;
        return times;
    }

    int TimesAfterSecond(GameData_ItemExchange first, GameData_ItemExchange second, out int used) =>
        getMaxChangeCount(first, _exChangedCount1,
            GLMisc.GetMyItemNumber(first.useItemId) + second.itemNum * _exUseTime2, out used);

    void ShowOneStep()
    {
        uiObj_oneSrc.Active = true;
        if (_exData1 is not { } row || _exUseTime1 < 1) return;
        if (Belongings.Row(row.useItemId) is not { } source || Belongings.Row(row.itemId) is not { } wanted) return;
        int cost = UI_Tooltip_exchange.GetTotalCost(row, _exChangedCount1, _exUseTime1), got = row.itemNum * _exUseTime1;
        ShowLeftTimes(row);
        Describe($"{source.name} {cost}", $"{wanted.name} {got} ");
        Fill(uiScript_oneSrc, source, cost);
        Fill(uiScript_oneDst, wanted, got);
    }

    void ShowTwoSteps(GameData_ItemExchange first, GameData_ItemExchange second)
    {
        int cost = UI_Tooltip_exchange.GetTotalCost(second, _exChangedCount2, _exUseTime2);
        int got = TimesAfterSecond(first, second, out int used) * first.itemNum, fromStock = used - second.itemNum * _exUseTime2;
        ShowLeftTimes(first);
        uiObj_oneSrc.Active = fromStock < 1;
        uiObj_twoSrc.Active = fromStock >= 1;
        if (Belongings.Row(second.useItemId) is not { } source || Belongings.Row(first.itemId) is not { } wanted) return;
        if (fromStock < 1)
        {
            Describe($"{source.name} {cost}", $"{wanted.name} {got}");
            Fill(uiScript_oneSrc, source, cost);
            Fill(uiScript_oneDst, wanted, got);
        }
        else if (Belongings.Row(first.useItemId) is { } between)
        {
            Describe($"{between.name} {fromStock}  {source.name} {cost} ", $"{wanted.name} {got}");
            Fill(uiScript_twoSrc1, between, fromStock);
            Fill(uiScript_twoSrc2, source, cost);
            Fill(uiScript_twoDst, wanted, got);
        }
    }

    void ShowLeftTimes(GameData_ItemExchange row) =>
        uiLabel_leftTimes.Text = UI_Tooltip_exchange.GetExchangeLimit(row) is >= 1 and int limit
            ? GLMisc.Format(Localization.Get("UI_Tooltip_exchange_timesTitle3"), Math.Max(0, limit - _exChangedCount1))
            : "";

    void Describe(string paid, string got) =>
        uiLabel_desc.Text = GLMisc.Format(Localization.Get("UI_Tooltip_exchange_timesTitle2"), paid, got);

    static void Fill(UIComponent_item cell, GameData_Item item, int count)
    {
        cell.Init(Belongings.Record(item.ID, count));
        cell.BottomTextWhite();
        cell.ShowNum();
    }

    public void CB_close() => closeMe();

    public void CB_exchange()
    {
        if (_isWaiting || !Online.IsBatchHttpRequestSubmitted(_batch) || _exData1 is not { } first) return;
        if (_exUseTime2 < 1)
        {
            _isWaiting = _exUseTime1 > 0;
            proto_ItemExchange__exchange("", first, _exChangedCount1, _exUseTime1, true);
            return;
        }
        if (_exData2 is not { } second || _exUseTime1 < 0) return;
        _batch = Online.CreateBatchHttpRequest(_MY_TOKEN);
        proto_ItemExchange__exchange(_batch, second, _exChangedCount2, _exUseTime2, false);
        proto_ItemExchange__exchange(_batch, first, _exChangedCount1, TimesAfterSecond(first, second, out _), true);
        Online.SubmitBatchHttpRequest(_batch);
    }

    void proto_ItemExchange__exchange(string batch, GameData_ItemExchange row, int done, int times, bool showsResult)
    {
        if (times <= 0) return;
        Online.ApiRequest<Proto_ItemExchange__exchange>(batch, Proto_ItemExchange__exchange.GetUrl(), (body, answer) =>
        {
            _isWaiting = false;
            if (Belongings.Accepted(body, answer)) processExchangeResult(body, showsResult);
            else if (batch.Length > 0) ApiServerErrorHandler.HandleResultError(body);  // of a batch, only this screen knows
        }, row.itemId, times * row.itemNum, row.useItemId, UI_Tooltip_exchange.GetTotalCost(row, done, times));
    }

    void processExchangeResult(Proto_ItemExchange__exchange body, bool showsResult)
    {
        Belongings.PayThenGet(body.USE_ITEMLIST, body.GET_ITEMLIST);
        if (!showsResult) return;
        Belongings.ShowReceived(body.GET_ITEMLIST);
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_Tooltip_easyBuy)) closeMe();
    }
}
