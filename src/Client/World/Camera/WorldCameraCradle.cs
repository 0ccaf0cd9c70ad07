namespace Kazro.Client.World;

/// <summary>
/// The rig on which a world's cameras hang: it follows the player's character as the active router says, fades what comes
/// between them, and lets the player turn the view.
/// </summary>
// After everything that moves characters in the late step, or the picture would tremble.
[RunOrder(100)]
public sealed partial class WorldCameraCradle : Component
{
    /// <summary>Degrees a second with the stick pushed all the way.</summary>
    const float CAMERAROT_BASE_PITCH = 50, CAMERAROT_BASE_YAW = 300;
    /// <summary>The camera follows hard while it is turned by hand, and for that many seconds more.</summary>
    const float HardAfterManual = 1;

    public WorldCameraRouter? active;
    public Character? target;

    int _minusCullingMask;
    float _posSmooth, _rotSmooth, _smoothChangeTime;
    float _lagChange, _lagChangeSmooth, _lag, _lagVelocity;
    Vector3 _rawPos, _rawDir = Vector3.UnitZ;
    Vector2 _manualRotation;
    Vector3 _lastActivePosition;
    double _lastStillTime;
    bool _outerUpdate;
    readonly List<int> _toggleState = [];
    readonly SignalListener _signals = new();

    /// <summary>Steps the rig by some seconds.</summary>
    public delegate void Updator(float deltaTime);

    public Transform CameraCradle { get; private set; } = null!;
    /// <summary>Where the cradle is on its way to.</summary>
    public Vector3 Position { get; private set; }
    public Quaternion Rotation { get; private set; } = Quaternion.Identity;

    static Camera? MainCamera => SceneSingleton<GameMain>.Get()?.MainCamera.OrNull();

    protected override void OnCreated()
    {
        _signals.Listen<Signal_World__TargetChange>(OnTargetChange);
        _signals.Listen<Signal_World__CameraLagChange>(OnLagChange);
        _signals.Listen<Signal_World__CameraSmoothPause>(OnSmoothPause);
        _signals.Listen<Signal_World__CameraToggle>(OnToggle);
        _minusCullingMask = Layers.Mask("FrontUI", "MiddleUI", "BackUI", "UI", "UICharacter", "UICharacter1", "UIScene");
        SceneObject cradle = new("CameraCradle", Transform) { Layer = Layers.CameraCradle };
        CameraCradle = cradle.Transform;
        CameraCradle.SetParent(null);
        cradle.AddComponent<SmoothTransform>().IsOn = false;  // stepped from here
        (Position, Rotation) = (CameraCradle.Position, CameraCradle.Rotation);
        InitMainCameras();
        FindReplacedShader();
    }

    protected override void OnDestroyed()
    {
        _signals.Dispose();
        RestoreAll();
        MainCamera?.Inserted.Remove((DrawPoint.AfterOpaque, _throughOthers));
        Objects.DestroyNow(_silhouette);
    }

    protected override void LateUpdate()
    {
        if (!_outerUpdate) Tick(Clock.Delta);
    }

    /// <summary>From now on the rig moves only when the given step is called.</summary>
    public Updator EnterOuterUpdate()
    {
        _outerUpdate = true;
        return deltaTime =>
        {
            if (_outerUpdate) Tick(deltaTime);
        };
    }

    public void ExitOuterUpdate() => _outerUpdate = false;

    /// <summary>Takes the world's main cameras that don't hang here yet, and hides the interface from them.</summary>
    public void InitMainCameras()
    {
        foreach (Camera camera in SceneSingleton<GameMain>.Get()?.Cameras ?? [])
        {
            if (camera == null || camera.Transform.Parent == CameraCradle) continue;
            camera.Transform.SetParent(CameraCradle, keepWorld: false);
            camera.Transform.LocalPosition = Vector3.Zero;
            camera.Transform.LocalRotation = Quaternion.Identity;
            camera.Transform.LocalScale = Vector3.One;
            camera.Object.Layer = Layers.CameraCradle;
            camera.LayerMask &= ~_minusCullingMask;
        }
    }

    /// <summary>Follows by another router of the world from now on; the camera is there at once.</summary>
    public void ChangeRouter(int index, float posSmooth, float rotSmooth)
    {
        WorldCameraRouter[] routers = SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldRouters ?? [];
        if (index < 0 || index >= routers.Length || routers[index] == null || routers[index] == active) return;
        bool isFirst = active == null;
        if (!isFirst) active!.SetActive(false);
        active = routers[index];
        active.SetActive(true);
        _posSmooth = posSmooth;
        _rotSmooth = rotSmooth;
        _lag = active.Lag;
        if (target == null) return;
        if (isFirst)
        {
            _rawPos = target!.Position;
            _rawDir = Exact.Rotate(Vector3.UnitZ, target.Rotation) with { Y = 0 };
            Rotation = Exact.Multiply(Rotations.Look(_rawDir), Rotations.FromEuler(active.rotation));
            Position = _rawPos + active.offset - Exact.Rotate(Vector3.UnitZ, Rotation) * active.Lag;
        }
        UpdateCradle(0);
    }

