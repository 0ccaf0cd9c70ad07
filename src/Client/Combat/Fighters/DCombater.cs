namespace Kazro.Client.Combat;

/// <summary>One combatant of a battle, and the bus of its own signals. It changes inside the battle's steps only.</summary>
public sealed partial class DCombater : SignalManager
{
    static readonly string[] StateNames = Enum.GetNames<State>();

    readonly Character _bindChar;
    /// <summary>Its own values; the core holds a second set, which buffs change.</summary>
    readonly CharacterAttribute _attributes;
    CharacterAttribute _summed = CharacterAttribute.DefaultAttribute();
    readonly long _maxHp;
    readonly int _compositeBonusHp, _compositeBonusAttack, _level;
    DCombaterState? _curState;
    bool _leaving;
    float _inSafeTime;

    public DCombater(Character bindChar)
    {
        _bindChar = bindChar;
        RemoteSerial = bindChar.RemoteSerial;
        _attributes = bindChar.GetAttributes();
        _level = bindChar.Level;
        Data = bindChar.Data!;
        if (bindChar.ActiveModel is { } model) TakeOver(model);
        if (bindChar.Token != 0) Owner = Manager.GetValidCombater(bindChar.Token);
        if (bindChar.OwnerBuddy is { } buddy)
        {
            _attributes.Sum(buddy.GetBonusAttribute(Manager.LevelID));
            _compositeBonusHp = buddy.OwnerPlayer?.CompositeValueSubSystem.GetCompositeValueBonus_hp(0, 0) ?? 0;
            _compositeBonusAttack = buddy.OwnerPlayer?.CompositeValueSubSystem.GetCompositeValueBonus_attack(0, 0) ?? 0;
        }
        _maxHp = GLMisc.GetValue(_attributes, CharacterAttribKey.HP);

        Objects.DestroyNow(bindChar.GetComponent<DCombatCore>());
        Core = bindChar.Object.AddComponent<DCombatCore>();
        Core.Init(this);
        (Sp, Dp) = (MaxSp, MaxDp);
        CollectSkills();
        LoadAhead();
        if (bindChar.OwnerBuddy is { } wearer) Dress(wearer);
        Subscribe<Combat_EffectInitByParent>(Callback_EffectInitByParent);
    }

    static DCombatManager Manager => Singleton<DCombatManager>.Get();

    /// <summary>Destroyed with the fighter.</summary>
    public DCombatCore Core { get; }
    public GameData_Character Data { get; private init; }
    /// <summary>That of its character.</summary>
    public uint RemoteSerial { get; }
    /// <summary>Who summoned it, or whom it accompanies.</summary>
    public DCombater? Owner { get; set; }
    public DCombatTeam? Team { get; set; }
    public bool Started { get; set; }
    public bool InChasing { get; set; }
    /// <summary>It has hit or been hit.</summary>
    public bool InFighting { get; set; }
    /// <summary>Its model is put on the ground after every step.</summary>
    public bool NeedRectifyHeight { get; set; } = true;
    /// <summary>Seconds until it can be switched in again.</summary>
    public float CurCD { get; set; }

    /// <summary>None once the fighter is disposed.</summary>
    public Character? BindChar => Core == null ? null : _bindChar;
    /// <summary>It is on stage.</summary>
    public bool Valid => _curState is not null && Core != null && _bindChar.Active;
    public bool Alive => Valid && Hp > 0;
    public bool InvalidOrFail => !Valid || State == State.Fail;
    public DCombaterState? CurState => _curState;
    public State State => _curState?.Type ?? State.Null;
    public byte Priority => _curState?.Priority ?? StatePriority_Null;
    /// <summary>Counts its states: commands may be bound to one.</summary>
    public int StateNum { get; private set; } = 1;
    public Camp Camp => Core.Camp;
    /// <summary>The player at this machine steers it.</summary>
    public bool InManual => Core != null && Core.InManual;
    public bool Cloaking => Core.cloaking > 0;
    public DCombater? SkillTarget => Core.SkillTarget;
    public DCombater? SearchTarget => Core.SearchTarget;
    public long Hp => Core.Hp;

    public long MaxHp
    {
        get => _maxHp + Core.attributes.Get(CharacterAttribKey.HP) + _compositeBonusHp;
        set => Core.attributes.Set(CharacterAttribKey.HP,
            (int)Math.Clamp(value - _maxHp - _compositeBonusHp, int.MinValue, int.MaxValue));
    }

    /// <summary>Milliseconds off stage after a switch.</summary>
    public int MaxCD => Total(CharacterAttribKey.CD);

    public float TimeScale { get; private set; } = 1;
    public float TimeScaleTimeLeft { get; private set; }
    /// <summary>Of its state, effects and model only.</summary>
    public float ActionTimeScale { get; private set; } = 1;
    public float ActionTimeScaleTimeLeft { get; private set; }

    public void SetCamp(Camp camp) => Core.SetCamp(camp);
    public void SetManual(bool manual) => Core.SetManual(manual);
    public void SetSearchTarget(DCombater? target) => Core.SetSearchTarget(target);

    /// <summary>Gives all changes of its health to <paramref name="setter"/>, who makes them by what is returned.</summary>
    public Action<long> SetHpSetter(Action<DCombater, long>? setter) => Core.SetHpSetter(setter);

    /// <param name="time">Seconds of the battle's own time.</param>
    public void ScaleTime(float scale, float time)
    {
        TimeScale = scale;
        TimeScaleTimeLeft = time;
    }

