namespace Kazro.Client.Combat;

/// <summary>Gives or takes RP at every trigger.</summary>
public sealed class DCombatBuffRpChange : DCombatBuff
{
    protected override void Trigger() => Carrier.EarnRp(Data.intParam[0]);
}
