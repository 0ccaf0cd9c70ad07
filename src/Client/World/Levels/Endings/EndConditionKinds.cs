/*
 * Turns battle statistics and level signals into conditions that win or lose a level. A condition
 * subscribes in its constructor and gets its limits afterwards from Init, so its handlers read
 * those limits when a signal arrives. A handler records the new state first and then calls Check,
 * which has LevelContext_endConditionMonitor ask the conditions through IsTrue. Counted kinds
 * compare a statistic with z, event kinds keep a flag, and the skill point kind measures time.
 */
using Statistic = Kazro.Client.World.EnumBattleStatisticListenerType;

namespace Kazro.Client.World;

/// <summary>True once a statistic has reached z; y is its window, if it has one.</summary>
public abstract class CountedEndCondition : LevelContext_endCondition
{
    readonly Statistic _statistic;
    int _value;

    protected CountedEndCondition(Statistic statistic) => Follow(_statistic = statistic, value =>
    {
        // A reached limit is final. With z at 3 the values 1 and 2 are only stored, 3 is stored
        // and calls Check, and a later 0, as from a broken combo, is dropped here, so the
        // condition stays true and doesn't ask twice.
        if (IsTrue()) return;
        _value = value;
        if (IsTrue()) Check();
    });

    public override bool IsTrue() => _value >= _paramIntZ;

    public override void Init(int in_paramY, string in_paramZ)
    {
        // The limit must be set before the statistic is requested: while z is still 0 the
        // condition counts as reached, and the callback would drop what it is told.
        base.Init(in_paramY, in_paramZ);
        Request(_statistic, in_paramY);
    }
}

public sealed class LevelContext_endCondition__parryNumber() : CountedEndCondition(Statistic.Parry);
public sealed class LevelContext_endCondition__comboNumber() : CountedEndCondition(Statistic.Combo);
public sealed class LevelContext_endCondition__floatNumber() : CountedEndCondition(Statistic.HitWithFly);
public sealed class LevelContext_endCondition__ougiUseNumber() : CountedEndCondition(Statistic.UseOugiSkill);
public sealed class LevelContext_endCondition__killEnemyInSec() : CountedEndCondition(Statistic.KillEnemyInSec);
public sealed class LevelContext_endCondition__damageInSec() : CountedEndCondition(Statistic.DamageInSec);
/// <summary>
/// This kind and the next three lose the level, by LevelEndConditionTypeAttribute. Their limit is
/// already too much: with z at 3 the level is lost at a value of 3, not at 4.
/// </summary>
public sealed class LevelContext_endCondition__deathCharacterNumber() : CountedEndCondition(Statistic.TeamDead);
public sealed class LevelContext_endCondition__beHitNumber() : CountedEndCondition(Statistic.BeHit);
public sealed class LevelContext_endCondition__bePunchBack() : CountedEndCondition(Statistic.BePunchBack);
public sealed class LevelContext_endCondition__beHitByTrap() : CountedEndCondition(Statistic.BeHitByTrap);
public sealed class LevelContext_endCondition__qteNumber() : CountedEndCondition(Statistic.UseQte);

/// <summary>True once something has happened.</summary>
public abstract class EventEndCondition : LevelContext_endCondition
{
    protected bool _happened;

    public override bool IsTrue() => _happened;

    protected void HappenIf(bool happens)
    {
        // Only the change from false to true asks for a verdict. A subclass that clears the flag
        // makes the next event count again.
        if (!happens || _happened) return;
        _happened = true;
        Check();
    }
}

public sealed class LevelContext_endCondition__bossDie : EventEndCondition
{
    public LevelContext_endCondition__bossDie() =>
        Listen<Signal_Level__EndEvent>(reason => HappenIf(reason == LevelEndEvent.BossDead));
}

public sealed class LevelContext_endCondition__groupDie : EventEndCondition
{
    /// <summary>
    /// ParamZ is read when a group is purged, not here, where Init hasn't filled it yet.
    /// </summary>
    public LevelContext_endCondition__groupDie() => Listen<Signal_Level__GroupPurge>(code => HappenIf(code == ParamZ));
}

public sealed class LevelContext_endCondition__behaviourWin : EventEndCondition
{
    public LevelContext_endCondition__behaviourWin() =>
        Listen<Signal_Level__EndEvent>(reason => HappenIf(reason == LevelEndEvent.DramaEnd));
}

