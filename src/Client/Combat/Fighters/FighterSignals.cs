/*
 * Declares delegate types that serve as both the name and the parameter list of a signal: a
 * fighter is itself a SignalManager, and its constructor subscribes by type in the same way, with
 * Subscribe<Combat_EffectInitByParent>. So Combat_PlayAction and Combat_RemoveEffect stay separate
 * types though each carries a single string. They return nothing, so a sender gets no answer
 * through the call.
 */
namespace Kazro.Client.Combat;

// On one fighter's own bus: what its running timeline tells its state.

public delegate void Combat_PlayAction(string actionName);
/// <summary>
/// Carries no numbers, unlike Combat_AttackPause: pause time and time scale of a hit stand in
/// HitParams.
/// </summary>
public delegate void Combat_HitPause();
public delegate void Combat_AttackPause(float speed, float length);
public delegate void Combat_FireBullet(
    string bulletName, string alias, string bindPoint, bool endWithAction, bool followPos, bool followRot, int bulletID,
    BulletEffectType bulletType,
    string effName, string effAlias, string effectBindPoint, float speed);
public delegate void Combat_PlayEffect(string effName, string alias, string bindPoint, bool endWithAction,
    bool followPos, bool followRot);
public delegate void Combat_RemoveEffect(string alias);
public delegate void Combat_ActivateBuff(int id, float length, bool withinState, bool withUpgrade);
public delegate void Combat_RemoveAllBuff(BuffType type);
public delegate void Combat_ActionCanFinish(bool moveCanInterrupt);
public delegate void Combat_HitCheckFail(string failAction);
public delegate void Combat_HitCheckFloat(string floatAction);
public delegate void Combat_EnableJoyStick(bool enable);
public delegate void Combat_FindTarget(TargetScheme targetScheme, string alias);
public delegate void Combat_ChangeShiftSpeed(float speed);
public delegate void Combat_ChangeTurnScheme(SkillTurnScheme turn);
/// <summary>
/// An int, while DCombater.Priority is a byte, which holds 0 to 255.
/// </summary>
public delegate void Combat_ChangePriority(int priority);
public delegate void Combat_CustomScript(string scriptName, string funcName);

/// <summary>A skill was asked for that can't begin now: the running attack may keep it for later.</summary>
public delegate void Combat_ComboAttack(SkillAction skillAction);
