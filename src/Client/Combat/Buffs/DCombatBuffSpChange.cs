namespace Kazro.Client.Combat;

/// <summary>Gives or takes SP at every trigger.</summary>
public sealed class DCombatBuffSpChange : DCombatBuff
{
    protected override void Trigger() => Carrier.EarnSp(Data.intParam[0]);
}
