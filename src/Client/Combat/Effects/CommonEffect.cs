namespace Kazro.Client.Combat;

/// <summary>
/// The component that every visual effect carries; bullets derive from it. It counts its life, steps its moving parts by
/// hand, adds what the effect does beside its picture, and tells when it begins, shows, hides and ends.
/// </summary>
public class CommonEffect : Component
{
    /// <summary>Particles move in steps of at least this many seconds.</summary>
    const float ParticleStep = 0.03f;

    /// <summary>Its parts run by themselves, even where they could be stepped.</summary>
    public bool dontPreprocess;
    /// <summary>Seconds; below 0 it has no end of its own.</summary>
    public float lifeTime;
    /// <summary>Begins under this one when it appears, or in its place when it goes.</summary>
    public AssetPath? enableEffect, disableEffect;
    public bool disableMainCamera;
    public Vector3 offset;
    /// <summary>Angles.</summary>
    public Vector3 rotation;
    /// <summary>On a fighter it looks where the fighter looks.</summary>
    public bool rotByCharacter = true;
    public bool useDelay;
    public float delayForArt;
    public bool useShake;
    public float delayForShake, shakeSustain, shakeIntensity;
    public bool useBlur;
    public float delayForBlur, blurSustain, blurIntensity;
    public bool useLaser;
    public Vector2 laserTiles = Vector2.One;
    [Optional] public Shader? laserShader;
    [Optional] public Texture? laserTex;
    public Curve? laserFrameCurve, laserAlphaCurve;
    public float laserWidth = 1;
    public Vector2 laserSpeed;
    public bool useAudio;
    public float delayForAudio;
    public bool audioCheckVisible;
    public bool audioLifeDependent = true;
    public bool useInternalAudio;
    public AssetPath? audioSoundEffect;
    public AudioMgr.Channel audioChannel;
    public bool audioLoop;
    public float audioVolume = 1;

    // Set by the content tool, which finds the parts.
    [Authored] bool _preprocessed;
    [Authored] bool _nested;
    [Authored] List<EffectPart> _particles = [];
    [Authored] List<AnimationPlayer> _animations = [];
    [Authored] List<StatePlayer> _animators = [];

    readonly List<EffectSegment> _segments = [];
    float _timeLeft, _delayTime, _timeAccum;
    Transform? _cachedBody;
    Camera? _mainCamera;
    bool _alreadyCallEnable;

    /// <summary>Switches the main camera where it is set; else effects do it themselves.</summary>
    public static Action<bool, object>? MainCameraToggleHandler { get; set; }

    /// <summary>Begun by another effect's appearing.</summary>
    public bool SubEffect { get; set; }
    /// <summary>The layer on which it shows.</summary>
    public int Layer { get; set; }
    /// <summary>The asset that it was made from.</summary>
    public string Path { get; set; } = "";
    /// <summary>At its end it is kept for the next use.</summary>
    public bool CanRecycle { get; set; }
    public bool Initialized { get; set; }
    /// <summary>Its owner steps it; the manager leaves it alone.</summary>
    public bool ManualUpdate { get; set; }
    public bool Recycled { get; set; }
    /// <summary>Counts how often the object has begun. Whoever keeps it for later keeps this too.</summary>
    public int Use { get; private set; }

    /// <summary>Where the manager has listed it last.</summary>
    internal int Place { get; set; }
    public Transform Body => _cachedBody ??= Transform;
    public float TimeLeft => _timeLeft;
    public bool Nested => _nested && _preprocessed;
    bool StepsParts => _preprocessed && !dontPreprocess;

    /// <summary>The place of that name on the effect, or none.</summary>
    public Transform? this[string bindPoint] => Misc.GetChildRecursively(Body, bindPoint);

    /// <summary>It has neither been laid aside nor begun anew since.</summary>
    public bool InUse(int use) => use == Use && !Recycled;

    /// <summary>One that has just begun waits unseen for that long, this time only.</summary>
    public void Delay(float seconds)
    {
        _delayTime = seconds;
        Initialized = false;  // it isn't going: nothing begins in its place
        Object.Active = false;
        Initialized = true;
    }

