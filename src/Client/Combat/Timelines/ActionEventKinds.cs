namespace Kazro.Client.Combat;

/// <summary>Shows an effect at a point of the model.</summary>
public sealed class ActionEvent_effect() : ActionEvent(ActionEventType.Effect)
{
    public string EffectName = "", AliasName = "";
    public EnumEffectBindPoint BindPoint;
    public EnumEffectEndCondition EndCondition;
    /// <summary>It stays where it appeared; it also turns with its point.</summary>
    public bool InScene, Follow;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_playEffect>()?.Invoke(
        data, EffectName, AliasName, BindPoint, EndCondition, !InScene, Follow);
}

/// <summary>Tells of a way to go. Fighters pay no heed: their clips carry them.</summary>
public sealed class ActionEvent_move() : ActionEvent(ActionEventType.Move)
{
    public MoveType MoveType;
    public float MoveDistance, MoveSeconds;

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_move>()?.Invoke(data, MoveType, MoveDistance, MoveSeconds);
}

/// <summary>Makes something that hits: at a point of the own model, of the target's, or of an effect made for it.</summary>
public sealed class ActionEvent_bullet() : ActionEvent(ActionEventType.Bullet)
{
    public string EffectName = "", AliasName = "";
    public EnumEffectBindPoint HostBindPoint;
    public float FlySpeed;
    public int BulletId;
    public bool InScene;
    public BulletEffectType BulletType;
    public EnumEffectEndCondition EndCondition;
    public bool Follow;
    public string BindEffectName = "", BindEffectAliasName = "";
    public EnumEffectBindPoint EffectBindPoint;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_fireBullet>()?.Invoke(
        data, EffectName, AliasName, HostBindPoint, EndCondition, !InScene, Follow, BulletId, BulletType,
        BindEffectName, BindEffectAliasName, EffectBindPoint, FlySpeed);
}

/// <summary>Plays a clip of the model.</summary>
public sealed class ActionEvent_anim() : ActionEvent(ActionEventType.Anim)
{
    public string AnimName = "";

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_playAnim>()?.Invoke(data, AnimName);
}

/// <summary>From here on another attack may follow, and perhaps a step.</summary>
public sealed class ActionEvent_actionCanFinish() : ActionEvent(ActionEventType.CanFinish)
{
    public bool IfMoveCanInterrupt;

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_actionCanFinish>()?.Invoke(data, IfMoveCanInterrupt);
}

/// <summary>Gives the fighter a buff, or with a negative id takes it away.</summary>
public sealed class ActionEvent_buff() : ActionEvent(ActionEventType.Buff)
{
    public int BuffId;
    public float BuffLength = 1;
    /// <summary>It ends with the action; the skill's level is added to the id.</summary>
    public bool AttackStatus, WithUpgrade;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_activeBuff>()?.Invoke(
        data, BuffId, BuffLength, AttackStatus, WithUpgrade);
}

/// <summary>Slows the whole battle.</summary>
public sealed class ActionEvent_timeScale() : ActionEvent(ActionEventType.TimeScale)
{
    public float Seconds = 1, Scale = 1;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_timeScale>()?.Invoke(data, Seconds, Scale);
}

/// <summary>In a hit: names the timeline to die by, or the clip to hang in the air with.</summary>
public sealed class ActionEvent_checkState() : ActionEvent(ActionEventType.CheckState)
{
    public string AnimName = "";
    public EnumCheckType CheckType;

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_checkState>()?.Invoke(data, AnimName, CheckType);
}

/// <summary>Lets the player steer the attack, or no longer.</summary>
public sealed class ActionEvent_joyStickControl() : ActionEvent(ActionEventType.JoystickCtrl)
{
    public bool Enable = true;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_joyStickControl>()?.Invoke(data, Enable);
}

/// <summary>Slows the fighter alone.</summary>
public sealed class ActionEvent_attackPause() : ActionEvent(ActionEventType.AttackPause)
{
    public float Seconds = 1, Scale = 1;

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_attackPause>()?.Invoke(data, Seconds, Scale);
}

/// <summary>Takes aim anew.</summary>
public sealed class ActionEvent_findTarget() : ActionEvent(ActionEventType.FindTarget)
{
    public EnumFindTarget TargetType;
    public string Alias = "";

    /// <summary>The <see cref="DCombatDefine.TargetScheme"/> of the same name; -1 without one.</summary>
    public int getEnumInt() => TargetType switch
    {
        EnumFindTarget.Hostile => (int)DCombatDefine.TargetScheme.Hostile,
        EnumFindTarget.None => (int)DCombatDefine.TargetScheme.None,
        EnumFindTarget.Ally => (int)DCombatDefine.TargetScheme.Ally,
        EnumFindTarget.Self => (int)DCombatDefine.TargetScheme.Self,
        EnumFindTarget.Specific => (int)DCombatDefine.TargetScheme.Specific,
        EnumFindTarget.Aide => (int)DCombatDefine.TargetScheme.Aide,
        EnumFindTarget.Lord => (int)DCombatDefine.TargetScheme.Lord,
        _ => -1,
    };

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_findTarget>()?.Invoke(data, getEnumInt(), Alias);
}

/// <summary>Changes how the attacker turns.</summary>
public sealed class ActionEvent_turnScheme() : ActionEvent(ActionEventType.TurnScheme)
{
    public EnumTurnScheme TurnScheme;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_turnScheme>()?.Invoke(data, TurnScheme);
}

/// <summary>Calls a function of a script, with the fighter's state as self.</summary>
public sealed class ActionEvent_script() : ActionEvent(ActionEventType.Script)
{
    public string ScriptName = "", FuncName = "";

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_script>()?.Invoke(data, ScriptName, FuncName);
}

/// <summary>Ends the fighter's effects and bullets of an alias.</summary>
public sealed class ActionEvent_removeEffect() : ActionEvent(ActionEventType.RemoveEffect)
{
    public string AliasName = "";

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_removeEffect>()?.Invoke(data, AliasName);
}

/// <summary>Ends the fighter's buffs of a kind.</summary>
public sealed class ActionEvent_removeAllBuffType() : ActionEvent(ActionEventType.RemoveAllBuffType)
{
    public int BuffType;

    protected override void Raise(ActionData data) =>
        Signals.Find<Signal_ActionEvent_removeAllBuffType>()?.Invoke(data, BuffType);
}

/// <summary>Changes what may break into the attack.</summary>
public sealed class ActionEvent_changePriority() : ActionEvent(ActionEventType.ChangePriority)
{
    public int Offset;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_changePriority>()?.Invoke(data, Offset);
}

/// <summary>In a hit: the moment at which the one who is hit stands still for as long as the blow says.</summary>
public sealed class ActionEvent_hitPause() : ActionEvent(ActionEventType.HitPause)
{
    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_hitPause>()?.Invoke(data);
}

/// <summary>Changes how fast the player may steer the attack.</summary>
public sealed class ActionEvent_shiftSpeed() : ActionEvent(ActionEventType.ShiftSpeed)
{
    public float ShiftSpeed;

    protected override void Raise(ActionData data) => Signals.Find<Signal_ActionEvent_shiftSpeed>()?.Invoke(data, ShiftSpeed);
}
