namespace Kazro.Client.World;

/// <summary>
/// Follows the character from behind. The player turns the view; in battle it is locked on an enemy, marks it and may swing
/// towards it. Its setting is the alias of the enemies that it locks on by itself.
/// </summary>
public sealed class CameraSchemaFunc_002 : CameraSchemaFunc
{
    /// <summary>How far the player can pitch the camera.</summary>
    const float LowestPitch = -10, HighestPitch = 40;
    const float PitchSmoothTime = 1;
    /// <summary>In view is what lies within this part of the half view angle.</summary>
    const float SeenPart = 0.6f;
    const float FarToTheSide = 76, LongestSwing = 60;
    const float NewTargetFactor = 3, SmoothPause = 0.2f, InputTime = 0.5f;
    const float LeastTrail = 0.01f;
    const string LockEffect = "Prefab/Effect/monster_locking";

    readonly Character?[] _targets = new Character?[2];
    readonly float[] _rotSpeedFactor = new float[2];
    readonly float _maxRotSpeed = 180;
    string _targetAlias = "";
    float _horizontalFov;
    bool _horizontalFovExist;
    bool _checkTargetByNew, _checkTargetByInput;
    float _inputTimeDelay;
    bool _showTarget;
    CommonEffect? _targetEffect;
    float _rotX, _rotXChange, _rotXSmoothSpeed;
    float _posYChange;
    readonly SignalListener _signals = new();

    /// <summary>Aided battle takes the player on to the next fight: he wants to see where.</summary>
    bool IsLed => _targets[1] == null && Singleton<DCombatSetting>.Get().InAidedBattle;

    public override void Init(WorldCameraRouter router, List<CameraPath> paths)
    {
        base.Init(router, paths);
        Array.Clear(_targets);
        _targetAlias = "";
        _checkTargetByNew = _checkTargetByInput = _showTarget = _horizontalFovExist = false;
        _rotX = _rotXChange = _rotXSmoothSpeed = _posYChange = 0;
        _signals.Listen<Signal_World__CameraRotFactorChange>(OnRotFactorChange);
        _signals.Listen<Signal_World__CameraRotXChange>(OnRotXChange);
        _signals.Listen<Signal_World__CameraPosYChange>(OnPosYChange);
        _signals.Listen<Signal_World__TargetChange>(OnTargetChange);
    }

    public override void Dispose() => _signals.Dispose();

    public override void ParseParam(string extraParam)
    {
        if (extraParam.Length > 0) _targetAlias = extraParam.Split(';')[0];
    }

    public override void SetActive(bool active)
    {
        if (active) return;
        EndTargetEffect();
        _checkTargetByInput = _checkTargetByNew = false;
        _targets[1] = null;
    }

    void OnRotFactorChange(float factor0, float factor1)
    {
        _checkTargetByInput = true;
        _inputTimeDelay = 0;
        _rotSpeedFactor[0] = factor0;
        _rotSpeedFactor[1] = factor1;
    }

    void OnRotXChange(float x) => _rotXChange = x;
    void OnPosYChange(float z) => _posYChange = z;
    void OnTargetChange(Character? target) => _targets[0] = target;

