namespace Kazro.Client.Ui;

// Commands to screens: the delegate type's name is the command's, its parameters are the arguments.

// Of the screen manager itself.
public delegate void UICmd_OpenUI(string in_uiName);
public delegate void UICmd_CloseUI(string in_uiName);
/// <summary>Ends a close at once.</summary>
public delegate void UICmd_UICloseComplete(string in_uiName);
/// <summary>Goes back from a screen; from "BackToRoot" to the main view.</summary>
public delegate void UICmd_BackUI(string in_uiName);
public delegate void UICmd_HideNowShownUI();

// Messages, questions, rewards.
/// <summary>Shows the text of a key, with the information in place of its {0}.</summary>
public delegate void UICmd_UI_FloatText__SetContent(string in_text, string in_info);
/// <summary>Asks something. Without a second action there is one button only.</summary>
public delegate void UICmd_UI_PopConfirm__setContent(
    string in_title, string in_showText, UI_PopConfirm.Delegate_click? in_cbYes, int in_paramYes, UI_PopConfirm.Delegate_click? in_cbNo, int in_paramNo);
public delegate void UICmd_UI_PopConfirm_helpText__setContent(string in_title, string in_text);
public delegate void UICmd_UI_PopRewardDetail__SetContent(
    string in_title, string in_text, List<ProtoData_Item>? in_rewards, bool in_showItemBottom, bool in_btnEnable, bool in_showNum, string in_btnText, Action? in_btnAction);
public delegate void UICmd_UI_ItemReward__SetContent(string in_title, ProtoData_Item[]? mo_rewards);
/// <summary>Shows a buddy just gained.</summary>
public delegate void UICmd_UI_RewardShow__SetContent(GameData_Item in_buddyItemData);
public delegate void UICmd_UI_GroupRisk_showReward__SetContent(List<ProtoData_Item>? in_rewards, bool in_showItemBottom, bool in_showNum);
public delegate void UICmd_UI_CompositeValueNotify__SetContent(int oldNum, int newNum);

// Items.
public delegate void UICmd_UI_Tooltip_item__setContent(ProtoData_Item? in_item);
public delegate void UICmd_UI_Tooltip_item__setShopContent(ProtoData_Item? in_item, string in_info, CSV_shop in_shopData);
public delegate void UICmd_UI_Tooltip_item__setGuildShopContent(
    ProtoData_Item? in_item, string in_info, ProtoData_Guild__shopList_shop in_shopData, Proto_Guild__shopList_history? in_shopHistory, Proto_Guild__shopList_expire? in_shopExpire);
public delegate void UICmd_UI_Tooltip_item__setTradeContent(ProtoData_Item? in_item, int in_goodid, int in_price, int in_itemNum);
public delegate void UICmd_UI_Tooltip_use__setContent(ProtoData_Item? in_item);
public delegate void UICmd_UI_Tooltip_use__setFixNumber(int in_number);
/// <summary>What is missing: as many amounts as items.</summary>
public delegate void UICmd_UI_Tooltip_noItem__setContent(int[] in_need, GameData_Item[] in_items);
public delegate void UICmd_UI_Tooltip_reward__setContent(string in_title, List<ProtoData_Item> in_items);
public delegate void UICmd_UI_Tooltip_exchange__setContentFromDst(int in_item, int in_exchangedCount);
public delegate void UICmd_UI_Tooltip_exchange__setContentFromDstSrc(int in_dstItem, int in_srcItem, int in_exchangedCount);
public delegate void UICmd_UI_Tooltip_easyBuy__setContent(
    GameData_ItemExchange in_exData1, int in_exUseTimes1, int in_exChanged1, GameData_ItemExchange? in_exData2, int in_exUseTimes2, int in_exChanged2);
public delegate void UICmd_UI_Tooltip_buySeasonCardExp__setContent(CSV_Passport? in_nowLevelData, CSV_Passport? in_nextLevelData, int in_nowLevelExp, Action in_action);
public delegate void UICmd_UI_Tooltip_talent__setContent(int in_talentId, Buddy in_buddy);
public delegate void UICmd_UI_Package__shareItem();
public delegate void UICmd_UI_SkinShow__setContent(ProtoData_Item in_item, bool in_flag, CSV_shop? in_shopData);
public delegate void UICmd_UI_Shop__openTypeIndex(int shopType, int shopItemTypeIndex);
public delegate void UICmd_UI_Shop__openType(int shopType, int shopItemType);
public delegate void UICmd_UI_TradeFilter__setMode(int in_itemType);
public delegate void UICmd_UI_TradeSell(ProtoData_Item in_item);
public delegate void UICmd_UI_Gacha__selectPool(int poolId, bool showHome, Action? finish);
public delegate void UICmd_UI_GachaResult__setContent(List<ProtoData_Item>? in_itemList);
public delegate void UICmd_UI_GachaDetail__setContent(int in_poolId, int in_detailId);
public delegate void UICmd_UI_GachaDetail_stage__setContent(List<VecInt2> in_dataList);

