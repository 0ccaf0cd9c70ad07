/*
 * Connects the signal bus to the battle. Listen subscribes the handlers when the manager is
 * constructed, and disposing of _signals ends them with the battle. An event that concerns one
 * fighter names him by serial: he is looked up, and the event goes on to whoever listens on his
 * own bus. If he is gone, no longer valid or has no listener, it is dropped silently. The harm and
 * QP signals bring their fighters along and change points and buffs directly.
 */
namespace Kazro.Client.Combat;

// Hands the events of timelines to the fighters that own them, and credits what hits earn.
public sealed partial class DCombatManager
{
    /// <summary>
    /// Indexed by the enum's numeric value, while GetNames sorts by value and leaves no gaps. The
    /// values must therefore run from 0 without holes or duplicates, or a bind point gets another's
    /// name.
    /// </summary>
    static readonly string[] BindPointNames = Enum.GetNames<EnumEffectBindPoint>();

    readonly SignalListener _signals = new();

    void Listen()
    {
        _signals.Listen<Signal_ActionEvent_playAnim>((data, name) => Of<Combat_PlayAction>(data)?.Invoke(name));
        // Acts on the whole frame loop, so the timeline's owner is neither looked up nor needed.
        // The signal gives seconds before scale and ScaleTime takes them the other way round, as
        // does Combat_AttackPause below.
        _signals.Listen<Signal_ActionEvent_timeScale>(
            static (_, seconds, scale) => DCombatFramePlayer.Current?.ScaleTime(scale, seconds));
        _signals.Listen<Signal_ActionEvent_attackPause>(
            (data, seconds, scale) => Of<Combat_AttackPause>(data)?.Invoke(scale, seconds));
        _signals.Listen<Signal_ActionEvent_fireBullet>(OnFireBullet);
        _signals.Listen<Signal_ActionEvent_playEffect>(OnPlayEffect);
        _signals.Listen<Signal_ActionEvent_removeEffect>((data, alias) => Of<Combat_RemoveEffect>(data)?.Invoke(alias));
        _signals.Listen<Signal_ActionEvent_activeBuff>((data, id, length, within, upgrade) =>
            Of<Combat_ActivateBuff>(data)?.Invoke(id, length, within, upgrade));
        _signals.Listen<Signal_ActionEvent_removeAllBuffType>(
            (data, type) => Of<Combat_RemoveAllBuff>(data)?.Invoke((BuffType)type));
        _signals.Listen<Signal_ActionEvent_actionCanFinish>(
            (data, byMoving) => Of<Combat_ActionCanFinish>(data)?.Invoke(byMoving));
        _signals.Listen<Signal_ActionEvent_checkState>(OnCheckState);
        // The map stays set on the fighter until recordInput_over puts null in its place. Both
        // signals carry the bare serial, not the action's data.
        _signals.Listen<Signal_ActionEvent_recordInput_start>(
            (serial, map) => GetValidCombater(serial)?.SetSkillActionTransition(map));
        _signals.Listen<Signal_ActionEvent_recordInput_over>(serial => GetValidCombater(serial)?.SetSkillActionTransition(null));
        _signals.Listen<Signal_ActionEvent_joyStickControl>(OnJoyStickControl);
        _signals.Listen<Signal_ActionEvent_findTarget>(
            (data, scheme, alias) => Of<Combat_FindTarget>(data)?.Invoke((TargetScheme)scheme, alias));
        _signals.Listen<Signal_ActionEvent_shiftSpeed>((data, speed) => Of<Combat_ChangeShiftSpeed>(data)?.Invoke(speed));
        _signals.Listen<Signal_ActionEvent_turnScheme>(OnTurnScheme);
        _signals.Listen<Signal_ActionEvent_changePriority>((data, offset) => Of<Combat_ChangePriority>(data)?.Invoke(offset));
        _signals.Listen<Signal_ActionEvent_script>(
            (data, script, function) => Of<Combat_CustomScript>(data)?.Invoke(script, function));
        _signals.Listen<Signal_ActionEvent_hitPause>(data => Of<Combat_HitPause>(data)?.Invoke());
        _signals.Listen<Signal_Combat__HarmConfirm>(OnHarmConfirm);
        _signals.Listen<Signal_Combat__QpChange>(OnQpChange);
    }

    /// <summary>Who listens to a signal on the bus of a timeline's owner.</summary>
    T? Of<T>(ActionData data) where T : Delegate => GetValidCombater(data.MyRemoteSerial)?.Find<T>();

