namespace Kazro.Client.Combat;

/// <summary>The carrier is broken: it stands helpless until the last such buff ends.</summary>
public sealed class DCombatBuffWeaken : DCombatBuff
{
    protected override void Trigger()
    {
        if (!Carrier.Alive) return;
        _core.weakenBuffs.Add(this);
        if (_core.weakenBuffs.Count > 1) return;
        if (Model is { } model)
        {
            model.StopMove(true);
            model.ChangeDefaultActionName(Data.stringParam[0]);
            model.PlayDefault(false, CrossFade);
        }
        EnterStatus(DCombatDefine.StatePriority_StatusWeak);
    }

    protected override void Finish()
    {
        if (!_core.weakenBuffs.Remove(this) || _core.InWeaken()) return;
        Model?.ResetDefaultActionName();
        Model?.PlayDefault(false, 0);
        if (Carrier.Alive) Carrier.ChangeState(DCombatDefine.State.Think);
    }
}
