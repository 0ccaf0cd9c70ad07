namespace Kazro.Client.Combat;

/// <summary>The carrier takes no new buffs of the types whose bits are set in the row's first number.</summary>
public sealed class DCombatBuffImmune : DCombatBuff
{
    protected override void Trigger() => _core.immuneBuffs.Add(this);

    protected override void Finish() => _core.immuneBuffs.Remove(this);
}
