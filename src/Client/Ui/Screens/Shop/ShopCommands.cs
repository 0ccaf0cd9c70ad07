namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_SkinShow__setContent(ProtoData_Item in_item, bool in_flag, CSV_shop? in_shopData);
public delegate void UICmd_UI_Shop__openTypeIndex(int shopType, int shopItemTypeIndex);
public delegate void UICmd_UI_Shop__openType(int shopType, int shopItemType);
