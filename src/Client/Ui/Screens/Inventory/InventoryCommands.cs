namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_ItemReward__SetContent(string in_title, ProtoData_Item[]? mo_rewards);
/// <summary>Shows a buddy just gained.</summary>
public delegate void UICmd_UI_RewardShow__SetContent(GameData_Item in_buddyItemData);
public delegate void UICmd_UI_Tooltip_item__setContent(ProtoData_Item? in_item);
public delegate void UICmd_UI_Tooltip_item__setShopContent(ProtoData_Item? in_item, string in_info, CSV_shop in_shopData);
public delegate void UICmd_UI_Tooltip_item__setGuildShopContent(
    ProtoData_Item? in_item, string in_info, ProtoData_Guild__shopList_shop in_shopData,
    Proto_Guild__shopList_history? in_shopHistory,
        Proto_Guild__shopList_expire? in_shopExpire);
public delegate void UICmd_UI_Tooltip_item__setDirectPurchaseContent(ProtoData_Item? in_item);
public delegate void UICmd_UI_Tooltip_item__setTradeContent(ProtoData_Item? in_item, int goodid, int in_price, int itemNum);
public delegate void UICmd_UI_Tooltip_use__setContent(ProtoData_Item? in_item);
public delegate void UICmd_UI_Tooltip_use__setFixNumber(int in_number);
/// <summary>What is missing: as many amounts as items.</summary>
public delegate void UICmd_UI_Tooltip_noItem__setContent(int[] in_need, GameData_Item[] in_items);
public delegate void UICmd_UI_Tooltip_reward__setContent(string in_title, List<ProtoData_Item> in_items);
public delegate void UICmd_UI_Tooltip_exchange__setContentFromDst(int in_item, int in_exchangedCount);
public delegate void UICmd_UI_Tooltip_exchange__setContentFromDstSrc(int in_dstItem, int in_srcItem, int in_exchangedCount);
public delegate void UICmd_UI_Tooltip_easyBuy__setContent(
    GameData_ItemExchange in_exData1, int in_exUseTimes1, int in_exChanged1, GameData_ItemExchange? in_exData2,
    int in_exUseTimes2, int in_exChanged2);
public delegate void UICmd_UI_Tooltip_talent__setContent(int in_talentId, Buddy in_buddy);
public delegate void UICmd_UI_Package__shareItem();
