namespace Kazro.Client.Combat;

/// <summary>Hides the carrier: it is no target, and neither moves nor attacks.</summary>
public sealed class DCombatBuffCloaking : DCombatBuff
{
    protected override void Trigger()
    {
        if (_core.cloaking++ > 0) return;
        _core.layerApplied.Add(Layers.Hidden);
        _core.ApplyLayer();
    }

    protected override void Finish()
    {
        if (--_core.cloaking > 0) return;
        _core.layerApplied.Remove(Layers.Hidden);
        _core.ApplyLayer();
    }
}
