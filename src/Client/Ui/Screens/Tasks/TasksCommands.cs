namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Task__CenterOnStep(int in_uniID);
public delegate void UICmd_UI_Task__RefreshList();
public delegate void UICmd_UI_Task__StepComplete(string in_acquireId);
public delegate void UICmd_UI_TaskCompass__Refresh();
public delegate void UICmd_UI_TaskCenterUpdate__SetContent(int in_uniID, bool in_accept, string in_text);
public delegate void UICmd_UI_TaskCenterUpdate_tale__SetContent(int in_stepId, bool in_accept, string in_text);
public delegate void UICmd_UI_TaskSideUpdate__SetContent(int in_uniID, string in_title, string in_text);
public delegate void UICmd_UI_TaskSideUpdate_tale__SetContent(int in_stepId, string in_title, string in_text);