// Start, settings, pages of the web.
public delegate void UICmd_UI_ChooseServer__InitContent(string in_account, int in_serverId, ProtoData_ServerStatus[] in_servers);
/// <summary>Shows the picture at a path on the loading screen.</summary>
public delegate void UICmd_UI_Loading__setContent(string in_content);
/// <summary>What happens when the player skips the scene.</summary>
public delegate void UICmd_UI_SkipPv__setClick(Action in_finish);
/// <summary>The action is told whether the player agrees.</summary>
public delegate void UICmd_UI_Agreement__InitUrl(string in_url, string in_title, Action<bool>? close);
public delegate void UICmd_UI_Web__InitUrl(string in_url, string in_title, Action? close);
public delegate void UICmd_UI_Web__InitContent(string in_content, string in_title, string in_baseUrl, Action? close);
public delegate void UICmd_UI_Setting__goPage(int type);

// City and social.
public delegate void UICmd_UI_City__OpenCharacter();
public delegate void UICmd_UI_City__OpenShop();
public delegate void UICmd_UI_City__OpenMail();
public delegate void UICmd_UI_City__OpenPackage();
public delegate void UICmd_UI_CityNearPlayer__SetContent(List<Player> in_player);
public delegate void UICmd_UI_Announce__centerOnBusoness(int in_businessId);
public delegate void UICmd_UI_Mail__RushData();
/// <summary>Items were taken from mails.</summary>
public delegate void UICmd_UI_Mail__Revoce(List<int> mailids, List<ProtoData_Item> itemlist);
public delegate void UICmd_UI_Mail__Del();
public delegate void UICmd_UI_Mail__DelAll();
public delegate void UICmd_UI_Chat__CbClose();
public delegate void UICmd_UI_Chat__RefreshFriendRequest();
public delegate void UICmd_UI_Chat__switchPageFriend();
public delegate void UICmd_UI_Chat__RefreshGroups(int in_groupId);
public delegate void UICmd_UI_Chat__OpenPeerChat(int in_userId, string in_userName);
public delegate void UICmd_UI_Chat__OpenGuildChat();
public delegate void UICmd_UI_Chat__OpenTeamChat();
public delegate void UICmd_UI_AddFriend__Init(int in_userId, string in_userName);
public delegate void UICmd_UI_PopPlayerInfo__setContent(int in_userId, List<VecPlayerOperation>? in_addButton);
public delegate void UICmd_UI_RefreshPlayerName();
public delegate void UICmd_UI_Portrait__setContent();
public delegate void UICmd_UI_Guild__openGuildBossId(int in_bossId);

// Tasks, programmes, activities.
public delegate void UICmd_UI_Task__CenterOnStep(int in_uniID);
public delegate void UICmd_UI_Task__RefreshList();
public delegate void UICmd_UI_Task__StepComplete(string in_acquireId);
public delegate void UICmd_UI_TaskCompass__Refresh();
public delegate void UICmd_UI_TaskCenterUpdate__SetContent(int in_uniID, bool in_accept, string in_text);
public delegate void UICmd_UI_TaskCenterUpdate_tale__SetContent(int in_stepId, bool in_accept, string in_text);
public delegate void UICmd_UI_TaskSideUpdate__SetContent(int in_uniID, string in_title, string in_text);
public delegate void UICmd_UI_TaskSideUpdate_tale__SetContent(int in_stepId, string in_title, string in_text);
/// <summary>Goes to a page of the daily programmes; the number says which of several.</summary>
public delegate void UICmd_UI_TaskEveryDay__goPage(int pageType, int intExtra);
public delegate void UICmd_UI_TaskEveryDay__refresh();
public delegate void UICmd_UI_TaskDelegate__centerOnId(int in_id);
public delegate void UICmd_UI_DeleTip_WP__SetContent(int in_taskId);
public delegate void UICmd_UI_DeleTip_WA__SetContent(ProtoData_TaskDelegate__waitAcceptList_task in_waitAccept);
public delegate void UICmd_UI_DeleTip_P__SetContent(ProtoData_TaskDelegate__postedList in_posted);
public delegate void UICmd_UI_DeleTip_A__SetContent(ProtoData_TaskDelegate__acceptedList_task in_accepted);
public delegate void UICmd_UI_Activity__setContent(Action? finish);
public delegate void UICmd_UI_Activity__focusOnSort(int in_sort);
public delegate void UICmd_UI_Activity__showRank(List<ProtoData_Activity_WorldBoss__getRank> in_rankList);
public delegate void UICmd_UI_Activity_Boss_result__SetRespawn(int in_modelID);
public delegate void UICmd_UI_Activity_Survival_result__SetResult(
    int in_activityId, bool in_win, int in_lv, int in_passTime, int in_allTime, ProtoData_Item[]? in_levelReward);
