namespace Kazro.Client.Combat;

/// <summary>Damage at every trigger, by one of the formulas; it is never critical and never dodged.</summary>
public abstract class HarmBuff : DCombatBuff
{
    protected abstract int Calc(DCombatCalculator calculator);

    protected override void Trigger()
    {
        DCombatCalculator calculator = new(Carrier.SnapshotCombatContext(), _instigator) { Factor = Data.intParam[0] };
        int damage = Calc(calculator) + calculator.CalcExpr(Data.stringParam[0]);
        Carrier.ConfirmSpecialHarm(HpAfter(-(long)damage), damage, _instigator);
    }
}
