namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_GroupRisk_showReward__SetContent(List<ProtoData_Item>? in_rewards,
    bool in_showItemBottom, bool in_showNum);
