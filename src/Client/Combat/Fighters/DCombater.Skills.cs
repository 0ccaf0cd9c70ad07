namespace Kazro.Client.Combat;

// A fighter's skills in battle: cooling, what they cost, and those that go off by themselves.
public sealed partial class DCombater
{
    /// <summary>Such a skill cools off stage only, and begins the battle unready.</summary>
    const int CoolsOffStage = 2;
    const int Certain = 10000;

    enum Pool { None, Sp, Dp, Rp }

    readonly SlotMap<int, DCombatSkill> _skillState = new();
    readonly List<SkillAction> _skillAuxPool = [];

    /// <summary>In the actor preview skills neither cool nor cost.</summary>
    static bool InDevPlay => SceneSingleton<KZMain>.Get()?.InDevPlay == true;

    public DCombatSkill? GetCombatSkill(Skill? skill) => skill?.Data is { } row ? _skillState.GetValueOrDefault(row.ID) : null;

    public void UpdateSkillStates(float deltaTime)
    {
        foreach (DCombatSkill state in _skillState.Values) state.Update(deltaTime);
    }

    /// <summary>May the action begin? Only a skill's first action cools and costs.</summary>
    public bool CheckSkillState(SkillAction skillAction)
    {
        if (!skillAction.Entry || InDevPlay) return true;
        if (GetCombatSkill(skillAction.Owner) is not { CurCD: 0 } state) return false;
        return PoolOf(skillAction) switch
        {
            Pool.Sp => CheckSp(state),
            Pool.Dp => CheckDp(state),
            Pool.Rp => CheckRp(state),
            _ => true,
        };
    }

    public void LockSkillPoint(SkillAction skillAction)
    {
        if (Charged(skillAction) is not { } state) return;
        switch (PoolOf(skillAction))
        {
            case Pool.Sp: LockSp(state); break;
            case Pool.Dp: LockDp(state); break;
            case Pool.Rp: LockRp(state); break;
        }
    }

    public void UnlockSkillPoint(SkillAction skillAction)
    {
        if (Charged(skillAction) is not { } state) return;
        switch (PoolOf(skillAction))
        {
            case Pool.Sp: UnlockSp(state); break;
            case Pool.Dp: UnlockDp(state); break;
            case Pool.Rp: UnlockRp(state); break;
        }
    }

    /// <summary>The action has begun: its skill cools, and is paid.</summary>
    public void ResetSkillState(SkillAction skillAction)
    {
        if (Charged(skillAction) is not { } state) return;
        StartCooling(state);
        switch (PoolOf(skillAction))
        {
            case Pool.Sp: ConsumeSp(state); break;
            case Pool.Dp: ConsumeDp(state); break;
            case Pool.Rp: ConsumeRp(state); break;
        }
    }

    /// <summary>Rolls for every auxiliary skill that waits for this.</summary>
    /// <param name="cb">Gets those that win; without it they go off.</param>
    public void CheckSkillAux(SkillAuxCond cond, DCombater? target, Action<DCombater?, SkillAction>? cb)
    {
        foreach (SkillAction action in _skillAuxPool)
        {
            if (action.AuxData is not { } aux || (SkillAuxCond)aux.cond != cond || !CheckSkillState(action)
                || Manager.Random(Certain) >= aux.odd)
            {
                continue;
            }
            if (cb is null) InvokeSkillAux(target, action);
            else cb(target, action);
        }
    }

    public void InvokeSkillAux(DCombater? target, SkillAction skillAction)
    {
        if (skillAction.AuxData is not { } aux || (aux.target != 0 ? target : this) is not { } who) return;
        if (aux.actionFlag != 0) who.RequestAttack(skillAction, SkillInvoke.Aux);
        who.CreateBuff(aux.buffID, aux.buffTime, null);
        if (aux.bulletName.Length > 0)
        {
            DCombater? from = aux.bulletType == 0 ? this : target is { Valid: true } ? target : null;
            CreateBullet(aux.bulletName, aux.bulletAlias, from?.BindChar?.ActiveModel?[aux.bulletBindPoint],
                aux.bulletFollowPos != 0, aux.bulletFollowRot != 0, EffectSource.SkillAux, aux.bulletID,
                skillAction.Owner, aux.bulletSpeed);
        }
        ResetSkillState(skillAction);
    }

    DCombatSkill? Charged(SkillAction action) => action.Entry && !InDevPlay ? GetCombatSkill(action.Owner) : null;

    /// <summary>Only the player at this machine pays.</summary>
    Pool PoolOf(SkillAction action) => !InManual ? Pool.None : action.Type switch
    {
        SkillType.Normal or SkillType.Shield => Pool.Sp,
        SkillType.Dodge => Pool.Dp,
        SkillType.Ougi => Pool.Rp,
        _ => Pool.None,
    };

    void StartCooling(DCombatSkill state)
    {
        state.ResetCD();
        Signals.Find<Signal_Combat__SkillCDStart>()?.Invoke(this, state.BindSkill.Data!.ID, state.CurCD);
    }

    void CollectSkills()
    {
        foreach (Skill? skill in _bindChar.SkillSystem.Selected ?? []) AddSkill(skill);
        if (_bindChar.OwnerBuddy is not { } buddy) return;
        AddSkill(buddy.EquipWear.CoreCondSkill);
        AddSkill(buddy.EquipWear.ForceSkill);
        buddy.Talent.QueryCondSkill(row => AddSkill(new Skill(row)));
    }

    void AddSkill(Skill? skill)
    {
        if (skill is { IsRefSkill: true } && _bindChar.OwnerBuddy is { } buddy) skill.Refer(buddy.EquipWear.CoreSkill);
        if (skill?.Ref is not { Data: { } row } resolved) return;
        DCombatSkill state = _skillState[row.ID] = new DCombatSkill(this, resolved);
        if (row.coolDownType == CoolsOffStage) StartCooling(state);
        foreach (SkillAction action in resolved.Actions ?? [])
            if (action.Data.auxID != 0) _skillAuxPool.Add(action);
    }
}
