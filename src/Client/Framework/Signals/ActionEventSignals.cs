/*
 * Declares delegate types that serve as signals. SignalManager keys its subscribers by the
 * delegate type, so events with equal parameter lists, such as changePriority and
 * removeAllBuffType, still reach separate subscribers. A raiser calls Find for the type and
 * invokes what it gets, which is null while nobody listens. The ActionData comes first wherever
 * the event belongs to a known action; only recordInput_over and recordInput_start carry a serial
 * instead.
 */
namespace Kazro.Client.Framework;

// Events of a running action timeline; the combat manager hands each to the fighter that owns the timeline.

public delegate void Signal_ActionEvent_actionCanFinish(ActionData in_data, bool moveCanInterrupt);
/// <summary>
/// Both flags are bool and adjacent, so swapping attackStatus and withUpgrade still compiles.
/// </summary>
public delegate void Signal_ActionEvent_activeBuff(ActionData in_data, int id, float length, bool attackStatus, bool withUpgrade);
public delegate void Signal_ActionEvent_attackPause(ActionData in_data, float seconds, float scale);
public delegate void Signal_ActionEvent_changePriority(ActionData in_data, int offset);
public delegate void Signal_ActionEvent_checkState(ActionData in_data, string animName, EnumCheckType checkType);
public delegate void Signal_ActionEvent_eventFinish(ActionData in_data);
public delegate void Signal_ActionEvent_findTarget(ActionData in_data, int targetScheme, string alias);
/// <summary>
/// Four strings and two bind points share their types, so only position keeps the bullet's values
/// apart from those of its effect.
/// </summary>
public delegate void Signal_ActionEvent_fireBullet(
    ActionData in_data, string bulletName, string alias, EnumEffectBindPoint bindPoint, EnumEffectEndCondition endCondition,
    bool followPos, bool followRot, int bulletId, BulletEffectType bulletType,
    string effectName, string effectAlias, EnumEffectBindPoint effectBindPoint, float speed);
public delegate void Signal_ActionEvent_hitPause(ActionData in_data);
public delegate void Signal_ActionEvent_joyStickControl(ActionData in_data, bool enable);
public delegate void Signal_ActionEvent_move(ActionData in_data, MoveType moveType, float distance, float seconds);
public delegate void Signal_ActionEvent_playAnim(ActionData in_data, string animName);
public delegate void Signal_ActionEvent_playEffect(
    ActionData in_data, string effectName, string alias, EnumEffectBindPoint bindPoint, EnumEffectEndCondition endCondition,
    bool followPos, bool followRot);
/// <summary>Opens an input window, in which the fighter's actions are translated by the map.</summary>
public delegate void Signal_ActionEvent_recordInput(ActionData in_data, float seconds, Dictionary<int, int> translateMap);
public delegate void Signal_ActionEvent_recordInput_over(uint remoteSerial);
/// <summary>
/// Subscribers receive the same dictionary object one after another, so an entry changed by one is
/// seen by the next; copy the map before altering it.
/// </summary>
public delegate void Signal_ActionEvent_recordInput_start(uint remoteSerial, Dictionary<int, int> translateMap);
public delegate void Signal_ActionEvent_removeAllBuffType(ActionData in_data, int buffType);
public delegate void Signal_ActionEvent_removeEffect(ActionData in_data, string alias);
public delegate void Signal_ActionEvent_script(ActionData in_data, string scriptName, string funcName);
public delegate void Signal_ActionEvent_shiftSpeed(ActionData in_data, float speed);
/// <summary>
/// Seconds come before scale, as in attackPause; both are floats, so a swap goes unnoticed.
/// </summary>
public delegate void Signal_ActionEvent_timeScale(ActionData in_data, float seconds, float scale);
public delegate void Signal_ActionEvent_turnScheme(ActionData in_data, EnumTurnScheme turn);
