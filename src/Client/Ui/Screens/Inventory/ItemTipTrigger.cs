namespace Kazro.Client.Ui;

/// <summary>Shows what an item is when its object is pressed: for prices and costs.</summary>
public sealed class ItemTipTrigger : Component, ITapHandler, IDragHandler
{
    const float DragDistance = 5;

    public int ItemCsvId = -1;

    float _pressTime, _tooltipDelayTime;

    /// <param name="in_tooltipDelayTime">0 shows it on release, more while the finger is still down.</param>
    public void Init(int in_itemCsvId, float in_tooltipDelayTime)
    {
        ItemCsvId = in_itemCsvId;
        _tooltipDelayTime = in_tooltipDelayTime;
    }

    public void Reset() => ItemCsvId = -1;

    public void OnPress(bool pressed)
    {
        bool opens = !pressed && _tooltipDelayTime == 0 && _pressTime != 0;
        _pressTime = pressed ? (float)Clock.RealTime : 0;
        if (opens) ShowTip();
    }

    public void OnDrag(Vector2 delta)
    {
        if (MathF.Abs(delta.X) > DragDistance || MathF.Abs(delta.Y) > DragDistance) _pressTime = 0;
    }

    protected override void Update()
    {
        if (_tooltipDelayTime <= 0 || _pressTime == 0 || (float)Clock.RealTime - _pressTime < _tooltipDelayTime) return;
        _pressTime = 0;
        ShowTip();
    }

    public void ShowTip() { if (ItemCsvId > 0) Show(new ProtoData_Item(ItemCsvId, 1, 1, 1, 0, 0, 0, 0, 0)); }

    internal static void Show(ProtoData_Item item)
    {
        UIMgr.CmdUI<UICmd_OpenUI>.Send(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(item);
    }
}
