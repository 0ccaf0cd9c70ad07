/*
 * Fills in HarmBuff's Calc with the result of the calculator's CalcLightHarm.
 */
namespace Kazro.Client.Combat;

/// <summary>Deals light damage.</summary>
public sealed class DCombatBuffLightHarm : HarmBuff
{
    protected override int Calc(DCombatCalculator calculator) => calculator.CalcLightHarm();
}
