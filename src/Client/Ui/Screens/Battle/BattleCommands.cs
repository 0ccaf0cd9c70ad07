namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_BossShow__Init(int in_modelID, string in_name, string in_dec, int type);
public delegate void UICmd_UI_BossHp__SetBossSerialId(uint in_serial, uint in_serial2);
public delegate void UICmd_UI_PlayerComboInfo__Refresh(int in_comboNum);
