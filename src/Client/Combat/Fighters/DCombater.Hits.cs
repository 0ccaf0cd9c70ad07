namespace Kazro.Client.Combat;

// What one contact with a bullet does to the fighter. The order of its rolls and signals is the same on every client.
public sealed partial class DCombater
{
    const int PartsOfWhole = 10_000, BuffSlots = 4;
    /// <summary>Armour lets all through but push and reaction.</summary>
    const int ThroughArmor = ~(1 << (int)BulletResult.Shift | 1 << (int)BulletResult.State);

    readonly CombatContext _whenStruck = CombatContext.Default;
    (CommonEffect? Effect, int Use) _hitEffectBySuffer;

    /// <summary>Its HP has run out, as against one that never had any.</summary>
    internal bool Slain => Hp == 0 && MaxHp > 0;

    /// <summary>The reaction of one who dies without a blow.</summary>
    internal GameData_HitAction? DeathHitAction =>
        Data.hitAction is [int first, ..] ? Singleton<DataHub>.Get().GetData<GameData_HitAction>(first) : null;

    /// <param name="instigator">The attacker as it was when the bullet was made.</param>
    public void ConfirmHit(DCombatBulletSkill bullet, GameData_Bullet bulletData, Vector3 hitPoint,
        Vector3 hitDir, CombatContext instigator)
    {
        InFighting = true;
        Core.SetAttacker(instigator.combater);
        hitDir = Exact.Normalize(hitDir);
        DCombater? attacker = instigator.combater, present = attacker is { Valid: true } ? attacker : null;
        Vector3 origin = attacker?.BindChar is { } striker ? striker.Position : hitPoint;
        int result = Unblocked(bulletData, origin);
        long hpBefore = Hp;

        bool harmed = DCombatBulletSkill.InTrait(result, BulletResult.Harm);
        if (harmed) TakeHarm(bullet, bulletData, instigator, present);
        harmed |= TakeBuffs(bulletData, result, instigator);
        bool killed = Hp == 0 && hpBefore != 0;
        if (harmed && (killed || Alive)) Signals.Find<Signal_Combat__HarmConfirm>()?.Invoke(bulletData, attacker, this);

        HitType hitType = bullet.hitType;
        GameData_HitAction? action = Core.GetHitActionData(ref hitType);
        ShowHit(bullet, action, hitPoint, hitDir, present);
        if (bullet.pauseForHit) present?.ScaleTime(bullet.pauseForHitTimeScale, bullet.pauseForHitTime);
        if (killed || DCombatBulletSkill.InTrait(result, BulletResult.State))
        {
            if (killed) ClearBuff();
            if (killed || (Alive && action is not null && action.priority + StatePriority_Hit >= Priority))
                React(bullet, action, hitDir, DCombatBulletSkill.InTrait(result, BulletResult.Shift), present);
        }
        else if (bullet.hitNoStateShakeTime > 0 && bullet.hitNoStateShakeIntensity > 0)
            BindChar?.ActiveModel?.Shake(bullet.hitNoStateShakeTime, bullet.hitNoStateShakeIntensity);
        StrikeBack(bullet, bulletData, origin);
    }

    /// <summary>What is left of a bullet's result after invincibility and armour.</summary>
    int Unblocked(GameData_Bullet row, Vector3 origin)
    {
        if (Core.GetInvincibleLevel(origin) > row.supressInvincibleLevel) return 0;
        return Core.GetArmorLevel(origin) > row.supressArmorLevel ? row.result & ThroughArmor : row.result;
    }

    /// <param name="present">The attacker, while it is still in the fight.</param>
    void TakeHarm(DCombatBulletSkill bullet, GameData_Bullet row, CombatContext instigator, DCombater? present)
    {
        DCombater? attacker = instigator.combater;
        DCombater? acting = present?.GetEffectSource(bullet) == EffectSource.Action ? present : null;
        var calculator = new DCombatCalculator(Describe(_whenStruck), instigator) { Factor = row.atkFactor };
        int damage = calculator.CalcHarm() + calculator.CalcExpr(row.addDmg);
        bool critical = calculator.CalcCriticalCheck();
        if (critical)
        {
            damage = calculator.CalcCriticalHarm(damage);
            CheckSkillAux(SkillAuxCond.CriticalBy, attacker, null);
            acting?.CheckSkillAux(SkillAuxCond.Critical, this, null);
        }
        if (row.forceHarm == 0 && calculator.CalcDodgeCheck())
        {
            damage = calculator.CalcDodgeHarm(damage);
            CheckSkillAux(SkillAuxCond.Dodge, attacker, null);
            acting?.CheckSkillAux(SkillAuxCond.DodgeBy, this, null);
        }
        if (damage == 0) damage = 1;
        Signals.Find<Signal_Combat__DamageInfo>()?.Invoke(attacker, this, damage, critical);
        long before = Hp;
        Core.SetHp(before - damage);
        if (present is { Alive: true }) present.SuckHp(before - Hp);
    }