    public void ChangePath(int index)
    {
        if (active != null) active!.SetActivePath(index);
    }

    /// <summary>The player turns the camera: x pitch, y yaw, as parts of the full speed.</summary>
    public void ChangeManualRotation(Vector2 speedScale) =>
        _manualRotation = speedScale * new Vector2(CAMERAROT_BASE_PITCH, CAMERAROT_BASE_YAW);

    /// <summary>Where a stick points in the world: up is away from the camera.</summary>
    public Vector3 AxisToDirInWorld(Vector2 axis) =>
        axis == Vector2.Zero
            ? Vector3.Zero
            : Exact.Normalize(Exact.Rotate(new Vector3(axis.X, 0, axis.Y), CameraCradle.Rotation) with { Y = 0 });

    /// <summary>The followed character has stood still for longer than that.</summary>
    public bool IsCameraStill(float checkTime) =>
        active != null && target != null && target!.ActiveModel is { } model && model.CachedTrans.Position == _lastActivePosition
        && _lastStillTime > 0 && Clock.RealTime - _lastStillTime > checkTime;

    /// <summary>The next step goes on from there.</summary>
    public void ResetCameraTransform(Vector3 pos, Quaternion rot) => (Position, Rotation) = (pos, rot);

    /// <summary>Goes on from behind a character that was set elsewhere, if it is the one that it follows.</summary>
    public void StandBehind(Character character)
    {
        if (character == target)
            ResetCameraTransform(character.Position - Exact.Rotate(Vector3.UnitZ, character.Rotation), character.Rotation);
    }

    void OnTargetChange(Character? character) => target = character;
    void OnSmoothPause(float time) => _smoothChangeTime = time;

    void OnLagChange(float lagChange, float lagChangeSmooth)
    {
        _posSmooth = _rotSmooth = 0;
        _lagChange = lagChange;
        _lagChangeSmooth = lagChangeSmooth;
    }

    /// <summary>Off as long as anybody holds the cameras off; without an instigator all that is forgotten.</summary>
    void OnToggle(bool value, object? instigator)
    {
        if (instigator is null)
        {
            _toggleState.Clear();
            CameraCradle.Object.Active = value;
            return;
        }
        int key = instigator.GetHashCode();
        if (value) _toggleState.Remove(key);
        else _toggleState.Add(key);
        if (value && _toggleState.Count == 0 || !value && _toggleState.Count == 1) CameraCradle.Object.Active = value;
    }

    void Tick(float deltaTime)
    {
        if (active != null && target != null && target!.ActiveModel is { } model)
        {
            UpdateCradle(deltaTime);
            Vector3 position = model.CachedTrans.Position;
            if (position != _lastActivePosition) _lastStillTime = 0;
            else if (_lastStillTime == 0) _lastStillTime = Clock.RealTime;
            _lastActivePosition = position;
        }
        OpenScenery();
        CheckOcclusion();
        ShowThroughOthers();
    }

    void UpdateCradle(float deltaTime)
    {
        if (target!.ActiveModel is not { } model) return;
        WorldCameraRouter router = active!;
        Vector3 dest = Position;
        Quaternion rot = Rotation;
        router.SetDeltaTime(deltaTime);
        router.SetManualRotation(_manualRotation);
        _lag = SmoothDamp.Step(_lag, router.Lag + _lagChange, ref _lagVelocity, _lagChangeSmooth);
        router.CalcCameraCradle(model.CachedTrans, _lag, ref _rawPos, ref _rawDir, ref dest, ref rot);
        (Position, Rotation) = (dest, rot);
        if (router.checkChange && !model.IsStopped()) Signals.Find<Signal_World__CameraTransformChange>()?.Invoke();
        bool isHard = _smoothChangeTime > 0;
        if (router.posSmoothTime != 0) _posSmooth = isHard ? 0 : router.posSmoothTime;
        if (router.rotSmoothTime != 0) _rotSmooth = isHard ? 0 : router.rotSmoothTime;
        if (_manualRotation != Vector2.Zero) _smoothChangeTime = HardAfterManual;
        else _smoothChangeTime -= deltaTime;
        SmoothTransform.Translate(CameraCradle, dest, deltaTime == 0 ? 0 : _posSmooth);
        SmoothTransform.Rotate(CameraCradle, rot, deltaTime == 0 ? 0 : _rotSmooth);
        if (deltaTime == 0) return;
        SmoothTransform.Tick(CameraCradle, deltaTime);
        KeepOutOfWalls(model);
    }
}
