/*
 * Links a condition to a statistic by signals alone, without holding the module or a listener.
 * Request asks for the statistic to be made, with the parameter its kind needs, and Follow
 * subscribes to the signal by which it reports. Follow passes on later changes only, not the value
 * reached before.
 */
using static Kazro.Client.World.EnumBattleStatisticListenerType;

namespace Kazro.Client.World;

/// <summary>A condition that hangs on one of the run's statistics: the player's own, where each team has one.</summary>
public abstract class StatisticFollower : SignalListener
{
    /// <summary>
    /// Read anew at each use, so the comparison goes by the current master.
    /// </summary>
    static int Master => Singleton<PlayerManager>.Get().Master.UserID;

    /// <summary>Sees to it that the run counts this.</summary>
    protected static void Request(EnumBattleStatisticListenerType kind, int window) =>
        Signals.Find<Signal_BattleStatistic__createStatistic>()?.Invoke((int)kind, kind switch
        {
            BeHit or Combo => Master,
            DamageInSec or KillEnemyInSec => window,
            _ => -1,
        });

    /// <summary>Is told each new total, or each new best.</summary>
    protected void Follow(EnumBattleStatisticListenerType kind, Action<int> moved)
    {
        // A kind without a case here subscribes to nothing, and moved is then not called for it.
        switch (kind)
        {
            case Parry: Listen<Signal_BattleStatistic__parry>(value => moved(value)); break;
            case TeamDead: Listen<Signal_BattleStatistic__teamDead>(value => moved(value)); break;
            case BeHit: Listen<Signal_BattleStatistic__beHit>(MovedFor); break;
            // This signal comes with each counted hit, so moved may get the same best several
            // times; the current chain is dropped.
            case Combo: Listen<Signal_BattleStatistic__combo>((user, best, _) => MovedFor(user, best)); break;
            case DamageInSec: Listen<Signal_BattleStatistic__damageInSec>(value => moved(value)); break;
            case BePunchBack: Listen<Signal_BattleStatistic__bePunchBack>(value => moved(value)); break;
            case UseOugiSkill: Listen<Signal_BattleStatistic__useOugiSkill>(value => moved(value)); break;
            case BeHitByTrap: Listen<Signal_BattleStatistic__beHitByTrap>(value => moved(value)); break;
            case HitWithFly: Listen<Signal_BattleStatistic__hitWithFly>(value => moved(value)); break;
            case KillEnemyInSec: Listen<Signal_BattleStatistic__killEnemyInSec>(value => moved(value)); break;
            case BreakArmor: Listen<Signal_BattleStatistic__breakArmor>(value => moved(value)); break;
            case UseQte: Listen<Signal_BattleStatistic__useQte>(value => moved(value)); break;
        }

        void MovedFor(int user, int value)
        {
            // BeHit and Combo signals carry the totals of different teams. With Master 7, a report
            // for team 8 stops here.
            if (user == Master) moved(value);
        }
    }
}