    /// <summary>Gains its share of the HP that another has really lost.</summary>
    void SuckHp(long lost)
    {
        int ratio = Core.GetSuckHpRatio();
        if (ratio < 1) return;
        long gain = lost * ratio / PartsOfWhole;
        if (gain == 0) gain = 1;
        Core.SetHp(Hp + gain);
        Signals.Find<Signal_Combat__DamageInfo>()?.Invoke(null, this, -gain, false);
    }

    /// <summary>True when the bullet brought a buff, whether or not it took hold.</summary>
    bool TakeBuffs(GameData_Bullet row, int result, CombatContext instigator)
    {
        bool brought = false;
        for (int slot = 0; slot < BuffSlots; slot++)
        {
            int id = DCombatBulletSkill.InTrait(result, BulletResult.Buff1 + slot) ? row.buffID[slot] : 0;
            if (id > 0) CreateBuff(id, row.buffTime[slot], instigator);
            else if (id < 0) DestroyBuff(-id);
            brought |= id > 0;
        }
        return brought;
    }

    void ShowHit(DCombatBulletSkill bullet, GameData_HitAction? action, Vector3 hitPoint, Vector3 hitDir, DCombater? present)
    {
        if (BindChar?.ActiveModel is not { } model) return;
        Transform root = model.CachedTrans;
        Vector3 at = bullet.hitEffForceRoot ? root.Position : hitPoint;
        DCombater maker = bullet.hitEffHandleByAttacker ? present ?? this : this;
        CommonEffect? Placed(CommonEffect? effect)
        {
            if (effect is null) return null;
            effect.Body.Position = at;
            if (hitDir != Vector3.Zero) effect.Body.Rotation = Rotations.Look(-hitDir);
            effect.Tick(0);  // heard in the step of the hit, not in the next one
            return effect;
        }

        Placed(CreateSfxEffect(bullet.hitSfxAsset, BindChar.ActiveModelData?.sfxMatGroup, EffectSource.Hit));
        Placed(maker.CreateEffect(bullet.hitEffAsset, null, root, false, false, EffectSource.Hit, -1));
        if (!bullet.hitEffInHitAction) return;
        if (_hitEffectBySuffer is var (last, use) && last != null && last!.InUse(use)) last.Term();
        CommonEffect? shown = Placed(maker.CreateEffect(action?.hitEffect, null, root, false, false, EffectSource.Hit, -1));
        _hitEffectBySuffer = (shown, shown?.Use ?? 0);
    }

    void React(DCombatBulletSkill bullet, GameData_HitAction? action, Vector3 hitDir, bool shifts, DCombater? present)
    {
        HitParams hit = Core.hitParams;
        var type = (HitType?)action?.type;
        hit.hitAction = action;
        hit.hitDir = hitDir;
        hit.shiftScheme = HitShiftScheme.Skill;
        hit.withRotate = bullet.hitAutoRotate;
        if (shifts && type is HitType.Launch)
        {
            hit.shiftScheme = HitShiftScheme.MotionRatio;
            hit.shiftParam = Math.Max(0, bullet.hitMotionRatio + action!.hitMotionRatio);
        }
        else if (shifts && type is HitType.Normal or HitType.Enhanced or HitType.Knockout or HitType.Raise)
        {
            hit.shiftScheme = HitShiftScheme.Distance;
            hit.shiftParam = Math.Max(0, bullet.hitDistance + action!.hitDistance);
            hit.shiftWhenPause = bullet.hitShiftWhenPause;
        }
        (hit.pauseTime, hit.pauseTimeScale) = bullet.hitActionWithPause
            ? (bullet.pauseTimeForHitAction, bullet.pauseTimeScaleForHitAction)
            : (0, 0);
        ChangeState(State.Hit);
        if (InManual) Signals.Find<Signal_Combat__HitMe>()?.Invoke(this);
        if (present is null) return;
        if (type is HitType.Float) Signals.Find<Signal_Combat__HitByFloat>()?.Invoke(present, this);
        else if (type is HitType.Launch) Signals.Find<Signal_Combat__HitByLaunch>()?.Invoke(present, this);
    }

