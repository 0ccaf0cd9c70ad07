/*
 * Fills in HarmBuff's Calc with the result of the calculator's CalcChaosHarm.
 */
namespace Kazro.Client.Combat;

/// <summary>Deals chaos damage.</summary>
public sealed class DCombatBuffChaosHarm : HarmBuff
{
    protected override int Calc(DCombatCalculator calculator) => calculator.CalcChaosHarm();
}
