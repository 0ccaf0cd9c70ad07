namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_CompositeValueNotify__SetContent(int oldNum, int newNum);
public delegate void UICmd_UI_Portrait__setContent();
public delegate void UICmd_UI_Character__shareBuddy();
public delegate void UICmd_UI_Character__shareTalent();
public delegate void UICmd_UI_Character__showShare(int in_buddyId, int in_level, int in_awaken, int in_attack,
    int in_life, int in_modelId,
    int in_cvAll, int in_cvNow);
public delegate void UICmd_UI_Character_attribute__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_awake__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_compositeValue__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_equipCoreAndGem__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_equipCore_choose__setContent(Buddy? in_buddy, int in_coreType);
public delegate void UICmd_UI_Character_equipCore_upgrade__setContent(ProtoData_Item? in_coreItem);
public delegate void UICmd_UI_Character_equipCore_break__setContent(ProtoData_Item? in_coreItem);
public delegate void UICmd_UI_Character_equipCore_break_result__setContent(ProtoData_Item? in_coreItem);
public delegate void UICmd_UI_Character_equipGem_choose__setContent(Buddy? in_buddy, int in_gemType, int in_gemPosition);
public delegate void UICmd_UI_Character_equipGem_upgrade__setContent(ProtoData_Item? in_gemItem);
public delegate void UICmd_UI_Character_equipGem_reroll__setContent(ProtoData_Item? in_oldItem);
public delegate void UICmd_UI_Character_equipGem_setting__setContent(ProtoData_Item? in_gemItem);
public delegate void UICmd_UI_Character_skill__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_skill_upgrade_setContent(Buddy? in_buddy, int in_skillId);
public delegate void UICmd_UI_Character_skill_video_setContent(Buddy? in_buddy, int in_skillId);
public delegate void UICmd_UI_Character_skill_mapKey_setContent();
public delegate void UICmd_UI_Character_skill_mapKey__CanResetKey(bool canReset);
public delegate void UICmd_UI_Character_skill_mapKey__ModifyPos();
public delegate void UICmd_UI_Character_skill_mapKey__UpdateAllKeyIntersect(bool canSave);
public delegate void UICmd_UI_Character_skill_mapKey__SetDragItem(bool interactable, float scale);
public delegate void UICmd_UI_Character_talent__setContent(Buddy? in_buddy);
public delegate void UICmd_UI_Character_talent__shareTalent();
public delegate void UICmd_UI_Character_talent__showShare();
public delegate void UICmd_UI_ChangeAvatar__centerOnBuddy(int in_buddyId);
