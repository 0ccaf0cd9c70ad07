/*
 * Fills in HarmBuff's Calc with the result of the calculator's CalcDarkHarm.
 */
namespace Kazro.Client.Combat;

/// <summary>Deals dark damage.</summary>
public sealed class DCombatBuffDarkHarm : HarmBuff
{
    protected override int Calc(DCombatCalculator calculator) => calculator.CalcDarkHarm();
}
