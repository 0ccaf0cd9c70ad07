/*
 * Plays a lifting action on the carrier under a status of its own, then passes it to the hit state
 * with a floating reaction. Trigger starts the lift, Update watches for the end of its action, and
 * Finish closes a lift cut short; _inStatus tells them whether one is still running.
 */
namespace Kazro.Client.Combat;

/// <summary>Lifts the carrier and keeps it in the air.</summary>
public sealed class DCombatBuffConstFloatHit : DCombatBuff
{
    string _floatUpActionName = "";
    bool _inStatus;

    protected override void Start() => Signals.Find<Signal_Combat__FloatBuffStart>()?.Invoke(Carrier);

    protected override void Trigger()
    {
        _core.constFloatHit = true;
        _floatUpActionName = Data.stringParam[0];
        // A dead carrier, or one already at this priority or above, gets the constFloatHit flag
        // but no lift.
        _inStatus = Carrier.Alive && Carrier.Priority < DCombatDefine.StatePriority_StatusFloatUp;
        if (!_inStatus) return;
        Model?.StopMove(false);
        Model?.PlayActionNow(_floatUpActionName, false, 0, 0);
        EnterStatus(DCombatDefine.StatePriority_StatusFloatUp);
    }

    protected override void Update()
    {
        // A missing model also counts as an ended action.
        if (_inStatus && Model?.InAction(_floatUpActionName) != true) Release();
    }

    protected override void Finish()
    {
        // Ended while it still lifts: nothing else would ever end the status.
        if (_inStatus && Carrier is { Alive: true, State: DCombatDefine.State.Status }) Release();
        _inStatus = false;
        _floatUpActionName = "";
        _core.constFloatHit = false;
        Signals.Find<Signal_Combat__FloatBuffFinish>()?.Invoke(Carrier);
    }

    /// <summary>From the lifting into the floating reaction.</summary>
    void Release()
    {
        _inStatus = false;
        if (!Carrier.Valid) return;
        DCombatDefine.HitType type = DCombatDefine.HitType.Float;
        // A Float or Launch reaction that is already set is kept.
        if (_core.hitParams.hitAction?.type is not ((int)DCombatDefine.HitType.Float or (int)DCombatDefine.HitType.Launch))
            _core.hitParams.hitAction = _core.GetHitActionData(ref type);
        Carrier.ChangeState(DCombatDefine.State.Hit);
    }
}
