namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Tooltip_buySeasonCardExp__setContent(CSV_Passport? in_nowLevelData, CSV_Passport? in_nextLevelData,
    int in_nowLevelExp, Action in_action);
/// <summary>Goes to a page of the daily programmes; the number says which of several.</summary>
public delegate void UICmd_UI_TaskEveryDay__goPage(int pageType, int intExtra);
public delegate void UICmd_UI_TaskEveryDay__refresh();
