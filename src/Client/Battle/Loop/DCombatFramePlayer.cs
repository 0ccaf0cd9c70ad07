namespace Kazro.Client.Battle;

/// <summary>
/// The one clock of a battle: it runs commands and steps all parts of the fight, in a fixed order. Alone, it makes one step a
/// frame; in lockstep, as many as the server's frames allow.
/// </summary>
public sealed partial class DCombatFramePlayer : Component
{
    /// <summary>Seconds of a step in lockstep.</summary>
    public const float StepSeconds = 0.033333f;

    readonly FrameWatch _watch = new();
    readonly List<IFrameUpdator> _updators = [];
    /// <summary>Made since the last step ended, and to run when the next begins.</summary>
    readonly List<DCombatCmd> _submitCmds = new(50), _localExecCmds = new(50);
    float _timeScale = 1, _timeScaleTimeLeft;
    /// <summary>Screens that lie over the battle: it goes on when the last of them has closed.</summary>
    readonly List<object> _pauseHolders = [];
    bool _behaviourControl;

    /// <summary>That of the battle under way, or none.</summary>
    public static DCombatFramePlayer? Current { get => field.OrNull(); private set; }
    public static CombateLogger Logger { get; } = new();

    /// <summary>A step is over.</summary>
    public event Action? Stepped;

    public bool Paused { get => field || _pauseHolders.Count > 0; private set; }
    public bool Played => _watch.played;
    /// <summary>Steps since the battle began.</summary>
    public uint ClientFrame { get; private set; }
    /// <summary>Seconds of battle when this step began.</summary>
    public float FrameTime => _watch.time;

    public static DCombatFramePlayer Init()
    {
        DCombatCalculator.Init();
        DCombatCore.ResetShared();
        Singleton<DCombatSetting>.Get().Init();
        Singleton<GveReLinkManager>.Create();

        SceneObject own = new("CombatPlayer");
        Scenes.KeepThroughLoads(own);
        DCombatFramePlayer loop = Current = own.AddComponent<DCombatFramePlayer>();
        SceneSingleton<DCombatFramePlayer>.Set(loop);
        loop.ListenToInput();
        loop._updators.AddRange(Singleton<DCombatActionManager>.Get(), Singleton<DCombatManager>.Get(),
            Singleton<DCombatGroupManager>.Get(), Singleton<DCombatEffectManager>.Get(), Singleton<DCombatPhysicsManager>.Get(),
            Singleton<DCombatCameraManager>.Get(), Singleton<DCombatMiscManager>.Get());
#pragma warning disable RS0030 // Nothing that a step computes depends on it.
        loop._watch.startTime = (long)(Clock.RealTime * 1e6);
#pragma warning restore RS0030
        Clock.FixedStep = StepSeconds;
        Singleton<DCombatManager>.Get().LevelID = LevelSwitchMgr.GetLevelContext()?.LevelGameData?.ID ?? 0;
        return loop;
    }

    /// <summary>Ends the battle; commands that wait are dropped.</summary>
    public static void Term()
    {
        if (Current is not { } loop) return;
        loop.Paused = true;
        loop._updators.Clear();
        loop._submitCmds.Clear();
        loop._localExecCmds.Clear();
        loop._signals.Dispose();
        DCombatBulletSkill.Enabled = false;  // or those that end now would leave others behind

        Singleton<DCombatActionManager>.Destroy();
        Singleton<DCombatManager>.Destroy();
        Singleton<DCombatGroupManager>.Destroy();
        Singleton<DCombatEffectManager>.Destroy();
        Singleton<DCombatPhysicsManager>.Destroy();
        Singleton<DCombatCameraManager>.Destroy();
        Singleton<DCombatMiscManager>.Destroy();
        ObjectCache<DCombatBuff>.Clear();
        ObjectCache<DCombatCmd>.Clear();
        ObjectCache<DCombaterState>.Clear();
        Objects.DestroyNow(loop.Object);

        Singleton<DCombatSetting>.Get().Term();
        Singleton<GveReLinkManager>.Destroy();
        GveRePlayManager.Term();
        BehaviourTree.Time = -1;
        Clock.FixedStep = Clock.DefaultFixedStep;
    }

    public void Play()
    {
        // In lockstep the steps and the slow motion belong to all: one who is revived must not begin them anew.
        if (!_serverFrameControl)
        {
            ClientFrame = 0;
            _timeScaleTimeLeft = 0;
        }
        _watch.played = _enableInput = DCombatBulletSkill.Enabled = true;
        foreach (IFrameUpdator updator in _updators) updator.Play();
    }

