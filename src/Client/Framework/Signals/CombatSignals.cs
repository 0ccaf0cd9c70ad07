/*
 * Declares the signals by which fights, characters and city figures report changes to whoever has
 * subscribed to the delegate type. Handlers run synchronously in the order they subscribed, inside
 * the raiser's call, unless the signal goes through RaiseAsync; an exception in one keeps the
 * later ones from being called. Many events form pairs, and the closing one often carries less
 * than the opening one, so a listener has to remember what it needs in between. The last signal
 * belongs on a fighter's own bus: raised or subscribed on the process-wide bus, it would miss the
 * other side without an error.
 */
namespace Kazro.Client.Framework;

// Fighters on the process-wide bus. Begin and End of a state, and the points, are told of the player's own fighters only
// where the combat simulation says so.

public delegate void Signal_Combat__AttackBegin(DCombater combater, GameData_SkillAction action, bool withTarget);
/// <summary>
/// Doesn't repeat withTarget; a listener that needs it here must keep it from AttackBegin.
/// </summary>
public delegate void Signal_Combat__AttackEnd(DCombater combater, GameData_SkillAction action);
public delegate void Signal_Combat__BOSSFail();
/// <summary>
/// Only in_foot may be null, so test it before reading anything from it; in_ass is declared as
/// present.
/// </summary>
public delegate void Signal_Combat__BreakArmor(DCombater? in_foot, DCombater in_ass);
public delegate void Signal_Combat__CombaterDying(DCombater combater);
public delegate void Signal_Combat__CombaterEffectRegister(CommonEffect effect, DCombater combater);
/// <summary>
/// Names the effect without its fighter, so a listener that sorts effects by fighter must store the
/// pair when CombaterEffectRegister arrives.
/// </summary>
public delegate void Signal_Combat__CombaterEffectUnregister(CommonEffect effect);
public delegate void Signal_Combat__CombaterFail(DCombater combater);
/// <summary>Damage dealt, or healing when negative; the attacker may be none.</summary>
public delegate void Signal_Combat__DamageInfo(DCombater? in_foot, DCombater in_ass, long damage, bool critical);
public delegate void Signal_Combat__DpChange(DCombater combater, int point);
public delegate void Signal_Combat__FailBegin(DCombater combater);
public delegate void Signal_Combat__FailEnd(DCombater combater);
public delegate void Signal_Combat__FloatBuffFinish(DCombater in_combater);
public delegate void Signal_Combat__FloatBuffStart(DCombater in_combater);
/// <summary>A hit harmed the victim or put a buff on it; the attacker may be none.</summary>
public delegate void Signal_Combat__HarmConfirm(GameData_Bullet bulletData, DCombater? in_foot, DCombater in_ass);
public delegate void Signal_Combat__HitBegin(DCombater combater, GameData_HitAction action);
/// <summary>
/// Unlike BreakArmor or DamageInfo, both fighters are declared as present here, so a raiser without
/// an in_foot has nothing valid to pass.
/// </summary>
public delegate void Signal_Combat__HitByFloat(DCombater in_foot, DCombater in_ass);
public delegate void Signal_Combat__HitByLaunch(DCombater in_foot, DCombater in_ass);
public delegate void Signal_Combat__HitEnd(DCombater combater, GameData_HitAction action);
public delegate void Signal_Combat__HitMe(DCombater beHit);
public delegate void Signal_Combat__MoveBegin(DCombater combater);
public delegate void Signal_Combat__MoveEnd(DCombater combater);
public delegate void Signal_Combat__QpChange(DCombater combater, int point);
public delegate void Signal_Combat__RefreshRiskGroup(bool isConstructed);
public delegate void Signal_Combat__RefreshWatchBattleUI(bool inManual);
public delegate void Signal_Combat__RemoveCombater(DCombater combater);
public delegate void Signal_Combat__RespawnTeam(bool success);
public delegate void Signal_Combat__RpChange(DCombater combater, int point);
public delegate void Signal_Combat__SetBattleUIVisible(bool visible);
public delegate void Signal_Combat__Shield(DCombater in_combater);
public delegate void Signal_Combat__SkillCDEnd(DCombater in_combater, int id);
public delegate void Signal_Combat__SkillCDStart(DCombater in_combater, int id, float total);
/// <summary>
/// Repeats total, so a listener that missed SkillCDStart can still work out a share: current 2 of
/// total 8 gives 0.25. A total of 0 doesn't throw in float division but gives NaN or infinity, so
/// test for it first.
/// </summary>
public delegate void Signal_Combat__SkillCDUpdate(DCombater in_combater, int id, float total, float current);
public delegate void Signal_Combat__SpChange(DCombater combater, int point);
public delegate void Signal_Combat__StatusBegin(DCombater combater);
public delegate void Signal_Combat__StatusEnd(DCombater combater);
/// <summary>
/// The fighter may be null here though SwitchCDStart requires one; a listener that looks up its
/// display by fighter needs a branch for null.
/// </summary>
public delegate void Signal_Combat__SwitchCDEnd(DCombater? combater);
public delegate void Signal_Combat__SwitchCDStart(DCombater combater, float seconds);
public delegate void Signal_Combat__SwitchCombater();
public delegate void Signal_Combat__ThinkBegin(DCombater combater);
public delegate void Signal_Combat__ThinkEnd(DCombater combater);
/// <summary>One binding of a buff with its remaining life, 0 when it ends.</summary>
public delegate void Signal_Combat__UpdateBuff(int id, GameData_Buff buff, float time);
public delegate void Signal_Combat__UpdateSafeTime(DCombater in_combater, float safeTime);
public delegate void Signal_Combat__UseOugi(DCombater in_combater);
public delegate void Signal_Combat__UseQte(DCombater in_combater);

public delegate void Signal_Character__Create(Character character);
public delegate void Signal_Character__Destroy(Character character);
public delegate void Signal_Character__GroupCreate(string code, CharacterGroup group);
/// <summary>
/// Carries the code alone, as does GroupFirstSpawned; a listener that needs the CharacterGroup must
/// have kept it under that code from GroupCreate.
/// </summary>
public delegate void Signal_Character__GroupEmpty(string code);
public delegate void Signal_Character__GroupFirstSpawned(string code);
public delegate void Signal_CityNPC__Create(CityNPC npc);
public delegate void Signal_CityNPC__Destroy(CityNPC npc);

// On one fighter's own bus.

/// <summary>An effect of the fighter has begun another in its place.</summary>
public delegate void Combat_EffectInitByParent(CommonEffect effect, CommonEffect parent);
