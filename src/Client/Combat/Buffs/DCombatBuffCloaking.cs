namespace Kazro.Client.Combat;

/// <summary>Hides the carrier: it is no target, and neither moves nor attacks.</summary>
public sealed class DCombatBuffCloaking : DCombatBuff
{
    const int LayerHidden = 31;

    protected override void Trigger()
    {
        if (_core.cloaking++ > 0) return;
        _core.layerApplied.Add(LayerHidden);
        _core.ApplyLayer();
    }

    protected override void Finish()
    {
        if (--_core.cloaking > 0) return;
        _core.layerApplied.Remove(LayerHidden);
        _core.ApplyLayer();
    }
}
