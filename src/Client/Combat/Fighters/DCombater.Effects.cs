namespace Kazro.Client.Combat;

// The effects and bullets that the fighter has made. Those that follow it are stepped with its own time, so that they stop when
// it does.
public sealed partial class DCombater
{
    /// <summary>How an effect belongs to the fighter.</summary>
    /// <param name="use">Which use of the pooled object is meant.</param>
    public readonly record struct EffectState(string? alias, Transform? bindPoint, bool followPos, bool followRot,
        EffectSource source, int use);

    readonly OrderedDictionary<CommonEffect, EffectState> _effectPool = [];
    /// <summary>
    /// Effects begin and end others while they are walked, also by walking them again: each walk has its own stretch of this
    /// list.
    /// </summary>
    readonly List<CommonEffect> _effectWalk = [];

    static EffectMgr? Effects => SceneSingleton<EffectMgr>.Get();

    /// <param name="lifeTime">Only above 0 it replaces the effect's own.</param>
    public CommonEffect? CreateEffect(string? effName, string? alias, Transform? bindPoint, bool followPos, bool followRot,
        EffectSource source, float lifeTime)
    {
        if (Effects?.PlayEffect(effName, bindPoint, null) is not { } effect) return null;
        effect.CanRecycle = true;
        effect.SetTimeLeft(lifeTime);
        EffectInit(effect, alias, bindPoint, followPos, followRot, source);
        return effect;
    }

    /// <param name="sfxGroup">Chooses among its sounds: what the fighter is made of.</param>
    public CommonEffect? CreateSfxEffect(string? effName, string? sfxGroup, EffectSource source)
    {
        CommonEffect? effect = CreateEffect(effName, null, BindChar?.ActiveModel?.CachedTrans, false, false, source, -1);
        if (!string.IsNullOrEmpty(sfxGroup)) effect?.Object.SendMessage("Message_SetSwitch", sfxGroup);
        return effect;
    }

    public DCombatBulletSkill? CreateBullet(
        string? bulletName, string? alias, Transform? bindPoint, bool followPos, bool followRot, EffectSource source,
        int bulletID, Skill? skill, float speed)
    {
        DCombatBulletSkill? bullet = DCombatBulletSkill.Make(this, bulletID, skill, bulletName, bindPoint, speed);
        EffectInit(bullet, alias, bindPoint, followPos, followRot, source);
        return bullet;
    }

    /// <summary>Takes an effect that has begun as its own.</summary>
    public void EffectInit(CommonEffect? effect, string? alias, Transform? bindPoint, bool followPos,
        bool followRot, EffectSource source)
    {
        if (effect == null) return;
        Effects?.MakeInScene(effect!);
        if (effect!.rotByCharacter && BindChar?.ActiveModel is { } model)
            effect.Body.Rotation = Exact.Multiply(model.CachedTrans.Rotation, Rotations.FromEuler(effect.rotation));
        var state = new EffectState(alias, bindPoint, followPos, followRot, source, effect.Use);
        _effectPool.Remove(effect);  // the order is that of beginning, whichever object the pool has handed out
        _effectPool.Add(effect, state);
        if (followPos)
        {
            effect.ManualUpdate = true;
            EffectFollow(effect, state);
        }
        Signals.Find<Signal_Combat__CombaterEffectRegister>()?.Invoke(effect, this);
    }

    public void EffectFollow(CommonEffect effect, EffectState effectState)
    {
        if (effectState.bindPoint == null) return;
        effect.Body.Position = effectState.bindPoint!.Position;
        if (effectState.followRot) effect.Body.Rotation = effectState.bindPoint.Rotation;
    }

    public EffectSource GetEffectSource(CommonEffect effect) =>
        Owns(effect, out EffectState state) ? state.source : EffectSource.None;

    /// <summary>It is listed, and has neither gone nor been handed to somebody else since.</summary>
    bool Owns(CommonEffect effect, out EffectState state) =>
        _effectPool.TryGetValue(effect, out state) && effect != null && effect.InUse(state.use);

