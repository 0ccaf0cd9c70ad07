namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Guild__openGuildBossId(int in_bossId);
