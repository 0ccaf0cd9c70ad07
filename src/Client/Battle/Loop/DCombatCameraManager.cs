namespace Kazro.Client.Battle;

/// <summary>Steps the camera rig with the battle, and lets it answer to what the player's fighter does.</summary>
public sealed class DCombatCameraManager : IFrameUpdator
{
    const float HeightSmoothTime = 1;

    readonly WorldCameraCradle? _rig = SceneSingleton<WorldCameraCradle>.Get();
    readonly WorldCameraCradle.Updator? _updator;
    readonly SignalListener _signals = new();
    float _attackLagChange, _attackLagChangeSmooth, _attackLagChangeTime;
    float _stateLagChangeTime;
    float _posYChangeTarget, _posYChange, _posYChangeSmoothSpeed;

    public DCombatCameraManager()
    {
        _signals.Listen<Signal_Combat__MoveBegin>(_ => StateBegin(false));
        _signals.Listen<Signal_Combat__StatusBegin>(_ => StateBegin(false));
        _signals.Listen<Signal_Combat__HitBegin>((_, _) => StateBegin(true));
        _signals.Listen<Signal_Combat__AttackBegin>(AttackBegin);
        _updator = _rig?.EnterOuterUpdate();
    }

    public void Dispose()
    {
        _rig.OrNull()?.ExitOuterUpdate();
        _signals.Dispose();
    }

    public int GetTimeScale() => 1;

    public void Update(FrameWatch time)
    {
        if (_rig == null) return;
        _updator!(time.deltaTime);
        float lag = CombatStateLagChange;
        float smooth = CombatStateLagChangeSmooth;
        if (_attackLagChangeTime > 0)
        {
            _attackLagChangeTime -= time.deltaTime;
            lag = _attackLagChange;
            smooth = _attackLagChangeSmooth;
        }
        else if (_stateLagChangeTime > 0)
        {
            _stateLagChangeTime -= time.deltaTime;
            _posYChangeTarget = 0;
        }
        Signals.Find<Signal_World__CameraLagChange>()?.Invoke(lag, smooth);
        _posYChange = SmoothDamp.Step(_posYChange, _posYChangeTarget, ref _posYChangeSmoothSpeed, HeightSmoothTime);
        Signals.Find<Signal_World__CameraPosYChange>()?.Invoke(_posYChange);
    }

    public void Play() { }
    public void Stop() { }

    void StateBegin(bool checkTarget)
    {
        _stateLagChangeTime = CombatStateLagChangeTime;
        _posYChangeTarget = 0;
        Signals.Find<Signal_World__CameraRotXChange>()?.Invoke(0);
        Signals.Find<Signal_World__CameraPosYChange>()?.Invoke(0);
        Signals.Find<Signal_World__CameraCheckTarget>()?.Invoke(checkTarget);
    }

    void AttackBegin(DCombater combater, GameData_SkillAction action, bool withTarget)
    {
        _stateLagChangeTime = CombatStateLagChangeTime;
        if (withTarget)
        {
            _attackLagChange = action.camLagChange;
            _attackLagChangeSmooth = action.camLagChangeSmooth;
            _attackLagChangeTime = action.camLagChangeTime;
            _posYChangeTarget = action.camPositionYChange;
            Signals.Find<Signal_World__CameraRotXChange>()?.Invoke(action.camRotateXChange);
            Signals.Find<Signal_World__CameraCheckTarget>()?.Invoke(true);
        }
        Signals.Find<Signal_World__CameraRotFactorChange>()?.Invoke(action.camRotFactor[0], action.camRotFactor[1]);
    }
}
