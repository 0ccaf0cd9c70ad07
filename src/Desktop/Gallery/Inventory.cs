using System.Collections;
using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>The bag, and the tooltips for using, exchanging and what is missing.</summary>
static class InventorySamples
{
    static UI_Package Bag => UIMgr.GetUI<UI_Package>(Name_UI.UI_Package)!;
    static DataHub Tables => Singleton<DataHub>.Get();

    public static void UI_Package() => Open(Name_UI.UI_Package);

    public static void UI_Package__sort()
    {
        UI_Package();
        Bag.CB_switch3();
        Bag.CB_openSort();
    }

    public static void UI_Package__lock()
    {
        UI_Package();
        Bag.CB_switch3();
        Bag.CB_switchLock();
    }

    public static IEnumerator UI_Package__breakDown()
    {
        UI_Package();
        Bag.CB_switch2();
        Bag.CB_switchDecompose();
        yield return Settle();
        Bag.GetComponentBelow<UIComponent_packageItem>()!.uiScript_item.DoClick();
    }

    public static void UI_Package__share()
    {
        UI_Package();
        UIMgr.CmdUI<UICmd_UI_Package__shareItem>.Send();
    }

    public static void UI_Tooltip_exchange() => Client.Ui.UI_Tooltip_exchange.OpenExchangeTip(GlobalConfig.ITEM_CSV_ID_GOLD);
    public static void UI_Tooltip_exchange__stamina() =>
        Client.Ui.UI_Tooltip_exchange.OpenExchangeTip(GlobalConfig.ITEM_CSV_ID_STAMINIA);
    public static void UI_Tooltip_exchange__core() => Client.Ui.UI_Tooltip_exchange.OpenExchangeTip(2113);
    public static void UI_Tooltip_easyBuy() => Miss(601, 3);
    public static void UI_Tooltip_easyBuy__twoSteps() => Miss(602, 80);
    public static void UI_Tooltip_noItem() => Miss(110, 3);

    public static void UI_Tooltip_use()
    {
        Open(Name_UI.UI_Tooltip_use);
        UIMgr.CmdUI<UICmd_UI_Tooltip_use__setContent>.Send(
            Singleton<PlayerManager>.Get().Master.PackageSubSystem.GetItemOfCsvId(403));
    }

    public static void UI_Tooltip_talent()
    {
        Buddy buddy = Singleton<PlayerManager>.Get().Master.BuddySubSystem.Main!;
        Tables.GetDataList(out List<GameData_Talent> talents);
        Open(Name_UI.UI_Tooltip_talent);
        UIMgr.CmdUI<UICmd_UI_Tooltip_talent__setContent>.Send(talents.First(talent => talent.buddyId == buddy.ID).ID, buddy);
    }

    static void Miss(int item, int more) =>
        EasyBuy.ShowItemNotEnoughNotify([GLMisc.GetMyItemNumber(item) + more], [Tables.GetData<GameData_Item>(item)!]);
}
