namespace Kazro.Client.Combat;

/// <summary>Ends the carrier.</summary>
public sealed class DCombatBuffTerminate : DCombatBuff
{
    protected override void Trigger() => Carrier.ConfirmSpecialHarm(0, 0, _instigator);
}
