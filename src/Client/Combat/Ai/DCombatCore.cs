namespace Kazro.Client.Combat;

/// <summary>
/// A fighter's core: the values that its states, commands, buffs and hits share, and its agent in the behaviour trees.
/// </summary>
public sealed partial class DCombatCore : TreeAgent
{
    const int PartsOfAll = 10000;

    [NotAuthored] public readonly ThinkParams thinkParams = new();
    [NotAuthored] public readonly MoveParams moveParams = new();
    [NotAuthored] public readonly AttackParams attackParams = new();
    [NotAuthored] public readonly HitParams hitParams = new();
    [NotAuthored] public readonly StatusParam statusParams = new();

    readonly Action<DCombater?, SkillAction> _checkHpThreshold;
    Character _bindChar;
    long _hp, _previousHp;
    Action<DCombater, long>? _hpSetter;
    float _existTime;
    TreeStatus _status = TreeStatus.Running;

    public DCombatCore() => _checkHpThreshold = CheckHpThreshold;

    public DCombater Self { get; private set; }
    public Character BindChar => _bindChar;
    public long Hp => _hp;
    /// <summary>The local player drives the fighter.</summary>
    public bool InManual { get; private set; }
    public Camp Camp { get; private set; }
    /// <summary>The last whose hit reached the fighter.</summary>
    public DCombater? Attacker { get; private set; }
    /// <summary>Of the running or the last attack.</summary>
    public DCombater? SkillTarget { get; private set; }
    /// <summary>Whom the tree has chosen.</summary>
    public DCombater? SearchTarget { get; private set; }

    static DCombatManager Manager => Singleton<DCombatManager>.Get();

    public void Init(DCombater combater)
    {
        Self = combater;
        _bindChar = GetComponent<Character>()!;
        layerApplied.Add(Object.Layer);
        SetHp(combater.MaxHp);
        if (combater.Data.behavior is { Length: > 0 } tree && !SetTree(tree))
            Debug.LogError($"tree {tree} of character {combater.Data.ID} can't be used");
    }

    public void SetManual(bool manual) => InManual = manual;
    public void SetAttacker(DCombater? attacker) => Attacker = attacker;
    public void SetSkillTarget(DCombater? target) => SkillTarget = target;
    public void SetSearchTarget(DCombater? target) => SearchTarget = target;

    /// <summary>
    /// For a request. In lockstep only a player's own client knows of his, and bullets and scripts go by the target on all.
    /// </summary>
    public void ForgetSkillTarget()
    {
        if (Self.Team is null || !DCombatFramePlayer.InLockstep) SkillTarget = null;
    }

    public void SetCamp(Camp camp)
    {
        if (Camp != Camp.Void) _bindChar.Trait.Remove((TagEnum)Camp);
        Camp = camp;
        if (camp != Camp.Void) _bindChar.Trait.Add((TagEnum)camp);
    }

    /// <summary>
    /// One played step: the tree runs for those who belong to no team, and for the player's own in aided battle.
    /// </summary>
    public void UpdateCore(float deltaTime)
    {
        _existTime += deltaTime;
        if (Self.Priority >= DCombatDefine.StatePriority_StatusNormal || Self.State == DCombatDefine.State.Status
            || _status != TreeStatus.Running)
        {
            return;
        }
        if (Self.Team is { } team ? !(team.InManual && Singleton<DCombatSetting>.Get().InAidedBattle) : InManual) return;
        try
        {
            _status = RunTree();
        }
        catch (Exception e)
        {
            _status = TreeStatus.Failure;
            Debug.LogError($"tree {TreeName} stopped: {e.Message}");
        }
    }

    /// <summary>
    /// A draw in [min, max) for the fighter's decisions. An aided player decides on one client alone and mustn't use up the draws
    /// of all.
    /// </summary>
    public int Random(int min, int max) => Manager.RandomFor(Self, min, max);

    protected override float NextTreeRandom() => Random(0, PartsOfAll) / (float)PartsOfAll;

    protected override double TreeTime => Manager.PlayedTime * 1000.0;

    public void SetHp(long hp)
    {
        if (_hpSetter is not null) _hpSetter(Self, hp);
        else SetFinalHp(hp);
    }

    /// <summary>Sends every write of HP to <paramref name="setter"/>, whose owner gets the way to really write them.</summary>
    public Action<long> SetHpSetter(Action<DCombater, long>? setter)
    {
        _hpSetter = setter;
        return SetFinalHp;
    }

    public void SetFinalHp(long hp)
    {
        hp = Math.Max(0, Math.Min(hp, Self.MaxHp));
        if (hp == _hp || IsHpLocked(rises: hp > _hp)) return;
        // An auxiliary skill may change HP in its turn; those after it still judge this change.
        long outer = _previousHp;
        _previousHp = _hp;
        _hp = hp;
        Self.CheckSkillAux(DCombatDefine.SkillAuxCond.HP, Attacker, _checkHpThreshold);
        _previousHp = outer;
        if (_hp == 0) Signals.Find<Signal_Combat__CombaterDying>()?.Invoke(Self);
    }

    void CheckHpThreshold(DCombater? target, SkillAction action)
    {
        if (action.AuxData is not { } aux) return;
        long before = PartOfMaxHp(_previousHp), after = PartOfMaxHp(_hp);
        if (after <= aux.param && aux.param < before) Self.InvokeSkillAux(target, action);
        else if (before <= aux.param && aux.param < after && aux.buffID > 0 && aux.buffTime < 0) Self.DestroyBuff(aux.buffID);
    }

    long PartOfMaxHp(long hp) => Self.MaxHp == 0 ? 0 : hp * PartsOfAll / Self.MaxHp;
}
