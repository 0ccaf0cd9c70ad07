/*
 * Counts the player's lifting hits on living victims in one running streak, which ends when the
 * last lifted enemy lands. The best streak is kept and announced when beaten.
 */
namespace Kazro.Client.World;

/// <summary>The most lifting hits that the player has landed while some enemy stayed in the air.</summary>
public sealed class LevelContext_battleStatisticListener__hitWithFly : LevelContext_battleStatisticListener
{
    int _thisTime, _max, _floatEnemyCounter;

    public LevelContext_battleStatisticListener__hitWithFly()
    {
        Listen<Signal_Combat__HitByFloat>((attacker, victim) =>
        {
            // The increment stands last, so only a hit that passes both tests counts.
            if (attacker is not { InManual: true } || victim is not { Alive: true } || ++_thisTime <= _max) return;
            _max = _thisTime;
            Signals.Find<Signal_BattleStatistic__hitWithFly>()?.Invoke(_max);
        });
        Listen<Signal_Combat__FloatBuffStart>(fighter =>
        {
            if (fighter is { InManual: false }) _floatEnemyCounter++;
        });
        Listen<Signal_Combat__FloatBuffFinish>(fighter =>
        {
            // With two enemies up, the first landing leaves 1 and the streak goes on; the second
            // ends it. The test for <= 0 also stops an unmatched finish from leaving a negative
            // count.
            if (fighter is { InManual: false } && --_floatEnemyCounter <= 0) _floatEnemyCounter = _thisTime = 0;
        });
    }

    public override int GetValue() => _max;
}
