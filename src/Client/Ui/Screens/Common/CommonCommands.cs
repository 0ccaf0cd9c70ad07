namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

/// <summary>Shows the text of a key, with the information in place of its {0}.</summary>
public delegate void UICmd_UI_FloatText__SetContent(string in_text, string in_info);
/// <summary>Asks something. Without a second action there is one button only.</summary>
public delegate void UICmd_UI_PopConfirm__setContent(
    string in_title, string in_showText, UI_PopConfirm.Delegate_click? in_cbYes, int in_paramYes,
    UI_PopConfirm.Delegate_click? in_cbNo, int in_paramNo);
public delegate void UICmd_UI_PopConfirm_helpText__setContent(string in_title, string in_text);
public delegate void UICmd_UI_PopRewardDetail__SetContent(
    string in_title, string in_text, List<ProtoData_Item>? in_rewards, bool in_showItemBottom, bool in_btnEnable,
    bool in_showNum, string in_btnText,
        Action? in_btnAction);
