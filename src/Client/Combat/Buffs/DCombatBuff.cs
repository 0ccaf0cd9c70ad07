namespace Kazro.Client.Combat;

/// <summary>
/// A timed effect on one fighter, made from a row of the buff table. The row's type names the subclass; the objects are pooled.
/// </summary>
public abstract class DCombatBuff : IDisposable
{
    const int TickAlways = 0, TickOnStage = 1, TickOffStage = 2;
    protected const int PartsOfAll = 10000;
    protected const float CrossFade = 0.3f;

    static int _idSeq;

    protected DCombatCore _core;
    protected CombatContext _instigator;
    protected readonly List<CommonEffect> _effects = [];
    readonly List<CommonModel.MatModifier> _matModifiers = [];
    int _id;
    float _life, _cycle, _elapse;

    public GameData_Buff Data { get; private set; }
    /// <summary>Tells this binding from others of the same row.</summary>
    public int Serial => _id;
    /// <summary>Seconds left; infinite for a buff without end.</summary>
    public float Life => _life;

    protected DCombater Carrier => _core.Self;
    protected CommonModel? Model => _core.BindChar.OrNull()?.ActiveModel.OrNull();

    /// <summary>An unbound buff of that type; none for a type without a kind.</summary>
    public static DCombatBuff? Take(DCombatDefine.BuffType type) =>
        Enum.GetName(type) is { } name ? ObjectCache<DCombatBuff>.Get(name) : null;

    /// <summary>Whether a buff of that type may replace one of the same row.</summary>
    public static bool CheckFungible(DCombatDefine.BuffType type) => type != DCombatDefine.BuffType.ConstFloatHit;

    /// <param name="life">Seconds; 0 for the row's own, below 0 for ever.</param>
    public void Bind(DCombatCore core, GameData_Buff buff, float life, CombatContext? instigator)
    {
        _id = ++_idSeq;
        _core = core;
        Data = buff;
        _instigator = instigator ?? CombatContext.Default;
        _life = life < 0 ? float.PositiveInfinity : life == 0 ? buff.life : life;
        _cycle = buff.cycle;
        _elapse = 0;
        Show();
        if (core.InManual) Signals.Find<Signal_Combat__UpdateBuff>()?.Invoke(_id, buff, _life);
        Start();
        if (buff.instant != 0) Trigger();
    }

    /// <summary>One step; false when the buff is over.</summary>
    public bool Tick(float deltaTime)
    {
        bool runs = Data.tickType switch
        {
            TickAlways => true,
            TickOnStage => Carrier.Valid,
            TickOffStage => !Carrier.Valid,
            _ => false,
        };
        if (!runs) return _life > 0;
        Update();
        if (_cycle != 0 && (_elapse += deltaTime) >= _cycle)
        {
            Trigger();
            _elapse = 0;
        }
        _life -= deltaTime;
        return _life > 0;
    }

    public void Dispose()
    {
        if (_core.InManual) Signals.Find<Signal_Combat__UpdateBuff>()?.Invoke(_id, Data, 0);
        Finish();
        foreach (CommonEffect effect in _effects) EndEffect(effect);
        _effects.Clear();
        foreach (CommonModel.MatModifier modifier in _matModifiers) Model?.RemoveMatModifier(modifier);
        _matModifiers.Clear();
        ObjectCache<DCombatBuff>.Recycle(this);
    }

    /// <summary>Once, when it is bound.</summary>
    protected virtual void Start() { }

    /// <summary>In each step in which it runs.</summary>
    protected virtual void Update() { }

    /// <summary>At the binding of an instant row, and after each cycle.</summary>
    protected virtual void Trigger() { }

    /// <summary>Once, when it ends.</summary>
    protected virtual void Finish() { }

    /// <summary>The arc in degrees that the row's first number gives; all around when that is 0.</summary>
    protected float Arc => Data.floatParam[0] == 0 ? 360 : Data.floatParam[0];

    // Through the fighter, which knows what is still its own: an effect that has run out may already serve somebody else.
    protected void EndEffect(CommonEffect? effect)
    {
        if (effect != null) Carrier.DestroyEffect(effect!);
    }

    protected void EnterStatus(byte priority)
    {
        _core.statusParams.priority = priority;
        Carrier.ChangeState(DCombatDefine.State.Status);
    }

    /// <summary>The carrier's HP after a change, within its bounds.</summary>
    protected long HpAfter(long change) => Math.Max(0, Math.Min(Carrier.Hp + change, Carrier.MaxHp));

    protected void ChangeHp(int change)
    {
        long next = HpAfter(change);
        if (next != Carrier.Hp) Carrier.ConfirmSpecialHarm(next, -change, _instigator);
    }

    void Show()
    {
        if (Model is not { } model) return;
        BuffLook look = BuffLook.Of(Data);
        foreach ((string path, string bindPoint, bool followRot) in look.Effects)
            if (Carrier.CreateEffect(path, "", model[bindPoint], true, followRot,
                DCombatDefine.EffectSource.Buff, _life) is { } effect)
            {
                _effects.Add(effect);
            }
        foreach (string text in look.MatModifiers)
            if (model.AddMatModifier(text) is { } modifier) _matModifiers.Add(modifier);
    }
}
