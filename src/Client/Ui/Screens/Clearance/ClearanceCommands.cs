namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Clearance__Refresh();
public delegate void UICmd_UI_Clearance_challenge__focusOnChallenge(int in_clearanceLv, int in_challengeId);
public delegate void UICmd_UI_ClearanceNotify__SetContent(int in_challengeId);
public delegate void UICmd_UI_ClearanceLevelUp__SetContent(int in_oldLevel, int in_nowLevel);
public delegate void UICmd_UI_ClearanceDialog__ShowText(string in_text, string in_name, int in_modelId, string in_resPrefix,
    int in_clv, bool in_resetText);
