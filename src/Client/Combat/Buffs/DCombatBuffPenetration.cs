namespace Kazro.Client.Combat;

/// <summary>The carrier passes through other fighters.</summary>
public sealed class DCombatBuffPenetration : DCombatBuff
{
    const int LayerPassing = 21;

    protected override void Trigger()
    {
        _core.layerApplied.Add(LayerPassing);
        _core.ApplyLayer();
    }

    protected override void Finish()
    {
        _core.layerApplied.Remove(LayerPassing);
        _core.ApplyLayer();
    }
}