    /// <summary>Steps go on, but nobody thinks, hits or is steered.</summary>
    public void Stop()
    {
        _watch.played = _enableInput = DCombatBulletSkill.Enabled = false;
        foreach (IFrameUpdator updator in _updators) updator.Stop();
    }

    public void Pause(bool enable) => Paused = enable;

    /// <summary>
    /// Not a battle that is shared: the others fight on, and the player would come back to what has long happened.
    /// </summary>
    public void HoldPause(object holder)
    {
        if (!_lockstep) _pauseHolders.Add(holder);
    }

    public void ReleasePause(object holder) => _pauseHolders.RemoveAll(held => ReferenceEquals(held, holder));

    /// <summary>Until it is set to 1.</summary>
    public void ScaleTime(float scale)
    {
        if (scale == 1) _timeScaleTimeLeft = 0;
        else ScaleTime(scale, float.MaxValue);
    }

    /// <param name="time">Unscaled seconds.</param>
    public void ScaleTime(float scale, float time)
    {
        _timeScale = scale;
        _timeScaleTimeLeft = time;
    }

    /// <param name="time">Microseconds.</param>
    public void SetStartTime(long time)
    {
        _watch.startTime = time;
        if (!_behaviourControl) return;
        _watch.phase = 0;
        BehaviourTree.Time = time;
    }

    /// <summary>Trees see the battle's time in place of the real one.</summary>
    public void SetBehaviourControl(bool control) => _behaviourControl = control;

    /// <summary>Takes a command for the next step. Of two for one fighter, or of two for teams, only one stays.</summary>
    public void SubmitCmd(DCombatCmd cmd)
    {
        for (int i = _submitCmds.Count - 1; i >= 0; i--)
        {
            DCombatCmd queued = _submitCmds[i];
            // Other clients don't see what is sent from here: it must not decide about what they all make themselves.
            if (!ReferenceEquals(queued.Core, cmd.Core) || IsSent(queued) != IsSent(cmd)) continue;
            if (queued.ComparePriority(cmd))
            {
                cmd.Dispose();
                return;
            }
            _submitCmds.RemoveAt(i);
            queued.Dispose();
        }
        _submitCmds.Add(cmd);
        Logger.SubmitCmd(cmd);
    }

    protected override void Update()
    {
#pragma warning disable RS0030 // Alone, a battle goes by the frame.
        if (!_lockstep && !Paused) UpdateFrame(Clock.Delta);
#pragma warning restore RS0030
    }

    /// <summary>One step.</summary>
    public void UpdateFrame(float dt)
    {
        ClientFrame++;
        if (Logger.played)
        {
            Logger.FrameStart(ClientFrame, ServerFrame, BehaviourTree.Time);
            Logger.RecordTimeScale(_timeScale, _timeScaleTimeLeft, dt);
        }
        if (_timeScaleTimeLeft > 0)
        {
            _timeScaleTimeLeft -= dt;
            dt *= _timeScale;
        }
        if (_serverFrameControl) DispatchServerFrame();
        for (int i = 0; i < _localExecCmds.Count; i++)
        {
            Logger.ExecCmd(_localExecCmds[i]);
            Run(_localExecCmds[i], null);
        }
        _localExecCmds.Clear();
        if (_behaviourControl && _serverFrameControl) BehaviourTree.Time += dt * 1000.0;
        if (dt > 0) StepUpdators(dt);
        TellEarlyRelease();
        SortSubmitted();
        Logger.FrameEnd();
        Stepped?.Invoke();
    }

    void StepUpdators(float dt)
    {
        _watch.phase = (_watch.phase + 1) % 4;
        _watch.time += _watch.deltaTime;
        _watch.inputTargeting = TargetOf(0) is not null;
        for (int i = 0; i < _updators.Count; i++)
        {
            if (_updators[i].GetTimeScale() is not (> 0 and int scale)) continue;
            _watch.deltaTime = dt * scale;
            Logger.RecordUpdatorID((uint)i);
            try { _updators[i].Update(_watch); }
            catch (Exception e) { Debug.LogException(e); }  // the fight goes on
        }
    }

    static void Run(DCombatCmd cmd, Protocol.CombatAction? relayed)
    {
        try
        {
            if (relayed is not null) cmd.Parse(relayed);
            cmd.Exec();
        }
        catch (Exception e)
        {
            Debug.LogException(e);
        }
        cmd.Dispose();
    }
}
