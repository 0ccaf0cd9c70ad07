namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_TaskDelegate__centerOnId(int in_id);
public delegate void UICmd_UI_DeleTip_WP__SetContent(int in_taskId);
public delegate void UICmd_UI_DeleTip_WA__SetContent(ProtoData_TaskDelegate__waitAcceptList_task in_waitAccept);
public delegate void UICmd_UI_DeleTip_P__SetContent(ProtoData_TaskDelegate__postedList in_posted);
public delegate void UICmd_UI_DeleTip_A__SetContent(ProtoData_TaskDelegate__acceptedList_task in_accepted);