public sealed class LevelContext_endCondition__baseDestroy : EventEndCondition
{
    public LevelContext_endCondition__baseDestroy() => Listen<Signal_Level__BaseAttacked>(curHp => HappenIf(curHp < 1));
}

public sealed class LevelContext_endCondition__redDie : EventEndCondition
{
    public LevelContext_endCondition__redDie() => Listen<Signal_Level__RedDie>(() => HappenIf(true));
}

/// <summary>The player's team has fallen, and hasn't got up since.</summary>
public sealed class LevelContext_endCondition__playerDie : EventEndCondition
{
    /// <summary>
    /// The only event kind that can become false again. Clearing the flag asks for no verdict; the
    /// monitor weighs the level itself after a respawn or a transit, and relies on the flag being
    /// cleared by then.
    /// </summary>
    public LevelContext_endCondition__playerDie()
    {
        Listen<Signal_Level__EndEvent>(reason => HappenIf(reason == LevelEndEvent.PlayerDead));
        // A failed respawn leaves the flag as it was.
        Listen<Signal_Combat__RespawnTeam>(success => _happened &= !success);
        Listen<Signal_Combat__RefreshWatchBattleUI>(own => _happened &= !own);  // a revival in a shared battle's past
        Listen<Signal_Play_WorldBoss__PlayerRevive>(() => _happened = false);
        Listen<Signal_Level__GroupRiskTransit>(() => _happened = false);
    }
}

public sealed class LevelContext_endCondition__timeOut : EventEndCondition
{
    public LevelContext_endCondition__timeOut() => Listen<Signal_Level__EndEvent>(reason =>
    {
        // The flag is tested here as well as in HappenIf, since otherwise a second time-out would
        // show the text again.
        if (reason != LevelEndEvent.TimeOut || _happened) return;
        UI_FloatText.Tell(Name_FloatText.TimeFinish);
        HappenIf(true);
    });
}

/// <summary>The player gives up. A co-op battle goes on without him.</summary>
public sealed class LevelContext_endCondition__playerCancel : EventEndCondition
{
    public LevelContext_endCondition__playerCancel() => Listen<Signal_Level__PlayerCancel>(() =>
    {
        // Set before the branch, so the condition holds in a shared battle too, though no verdict
        // is asked for there: the player just leaves, and the team room's window is sent a back
        // command if it is open or about to open.
        _happened = true;
        if (!SceneSingleton<GVEWorldBossMainMgr>.Valid())
        {
            Check();
            return;
        }
        LevelSwitchMgr.QuitLevel(true);
        if (UIMgr.IsUIOpenedOrPrepareOpen(Name_UI.UI_GVETeam_TeamRoom))
            UIMgr.CmdUI<UICmd_BackUI>.Send(Name_UI.UI_GVETeam_TeamRoom);
    });
}

/// <summary>
/// Skill points have stayed below y for more than z seconds. That is noticed when they change, or when the level is weighed.
/// </summary>
public sealed class LevelContext_endCondition__lowSpInSec : LevelContext_endCondition
{
    bool _condReach;
    /// <summary>
    /// The whole second at which the points fell below y; 0 means that they aren't low.
    /// </summary>
    int _lowSpBeginSec;

    public LevelContext_endCondition__lowSpInSec() => Listen<Signal_Combat__SpChange>((_, point) =>
    {
        if (_condReach) return;
        if (point < _paramY && _lowSpBeginSec == 0) _lowSpBeginSec = (int)GLMisc.GetFrameTime();
        // Weighed before the start is cleared, so that a low spell counts even if this very change
        // ends it. With y 20 and z 5, points that drop to 10 at second 100 and rise to 30 at 107
        // give 7 > 5, which is true; a rise at 104 gives 4, and the count starts anew.
        bool reached = IsTrue();
        if (point >= _paramY) _lowSpBeginSec = 0;
        if (reached) Check();
    });

    /// <summary>
    /// Asking has an effect: the first true answer is kept in _condReach, and later changes no
    /// longer matter. Exactly z seconds aren't enough.
    /// </summary>
    public override bool IsTrue() => _condReach |= _lowSpBeginSec != 0 && GLMisc.GetFrameTime() - _lowSpBeginSec > _paramIntZ;
}
