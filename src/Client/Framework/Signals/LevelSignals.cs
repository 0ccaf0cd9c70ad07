/*
 * Declares signals for the course of a level and for the play modes built around it, from start
 * and end conditions to results and mode-specific events. The bus looks subscribers up by exact
 * delegate type, so a mode's own Finish doesn't reach listeners of Signal_Level__Result, and a
 * listener interested in several modes must subscribe to each. Handlers return nothing; a decision
 * such as EndConditionResult therefore travels as a signal of its own, apart from the
 * EndConditionCheck that takes no arguments.
 */
namespace Kazro.Client.Framework;

// The level being played, and the play modes.

public delegate void Signal_Level__BaseAttacked(int curHp);
public delegate void Signal_Level__Combo(int numCombo);
public delegate void Signal_Level__EndConditionCheck();
public delegate void Signal_Level__EndConditionResult(bool win, int conditionFlag);
public delegate void Signal_Level__EndEvent(LevelEndEvent reason);
public delegate void Signal_Level__EndShowResultUI();
public delegate void Signal_Level__EndState(int levelId, bool win);
public delegate void Signal_Level__GroupPurge(string code);
/// <summary>
/// The dungeon id and its part are both ints and swap without a compile error.
/// </summary>
public delegate void Signal_Level__GroupRiskDungeonEnd(int in_dungeonId, int dungeonPart, bool b_isWin);
public delegate void Signal_Level__GroupRiskLevelCancel();
public delegate void Signal_Level__GroupRiskTimer(int in_time);
public delegate void Signal_Level__GroupRiskTransit();
public delegate void Signal_Level__PlayerCancel();
public delegate void Signal_Level__RedDie();
/// <summary>
/// The outcome comes first here but last in EndState, so a handler can't be moved from one to the
/// other unchanged. The three ints after it are told apart by position alone.
/// </summary>
public delegate void Signal_Level__Result(bool win, int levelId, int beHit, int rank);
/// <summary>The activity is none for an ordinary level.</summary>
public delegate void Signal_Level__Start(int levelId, ProtoData_Activity_ActivityData? activityData);
public delegate void Signal_Level__getNewLevelChallengeStar(int in_starNum);

/// <summary>
/// Passes both the activity's data and its entry data beside the id, so handlers needn't look them
/// up.
/// </summary>
public delegate void Signal_Activity__JoinTimeIncrease(
    int actID, ProtoData_Activity_ActivityData baseData, ProtoData_Activity_EntryData entryData);
public delegate void Signal_Activity__Result(int in_activityTaskType, bool in_win);

public delegate void Signal_Play__AllPlayerLoaded();
public delegate void Signal_Play__CheckDCombatTeamAlive(DCombater combater);
public delegate void Signal_Play__Respawn();
public delegate void Signal_Play__SwitchView(int userId);

public delegate void Signal_Play_GroupRisk__AddTutorial(int tutorialId);
public delegate void Signal_Play_GroupRisk__AttackBase(Character in_char);
/// <summary>Carries the chosen row's id, not its place.</summary>
public delegate void Signal_Play_GroupRisk__ConfirmBuff(int buffIndex);
public delegate void Signal_Play_GroupRisk__RoundDecrease();
/// <summary>
/// Has the same parameter list as ConfirmBuff, so one method can be subscribed to both, yet raising
/// one never calls subscribers of the other.
/// </summary>
public delegate void Signal_Play_GroupRisk__SelectBuff(int buffIndex);
public delegate void Signal_Play_GroupRisk__ShowLevelHelp(int in_dungeonId, float in_delay);
public delegate void Signal_Play_GroupRisk__StartAssist();
/// <summary>
/// The current value is a float and total an int, so current / total keeps its fraction: 1.5 of 3
/// gives 0.5. A total of 0 needs a test before dividing.
/// </summary>
public delegate void Signal_Play_GroupRisk__UpdateAssist(float current, int total);
/// <summary>
/// Hands over the LevelContext as an argument, which the otherwise equal
/// Signal_Play_WorldBoss__Finish doesn't.
/// </summary>
public delegate void Signal_Play_IntegralRank__Finish(bool win, int in_levelId, LevelContext in_levelContext);
public delegate void Signal_Play_OnlinePK__PlayerJoin(Player player);
public delegate void Signal_Play_OnlinePK__PlayerQuit(Player player);
public delegate void Signal_Play_StandalonePK__ChooseComplete();
public delegate void Signal_Play_Survival__PassLevel(int in_nowPassLevel);
public delegate void Signal_Play_Survival__RemoveRestorePoint(SceneObject obj);
public delegate void Signal_Play_Survival__StartNewLevel(int level);
public delegate void Signal_Play_WorldBoss__Finish(bool win, int in_levelId);
public delegate void Signal_Play_WorldBoss__HpChange();
public delegate void Signal_Play_WorldBoss__PlayerFail();
public delegate void Signal_Play_WorldBoss__PlayerRevive();
public delegate void Signal_Play_WorldBoss__QueryHp();
public delegate void Signal_Play_WorldBoss__Start();
