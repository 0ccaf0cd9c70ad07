using static Kazro.Client.World.GoalPattern;
using Counted = Kazro.Client.World.EnumBattleStatisticListenerType;

namespace Kazro.Client.World;

/// <summary>How a goal is met, and so what the player is told on the way.</summary>
public enum GoalPattern { Silent, Reach, StayWithin, StayBelow }

/// <summary>What a goal measures; <paramref name="Notice"/> is the number of its text.</summary>
public sealed record GoalKind(Counted? Statistic, GoalPattern Pattern = Silent, int Notice = 0)
{
    public static readonly GoalKind
        Unwatched = new(Statistic: null),
        Parry = new(Counted.Parry, Reach, 1),
        TeamDead = new(Counted.TeamDead),
        BeHit = new(Counted.BeHit, StayWithin, 3),
        Combo = new(Counted.Combo, Reach, 4),
        ClearTime = new(null, StayWithin, 5),
        DamageInSec = new(Counted.DamageInSec, Reach, 7),
        BePunchBack = new(Counted.BePunchBack, StayWithin, 8),
        UseOugiSkill = new(Counted.UseOugiSkill, Reach, 10),
        BeHitByTrap = new(Counted.BeHitByTrap, StayBelow, 12),
        HitWithFly = new(Counted.HitWithFly, Reach, 13),
        KillEnemyInSec = new(Counted.KillEnemyInSec, Reach, 14),
        BreakArmor = new(Counted.BreakArmor),
        UseQte = new(Counted.UseQte, Reach, 15);
}

/// <summary>
/// A star condition or an exam's challenge: measures one thing during a run and tells of its progress. Others judge it.
/// </summary>
public abstract class LevelGoal : StatisticFollower
{
    protected const string Texts = "Code_LevelContext_battleInfoType__";

    readonly GoalKind _kind;
    int _type, _param2, _value;

    public LevelContext? LC;
    /// <summary>The goal.</summary>
    protected int _param1;

    protected LevelGoal(GoalKind kind)
    {
        _kind = kind;
        if (kind.Statistic is { } statistic) Follow(statistic, Progress);
    }

    public int Id { get; private set; }

    /// <summary>Progress is told whenever it passes a multiple of this; below 1 only its end is.</summary>
    protected abstract int NotifySpan { get; }

    /// <summary>What its lines begin with.</summary>
    protected virtual string Stake => "";

    protected bool IsToBeReached => _kind.Pattern == Reach;

    bool IsClock => ReferenceEquals(_kind, GoalKind.ClearTime);

    public virtual int GetResult() => IsClock ? LC?.LevelPassTime ?? int.MaxValue : _value;

    /// <param name="in_param2">A window in seconds, for the kinds that have one.</param>
    public virtual void Init(int in_id, int in_type, int in_param1, int in_param2)
    {
        Id = in_id;
        _type = in_type;
        _param1 = in_param1;
        _param2 = in_param2;
        if (_kind.Statistic is { } statistic) Request(statistic, in_param2);
    }

    public virtual void UpdateMe()
    {
        if (IsClock && LC is not null) Progress(LC.LevelPassTime);
    }

    bool IsDecided(int value) => _kind.Pattern == StayWithin ? value > _param1 : value >= _param1;

    void Progress(int now)
    {
        int old = _value;
        _value = Math.Max(old, now);
        if (_kind.Pattern == Silent || now <= old || IsDecided(old)) return;
        bool ends = IsDecided(now);
        if (!ends && (NotifySpan < 1 || old / NotifySpan == now / NotifySpan)) return;
        string verdict = ends ? Localization.Get(Texts + (IsToBeReached ? "complete" : "fail")) : "";
        UI_LevelChallengeStarNotify.Tell(_type,
            verdict + Stake + string.Format(Localization.Get($"{Texts}notify{_kind.Notice}"), $"{now}/{_param1}", _param2));
    }
}
