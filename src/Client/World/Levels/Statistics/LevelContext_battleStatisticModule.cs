/*
 * Owns the statistic listeners of one level context. Requests come in by the createStatistic
 * signal or by a direct call; a listener is made unless a matching one exists, then bound to the
 * context and kept in a list. The listeners count by themselves from combat signals, and the
 * getters here only look them up and read them. Dispose ends both the requests and the listeners.
 */
using static Kazro.Client.World.EnumBattleStatisticListenerType;

namespace Kazro.Client.World;

/// <summary>What can be counted in a run.</summary>
public enum EnumBattleStatisticListenerType
{
    Parry, TeamDead, BeHit, Combo, Harm, DamageInSec, BePunchBack, UseOugiSkill, BeHitByTrap, HitWithFly, KillEnemyInSec,
    BreakArmor, UseQte, SafeTime,
    LevelReportInto,
}

/// <summary>
/// The listeners of a run. Each is made when somebody first asks for it: one of a kind, or of some kinds one for each team.
/// </summary>
public class LevelContext_battleStatisticModule : IDisposable
{
    readonly LevelContext _levelContext;
    readonly List<LevelContext_battleStatisticListener> _listListener = [];

    public LevelContext_battleStatisticModule(LevelContext in_levelContext)
    {
        // Must be set before the calls below, which hand it on to the new listeners.
        _levelContext = in_levelContext;
        Signals.Subscribe<Signal_BattleStatistic__createStatistic>(callBack_createStatistic);
        // The player's UserID doubles as the team ID that IsOwn compares with.
        int master = Singleton<PlayerManager>.Get().Master.UserID;
        callBack_createStatistic((int)Combo, master);
        callBack_createStatistic((int)BeHit, master);
        callBack_createStatistic((int)LevelReportInto, -1);
    }

    public void callBack_createStatistic(int in_type, int in_addedParam)
    {
        // BeHit, Combo and Harm are matched by kind and team, the rest by kind alone. So asking
        // twice for Combo with team 7 makes one listener, and asking with team 8 makes another.
        var type = (EnumBattleStatisticListenerType)in_type;
        if ((type is BeHit or Combo or Harm ? GetListener(type, in_addedParam) : GetListener(type)) is not null
            || Make(type) is not { } listener)
        {
            return;
        }
        // GetListener searches by StatisticType and BaseData, which Init sets. Without them a
        // later request would not find this listener and would make a second.
        listener.StatisticType = type;
        listener.LC = _levelContext;
        listener.Init(in_addedParam);
        _listListener.Add(listener);
    }

    /// <summary>
    /// A number outside the enum gives null, which callBack_createStatistic passes over without an
    /// error.
    /// </summary>
    static LevelContext_battleStatisticListener? Make(EnumBattleStatisticListenerType type) => type switch
    {
        Parry => new LevelContext_battleStatisticListener__parry(),
        TeamDead => new LevelContext_battleStatisticListener__teamDead(),
        BeHit => new LevelContext_battleStatisticListener__beHit(),
        Combo => new LevelContext_battleStatisticListener__combo(),
        Harm => new LevelContext_battleStatisticListener__harm(),
        DamageInSec => new LevelContext_battleStatisticListener__damageInSec(),
        BePunchBack => new LevelContext_battleStatisticListener__bePunchBack(),
        UseOugiSkill => new LevelContext_battleStatisticListener__useOugiSkill(),
        BeHitByTrap => new LevelContext_battleStatisticListener__beHitByTrap(),
        HitWithFly => new LevelContext_battleStatisticListener__hitWithFly(),
        KillEnemyInSec => new LevelContext_battleStatisticListener__killEnemyInSec(),
        BreakArmor => new LevelContext_battleStatisticListener__breakArmor(),
        UseQte => new LevelContext_battleStatisticListener__useQte(),
        SafeTime => new LevelContext_battleStatisticListener__safeTime(),
        LevelReportInto => new LevelContext_battleStatisticListener__levelReportInfo(),
        _ => null,
    };

    /// <summary>
    /// Gives 0 when nobody has asked for this kind, just as for a counter that has counted nothing.
    /// </summary>
    public int GetValue(EnumBattleStatisticListenerType in_type) => GetListener(in_type)?.GetValue() ?? 0;

    public int GetValue(EnumBattleStatisticListenerType in_type, int in_addParam) =>
        (in_type is BeHit or Combo ? GetListener(in_type, in_addParam) : GetListener(in_type))?.GetValue() ?? 0;

    /// <summary>
    /// Finds the first one made. For Combo and BeHit that is the player's own, because the
    /// constructor makes those before anyone can ask for another team's.
    /// </summary>
    public LevelContext_battleStatisticListener? GetListener(EnumBattleStatisticListenerType in_type) =>
        _listListener.Find(listener => listener.StatisticType == in_type);

    public LevelContext_battleStatisticListener? GetListener(EnumBattleStatisticListenerType in_type, int in_addParam) =>
        _listListener.Find(listener => listener.StatisticType == in_type && listener.BaseData == in_addParam);

    public string GetLevelReportJsonStr() =>
        (GetListener(LevelReportInto) as LevelContext_battleStatisticListener__levelReportInfo)?.GetReportJsonStr() ?? "";

    /// <summary>
    /// An UpdateMe must not ask for a statistic that doesn't exist yet: adding to the list during
    /// this loop makes the foreach throw.
    /// </summary>
    public void UpdateMe()
    {
        foreach (LevelContext_battleStatisticListener listener in _listListener) listener.UpdateMe();
    }

    public virtual void Dispose()
    {
        // Unsubscribing comes first, so that no request can add a listener while the list is being
        // disposed.
        Signals.Unsubscribe<Signal_BattleStatistic__createStatistic>(callBack_createStatistic);
        foreach (LevelContext_battleStatisticListener listener in _listListener) listener.Dispose();
    }
}
