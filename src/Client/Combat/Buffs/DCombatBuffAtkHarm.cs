/*
 * Fills in HarmBuff's Calc with the result of the calculator's CalcHarm.
 */
namespace Kazro.Client.Combat;

/// <summary>Deals plain damage.</summary>
public sealed class DCombatBuffAtkHarm : HarmBuff
{
    protected override int Calc(DCombatCalculator calculator) => calculator.CalcHarm();
}
