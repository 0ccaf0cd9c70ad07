namespace Kazro.Client.Combat;

/// <summary>Gives or takes DP at every trigger.</summary>
public sealed class DCombatBuffDpChange : DCombatBuff
{
    protected override void Trigger() => Carrier.EarnDp(Data.intParam[0]);
}