    /// <summary>
    /// The end condition shrinks to a flag: true only for AttackStatus, with every other condition
    /// passed on as false. OnPlayEffect does the same.
    /// </summary>
    void OnFireBullet(ActionData data, string bulletName, string alias, EnumEffectBindPoint bindPoint,
        EnumEffectEndCondition end, bool followPos,
        bool followRot, int bulletId, BulletEffectType bulletType, string effectName, string effectAlias,
        EnumEffectBindPoint effectBindPoint, float speed) =>
        Of<Combat_FireBullet>(data)
            ?.Invoke(bulletName, alias, BindPointNames[(int)bindPoint], end == EnumEffectEndCondition.AttackStatus, followPos,
                followRot, bulletId, bulletType, effectName, effectAlias, BindPointNames[(int)effectBindPoint], speed);

    void OnPlayEffect(ActionData data, string name, string alias, EnumEffectBindPoint bindPoint, EnumEffectEndCondition end,
        bool followPos, bool followRot) =>
        Of<Combat_PlayEffect>(data)?.Invoke(name, alias, BindPointNames[(int)bindPoint],
            end == EnumEffectEndCondition.AttackStatus, followPos, followRot);

    /// <summary>
    /// Only Float and Fail have a listener to go to; any other check type is ignored.
    /// </summary>
    void OnCheckState(ActionData data, string animName, EnumCheckType checkType)
    {
        if (checkType == EnumCheckType.Float) Of<Combat_HitCheckFloat>(data)?.Invoke(animName);
        else if (checkType == EnumCheckType.Fail) Of<Combat_HitCheckFail>(data)?.Invoke(animName);
    }

    /// <summary>
    /// Only a fighter under manual control reacts, so the same timeline played by any other leaves
    /// the joystick alone.
    /// </summary>
    void OnJoyStickControl(ActionData data, bool enable)
    {
        if (GetValidCombater(data.MyRemoteSerial) is { InManual: true } combater)
            combater.Find<Combat_EnableJoyStick>()?.Invoke(enable);
    }

    // By name, since the two lists count differently. Begin goes back to the action's own scheme.
    void OnTurnScheme(ActionData data, EnumTurnScheme turn)
    {
        if (GetValidCombater(data.MyRemoteSerial) is not { } combater) return;
        // OnceManual is matched by name and Begin reads the scheme from the active skill action's
        // data, or takes 0, which is Still, when no action is active. The rest are cast by number,
        // so those values must agree in both enums.
        combater.Find<Combat_ChangeTurnScheme>()?.Invoke(turn switch
        {
            EnumTurnScheme.OnceManual => SkillTurnScheme.OnceManual,
            EnumTurnScheme.Begin => (SkillTurnScheme)(combater.Core.attackParams.activeSkillAction?.Data.turnScheme ?? 0),
            _ => (SkillTurnScheme)turn,
        });
    }

    /// <summary>
    /// Points depend on who is under manual control. A manual attacker earns SP and RP if he is
    /// still valid. A manual victim earns SP and RP from the bullet's hit values, any other victim
    /// only QP. One hit can thus pay both sides.
    /// </summary>
    static void OnHarmConfirm(GameData_Bullet bullet, DCombater? attacker, DCombater victim)
    {
        // A hit may have no attacker; it is then recorded under serial 0.
        DCombatFramePlayer.Logger.RecordConfirmHit(attacker?.RemoteSerial ?? 0);
        DCombatFramePlayer.Logger.RecordGetHit(victim.RemoteSerial);
        if (attacker is { Valid: true, InManual: true })
        {
            attacker.EarnSp(bullet.attackSpInc);
            attacker.EarnRp(bullet.attackRpInc);
        }
        if (!victim.InManual)
        {
            victim.EarnQp(bullet.hitQpInc);
            return;
        }
        victim.EarnSp(bullet.hitSpInc);
        victim.EarnRp(bullet.hitRpInc);
    }

    static void OnQpChange(DCombater combater, int point)
    {
        // Only the exact maximum sets off the buffs; with a MaxQp of 100, a change to 99 does
        // nothing.
        if (point != combater.MaxQp) return;
        combater.ClearBuff(BuffType.Vertigo);  // its end would set the broken one free
        // QTETime is in milliseconds and the buff takes seconds: 5000 becomes 5. The f keeps the
        // fraction, which integer division would lose.
        combater.CreateBuff(BuffWeaken, QTETime / 1000f, null);
        combater.CreateBuff(BuffQTEReady, QTETime / 1000f, null);
    }
}
