namespace Kazro.Client.Combat;

/// <summary>Gives or takes QP at every trigger.</summary>
public sealed class DCombatBuffQpChange : DCombatBuff
{
    protected override void Trigger() => Carrier.EarnQp(Data.intParam[0]);
}
