namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_ChooseServer__InitContent(string account, int serverId, ProtoData_ServerStatus[] servers);
/// <summary>Shows the picture at a path on the loading screen.</summary>
public delegate void UICmd_UI_Loading__setContent(string in_content);
/// <summary>What happens when the player skips the scene.</summary>
public delegate void UICmd_UI_SkipPv__setClick(Action in_finish);
/// <summary>The action is told whether the player agrees.</summary>
public delegate void UICmd_UI_Agreement__InitUrl(string in_url, string in_title, Action<bool>? close);
public delegate void UICmd_UI_Web__InitUrl(string in_url, string in_title, Action? close);
public delegate void UICmd_UI_Web__InitContent(string in_content, string in_title, string in_baseUrl, Action? close);
