/*
 * Offers the local player's fighter a quick answer while it stands within its own QTERange of the
 * carrier. Trigger enters the buff in the core's qteReadyBuffs, Update then checks the distance in
 * each step and switches sign and button, and Finish withdraws both.
 */
namespace Kazro.Client.Combat;

/// <summary>The time in which a player near the carrier can give the quick answer.</summary>
public sealed class DCombatBuffQTEReady : DCombatBuff
{
    CommonEffect? _qteEnable;

    public bool InQTEScope(DCombater? combater) =>
        _core.IsCombaterValid(combater) && _core.GetTargetDistance(combater, false) <= combater.Data.QTERange;

    /// <summary>Shows or hides the sign on the carrier, and the button.</summary>
    public void EnableQTE(bool enable)
    {
        if (!enable)
        {
            EndEffect(_qteEnable);
            _qteEnable = null;
        }
        else if (_qteEnable == null && !string.IsNullOrEmpty(Data.stringParam[0]) && Model is { } model)
        {
            _qteEnable = Carrier.CreateEffect(Data.stringParam[0], "", model[Data.stringParam[1]], true, true,
                DCombatDefine.EffectSource.Buff, float.PositiveInfinity);
        }
        // Update brings this about in each step, even without a change, so listeners get repeats.
        Signals.Find<Signal_Input__KeyRTEnable>()?.Invoke(enable);
    }

    protected override void Trigger()
    {
        if (Carrier.Alive) _core.qteReadyBuffs.Add(this);
    }

    protected override void Update()
    {
        if (_core.qteReadyBuffs.Contains(this)) EnableQTE(InQTEScope(Singleton<DCombatManager>.Get().GetManualCombater()));
    }

    protected override void Finish()
    {
        // A buff that was never entered, its carrier being dead at the trigger, takes no QP.
        if (!_core.qteReadyBuffs.Remove(this)) return;
        EnableQTE(false);
        if (Carrier.Valid) Carrier.EarnQp(-Carrier.MaxQp);
    }
}
