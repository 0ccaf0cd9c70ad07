namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_WatchBattle__setContent(int in_levelId);
public delegate void UICmd_UI_GVETeam__setContent(int in_activityId);
public delegate void UICmd_UI_GVETeam__gotoDungeon(int in_activityId, bool b_isInvite);
