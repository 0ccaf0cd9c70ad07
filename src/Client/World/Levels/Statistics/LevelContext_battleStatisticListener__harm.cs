/*
 * Adds up damage of at least 1 that the team in BaseData deals to fighters who aren't InManual.
 */
namespace Kazro.Client.World;

/// <summary>All the damage that a team has dealt.</summary>
public sealed class LevelContext_battleStatisticListener__harm : LevelContext_battleStatisticListener
{
    long _this;

    public LevelContext_battleStatisticListener__harm() => Listen<Signal_Combat__DamageInfo>((attacker, victim, damage, _) =>
    {
        if (damage >= 1 && victim is { InManual: false } && attacker is { Valid: true } && IsOwn(attacker)) _this += damage;
    });

    /// <summary>
    /// Keeps the low 32 bits only: 3,000,000,000 reads as -1,294,967,296. GetTotalHarm gives the
    /// whole sum.
    /// </summary>
    public override int GetValue() => unchecked((int)_this);
    public long GetTotalHarm() => _this;
}
