/*
 * Counts single events. Each subclass listens to one combat signal and passes its condition to
 * CountIf, which raises the total and hands it to the subclass's Tell, and Tell sends it on as
 * that statistic's own signal. The total starts at 0 and only grows.
 */
namespace Kazro.Client.World;

/// <summary>Counts how often something happens.</summary>
public abstract class StatisticCounter : LevelContext_battleStatisticListener
{
    int _counter;

    public override int GetValue() => _counter;

    /// <summary>
    /// Called by CountIf after each counted event, never for one that failed the condition.
    /// </summary>
    protected abstract void Tell(int total);

    protected void CountIf(bool happened)
    {
        // The counter is raised before Tell runs, so a handler that reads GetValue sees the same
        // total it was told. The first event is told as 1.
        if (happened) Tell(++_counter);
    }
}

/// <summary>
/// Each shield signal counts, whichever fighter it is about.
/// </summary>
public sealed class LevelContext_battleStatisticListener__parry : StatisticCounter
{
    public LevelContext_battleStatisticListener__parry() => Listen<Signal_Combat__Shield>(_ => CountIf(true));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__parry>()?.Invoke(total);
}

/// <summary>
/// Counts the player's fighters one by one as they die, not the loss of a whole team.
/// </summary>
public sealed class LevelContext_battleStatisticListener__teamDead : StatisticCounter
{
    public LevelContext_battleStatisticListener__teamDead() =>
        Listen<Signal_Combat__CombaterDying>(fighter => CountIf(fighter is { InManual: true }));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__teamDead>()?.Invoke(total);
}

/// <summary>
/// Counts per team and only while recording runs. A hit without an attacker is left out, and so is
/// a victim without a team, since IsOwn is then false.
/// </summary>
public sealed class LevelContext_battleStatisticListener__beHit : StatisticCounter
{
    public LevelContext_battleStatisticListener__beHit() =>
        Listen<Signal_Combat__HarmConfirm>(
            (_, attacker, victim) => CountIf(attacker is not null && IsRecording && IsOwn(victim)));

    /// <summary>
    /// Sends the team along, because several teams may have such a listener and they share this
    /// signal.
    /// </summary>
    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__beHit>()?.Invoke(BaseData, total);
}

/// <summary>
/// Counts launches that the player's fighter suffers, not those he deals.
/// </summary>
public sealed class LevelContext_battleStatisticListener__bePunchBack : StatisticCounter
{
    public LevelContext_battleStatisticListener__bePunchBack() =>
        Listen<Signal_Combat__HitByLaunch>((_, victim) => CountIf(victim is { InManual: true }));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__bePunchBack>()?.Invoke(total);
}

/// <summary>Everybody's ultimates count, the enemy's too.</summary>
public sealed class LevelContext_battleStatisticListener__useOugiSkill : StatisticCounter
{
    public LevelContext_battleStatisticListener__useOugiSkill() => Listen<Signal_Combat__UseOugi>(_ => CountIf(true));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__useOugiSkill>()?.Invoke(total);
}

/// <summary>
/// Counts hits on the player's fighter by an attacker whose character has the Object tag. If the
/// attacker or its character is gone, IsObject is false and the hit isn't counted.
/// </summary>
public sealed class LevelContext_battleStatisticListener__beHitByTrap : StatisticCounter
{
    public LevelContext_battleStatisticListener__beHitByTrap() =>
        Listen<Signal_Combat__HarmConfirm>((_, attacker, victim) => CountIf(victim is { InManual: true } && IsObject(attacker)));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__beHitByTrap>()?.Invoke(total);
}

/// <summary>
/// Here the attacker is tested: the player must be the one who breaks the armor.
/// </summary>
public sealed class LevelContext_battleStatisticListener__breakArmor : StatisticCounter
{
    public LevelContext_battleStatisticListener__breakArmor() =>
        Listen<Signal_Combat__BreakArmor>((attacker, _) => CountIf(attacker is { InManual: true }));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__breakArmor>()?.Invoke(total);
}

public sealed class LevelContext_battleStatisticListener__useQte : StatisticCounter
{
    public LevelContext_battleStatisticListener__useQte() =>
        Listen<Signal_Combat__UseQte>(fighter => CountIf(fighter is { InManual: true }));

    protected override void Tell(int total) => Signals.Find<Signal_BattleStatistic__useQte>()?.Invoke(total);
}
