namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Dialog__ShowText(string in_text, string in_name, bool in_resetText);
public delegate void UICmd_UI_Dialog__ShowPortrait(int in_modelID, string in_resPostfix, bool in_show);
public delegate void UICmd_UI_Dialog__ChangePortraitAnim(string in_animName, bool in_loop);
public delegate void UICmd_UI_Dialog_choose__ChooseBranch(List<string>? in_chooseText);
public delegate void UICmd_UI_Dialog_screenChoose__ChooseBranch(List<string>? in_chooseText);
public delegate void UICmd_UI_Dialog_fadeText__ShowText(string in_text, bool in_resetText);
public delegate void UICmd_UI_Dialog_fadeText__ChooseBranch(List<string>? in_chooseText);
/// <summary>Lines with the seconds in which each shows.</summary>
public delegate void UICmd_UI_ScenarioText__SetContent(List<string> talk_string, List<Vector3> talk_time, bool in_showTile);
public delegate void UICmd_UI_Telescreen__setContent(string videoName);
public delegate void UICmd_UI_Tutorial__Init(
    string in_uiName, string in_uiHighlightNode, bool in_screenMask, string in_text, bool in_anyKeyContinue,
    int in_highLightType, bool in_useBtnClick);
public delegate void UICmd_UI_Tutorial__KeyIndicat(List<VecInt2> btn_list, int btn_current, int btn_press_time, string in_uiName,
    string in_uiHighlightNode);
