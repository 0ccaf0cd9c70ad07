namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_Chapter__setContent();
public delegate void UICmd_UI_LevelEntrance__setContent(int in_levelId);
public delegate void UICmd_UI_LevelEntrance_Random__setContent(int in_levelId);
public delegate void UICmd_UI_Sweep__setContent(int in_levelId, Buddy?[]? in_BuddyList,
    ProtoData_Activity_ActivityData? in_activity);
public delegate void UICmd_UI_DungeonGain__SetContent(int in_levelId);
public delegate void UICmd_UI_Team__ProtoBack(
    int in_levelId, Action? in_fightReplaceAction, Action? in_action, ActivityType in_activityType,
    ProtoData_Activity_ActivityData? in_activity,
        Action<Buddy?[]?>? in_callback);
public delegate void UICmd_UI_LevelResult__SetResult(bool in_win);
public delegate void UICmd_UI_LevelResult__SetGVEResult(BATTLE_SC_PvpOver statistics);
/// <summary>Counts the last seconds of a level.</summary>
public delegate void UICmd_UI_LevelTime__SetTime(float in_countDownTime);
public delegate void UICmd_UI_LevelQuit_help__setContent();
public delegate void UICmd_UI_LevelChallengeStarNotify__SetContent(int in_type, string in_text);
public delegate void UICmd_UI_LevelUp__SetContent(Character in_char, int in_preLevel, int in_nowLevel);
public delegate void UICmd_UI_RespawnBuy__SetContent(int in_need, GameData_Respawn in_data);
