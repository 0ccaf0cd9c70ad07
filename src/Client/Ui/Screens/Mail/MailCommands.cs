namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Mail__RushData();
/// <summary>Items were taken from mails.</summary>
public delegate void UICmd_UI_Mail__Revoce(List<int> mailids, List<ProtoData_Item> itemlist);
public delegate void UICmd_UI_Mail__Del();
public delegate void UICmd_UI_Mail__DelAll();
