/*
 * Puts CharacterSpecial among the core's applied layers until the buff ends, calling ApplyLayer
 * after each change.
 */
namespace Kazro.Client.Combat;

/// <summary>The carrier passes through other fighters.</summary>
public sealed class DCombatBuffPenetration : DCombatBuff
{
    protected override void Trigger()
    {
        _core.layerApplied.Add(Layers.CharacterSpecial);
        _core.ApplyLayer();
    }

    protected override void Finish()
    {
        _core.layerApplied.Remove(Layers.CharacterSpecial);
        _core.ApplyLayer();
    }
}
