namespace Kazro.Client.Combat;

/// <summary>
/// Whatever can touch a fighter: an effect with triggers. A swing is one that stands for a moment, a shot one with a speed.
/// Its row says whom it hits and what that does; the fields here say how it feels.
/// </summary>
public class DCombatBulletSkill : CommonEffect
{
    /// <summary>
    /// Values of a row's hitStrikeTrigger: a guard answers the blow, or sends the bullet back. Any other breaks the guard.
    /// </summary>
    public const byte StrikeAnswered = 0, StrikeReturned = 2;
    /// <summary>A curve says yes from here up.</summary>
    const float CurveOn = 0.5f;
    /// <summary>Neither other bullets nor the ground mean anything to it.</summary>
    static readonly int Unhit = Layers.Mask("Effect", "Terrain");

    /// <summary>The skill's level is added to find the row.</summary>
    public int bulletID;
    /// <summary>It ends with that many hits; never for 0 or less.</summary>
    public int hitCount = -1;
    /// <summary>Seconds for which it hangs in the air after a hit.</summary>
    public float hitMovePauseTime;
    public bool allowMultiHit;
    public float multiHitInterval;
    /// <summary>When, in its own time, it can hit.</summary>
    public bool useEnableCurve;
    public Curve? enableCurve;
    /// <summary>When it homes on the attacker's target.</summary>
    public bool useTowardCurve;
    public Curve? towardCurve;
    public SmoothType towardSmoothType;
    public AssetPath? hitSfxAsset, hitEffAsset;
    /// <summary>The reaction's own effect shows too; effects show at the feet; they are the attacker's.</summary>
    public bool hitEffInHitAction, hitEffForceRoot, hitEffHandleByAttacker;
    /// <summary>How one trembles who doesn't flinch.</summary>
    public float hitNoStateShakeTime, hitNoStateShakeIntensity;
    public HitType hitType;
    /// <summary>Added to the reaction's own push.</summary>
    public float hitDistance, hitMotionRatio;
    public bool hitShiftWhenPause;
    /// <summary>The stop of the one who is hit.</summary>
    public bool hitActionWithPause;
    public float pauseTimeForHitAction, pauseTimeScaleForHitAction;
    /// <summary>The stop of the attacker.</summary>
    public bool pauseForHit;
    public float pauseForHitTime, pauseForHitTimeScale;
    /// <summary>The one who is hit turns to face the blow.</summary>
    public bool hitAutoRotate;

    protected Skill? _skill;
    protected GameData_Bullet? _bulletData;
    protected CombatContext? _instigator;

    /// <summary>When each was hit last. Only looked into, never walked.</summary>
    readonly Dictionary<DCombater, float> _sufferers = [];
    /// <summary>A trigger tells only of those who enter; whoever may be hit again while inside is remembered here.</summary>
    readonly List<(Character Defender, Collider AttackBody, Collider HitBody)> _touched = [];
    readonly List<Collider> _colliders = [];
    readonly List<WorldTrigger> _triggers = [];
    readonly List<CommonEffect> _below = [];
    Vector3 _colliderPos, _motion;
    float _speed, _time, _movePauseTime;
    int initHitCount;
    bool _ended;

    static (DCombater Attacker, int ID, Skill? Skill, float Speed) _order;

    /// <summary>While false no bullet is made.</summary>
    public static bool Enabled { get; set; }

    /// <summary>Where it began, seen from its attacker's model.</summary>
    public Vector3 OriginRelPos { get; private set; }

    /// <summary>The attacker, while it is still in the fight.</summary>
    protected DCombater? Attacker => _instigator?.combater is { Valid: true } attacker ? attacker : null;

    public static bool InTrait(int result, BulletResult type) => (result >> (int)type & 1) != 0;

    /// <summary>An effect that is no bullet begins, but isn't returned.</summary>
    public static DCombatBulletSkill? Make(DCombater? attacker, int bulletID, Skill? skill, string? effName,
        Transform? parent, float speed)
    {
        if (!Enabled || attacker is not { Valid: true }) return null;
        _order = (attacker, bulletID, skill, speed);
        return SceneSingleton<EffectMgr>.Get()?.PlayEffect(effName, parent, TakeOrder) as DCombatBulletSkill;
    }

    public static DCombatBulletSkill? Clone(DCombater? attacker, int bulletID, Skill? skill,
        DCombatBulletSkill bullet, Transform? parent) =>
        Make(attacker, bulletID, skill, bullet.Path, parent, bullet._speed);

