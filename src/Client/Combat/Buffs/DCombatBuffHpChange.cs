namespace Kazro.Client.Combat;

/// <summary>Heals or hurts by a fixed amount and a share of the most HP.</summary>
public sealed class DCombatBuffHpChange : DCombatBuff
{
    protected override void Trigger()
    {
        int amount = Data.intParam[0], total = amount + (int)(Carrier.MaxHp * (long)Data.floatParam[0] / PartsOfAll);
        // Where there is a fixed amount, the share can only take from it.
        ChangeHp(amount > 0 ? Math.Min(total, amount) : amount < 0 ? Math.Max(total, amount) : total);
    }
}
