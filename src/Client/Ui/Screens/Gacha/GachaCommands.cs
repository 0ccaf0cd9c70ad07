namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Gacha__selectPool(int poolId, bool showHome, Action? finish);
public delegate void UICmd_UI_GachaResult__setContent(List<ProtoData_Item>? in_itemList);
public delegate void UICmd_UI_GachaDetail__setContent(int in_poolId, int in_detailId);
public delegate void UICmd_UI_GachaDetail_stage__setContent(List<VecInt2> in_dataList);
