namespace Kazro.Client.Ui;

/// <summary>A lot on the market, or a free place of the player's shelf.</summary>
public sealed class UIComponent_tradeSell : UIComponentBase
{
    const float TimeInterval = 0.3f;

    public UIComponent_item uiComponent_item;
    public SceneObject uiObj_itemNode, uiObj_addNode;
    /// <summary>Says that the number is a level.</summary>
    public SceneObject uiObj_levelMark;
    public Label uiLabel_name, uiLabel_numOrLevel, uiLabel_singlePrice, uiLabel_totalPrice, uiLabel_leftTime;

    ProtoData_Trade__soldList? _sell;
    /// <summary>Unix milliseconds; 0 once the offer has run out.</summary>
    long _expireTimeStamp;
    double _lastUpdateTime;
    bool _mySold;

    public override void Reset()
    {
        _sell = null;
        _expireTimeStamp = 0;
        _lastUpdateTime = 0;
        _mySold = false;
    }

    public void Init(ProtoData_Trade__soldList? in_sell, int in_index, bool in_mySold)
    {
        Reset();
        _mySold = in_mySold;
        uiObj_itemNode.Active = in_sell is not null;
        uiObj_addNode.Active = in_sell is null;
        if (in_sell is not { cItemId: not 0 }) return;
        _sell = in_sell;
        if (Belongings.Row(in_sell.cItemId) is not { } item) return;
        uiLabel_name.Text = item.name;
        uiComponent_item.Init(item.ID);
        uiComponent_item.uiObj_bottom.Active = uiComponent_item.uiCollider_bg.IsOn = false;
        uiObj_levelMark.Active = UIComponent_item.IsEquipType(item.itemType);
        uiLabel_numOrLevel.Text = $"{(uiObj_levelMark.Active ? in_sell.level : in_sell.itemNum)}";
        uiLabel_singlePrice.Text = $"{in_sell.price}";
        uiLabel_totalPrice.Text = $"{(long)in_sell.price * in_sell.itemNum}";
        _expireTimeStamp = in_sell.lesstime;
        updateTimeLeft();
    }

    protected override void Update() { if (Clock.RealTime - _lastUpdateTime >= TimeInterval) updateTimeLeft(); }

    // By the server's clock: on a device that is a day ahead nothing could be bought.
    void updateTimeLeft()
    {
        _lastUpdateTime = Clock.RealTime;
        if (_expireTimeStamp == 0) return;
        long seconds = (_expireTimeStamp - Misc.GetServerTime_tsMs()) / 1000;
        if (seconds < 0) _expireTimeStamp = seconds = 0;
        uiLabel_leftTime.Text = GLMisc.FormTimeString((int)seconds);
    }

    public void CB_click()
    {
        if (_sell is null) UI_Trade.Open?.Callback_choose();
        else if (_expireTimeStamp == 0) UI_FloatText.Tell(Name_FloatText.TradeItemTimeOut);
        else if (!_mySold) UI_Trade.Open?.CallBack_showBuyUI(_sell);
    }
}
