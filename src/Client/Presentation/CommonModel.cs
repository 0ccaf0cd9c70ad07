namespace Kazro.Client.Presentation;

/// <summary>
/// The animated model of a character, monster or preview. On, it steps itself in every frame; off, its owner calls
/// <see cref="ModelUpdate"/>.
/// </summary>
public partial class CommonModel : MotionBody
{
    /// <summary>Speeds and clips for whoever moves the model.</summary>
    public float runSpeed = 5, walkSpeed = 1.5f;
    public string moveLeftAction = "", moveRightAction = "", moveForwardAction = "", moveBackAction = "";
    public bool useCC = true;

    /// <summary>The visual root, which carries animation and renderers; the first child when not authored.</summary>
    [Optional] public Transform? appearance;
    /// <summary>Bones whose way over the ground becomes the model's own; the first one leads.</summary>
    public Transform[] rootBones = [];

    readonly Dictionary<string, Transform> _transDict = [];
    Collider[] _hitBodies = [];
    Vector3 _originAppearancePos;
    float _shakeTime, _shakeElapse, _shakeIntensity;

    /// <summary>The asset that it was made from.</summary>
    public string Path { get; set; } = "";
    public bool CanRecycle { get; set; }
    public bool Recycled { get; set; }
    /// <summary>The entrance has been played since the model was handed out.</summary>
    public bool StagePlayed { get; set; }
    /// <summary>What hits can land on.</summary>
    public IReadOnlyList<Collider> HitBodies => _hitBodies;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (appearance == null) appearance = Transform.Children.FirstOrDefault() ?? Transform;
        _originAppearancePos = appearance!.LocalPosition;
        _actions = appearance.Object.GetComponentBelow<AnimationPlayer>(inactiveToo: true);
        if (_actions is not null) _actions.IsOn = false;
        _hitBodies = [.. Object.GetComponentsBelow<Collider>(inactiveToo: true)
            .Where(body => body is not CapsuleController && IsOnBelow(body.Transform, Transform))];
        SetupRenderers(appearance, BodyBox());
        ResetModel();
        Signals.Find<Signal_ModelCreate>()?.Invoke(this);
    }

    Bounds? BodyBox()
    {
        if (CC == null) return null;
        var half = new Vector3(CC!.Radius, CC.Height / 2, CC.Radius);
        return new Bounds(CC.Center - half, CC.Center + half);
    }

    protected override void OnEnabled() => Signals.Find<Signal_ModelEnable>()?.Invoke(this);
    protected override void OnDisabled() => Signals.Find<Signal_ModelDisable>()?.Invoke(this);
    protected override void OnDestroyed() => Signals.Find<Signal_ModelDestroy>()?.Invoke(this);

    protected override void Update() => ModelUpdate(Clock.Delta);

    /// <summary>As new, for whoever gets the model next.</summary>
    public void ResetModel()
    {
        IsOn = MoveEnabled = RotateEnabled = true;
        ResetEffectLookup();
        ResetCallbackLookup();
        ResetRenderers();
        ResetActions();
        ResetSwingBones();
    }

    /// <summary>One step: movement, clips, what hangs and swings, shaking, colours.</summary>
    public void ModelUpdate(float deltaTime)
    {
        Vector3 pos = CachedTrans.Position;
        KineticUpdate(deltaTime, ref pos);
        ActionUpdate(deltaTime, ref pos);
        // Who walks gets round others; a lunge ends at its target.
        MoveExec(pos, stopsAtCharacters: IsStopped());
        StepSwingBones(deltaTime);
        StepShake(deltaTime);
        ApplyMatModifier();
    }

    /// <summary>Jitters the model from side to side, ever less.</summary>
    public void Shake(float time, float intensity)
    {
        _shakeTime = time;
        _shakeElapse = time;
        _shakeIntensity = intensity;
    }

    void StepShake(float deltaTime)
    {
        if (_shakeElapse <= 0) return;
        _shakeElapse -= deltaTime;
        _shakeIntensity = -_shakeIntensity;
        Vector3 aside = _shakeElapse > 0 ? new Vector3(_shakeIntensity * _shakeElapse / _shakeTime, 0, 0) : Vector3.Zero;
        appearance!.LocalPosition = _originAppearancePos + aside;
    }

    public void EnableColliders(bool enable)
    {
        foreach (Collider body in Object.GetComponentsBelow<Collider>(inactiveToo: true)) body.IsOn = enable;
    }
}
