namespace Kazro.Client.Combat;

/// <summary>
/// What a fighter is doing. It decides in each step what comes next, and acts on the events of the timeline that it plays.
/// Pooled.
/// </summary>
public abstract class DCombaterState : IDisposable
{
    /// <summary>Seconds in which one clip gives way to another, where it needn't be sudden.</summary>
    protected const float SoftFade = 0.3f;
    /// <summary>Of an action that may be left for any attack, but not for a step.</summary>
    const byte PriorityFinishing = StatePriority_Move + 1;

    // Effects and buffs are pooled too: by the end of the state an object may serve somebody else, so each is noted with what it
    // was.
    readonly List<(CommonEffect Effect, int Use)> _effWithinState = [];
    readonly List<(int Id, int Serial)> _buffWithinState = [];
    readonly List<Action<SignalManager, bool>> _handlers = [];
    protected DCombatCore _core = null!;

    public DCombatCore Core => _core;
    /// <summary>Whoever wants to replace the state holds his own priority against this.</summary>
    public abstract byte Priority { get; }
    public abstract State Type { get; }

    protected DCombater Self => _core.Self;
    protected CommonModel? Model => _core.BindChar.ActiveModel;
    protected static DCombatActionManager Timelines => Singleton<DCombatActionManager>.Get();

    /// <summary>Gives the state to be in after this step.</summary>
    public abstract State Update(float deltaTime);
    protected abstract void Begin();
    protected abstract void End();

    public void Bind(DCombatCore core)
    {
        _core = core;
        foreach (Action<SignalManager, bool> handler in _handlers) handler(Self, true);
        Begin();
    }

    public virtual void Dispose()
    {
        for (int i = 0; i < _effWithinState.Count; i++)
            if (_effWithinState[i] is var (effect, use) && effect != null && effect.InUse(use)) effect.Term();
        _effWithinState.Clear();
        for (int i = 0; i < _buffWithinState.Count; i++) Self.DestroyBuff(_buffWithinState[i].Id, _buffWithinState[i].Serial);
        _buffWithinState.Clear();
        End();
        foreach (Action<SignalManager, bool> handler in _handlers) handler(Self, false);
        ObjectCache<DCombaterState>.Recycle(this);
    }

    /// <summary>For constructors: the state hears this signal of its fighter whenever it is bound to one.</summary>
    protected void Hear<T>(T handler) where T : Delegate => _handlers.Add((bus, on) =>
    {
        if (on) bus.Subscribe(handler);
        else bus.Unsubscribe(handler);
    });

    protected static byte Finishing(bool moveCanInterrupt) => moveCanInterrupt ? StatePriority_AutoMove : PriorityFinishing;

    protected ActionData? TakeTimeline(string? name) =>
        string.IsNullOrEmpty(name) ? null : Timelines.GetActionData(_core.BindChar.RemoteSerial, name);

    protected static void GiveBack(ref ActionData? timeline)
    {
        if (timeline is not null && Singleton<DCombatActionManager>.Valid()) Timelines.RecycleActionData(timeline);
        timeline = null;
    }

    /// <summary>
    /// Plays on, and gives the timeline back when it is over. False when one of its events has ended this state.
    /// </summary>
    protected bool Advance(ref ActionData? timeline, float deltaTime)
    {
        DCombater self = Self;
        int stateNum = self.StateNum;
        bool finished = Timelines.UpdateActionData(timeline!, deltaTime);
        if (self.StateNum != stateNum || self.CurState != this) return false;
        if (finished) GiveBack(ref timeline);
        return true;
    }

    /// <param name="effName">"#name" asks that script's function effect_name.</param>
    public void CreateEffect(string effName, string alias, string bindPoint, bool endWithAction, bool followPos, bool followRot)
    {
        if (string.IsNullOrEmpty(effName)) return;
        string? name = effName[0] == '#' ? LuaConfig.ExecuteScriptString(this, effName[1..], "effect_name") : effName;
        CommonEffect? effect = Self.CreateEffect(name, alias, Model?[bindPoint], followPos, followRot, EffectSource.Action, -1);
        if (effect is null) return;
        if (endWithAction) EndWithState(effect);
        if (effect.useAudio && _core.BindChar.ActiveModelData is { sfxVoiceGroup.Length: > 0 } model)
            effect.Object.SendMessage("Message_SetSwitch", model.sfxVoiceGroup);
    }

    public void CreateBullet(
        string bulletName, string alias, string bindPoint, bool endWithAction, bool followPos, bool followRot, int bulletID,
        BulletEffectType bulletType,
        string effName, string effAlias, string effectBindPoint, DCombater? target, float speed, Skill? skill)
    {
        Transform? point = null;
        switch (bulletType)
        {
            case BulletEffectType.Fly:
                point = Model?[bindPoint];
                break;
            case BulletEffectType.Target when target is { Valid: true }:
                point = target.BindChar!.ActiveModel?[bindPoint];
                break;
            case BulletEffectType.Effect:
                CommonEffect? carrier = Self.CreateEffect(effName, effAlias, Model?[effectBindPoint], followPos,
                    followRot, EffectSource.Action, -1);
                if (carrier is not null && endWithAction) EndWithState(carrier);
                point = carrier?[bindPoint];
                followPos = true;
                followRot = true;
                break;
        }
        if (point == null) return;
        DCombatBulletSkill? bullet = Self.CreateBullet(bulletName, alias, point, followPos, followRot,
            EffectSource.Action, bulletID, skill, speed);
        if (bullet is not null && endWithAction) EndWithState(bullet);
    }

    /// <summary>A negative id takes that buff away.</summary>
    public void CreateBuff(int id, float length, bool withinState)
    {
        if (id < 0) Self.DestroyBuff(-id);
        if (id <= 0) return;
        DCombater self = Self;
        int stateNum = self.StateNum;
        if (self.CreateBuff(id, length, self.SnapshotCombatContext()) is not { } buff || !withinState) return;
        if (self.StateNum == stateNum) _buffWithinState.Add((id, buff.Serial));
        else self.DestroyBuff(buff);  // the buff itself has ended the state
    }

    void EndWithState(CommonEffect effect) => _effWithinState.Add((effect, effect.Use));

    protected void RemoveEffect(string alias) => Self.DestroyEffectByAlias(alias);
    protected void RemoveAllBuff(BuffType type) => Self.ClearBuff(type);
    protected void RunScript(string scriptName, string funcName) => LuaConfig.ExecuteScript(this, scriptName, funcName);
}
