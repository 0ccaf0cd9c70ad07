namespace Kazro.Client.Combat;

/// <summary>
/// Moves and turns one scene object along points, at a speed and with a turn speed, stopped by walls where it has a controller.
/// </summary>
public class MotionBody : Component
{
    /// <summary>What a body does on its way.</summary>
    public enum MoveAction { None, Run, Walk }

    sealed class MoveParam
    {
        public Vector3[] corners = [];
        public float speed;
        public MoveAction moveAction;
        public float rotSpeed;
        /// <summary>Slides without turning.</summary>
        public bool keepRot;
    }

    sealed class SpinParam
    {
        public Quaternion destRot;
        public float rotSpeed;
    }

    /// <summary>Nearer than this a place is reached.</summary>
    const float Here = 0.00001f;

    /// <summary>Names of the clips for moving and stopping.</summary>
    public string run = "", walk = "", stop = "";

    readonly MoveParam _ownMove = new();
    readonly SpinParam _ownSpin = new();
    readonly Vector3[] _single = new Vector3[1];
    MoveParam? _moveParam;
    SpinParam? _spinParam;

    public Transform CachedTrans { get; private set; } = null!;
    public int CurrentCorner { get; set; }
    /// <summary>Of the last step, in metres a second.</summary>
    public Vector3 MoveVelocity { get; set; }
    public CapsuleController? CC { get; set; }
    public bool MoveEnabled { get; set; } = true;
    public bool RotateEnabled { get; set; } = true;

    protected override void OnCreated()
    {
        CachedTrans = Transform;
        CC = GetComponent<CapsuleController>();
    }

    protected override void Update()
    {
        Vector3 pos = CachedTrans.Position;
#pragma warning disable RS0030 // A body that nobody steps; those of fighters are switched off.
        KineticUpdate(Clock.Delta, ref pos);
#pragma warning restore RS0030
        MoveExec(pos);
    }

    protected virtual void PlayRunAction() { }
    protected virtual void PlayWalkAction() { }
    protected virtual void PlayStopAction() { }

    public void Move(Vector3 dest, float speed, MoveAction withMoveAction, int rotSmooth)
    {
        _single[0] = dest;
        Move(_single, speed, withMoveAction, rotSmooth);
    }

    /// <param name="rotSmooth">Degrees a second; 0 slides without turning.</param>
    public void Move(Vector3[] dests, float speed, MoveAction withMoveAction, int rotSmooth)
    {
        if (dests.Length == 0) return;
        if (withMoveAction == MoveAction.Walk) PlayWalkAction();
        else if (withMoveAction == MoveAction.Run) PlayRunAction();
        if (rotSmooth != 0) _spinParam = null;
        _moveParam = _ownMove;
        _moveParam.corners = dests;
        _moveParam.speed = speed;
        _moveParam.moveAction = withMoveAction;
        _moveParam.rotSpeed = rotSmooth;
        _moveParam.keepRot = rotSmooth == 0;
        CurrentCorner = 0;
    }

    public void StopMove(bool withAction)
    {
        CurrentCorner = 0;
        MoveVelocity = Vector3.Zero;
        if (_moveParam is not { } move) return;
        if (withAction && move.moveAction != MoveAction.None) PlayStopAction();
        _moveParam = null;
    }

    /// <summary>Neither goes nor turns any further.</summary>
    public void Rest()
    {
        StopMove(false);
        _spinParam = null;
    }

    /// <summary>Turns on the spot, at that many degrees a second.</summary>
    public void Spin(Quaternion rot, int smooth)
    {
        StopMove(true);
        if (smooth <= 0) return;
        _spinParam = _ownSpin;
        _spinParam.destRot = rot;
        _spinParam.rotSpeed = smooth;
    }

    /// <summary>To a place at once, facing the way that it went unless told to keep its direction.</summary>
    public void Hop(Vector3 dest, bool keepDir)
    {
        Vector3 d = Flat(dest - CachedTrans.Position);
        MoveExec(dest);
        StopMove(false);
        if (!keepDir && d != Vector3.Zero) RotateExec(Rotations.Look(d));
    }

    /// <summary>Goes to a position; walls may hold it back, the height counts as asked for.</summary>
    public void MoveExec(Vector3 pos, bool stopsAtCharacters = false)
    {
        Vector3 from = CachedTrans.Position;
        if (!MoveEnabled || pos == from) return;
        if (CC == null || !CC!.IsOn) { CachedTrans.Position = pos; return; }
        CC.Move(pos - from, stopsAtCharacters);
        Vector3 reached = CachedTrans.Position;
        if (reached.Y != pos.Y) CachedTrans.Position = reached with { Y = pos.Y };
    }

    public void RotateExec(Quaternion rot)
    {
        if (RotateEnabled) CachedTrans.Rotation = rot;
    }

    /// <summary>One step of moving and turning: works the next position out without taking it.</summary>
    public void KineticUpdate(float deltaTime, ref Vector3 pos)
    {
        if (_moveParam is { } move) Step(move, deltaTime, ref pos);
        if (_spinParam is { } spin && UpdateRotation(deltaTime, spin.rotSpeed, Exact.Rotate(Vector3.UnitZ, spin.destRot)))
            _spinParam = null;
    }

    void Step(MoveParam move, float deltaTime, ref Vector3 pos)
    {
        Vector3 corner = move.corners[CurrentCorner];
        if (!move.keepRot) UpdateRotation(deltaTime, move.rotSpeed, Flat(corner - CachedTrans.Position));
        if (Exact.Distance(pos, corner) <= move.speed * deltaTime)
        {
            if (CurrentCorner == move.corners.Length - 1)
            {
                pos = corner;
                StopMove(true);
                return;
            }
            CurrentCorner++;
        }
        MoveVelocity = GetDestDir() * move.speed;
        pos += MoveVelocity * deltaTime;
        if (MoveVelocity == Vector3.Zero) StopMove(true);
    }

    /// <summary>Turns towards a direction by at most one step; true when it is reached.</summary>
    public bool UpdateRotation(float deltaTime, float rotSpeed, Vector3 destDir)
    {
        if (destDir == Vector3.Zero) return true;
        Vector3 ahead = CachedTrans.Forward;
        float angle = Exact.Atan2(ahead.Z * destDir.X - ahead.X * destDir.Z,
            ahead.X * destDir.X + ahead.Z * destDir.Z) * (180 / MathF.PI);
        float step = deltaTime * rotSpeed;
        if (step >= MathF.Abs(angle))
        {
            RotateExec(Rotations.Look(destDir));
            return true;
        }
        RotateExec(Exact.Multiply(Rotations.AngleAxis(angle < 0 ? -step : step, Vector3.UnitY), CachedTrans.Rotation));
        return false;
    }

    /// <summary>Straight to the corner for one that slides, ahead for one that turns.</summary>
    public Vector3 GetDestDir()
    {
        if (_moveParam is { keepRot: true } move) return Flat(move.corners[CurrentCorner] - CachedTrans.Position);
        return CachedTrans.Forward;
    }

    /// <summary>False for the place where it is, and for the one that it is on its way to.</summary>
    public bool CanMove(Vector3 dest) =>
        Exact.Distance(CachedTrans.Position, dest) > Here
        && (_moveParam is not { } move || Exact.Distance(move.corners[^1], dest) > Here);

    public bool IsStopped() => _moveParam is null;

    static Vector3 Flat(Vector3 way) => Exact.Normalize(way with { Y = 0 });
}