    /// <summary>A guard that faces the blow answers it, once.</summary>
    void StrikeBack(DCombatBulletSkill bullet, GameData_Bullet row, Vector3 origin)
    {
        if (Core.FindHitStrikeAction(origin) is not { } guard) return;
        if (row.hitStrikeTrigger is DCombatBulletSkill.StrikeAnswered or DCombatBulletSkill.StrikeReturned)
        {
            bool returned = row.hitStrikeTrigger == DCombatBulletSkill.StrikeReturned;
            if (returned) ReboundBullet(guard.bullet1, bullet, guard.bulletDelay);
            if (BindChar?.SkillSystem.GetSkillAction(returned ? guard.skillAction1 : guard.skillAction0) is { } answer)
            {
                if (InManual) Signals.Find<Signal_Combat__Shield>()?.Invoke(this);
                RequestAttack(answer, SkillInvoke.HitStrike);
            }
        }
        DestroyBuff(guard);
    }

    /// <summary>Sends a bullet back the way it came, as its own.</summary>
    /// <param name="bulletID">0 keeps the bullet's.</param>
    public DCombatBulletSkill? ReboundBullet(int bulletID, DCombatBulletSkill bullet, float delay)
    {
        if (DCombatBulletSkill.Clone(this, bulletID == 0 ? bullet.bulletID : bulletID, null, bullet, null) is not { } rebound)
            return null;
        EffectInit(rebound, "rebound", null, false, false, EffectSource.Hit);
        Vector3 ahead = bullet.Body.Forward;
        rebound.Body.Rotation = Rotations.Look(new Vector3(-ahead.X, ahead.Y, -ahead.Z));
        rebound.Body.Position = BindChar!.ActiveModel?.CachedTrans.ToWorldPoint(bullet.OriginRelPos) ?? BindChar.Position;
        if (delay != 0) rebound.Delay(delay);
        return rebound;
    }

    /// <summary>Its own bullet has hit: a buff may follow that up with another action.</summary>
    public void ConfirmAttack(GameData_Bullet bulletData, DCombater sufferer, Vector3 hitPoint)
    {
        InFighting = true;
        if (Core.FindAttackComboAction(sufferer.BindChar?.Position ?? hitPoint) is not { } combo) return;
        if (BindChar?.SkillSystem.GetSkillAction(combo.skill) is { } action) RequestAttack(action, SkillInvoke.AttackCombo);
        Core.attackComboBuffs.Remove(combo);
    }

    /// <summary>A change of HP that no bullet brings.</summary>
    /// <param name="showHarmValue">The number to show; none for 0.</param>
    public void ConfirmSpecialHarm(long nextHp, int showHarmValue, CombatContext? instigator)
    {
        if (Hp <= 0) return;
        if (showHarmValue != 0)
            Signals.Find<Signal_Combat__DamageInfo>()?.Invoke(instigator?.combater, this, showHarmValue, false);
        Core.SetAttacker(instigator?.combater);
        Core.SetHp(nextHp);
        CheckFail();
    }

    /// <summary>Without HP it begins to die, unless it is at that already.</summary>
    public void CheckFail()
    {
        if (Hp != 0 || State is State.Hit or State.Fail) return;
        PrepareDeath();
        ChangeState(State.Hit);
    }

    /// <summary>
    /// True for one who stands although its HP has run out, since its last hit named no way to fall: it must be hit once more.
    /// </summary>
    internal bool PrepareOverdueDeath()
    {
        if (!Slain) return false;
        PrepareDeath();
        return true;
    }

    void PrepareDeath()
    {
        Core.hitParams.hitAction = DeathHitAction;
        Core.hitParams.pauseTime = 0;
        ClearBuff();
    }

    /// <summary>
    /// The distance on the ground to the nearest part of another that can be hit; the largest number when there is none.
    /// </summary>
    public float GetNearestHitBody(DCombater combater, out Collider? hitBody)
    {
        hitBody = null;
        float least = float.MaxValue;
        if (BindChar is not { } own || combater.BindChar?.ActiveModel?.HitBodies is not { } bodies) return least;
        for (int i = 0; i < bodies.Count; i++)
            if (own.Distance(bodies[i].WorldBounds.Center) is var distance && distance < least)
            {
                hitBody = bodies[i];
                least = distance;
            }
        return least;
    }
}
