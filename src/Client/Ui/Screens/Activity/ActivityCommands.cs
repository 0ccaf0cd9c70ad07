namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Activity__setContent(Action? finish);
public delegate void UICmd_UI_Activity__focusOnSort(int in_sort);
public delegate void UICmd_UI_Activity__showRank(List<ProtoData_Activity_WorldBoss__getRank> in_rankList);
public delegate void UICmd_UI_Activity_Boss_result__SetRespawn(int in_modelID);
public delegate void UICmd_UI_Activity_Survival_result__SetResult(
    int in_activityId, bool in_win, int in_lv, int in_passTime, int in_allTime, ProtoData_Item[]? in_levelReward);
public delegate void UICmd_UI_SurvivalRankTip__SetContent(int in_activityId);
