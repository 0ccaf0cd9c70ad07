namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_AddFriend__Init(int in_userId, string in_userName);
public delegate void UICmd_UI_PopPlayerInfo__setContent(int in_userId, List<VecPlayerOperation>? in_addButton);
public delegate void UICmd_UI_RefreshPlayerName();
