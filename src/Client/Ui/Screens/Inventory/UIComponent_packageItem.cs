namespace Kazro.Client.Ui;

/// <summary>A slot of the bag.</summary>
public sealed class UIComponent_packageItem : UIComponentBase
{
    public UIComponent_item uiScript_item;
    public Label uiLabel_name;
    /// <summary>Covers what the bag's mode can't act on.</summary>
    public SceneObject uiObj_blackMask;
    public SceneObject uiObj_lockIcon;

    static UI_Package? Bag => UIMgr.GetUI<UI_Package>(Name_UI.UI_Package);

    public override void Reset()
    {
        uiScript_item.Reset();
        ClearMarks();
    }

    void ClearMarks()
    {
        uiObj_blackMask.Active = uiObj_lockIcon.Active = false;
        uiScript_item.uiObj_bottom.Active = uiScript_item.Data is not null;
        uiLabel_name.Text = uiScript_item.Data?.name ?? "";
    }

    public void Init(ProtoData_Item? in_item)
    {
        if (in_item is null) return;
        uiScript_item.Init(in_item);
        ClearMarks();
    }

    public void SetMode(EnumPackageMode in_mode)
    {
        // What is owned can be used: a gift's tooltip has the button for it, the list of what it holds has none.
        if (in_mode == EnumPackageMode.Show) uiScript_item.SetLongPressCallBack(callBack_show);
        else uiScript_item.SetLongPressCallBack(in_mode == EnumPackageMode.Lock ? callBack_lock : callBack_chooseDecompose);
        if (uiScript_item is not { Data: { } row, Item: { } item }) return;
        if (in_mode == EnumPackageMode.Show) uiScript_item.SetChoosed(false);
        uiObj_lockIcon.Active = item.locked == 1;
        // The market locks anything: what is locked must always open here.
        bool hasLock = row.isLock != 0 || item.locked == 1;
        uiObj_blackMask.Active = in_mode == EnumPackageMode.Decompose
            ? !IsItemCanDecompose(item)
            : in_mode == EnumPackageMode.Lock && !hasLock;
    }

    public static bool IsItemCanDecompose(ProtoData_Item? in_item) =>
        Singleton<PlayerManager>.Valid() && in_item is { locked: 0, Csv: { decomposeGet: not ("" or "0") } row }
        && !(UIComponent_item.IsEquipType(row.itemType)
            && GLMisc.IsEquipWeared(Singleton<PlayerManager>.Get().Master, in_item.itemId));

    static void callBack_show(UIComponent_item in_this)
    {
        if (in_this.Item is { cItemId: > 0 } item) ItemTipTrigger.Show(item);
    }

    void callBack_lock(UIComponent_item in_this)
    {
        if (uiObj_blackMask.Active || in_this is not { Data: not null, Item: { itemId: var id } item }) return;
        if (item.locked == 1) Proto_Package__unlock(id, () => Bag?.uiScript_itemListCtrl.SetLock(id, 0));
        else Proto_Package__lock(id, () => Bag?.uiScript_itemListCtrl.SetLock(id, 1));
    }

    void callBack_chooseDecompose(UIComponent_item in_this)
    {
        if (!uiObj_blackMask.Active && in_this is { Data: not null, Item.locked: 0 })
            Bag?.uiScript_decompose.CallBack_leftComponentClicked(in_this);
    }

    public static void Proto_Package__lock(long in_itemId, Action? in_action) =>
        SendLock<Proto_Package__lock>(Net.Proto_Package__lock.GetUrl(in_itemId), in_itemId, true, in_action);

    public static void Proto_Package__unlock(long in_itemId, Action? in_action) =>
        SendLock<Proto_Package__unlock>(Net.Proto_Package__unlock.GetUrl(in_itemId), in_itemId, false, in_action);

    static void SendLock<T>(string url, long itemId, bool locks, Action? done)
        where T : Proto_Base, new() => ServerRequest.Send<T>(url, _ =>
    {
        Belongings.Package.UpdateItem_lock(itemId, locks);
        done?.Invoke();
    });
}
