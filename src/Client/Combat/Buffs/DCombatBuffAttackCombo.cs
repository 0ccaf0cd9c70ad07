namespace Kazro.Client.Combat;

/// <summary>The carrier's next hit on somebody within its arc is followed by a skill action.</summary>
public sealed class DCombatBuffAttackCombo : DCombatBuff
{
    public int skill;
    /// <summary>Degrees around the front; around the back below 0.</summary>
    public float range;

    protected override void Trigger()
    {
        skill = Data.intParam[0];
        range = Arc;
        _core.attackComboBuffs.Add(this);
    }

    protected override void Finish() => _core.attackComboBuffs.Remove(this);
}