    public void ResetTimeLeft() => _timeLeft = lifeTime;

    /// <summary>Changes nothing for 0 or less.</summary>
    public void SetTimeLeft(float time)
    {
        if (time > 0) _timeLeft = time;
    }

    protected override void OnStarted()
    {
        // One that stands in a scene or on a model begins by itself.
        if (Initialized || Nested) return;
        _timeLeft = lifeTime;
        Create();
    }

    protected override void OnEnabled()
    {
        if (Initialized) RaiseEnable();
    }

    protected override void OnDisabled()
    {
        if (Initialized) Signals.Find<Signal_EffectDisable>()?.Invoke(this);
    }

    void RaiseEnable()
    {
        if (_alreadyCallEnable) return;
        _alreadyCallEnable = true;
        Signals.Find<Signal_EffectEnable>()?.Invoke(this);
    }

    /// <summary>The effect begins: the manager takes it over.</summary>
    public void Create()
    {
        if (disableMainCamera) ToggleMainCamera(false);
        Signals.Find<Signal_EffectCreate>()?.Invoke(this);
    }

    /// <summary>The effect is over.</summary>
    public void Destroy()
    {
        if (disableMainCamera) ToggleMainCamera(true);
        Signals.Find<Signal_EffectDestroy>()?.Invoke(this);
    }

    void ToggleMainCamera(bool on)
    {
        if (MainCameraToggleHandler is { } handler) { handler(on, this); return; }
        if (!on) _mainCamera = Camera.Main;
        if (_mainCamera != null) _mainCamera!.IsOn = on;
    }

    public virtual void Init()
    {
        Use++;
        if (_timeLeft < 0) _timeLeft = float.PositiveInfinity;
        if (StepsParts) Freeze();
        if (useDelay)
        {
            _delayTime = delayForArt;
            Object.Active = false;
        }
        if (useShake) InitSegment<EffectShake>();
        if (useBlur) InitSegment<EffectBlur>();
        if (useLaser) InitSegment<EffectLaser>();
        if (useAudio) InitSegment<EffectSound>();
        Initialized = true;
        if (!useDelay) RaiseEnable();
    }

    /// <summary>Puts all moving parts at their beginning, until the next step moves them.</summary>
    void Freeze()
    {
        foreach (AnimationPlayer animation in _animations)
        {
            if (animation.Play(animation.DefaultClip) is not null) animation.Sample();
            animation.IsOn = false;
        }
        foreach (StatePlayer animator in _animators) animator.IsOn = false;
        foreach (EffectPart particles in _particles) particles.Rewind();
        _timeAccum = 0;
    }

    void InitSegment<T>() where T : EffectSegment, new()
    {
        T? segment = Object.GetComponent<T>();
        if (segment is null) _segments.Add(segment = Object.AddComponent<T>());
        segment.Init(this);
    }

    public virtual void Tick(float deltaTime)
    {
        if (!Object.Active)
        {
            _delayTime -= deltaTime;
            if (_delayTime <= 0) Object.Active = true;
        }
        if (!Object.Active) return;
        _timeLeft -= deltaTime;
        if (StepsParts) StepParts(deltaTime);
        for (int i = 0; i < _segments.Count; i++) _segments[i].Tick(deltaTime);
    }

    void StepParts(float deltaTime)
    {
        foreach (AnimationPlayer animation in _animations)
            if (animation.Object.IsActiveInTree) animation.Step(deltaTime);
        foreach (StatePlayer animator in _animators)
            if (animator.Object.IsActiveInTree) animator.Step(deltaTime);
        _timeAccum += deltaTime;
        if (_timeAccum < ParticleStep) return;
        foreach (EffectPart particles in _particles)
            if (particles.Object.IsActiveInTree) particles.Simulate(_timeAccum);
        _timeAccum = 0;
    }

    /// <summary>Ends with the manager's next step.</summary>
    public virtual void Term()
    {
        _timeLeft = 0;
        ManualUpdate = false;
        _alreadyCallEnable = false;
    }

    /// <summary>It is laid aside for the next use: what it still does to camera and sound ends.</summary>
    internal void Park()
    {
        foreach (EffectSegment segment in _segments) segment.Park();
    }
}
