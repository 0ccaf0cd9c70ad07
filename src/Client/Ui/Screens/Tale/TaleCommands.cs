namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_TaleStory__RefreshList();
public delegate void UICmd_UI_Tale__CenterOnTale(int in_stepId);
public delegate void UICmd_UI_TaleDetail__SetContent(int in_taleId);
public delegate void UICmd_UI_TaleUnexplore__SetContent(int in_taleId);
/// <summary>Each step with its state: "id#state".</summary>
public delegate void UICmd_UI_TaleDialogChoose__setContent(List<string> in_listStepInfo);
