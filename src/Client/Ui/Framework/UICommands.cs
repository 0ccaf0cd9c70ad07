namespace Kazro.Client.Ui;

// Commands to screens: the delegate type's name is the command's, its parameters are the arguments.

/// <summary>A button's action; gets the number given with it.</summary>
public delegate void Delegate_click(int in_param);

public delegate void UICmd_OpenUI(string in_uiName);
public delegate void UICmd_CloseUI(string in_uiName);
/// <summary>Fills the confirmation dialog. Without a second action it has one button only.</summary>
public delegate void UICmd_UI_PopConfirm__setContent(
    string in_title, string in_showText, Delegate_click? in_cbYes, int in_paramYes, Delegate_click? in_cbNo, int in_paramNo);
/// <summary>Shows the text of a key, with the information in place of its {0}.</summary>
public delegate void UICmd_UI_FloatText__SetContent(string in_text, string in_info);
/// <summary>Shows the picture at a path on the loading screen.</summary>
public delegate void UICmd_UI_Loading__setContent(string in_content);

/// <summary>Shows a buddy just gained.</summary>
public delegate void UICmd_UI_RewardShow__SetContent(GameData_Item in_buddyItemData);
public delegate void UICmd_UI_ItemReward__SetContent(string in_title, ProtoData_Item[]? mo_rewards);
public delegate void UICmd_UI_CompositeValueNotify__SetContent(int oldNum, int newNum);
public delegate void UICmd_UI_ClearanceNotify__SetContent(int in_challengeId);
public delegate void UICmd_UI_Clearance__Refresh();
public delegate void UICmd_UI_Chat__RefreshFriendRequest();
public delegate void UICmd_UI_Mail__RushData();
/// <summary>Items were taken from mails.</summary>
public delegate void UICmd_UI_Mail__Revoce(List<int> mailids, List<ProtoData_Item> itemlist);
public delegate void UICmd_UI_Mail__Del();
public delegate void UICmd_UI_Mail__DelAll();
public delegate void UICmd_UI_TaskEveryDay__refresh();