    static void TakeOrder(CommonEffect effect)
    {
        (DCombater attacker, int id, Skill? skill, float speed) = _order;
        _order = default;
        if (effect is not DCombatBulletSkill bullet) return;
        bullet.bulletID = id;
        bullet._skill = skill;
        bullet._speed = speed;
        bullet.CanRecycle = true;
        bullet._instigator = attacker.SnapshotCombatContext();
    }

    protected override void OnCreated() => initHitCount = hitCount;

    public override void Init()
    {
        base.Init();
        _ended = false;
        _bulletData = null;
        _motion = Vector3.Zero;
        _colliders.Clear();
        Object.GetComponentsBelow(_colliders, inactiveToo: true);
        _triggers.Clear();
        Object.GetComponentsBelow(_triggers, inactiveToo: true);
        _colliderPos = MeanCentre();
        SwitchColliders(false);
        foreach (Collider collider in _colliders)
        {
            collider.IgnoredLayers = Unhit;
            // Bullets meet their targets in the order in which they were made, not in that of their pooled objects. Previews have
            // no battle.
            if (Singleton<DCombatManager>.Valid()) collider.ContactOrder = Singleton<DCombatManager>.Get().NextContactOrder();
        }
        _instigator ??= CombatContext.Default;
        Character? owner = _instigator.combater?.BindChar;
        if (owner is not null) Arm(owner);
        if (!useEnableCurve || enableCurve is null) SwitchColliders(true);
        OriginRelPos = owner?.ActiveModel is { } model ? model.CachedTrans.ToLocalPoint(Body.Position) : Body.Position;
    }

    /// <summary>Finds its row, and tells the triggers whom to let in.</summary>
    void Arm(Character owner)
    {
        int level = _skill?.GetLevel(owner.OwnerBuddy) ?? 0;
        if (bulletID != 0) _bulletData = Singleton<DataHub>.Get().GetData<GameData_Bullet>(bulletID + level);
        foreach (WorldTrigger trigger in _triggers)
        {
            if (_bulletData is { target: <= (byte)TargetScheme.HostileWONeutral } row)
            {
                trigger.param.AddObject(this);
                trigger.param.AddObject(_instigator!);
                Admit(trigger.triggerTag, (TargetScheme)row.target, owner.Trait);
            }
            if (trigger.triggerEvent is "Buff" or "BuffField" && trigger.param.intParams.Length > 0)
                trigger.param.intParams[0] += level;
        }
    }

