namespace Kazro.Client.Ui;

// Commands of the screen manager itself. The delegate type's name is the command's, its parameters are the arguments.

public delegate void UICmd_OpenUI(string in_uiName);
public delegate void UICmd_CloseUI(string in_uiName);
/// <summary>Ends a close at once.</summary>
public delegate void UICmd_UICloseComplete(string in_uiName);
/// <summary>Goes back from a screen; from "BackToRoot" to the main view.</summary>
public delegate void UICmd_BackUI(string in_uiName);
public delegate void UICmd_HideNowShownUI();