    public override void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        if (Rig is not { } rig) return;
        bool inCity = GLMisc.InCity();
        if (!inCity) IdentifyEnemy();
        if (_targets[0].OrNull() is { } own)
        {
            pos = own.Position;
            if (ManualRotation.Y != 0) dir = Turned(Flat(dir), ManualRotation.Y * DeltaTime);
            // A camera that a wall has pushed right over the character keeps looking the way it did.
            else if ((inCity || IsLed) && Exact.LengthSquared(Flat(pos - rig.Position)) > LeastTrail) dir = pos - rig.Position;
            dir.Y = 0;
            if (_targets[1].OrNull() is { } enemy)
            {
                if (ManualRotation != Vector2.Zero) _checkTargetByNew = false;
                else if (Singleton<GameSettingManager>.Get().CameraAutoAssist) Assist(rig, own, enemy, ref dir);
            }
        }
        if (_showTarget && _targets[1] != null) ShowTarget();
    }

    /// <summary>Swings the view towards an enemy that is new, or that an attack asks to see.</summary>
    void Assist(WorldCameraCradle rig, Character own, Character enemy, ref Vector3 dir)
    {
        if (!_horizontalFovExist && MainCamera is { } camera)
        {
            _horizontalFov = MathF.Atan(MathF.Tan(camera.FieldOfView * MathF.PI / 180 * 0.5f) * camera.CurrentAspect) * 57.29578f;
            _horizontalFovExist = true;
        }
        Vector3 from = Flat(rig.Position);
        Vector3 toOwn = Flat(own.Position) - from, toEnemy = Flat(enemy.Position) - from;
        bool isSeen = MathF.Abs(SignedAngle(Flat(Exact.Rotate(Vector3.UnitZ, rig.Rotation)), toEnemy))
            <= SeenPart * _horizontalFov;
        if (_checkTargetByNew)
        {
            if (isSeen) _checkTargetByNew = false;
            else
            {
                dir = Aim(toOwn, toEnemy - toOwn, NewTargetFactor);
                _showTarget = true;
            }
            return;
        }
        if (!_checkTargetByInput) return;
        _inputTimeDelay += DeltaTime;
        bool isAside = MathF.Abs(SignedAngle(toOwn, toEnemy - toOwn)) >= FarToTheSide;
        if (isSeen && !isAside)
        {
            if (_inputTimeDelay > InputTime) _checkTargetByInput = false;
            return;
        }
        dir = Aim(toOwn, toEnemy - toOwn, _rotSpeedFactor[isSeen ? 1 : 0]);
        Signals.Find<Signal_World__CameraSmoothPause>()?.Invoke(SmoothPause);
        _showTarget = true;
    }

    Vector3 Aim(Vector3 toOwn, Vector3 ownToEnemy, float factor)
    {
        float step = MathF.Min(_maxRotSpeed * factor * DeltaTime, LongestSwing);
        return step == 0 ? toOwn : Turned(toOwn, SignedAngle(toOwn, ownToEnemy) < 0 ? -step : step);
    }

    void ShowTarget()
    {
        EndTargetEffect();
        _targetEffect = _targets[1]!.ActiveModel?.PlayEffect(LockEffect, "v_body", false, -1);
        _showTarget = false;
    }

    void EndTargetEffect()
    {
        if (_targetEffect != null) _targetEffect!.Term();
        _targetEffect = null;
    }

    void IdentifyEnemy()
    {
        if (CombaterOf(_targets[0]) is not { } own) return;
        DCombater? old = CombaterOf(_targets[1]);
        if (old is not { Valid: true, Cloaking: false }) _targets[1] = null;
        // The mark would give away one who hides.
        if (old is { Cloaking: true }) EndTargetEffect();
        if (own.SkillTarget is { InvalidOrFail: false, Cloaking: false } attacked)
        {
            if (attacked != old) LockOn(attacked.BindChar);
        }
        else if (_targets[1] == null && FindTarget(own, _targetAlias) is { } found) LockOn(found);
    }

    void LockOn(Character? character)
    {
        if (character == _targets[1]) return;
        if (_targets[1] == null) _checkTargetByNew = true;
        _targets[1] = character;
        if (character != null) _showTarget = true;
    }

    public override void CalcPhase2(Transform target, float lag, Vector3 rotation, Vector3 offset,
        ref Vector3 pos, ref Vector3 dir,
        ref Vector3 dest, ref Quaternion rot)
    {
        float pitch;
        if (ManualRotation.X != 0)
        {
            pitch = Math.Clamp(rotation.X - (_rotX + ManualRotation.X * DeltaTime), LowestPitch, HighestPitch);
            _rotX = _rotXChange = rotation.X - pitch;
        }
        else
        {
            _rotX = SmoothDamp.Step(_rotX, _rotXChange, ref _rotXSmoothSpeed, PitchSmoothTime);
            pitch = rotation.X - _rotX;
        }
        rot = Exact.Multiply(Rotations.Look(dir), Rotations.FromEuler(pitch, rotation.Y, rotation.Z));
        dest = pos + offset + new Vector3(0, _posYChange, 0) - Exact.Rotate(Vector3.UnitZ, rot) * lag;
    }
}