    static void Admit(CharacterTag admitted, TargetScheme scheme, CharacterTag own)
    {
        if (scheme is TargetScheme.All or TargetScheme.Specific)
        {
            admitted.Add(TagEnum.Ally, TagEnum.Hostile);
            return;
        }
        admitted.Remove(TagEnum.Ally, TagEnum.Hostile);
        if (scheme == TargetScheme.None || !own.Check(TagEnum.CampRed, TagEnum.CampBlue, TagEnum.CampNeutral)) return;
        TagEnum camp;
        if (own.Check(TagEnum.CampRed)) camp = TagEnum.CampRed;
        else if (own.Check(TagEnum.CampBlue)) camp = TagEnum.CampBlue;
        else camp = TagEnum.CampNeutral;
        if (scheme is not (TargetScheme.Hostile or TargetScheme.HostileWONeutral))
        {
            admitted.Add(camp);
            return;
        }
        if (camp != TagEnum.CampRed) admitted.Add(TagEnum.CampRed);
        if (camp != TagEnum.CampBlue) admitted.Add(TagEnum.CampBlue);
        if (camp != TagEnum.CampNeutral && scheme == TargetScheme.Hostile) admitted.Add(TagEnum.CampNeutral);
    }

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!Object.Active) return;
        _time += deltaTime;
        if (_speed != 0 && _movePauseTime <= 0)
        {
            if (useTowardCurve && towardCurve?.Evaluate(_time) >= CurveOn) Home(deltaTime);
            Body.Position += Body.Forward * _speed * deltaTime;
        }
        _movePauseTime -= deltaTime;
        SwitchColliders(!useEnableCurve || enableCurve is null || enableCurve.Evaluate(_time) >= CurveOn);
        Vector3 centre = MeanCentre();
        _motion = Exact.Normalize(centre - _colliderPos);
        _colliderPos = centre;
        for (int i = 0; i < _touched.Count; i++)
            if (_touched[i] is var (defender, attackBody, hitBody) && defender != null && Physics.Touch(attackBody, hitBody))
                Strike(defender, attackBody, hitBody);
    }

    void Home(float deltaTime)
    {
        if (_instigator?.combater is not { BindChar: not null, SkillTarget: { } target }) return;
        target.GetNearestHitBody(target, out Collider? body);
        if (body is null) return;
        Vector3 ahead = Body.Forward, wanted = Exact.Normalize(body.WorldBounds.Center - Body.Position);
        if (wanted == Vector3.Zero) return;
        float angle = Exact.Acos(Math.Clamp(Exact.Dot(ahead, wanted), -1, 1)) * (180 / MathF.PI);
        float step = (float)towardSmoothType * deltaTime;
        Vector3 axis = Exact.Normalize(Exact.Cross(ahead, wanted));
        if (step >= angle) Body.Rotation = Rotations.Look(wanted);
        else
            Body.Rotation = Exact.Multiply(Rotations.AngleAxis(step, axis == Vector3.Zero ? Vector3.UnitY : axis), Body.Rotation);
    }

    void SwitchColliders(bool active)
    {
        // One on the bullet's own object would take the bullet with it.
        foreach (Collider collider in _colliders)
        {
            if (collider.Object == Object) collider.IsOn = active;
            else collider.Object.Active = active;
        }
    }

    Vector3 MeanCentre()
    {
        Vector3 mean = Vector3.Zero;
        foreach (Collider collider in _colliders) mean += collider.WorldBounds.Center / _colliders.Count;
        return mean;
    }

    public bool CheckSuffererInterval(DCombater sufferer) =>
        !_sufferers.TryGetValue(sufferer, out float last) || (allowMultiHit && _time >= last + multiHitInterval);

    /// <summary>A character has entered one of its triggers.</summary>
    public void Hit(Character defender, Collider attackBody, Collider hitBody)
    {
        if (_ended) return;
        if (allowMultiHit && !_touched.Contains((defender, attackBody, hitBody))) _touched.Add((defender, attackBody, hitBody));
        Strike(defender, attackBody, hitBody);
    }

    void Strike(Character defender, Collider attackBody, Collider hitBody)
    {
        if (_bulletData is not { } row || !Singleton<DCombatManager>.Valid()) return;
        if (Singleton<DCombatManager>.Get().GetValidCombater(defender) is not { } sufferer || !CheckSuffererInterval(sufferer))
            return;
        if (!IsMeant(sufferer, (TargetScheme)row.target)) return;
        Vector3 point = GLMisc.FindApproximateCollisionPoint(attackBody, hitBody);
        _sufferers[sufferer] = _time;
        _movePauseTime = hitMovePauseTime;
        Vector3 direction = Attacker is { } from ? (defender.Position - from.BindChar!.Position) with { Y = 0 } : _motion;
        sufferer.ConfirmHit(this, row, point, direction, _instigator!);
        Attacker?.ConfirmAttack(row, sufferer, point);
        if (!_ended && hitCount-- == 1) Term();
    }

    /// <summary>The camps have been sorted out by the trigger.</summary>
    bool IsMeant(DCombater sufferer, TargetScheme scheme)
    {
        DCombater? attacker = _instigator!.combater;
        return scheme switch
        {
            TargetScheme.Self => sufferer == attacker,
            TargetScheme.AllyWOSelf => sufferer != attacker,
            TargetScheme.Specific => sufferer == attacker?.SkillTarget,
            TargetScheme.Aide => sufferer.Owner == attacker,
            TargetScheme.Lord => sufferer == attacker?.Owner,
            _ => true,
        };
    }

    /// <summary>Something else has entered: walls end the kind of bullet that a guard can send back.</summary>
    public void Hit(Collider attackBody, Collider hitBody)
    {
        if (_ended || _bulletData?.hitStrikeTrigger != StrikeReturned
            || hitBody.Object.Layer is not (Layers.Scene1 or Layers.BarrierScene1))
        {
            return;
        }
        if (SceneSingleton<EffectMgr>.Get()!.PlayEffect(hitEffAsset, null, null) is { } spark)
        {
            spark.Body.Position = GLMisc.FindApproximateCollisionPoint(attackBody, hitBody);
            spark.CanRecycle = true;
        }
        Term();
    }

    /// <summary>Its colliders live until it is recycled, but it hits no more.</summary>
    public override void Term()
    {
        base.Term();
        _ended = true;
        _sufferers.Clear();
        _touched.Clear();
        hitCount = initHitCount;
        _time = 0;
        _movePauseTime = 0;
        _colliderPos = Vector3.Zero;
        if (!this.IsAlive()) return;
        foreach (WorldTrigger trigger in _triggers) trigger.ResetParam();
        _below.Clear();
        Object.GetComponentsBelow(_below, inactiveToo: true);
        foreach (CommonEffect effect in _below)
        {
            if (effect == this || effect is not { Initialized: true, Recycled: false, SubEffect: true }) continue;
            effect.Object.Active = false;
            SceneSingleton<EffectMgr>.Get()?.MakeInScene(effect);
            effect.Term();
        }
    }
}