    /// <summary>Leaves alone what isn't its own.</summary>
    public void DestroyEffect(CommonEffect? effect)
    {
        if (effect is null) return;
        bool owned = Owns(effect, out _);
        Unlist(effect);
        if (owned) effect.Term();
    }

    void Unlist(CommonEffect effect)
    {
        // One that serves anew has been announced by its new owner.
        if (_effectPool.Remove(effect, out EffectState state) && effect.Use == state.use)
            Signals.Find<Signal_Combat__CombaterEffectUnregister>()?.Invoke(effect);
    }

    public void DestroyEffectByAlias(string? alias)
    {
        if (string.IsNullOrEmpty(alias)) return;
        WalkEffects(alias, static (self, effect, state, alias) =>
        {
            if (state.alias == alias) self.DestroyEffect(effect);
        });
    }

    public void UpdateEffect(float deltaTime) => WalkEffects(deltaTime, static (self, effect, state, deltaTime) =>
    {
        if (!effect.Initialized || !effect.ManualUpdate) return;
        if (effect.TimeLeft > 0 && state.bindPoint != null) effect.Tick(deltaTime);
        else self.DestroyEffect(effect);
    });

    /// <summary>After the model has moved.</summary>
    public void LateUpdateEffect()
    {
        foreach ((CommonEffect effect, EffectState state) in _effectPool)
            if (state.followPos && effect != null && effect.InUse(state.use) && effect.Initialized && effect.ManualUpdate)
                EffectFollow(effect, state);
    }

    /// <summary>Visits the effects that it has now, and forgets those that are over.</summary>
    void WalkEffects<T>(T with, Action<DCombater, CommonEffect, EffectState, T> visit)
    {
        int first = _effectWalk.Count, count = _effectPool.Count;
        if (count == 0) return;
        foreach ((CommonEffect effect, _) in _effectPool) _effectWalk.Add(effect);
        try
        {
            for (int i = first; i < first + count; i++)
            {
                CommonEffect effect = _effectWalk[i];
                if (Owns(effect, out EffectState state)) visit(this, effect, state, with);
                else Unlist(effect);
            }
        }
        finally { _effectWalk.RemoveRange(first, count); }
    }

    void LoadAhead()
    {
        FightAssets ahead = Singleton<DCombatActionManager>.Get().Ahead;
        ahead.AddReactions(Data);
        foreach ((_, DCombatSkill skill) in _skillState) ahead.AddSkill(skill.BindSkill);
    }

    /// <summary>The fighter comes on stage.</summary>
    void ShowEffects() => WalkEffects(true, static (_, effect, _, shown) => GLMisc.ShowEffect(effect, shown));

    /// <summary>
    /// The fighter leaves the stage: what its action held ends, without a last volley; what else follows it waits unseen.
    /// </summary>
    void ShutdownEffects()
    {
        bool enabled = DCombatBulletSkill.Enabled;
        DCombatBulletSkill.Enabled = false;
        WalkEffects(false, static (_, effect, state, shown) =>
        {
            if (!effect.ManualUpdate) return;
            if (state.source == EffectSource.Action) effect.Term();
            else GLMisc.ShowEffect(effect, shown);
        });
        DCombatBulletSkill.Enabled = enabled;
    }

    /// <summary>The fighter is gone: what followed it ends, the rest plays on.</summary>
    void DisposeEffects()
    {
        WalkEffects(false, static (self, effect, state, manual) =>
        {
            if (state.followPos) effect.Term();
            else effect.ManualUpdate = manual;
            self.Unlist(effect);
        });
        _effectPool.Clear();
    }

    /// <summary>What an effect of its own has begun is its own in the same way.</summary>
    public void Callback_EffectInitByParent(CommonEffect eff, CommonEffect parent)
    {
        if (_effectPool.TryGetValue(parent, out EffectState state))
            EffectInit(eff, state.alias, state.bindPoint, state.followPos, state.followRot, state.source);
    }

    public void Callback_ShowStep(string param) => BindChar?.PlaySfxVoice(VoiceStep);
}
