namespace Kazro.Client.Ui;

/// <summary>A stack that can be sold; while the market's lock tool is on, a press locks it.</summary>
public sealed class UIComponent_tradeMyChooseSell : UIComponentBase
{
    public UIComponent_item uiScript_item;
    public Label uiLabel_name;
    public SceneObject uiObj_lock;

    ProtoData_Item? _item;
    bool _isLock;

    public override void Reset()
    {
        uiScript_item.Reset();
        _item = null;
    }

    public void Init(ProtoData_Item? in_item)
    {
        if (in_item is null) return;
        _item = in_item;
        Callback_setLock(in_item.locked == 1);
        uiScript_item.Init(in_item);
        uiScript_item.uiCollider_bg.IsOn = false;
        uiScript_item.uiObj_bottom.Active = in_item.Csv is not null;
        uiLabel_name.Text = in_item.Csv?.name ?? "";
    }

    public void Callback_setLock(bool in_islock) => uiObj_lock.Active = _isLock = in_islock;

    public void CB_click()
    {
        if (_item?.Csv is null || UI_Trade.Open is not { } market) return;
        if (market.ShowPickMode == UI_Trade.EnumShowMode.Lock) proto_lockItem(_item.itemId, !_isLock);
        else if (!_isLock) market.CallBack_clickChooseSell(_item);
    }

    // The answer goes to the grid: by then this cell may show something else.
    static void proto_lockItem(long itemId, bool locks)
    {
        if (locks) UIComponent_packageItem.Proto_Package__lock(itemId, Show);
        else UIComponent_packageItem.Proto_Package__unlock(itemId, Show);

        void Show() => UI_Trade.Open?.uiCtrl_chooseList.SetLock(itemId, locks);
    }
}
