namespace Kazro.Client.Combat;

/// <summary>Hits from within its arc hurt, but neither push nor interrupt the carrier, unless they break its level.</summary>
public sealed class DCombatBuffArmor : DCombatBuff
{
    public int level;
    /// <summary>Degrees around the front; around the back below 0.</summary>
    public float range;

    protected override void Trigger()
    {
        level = Data.intParam[0];
        range = Arc;
        _core.armorBuffs.Add(this);
    }

    protected override void Finish() => _core.armorBuffs.Remove(this);
}