    /// <summary>Until it is set to 1.</summary>
    public void ScaleTime(float scale)
    {
        if (scale == 1) TimeScaleTimeLeft = 0;
        else ScaleTime(scale, float.MaxValue);
    }

    public void ScaleActionTime(float scale, float time)
    {
        ActionTimeScale = scale;
        ActionTimeScaleTimeLeft = time;
    }

    /// <summary>Puts it on stage.</summary>
    public void StartCombat()
    {
        if (State == State.Fail) return;
        ShowEffects();
        ChangeState(State.Think);
        if (InManual) TellPoints();
        if (Started) return;
        Started = true;
        CheckSkillAux(SkillAuxCond.Start, this, null);
    }

    /// <summary>Takes it off stage, where only its skills cool and its buffs run.</summary>
    public void ShutdownCombat()
    {
        BindChar?.ActiveModel?.StopMove(true);
        ShutdownEffects();
        ChangeState(State.Null);
        _skillActionTransition = null;
    }

    public override void Dispose()
    {
        base.Dispose();
        ChangeState(State.Null);
        if (BindChar?.ActiveModel is { } model)
        {
            model.ResetEffectLookup();
            model.ResetCallbackLookup();
            model.ResetMatProperty();
            model.ClearEffects();
            // One who has fallen lies in the others' way: moved by frames, he would lie differently on every machine.
            model.IsOn = !(Hp <= 0 && DCombatFramePlayer.InLockstep);
        }
        DisposeEffects();
        ClearBuff();
        Team?.RemoveCombater(this);
        // At once: how many steps come before the end of the frame differs from machine to machine.
        Objects.DestroyNow(Core);
    }

    public void Update(FrameWatch time)
    {
        float dt = time.deltaTime;
        ExpireReservations(dt);
        if (TimeScaleTimeLeft > 0)
        {
            TimeScaleTimeLeft -= dt;
            dt *= TimeScale;
        }
        if (time.played)
        {
            UpdateSkillStates(dt);
            UpdateBuff(dt);
            if (!Valid) return;
            UpdateDp(dt);
            UpdateRp(dt);
            UpdateQp(dt);
            Core.UpdateCore(dt);
        }
        UpdateAction(dt, time.played && time.inputTargeting);
    }

    /// <summary>Asks for no priority: whoever calls has looked at it.</summary>
    public void ChangeState(State state)
    {
        if (_leaving) return;  // a buff that ends with the old state has no say in what follows it
        _leaving = true;
        try { _curState?.Dispose(); }
        finally
        {
            _curState = null;
            _leaving = false;
        }
        _curState = state == State.Null || Core == null ? null : ObjectCache<DCombaterState>.Get(StateNames[(int)state]);
        if (_curState is null) return;
        _curState.Bind(Core!);
        StateNum++;
    }

    public void SetState(State state) => ChangeState(state);

    public CombatContext SnapshotCombatContext() => Describe(new CombatContext { attributes = _summed });

    CombatContext Describe(CombatContext context)
    {
        context.combater = this;
        context.attackType = Data.attackType;
        context.level = _level;
        context.HP = Hp;
        context.bonusAttack = _compositeBonusAttack;
        context.bonusHp = _compositeBonusHp;
        context.attributes = Summed();
        return context;
    }

    /// <summary>Its own values and its buffs' together; a new set only when they have changed.</summary>
    CharacterAttribute Summed()
    {
        for (CharacterAttribKey key = 0; key < CharacterAttribKey.Max; key++)
            if (_summed.Get(key) != Total(key)) return _summed = new CharacterAttribute().Sum(_attributes).Sum(Core.attributes);
        return _summed;
    }

    int Total(CharacterAttribKey key) => _attributes.Get(key) + Core.attributes.Get(key);

    void UpdateAction(float dt, bool inputTargeting)
    {
        if (ActionTimeScaleTimeLeft > 0)
        {
            ActionTimeScaleTimeLeft -= dt;
            dt *= ActionTimeScale;
        }
        UpdateState(dt, inputTargeting);
        UpdateEffect(dt);
        CommonModel? model = BindChar is { Active: true } character ? character.ActiveModel : null;
        if (model is { IsOn: true }) TakeOver(model);  // a story has exchanged it
        model?.ModelUpdate(dt);
        LateUpdateEffect();
        if (NeedRectifyHeight) GLMisc.RectifyHeight(model);
    }

    void UpdateState(float dt, bool inputTargeting)
    {
        if (!Valid) return;
        DCombaterState current = _curState!;
        int number = StateNum;
        State next = current.Update(dt);
        if (StateNum != number) return;  // an event of its timeline has replaced it
        if (next != current.Type) ChangeState(next);
        else if (inputTargeting && next is State.Move or State.Think)
        {
            _inSafeTime += dt;
            if (InManual) Signals.Find<Signal_Combat__UpdateSafeTime>()?.Invoke(this, _inSafeTime);
        }
    }

    /// <summary>From now on the model moves with the battle's steps.</summary>
    static void TakeOver(CommonModel model)
    {
        model.IsOn = false;
        model.EnableRootMotion = true;
        int order = Manager.NextContactOrder();
        foreach (Collider body in model.HitBodies) body.ContactOrder = order;
        if (model.CC != null) model.CC!.ContactOrder = order;
    }

    void Dress(Buddy buddy)
    {
        if (_bindChar.ActiveModel is not { } model) return;
        if (GLMisc.GetEquipCoreLifeData(buddy) is { } core) model.AddEffectLookup("ShowStep", core.effectName);
        model.AddCallbackLookup("ShowStep", Callback_ShowStep);
        GLMisc.RefreshModelEffectByAwaken(_bindChar);
    }
}
