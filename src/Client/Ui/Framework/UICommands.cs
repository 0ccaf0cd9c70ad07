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
