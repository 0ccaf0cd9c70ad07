namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_TradeFilter__setMode(int in_itemType);
public delegate void UICmd_UI_TradeSell(ProtoData_Item in_item);
