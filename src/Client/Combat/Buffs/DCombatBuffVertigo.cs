namespace Kazro.Client.Combat;

/// <summary>Stuns the carrier, unless something stronger holds it already.</summary>
public sealed class DCombatBuffVertigo : DCombatBuff
{
    /// <summary>Seconds into the default action at which a model without a stunned one stands still.</summary>
    const float PlayedOut = 10;

    bool _inStatus;

    protected override void Trigger()
    {
        // A second stun finds the carrier held by the first, and holds it on when that ends.
        bool alreadyStunned = _core.vertigo > 0 && Carrier.Priority == DCombatDefine.StatePriority_StatusVertigo;
        // Nor is a broken one stunned: the end of that would set it free.
        _inStatus = Carrier.Alive && !_core.InWeaken()
            && (alreadyStunned || Carrier.Priority < DCombatDefine.StatePriority_StatusVertigo);
        if (!_inStatus) return;
        if (Model is { } model)
        {
            model.StopMove(true);
            if (!model.PlayActionNow(Data.stringParam[0], true, CrossFade, 0))
                model.PlayActionNow(model.DefaultAction, false, 0, PlayedOut);
        }
        if (++_core.vertigo == 1) EnterStatus(DCombatDefine.StatePriority_StatusVertigo);
    }

    protected override void Finish()
    {
        if (!_inStatus) return;
        _inStatus = false;
        if (--_core.vertigo > 0 || !Carrier.Alive) return;
        Model?.PlayDefault(false, 0);
        Carrier.ChangeState(DCombatDefine.State.Think);
    }
}
