namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_WatchBattle__setContent(int in_levelId);
public delegate void UICmd_UI_GVETeam__setContent(int in_activityId);
public delegate void UICmd_UI_GVETeam__gotoDungeon(int in_activityId, bool b_isJoin);
public delegate void UICmd_UI_GVETeam__enterRoom(GVETeam_teamRoom? in_roomData);
public delegate void UICmd_UI_GVETeam__inviteTip(GVETeam_tip in_tip);
public delegate void UICmd_UI_GVETeam__loading(List<GVETeam_player> in_listPlayer, List<Buddy?[]?> in_listTeam, bool b_reconnect);
