/*
 * Carries a fighter through a blow, from the first turn and push to whatever comes next. Begin
 * sets up the hit from _core.hitParams and takes its timeline; the signals heard meanwhile play
 * clips, pause, push, and set the fields that Priority and Update read. Update leaves for Fail,
 * Think or Status, and End clears those fields for the next hit.
 */
namespace Kazro.Client.Combat;

/// <summary>
/// The fighter reels from a blow. Whoever dies passes through here: the hit's timeline names the one to fall by.
/// </summary>
public sealed class DCombaterStateHit : DCombaterState
{
    const byte PriorityDying = StatePriority_Fail - 1;

    ActionData? _actionData;
    /// <summary>
    /// Set by Combat_HitCheckFail whatever the health; Update acts on it only when Hp is 0.
    /// </summary>
    string _failAction = "";
    bool _canFinish, _moveCanInterrupt;

    public DCombaterStateHit()
    {
        Hear<Combat_PlayAction>(PlayAction);
        Hear<Combat_HitPause>(HitPause);
        Hear<Combat_PlayEffect>(CreateEffect);
        Hear<Combat_RemoveEffect>(RemoveEffect);
        Hear<Combat_ActivateBuff>((id, length, withinState, _) => CreateBuff(id, length, withinState));
        Hear<Combat_RemoveAllBuff>(RemoveAllBuff);
        Hear<Combat_ActionCanFinish>(CanFinish);
        Hear<Combat_HitCheckFail>(failAction => _failAction = failAction);
        Hear<Combat_HitCheckFloat>(CheckFloat);
        Hear<Combat_CustomScript>(RunScript);
    }

    HitParams Hit => _core.hitParams;
    /// <summary>
    /// The way of the blow over the ground: a shot from above neither tips the fighter nor drives it into the floor.
    /// </summary>
    Vector3 Along => Hit.hitDir with { Y = 0 };

    public override State Type => State.Hit;

    public override byte Priority
    {
        get
        {
            // Tested first, so that a timeline which has allowed finishing can't change the rank
            // of a dying fighter.
            if (_core.Hp < 1) return PriorityDying;
            if (_canFinish) return Finishing(_moveCanInterrupt);
            return (byte)((Hit.hitAction?.priority ?? 0) + StatePriority_Hit);
        }
    }

    protected override void Begin()
    {
        if (Hit.withRotate) _core.BindChar.Turn(-Along, (int)SmoothType.Immediate);
        // With shiftWhenPause set, the push waits for HitPause, and doesn't come if the timeline
        // never signals one.
        if (!Hit.shiftWhenPause) KnockBack();
        _actionData = TakeTimeline(Hit.hitAction?.actionName);
        if (_core.InManual && Hit.hitAction is { } row) Signals.Find<Signal_Combat__HitBegin>()?.Invoke(Self, row);
    }

    public override State Update(float deltaTime)
    {
        DCombater self = Self;
        // Checked before Advance: once a name is known and Hp is 0, the rest of the hit's timeline
        // is dropped.
        if (_failAction.Length > 0 && _core.Hp == 0) return FailBy(_failAction);
        if (_actionData is not null) return Advance(ref _actionData, deltaTime) ? State.Hit : self.State;
        // Even the hit that ends those who die unhit names no way to fall: it goes without.
        if (self.Slain && Hit.hitAction == self.DeathHitAction) return FailBy("");
        // DCombaterStateStatus copies statusParams.priority in its Begin, so the value must be
        // written before State.Status is returned.
        bool weakened = _core.InWeaken();
        Model?.PlayDefault(false, weakened ? SoftFade : 0);
        if (!weakened) return State.Think;
        _core.statusParams.priority = StatePriority_StatusWeak;  // what had lifted it has left its own there
        return State.Status;
    }

    protected override void End()
    {
        if (_core.InManual && Hit.hitAction is { } row) Signals.Find<Signal_Combat__HitEnd>()?.Invoke(Self, row);
        GiveBack(ref _actionData);
        // Begin doesn't reset these three. A name left over could send a later hit straight to
        // Fail.
        _failAction = "";
        _canFinish = false;
        _moveCanInterrupt = false;
        if (Singleton<DCombatActionManager>.Valid()) Timelines.RefreshAxisLater();
    }

    State FailBy(string timeline)
    {
        Hit.failAction = timeline;
        return State.Fail;
    }

    void KnockBack()
    {
        // Along isn't normalised again: hitDir (0.6, -0.8, 0) with shiftParam 2 moves 1.2 along x,
        // so steeper blows push less.
        if (Hit.shiftScheme == HitShiftScheme.Distance && Hit.shiftParam != 0)
            Model?.Hop(_core.BindChar.Position + Along * Hit.shiftParam, true);
    }

    void PlayAction(string actionName)
    {
        if (Model is not { } model) return;
        model.StopMove(false);
        // The ratio is changed only if the clip did start; shiftParam then scales all three axes
        // alike.
        if (model.PlayActionNow(actionName, false, 0, 0) && Hit.shiftScheme == HitShiftScheme.MotionRatio)
            model.ChangeActionMotionRatio(actionName, new Vector3(Hit.shiftParam));
    }

    void HitPause()
    {
        if (Hit.pauseTime != 0) Self.ScaleTime(Hit.pauseTimeScale, Hit.pauseTime);
        // Stands apart from the pause: a hit with pauseTime 0 is still pushed here.
        if (Hit.shiftWhenPause) KnockBack();
    }

    void CanFinish(bool moveCanInterrupt)
    {
        _canFinish = true;
        _moveCanInterrupt = moveCanInterrupt;
        if (moveCanInterrupt) Timelines.RefreshAxisLater();
    }

    void CheckFloat(string floatAction)
    {
        if (_core.constFloatHit) Model?.PlayActionNow(floatAction, false, SoftFade, 0);
    }
}
