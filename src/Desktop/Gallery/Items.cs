using static Kazro.Desktop.Gallery;

namespace Kazro.Desktop;

/// <summary>What an item is, and what the player has just got.</summary>
static class ItemSamples
{
    public static void UI_ItemReward() => Receive(5, 2, 21, 2113);
    public static void UI_ItemReward__many() => Receive(1, 2, 22, 23, 110, 2111, 2212, 3003, 3103, 2301);

    public static void UI_RewardShow()
    {
        Open(Name_UI.UI_RewardShow);
        UIMgr.CmdUI<UICmd_UI_RewardShow__SetContent>.Send(Singleton<DataHub>.Get().GetData<GameData_Item>(3003)!);
    }

    public static void UI_Tooltip_item() => Tell(22);
    public static void UI_Tooltip_item__core() => Tell(2113, 18);
    public static void UI_Tooltip_item__gem() => Tell(2302, 6);
    public static void UI_Tooltip_item__skin() => Tell(3202);

    public static void UI_Tooltip_item__offer()
    {
        Open(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setShopContent>.Send(Items(23)[0], "",
            new CSV_shop { pay_item_id = 2, pay_value = 30, sale_value = 20, discount_info = "67%" });
    }

    public static void UI_Tooltip_item__good()
    {
        Open(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setTradeContent>.Send(Items(132)[0], 1, 1200, 3);
    }

    static void Tell(int id, int level = 1)
    {
        Open(Name_UI.UI_Tooltip_item);
        UIMgr.CmdUI<UICmd_UI_Tooltip_item__setContent>.Send(new ProtoData_Item(id, 1, 1, level, 0, 1, 2, 3, 0));
    }

    static void Receive(params int[] ids)
    {
        Open(Name_UI.UI_ItemReward);
        UIMgr.CmdUI<UICmd_UI_ItemReward__SetContent>.Send(Localization.Get("UI_ItemReward__title"), [.. Items(ids)]);
    }
}
