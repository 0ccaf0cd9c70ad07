/*
 * Sums what happened in the last BaseData seconds and keeps the highest sum seen. Subclasses
 * filter a combat signal and call Add, which calls Tell only for a new best.
 */
namespace Kazro.Client.World;

/// <summary>Keeps the largest sum of what happened within a few seconds.</summary>
public abstract class StatisticWindow : LevelContext_battleStatisticListener
{
    /// <summary>
    /// Entries are in order of time, so the old ones are at the front.
    /// </summary>
    readonly Queue<(float Time, float Amount)> _listDamageInfo = [];
    int _max;

    public override int GetValue() => _max;

    protected abstract void Tell(int most);

    protected void Add(float amount)
    {
        // With a window of 5, adding 100 at second 1, 200 at 4 and 50 at 7 drops the first entry;
        // the sum is 250 and the best stays 300.
        float now = GLMisc.GetFrameTime();
        while (_listDamageInfo.TryPeek(out var oldest) && now - oldest.Time > BaseData) _listDamageInfo.Dequeue();
        _listDamageInfo.Enqueue((now, amount));
        long sum = 0;
        foreach (var entry in _listDamageInfo) sum += (int)entry.Amount;
        // Summed as long, then capped at int.MaxValue instead of wrapping.
        int most = int.CreateSaturating(sum);
        if (most > _max) Tell(_max = most);
    }
}

public sealed class LevelContext_battleStatisticListener__damageInSec : StatisticWindow
{
    public LevelContext_battleStatisticListener__damageInSec() =>
        Listen<Signal_Combat__DamageInfo>((attacker, victim, damage, _) =>
        {
            if (damage >= 1 && victim is { InManual: false } && attacker is { InManual: true }) Add(damage);
        });

    protected override void Tell(int most) => Signals.Find<Signal_BattleStatistic__damageInSec>()?.Invoke(most);
}

public sealed class LevelContext_battleStatisticListener__killEnemyInSec : StatisticWindow
{
    public LevelContext_battleStatisticListener__killEnemyInSec() => Listen<Signal_Combat__CombaterDying>(fighter =>
    {
        // Each kill adds 1, so the sum is the number of kills. Tagged objects don't count.
        if (fighter is { InManual: false } && fighter.BindChar != null && !IsObject(fighter)) Add(1);
    });

    protected override void Tell(int most) => Signals.Find<Signal_BattleStatistic__killEnemyInSec>()?.Invoke(most);
}
