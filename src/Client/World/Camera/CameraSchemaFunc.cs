namespace Kazro.Client.World;

/// <summary>
/// A way to find the camera's place, in three steps: what it looks at and which way, from where, and how near it must come
/// so that no barrier stands between. Subclasses are named after <see cref="RouterSchema"/>.
/// </summary>
public abstract class CameraSchemaFunc : IDisposable
{
    /// <summary>Turns of the view towards a second character, at most, in degrees a tick.</summary>
    const float MostAim = 5;

    /// <summary>One path of the router, and where on it the followed character is.</summary>
    protected sealed class State(CameraPath path)
    {
        public readonly CameraPath Path = path;
        public float NearestPercent;
        public Vector3 NearestPoint, NearestPointDir;
        /// <summary>Squared.</summary>
        public float DistanceToTarget;
        public float ImpactFactor, ImpactRatio;

        public void Find(Vector3 target)
        {
            NearestPercent = Path.NearestFraction(target);
            NearestPoint = Path.PointAt(NearestPercent);
            NearestPointDir = Path.DirectionAt(NearestPercent);
            DistanceToTarget = Exact.LengthSquared(target - NearestPoint);
        }
    }

    static readonly Comparison<State> Nearer = static (a, b) => a.DistanceToTarget.CompareTo(b.DistanceToTarget);

    protected readonly List<State> _states = [];
    readonly List<DCombater> _combaterPool = [];
    protected WorldCameraRouter _router = null!;
    protected int _activePathIndex;
    int _cameraBarrierMask;
    readonly Vector3[] cameraClipPoints = new Vector3[4];

    /// <summary>Seconds of this tick.</summary>
    public float DeltaTime { get; set; }
    /// <summary>The player turns the camera: degrees a second, x pitch, y yaw.</summary>
    public Vector2 ManualRotation { get; set; }

    protected static Camera? MainCamera => SceneSingleton<GameMain>.Get()?.MainCamera.OrNull();
    protected static WorldCameraCradle? Rig => SceneSingleton<WorldCameraCradle>.Get();

    // Made by the object cache: it comes back as it was left.
    public virtual void Init(WorldCameraRouter router, List<CameraPath> paths)
    {
        _router = router;
        _states.Clear();
        foreach (CameraPath path in paths) _states.Add(new State(path));
        _activePathIndex = 0;
        _cameraBarrierMask = Layers.Mask("Scene1", "BarrierScene1");
    }

    public virtual void Dispose() { }
    public virtual void SetActive(bool active) { }
    public virtual void ParseParam(string extraParam) { }

    public void SetActivePath(int index)
    {
        if (index >= 0 && index < _states.Count) _activePathIndex = index;
    }

    public virtual void CalcPhase1(Transform target, ref Vector3 pos, ref Vector3 dir)
    {
        if (_states.Count == 0) return;
        State state = _states[_activePathIndex];
        state.Find(target.Position);
        pos = state.NearestPoint;
        dir = state.NearestPointDir;
    }

    public virtual void CalcPhase2(Transform target, float lag, Vector3 rotation, Vector3 offset,
        ref Vector3 pos, ref Vector3 dir,
        ref Vector3 dest, ref Quaternion rot)
    {
        rot = Exact.Multiply(Rotations.Look(dir), Rotations.FromEuler(rotation));
        dest = pos + offset - Exact.Rotate(Vector3.UnitZ, rot) * lag;
    }

    /// <summary>Pulls the camera in front of what stands between it and the character.</summary>
    public void CalcPhase3(Transform target, ref Vector3 dest, ref Quaternion rot)
    {
        if (MainCamera is not { } camera) return;
        float near = camera.Near, x = near * MathF.Tan(camera.FieldOfView / MathF.PI), y = x / camera.CurrentAspect;
        Vector3 ahead = Exact.Rotate(Vector3.UnitZ, rot);
        Vector3 origin = dest + ahead * Exact.Dot(target.Position - dest, ahead);
        cameraClipPoints[0] = dest + Exact.Rotate(new Vector3(-x, y, near), rot);
        cameraClipPoints[1] = dest + Exact.Rotate(new Vector3(x, y, near), rot);
        cameraClipPoints[2] = dest + Exact.Rotate(new Vector3(-x, -y, near), rot);
        cameraClipPoints[3] = dest + Exact.Rotate(new Vector3(x, -y, near), rot);
        float nearest = float.MaxValue;
        foreach (Vector3 corner in cameraClipPoints)
            if (Physics.Ray(origin, corner - origin, Exact.Distance(corner, origin), _cameraBarrierMask, out RayHit hit))
                nearest = MathF.Min(nearest, hit.Distance);
        if (nearest == float.MaxValue) return;
        dest = (origin - ahead * nearest) with { Y = dest.Y };
        if (origin != dest) rot = Rotations.Look(origin - dest);
    }

    /// <summary>All paths, the nearest one first.</summary>
    protected void SortStates(Vector3 target)
    {
        foreach (State state in _states) state.Find(target);
        _states.Sort(Nearer);
    }

    /// <summary>Turns the view until the second target is within an angle of it.</summary>
    protected static void CheckAndAimTargets(Character?[] targets, float fov, ref Vector3 pos, ref Vector3 dir)
    {
        dir.Y = 0;
        float angle = SignedAngle(dir, Flat(targets[1]!.Position - targets[0]!.Position));
        if (MathF.Abs(angle) > fov) dir = Turned(dir, Math.Clamp(angle > 0 ? angle - fov : angle + fov, -MostAim, MostAim));
        pos = targets[0]!.Position;
    }

    /// <summary>The fighter's nearest enemy with that alias, "*" for any.</summary>
    protected Character? FindTarget(DCombater self, string targetAlias)
    {
        if (targetAlias.Length == 0 || self.BindChar.OrNull() is not { } own) return null;
        _combaterPool.Clear();
        Singleton<DCombatManager>.Get().GetValidCombatersByCharacterAlias(targetAlias, _combaterPool);
        Character? nearest = null;
        float least = float.PositiveInfinity;
        foreach (DCombater combater in _combaterPool)
        {
            if (!combater.Alive || combater.Cloaking || combater.Camp == self.Camp
                || combater.BindChar.OrNull() is not { } character || character.Trait.Check(TagEnum.Object))
            {
                continue;
            }
            float distance = own.Distance(character);
            if (distance >= least) continue;
            nearest = character;
            least = distance;
        }
        return nearest;
    }

    /// <summary>None outside battles.</summary>
    protected static DCombater? CombaterOf(Character? character) =>
        character != null && Singleton<DCombatManager>.Valid()
            ? Singleton<DCombatManager>.Get().GetValidCombater(character)
            : null;

    protected static Vector3 Flat(Vector3 v) => v with { Y = 0 };

    /// <summary>In degrees, positive to the right.</summary>
    protected static float SignedAngle(Vector3 from, Vector3 to) =>
        Exact.Atan2(from.Z * to.X - from.X * to.Z, from.X * to.X + from.Z * to.Z) * (180 / MathF.PI);

    protected static Vector3 Turned(Vector3 v, float degrees) => Exact.Rotate(v, Rotations.AngleAxis(degrees, Vector3.UnitY));
}