public delegate void UICmd_UI_SurvivalRankTip__SetContent(int in_activityId);

// Buddies.
public delegate void UICmd_UI_Character__shareBuddy();
public delegate void UICmd_UI_Character__shareTalent();
public delegate void UICmd_UI_Character__showShare(int in_buddyId, int in_level, int in_awaken, int in_attack, int in_life, int in_modelId, int in_cvAll, int in_cvNow);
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

// Levels and battles.
public delegate void UICmd_UI_Chapter__setContent();
public delegate void UICmd_UI_LevelEntrance__setContent(int in_levelId);
public delegate void UICmd_UI_LevelEntrance_Random__setContent(int in_levelId);
public delegate void UICmd_UI_Sweep__setContent(int in_levelId, Buddy?[]? in_BuddyList, ProtoData_Activity_ActivityData? in_activity);
public delegate void UICmd_UI_DungeonGain__SetContent(int in_levelId);
public delegate void UICmd_UI_Team__ProtoBack(
    int in_levelId, Action? in_fightReplaceAction, Action? in_action, ActivityType in_activityType, ProtoData_Activity_ActivityData? in_activity, Action<Buddy?[]?>? in_callback);
public delegate void UICmd_UI_LevelResult__SetResult(bool in_win);
public delegate void UICmd_UI_LevelResult__SetGVEResult(BATTLE_SC_PvpOver statistics);
/// <summary>Counts the last seconds of a level.</summary>
public delegate void UICmd_UI_LevelTime__SetTime(float in_countDownTime);
public delegate void UICmd_UI_LevelQuit_help__setContent();
public delegate void UICmd_UI_LevelChallengeStarNotify__SetContent(int in_type, string in_text);
public delegate void UICmd_UI_LevelUp__SetContent(Character in_char, int in_preLevel, int in_nowLevel);
public delegate void UICmd_UI_BossShow__Init(int in_modelID, string in_name, string in_dec, int type);
public delegate void UICmd_UI_BossHp__SetBossSerialId(uint in_serial, uint in_serial2);
public delegate void UICmd_UI_PlayerComboInfo__Refresh(int in_comboNum);
public delegate void UICmd_UI_RespawnBuy__SetContent(int in_need, GameData_Respawn in_data);
public delegate void UICmd_UI_WatchBattle__setContent(int in_levelId);
public delegate void UICmd_UI_GVETeam__setContent(int in_activityId);
public delegate void UICmd_UI_GVETeam__gotoDungeon(int in_activityId, bool b_isInvite);
public delegate void UICmd_UI_Clearance__Refresh();
public delegate void UICmd_UI_Clearance_challenge__focusOnChallenge(int in_clearanceLv, int in_challengeId);
public delegate void UICmd_UI_ClearanceNotify__SetContent(int in_challengeId);
public delegate void UICmd_UI_ClearanceLevelUp__SetContent(int in_oldLevel, int in_nowLevel);
public delegate void UICmd_UI_ClearanceDialog__ShowText(string in_text, string in_name, int in_modelId, string in_resPrefix, int in_clv, bool in_resetText);

// Stories and tutorials.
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
    string in_uiName, string in_uiHighlightNode, bool in_screenMask, string in_text, bool in_anyKeyContinue, int in_highLightType, bool in_useBtnClick);
public delegate void UICmd_UI_Tutorial__KeyIndicat(List<VecInt2> btn_list, int btn_current, int btn_press_time, string in_uiName, string in_uiHighlightNode);
public delegate void UICmd_UI_TaleStory__RefreshList();
public delegate void UICmd_UI_Tale__CenterOnTale(int in_stepId);
public delegate void UICmd_UI_TaleDetail__SetContent(int in_taleId);
public delegate void UICmd_UI_TaleUnexplore__SetContent(int in_taleId);
/// <summary>Each step with its state: "id#state".</summary>
public delegate void UICmd_UI_TaleDialogChoose__setContent(List<string> in_listStepInfo);
