using System.Globalization;

namespace Kazro.Client.World;

/// <summary>A person of the city: stands at a marker or walks a way. Its model comes when its condition holds.</summary>
public sealed class CityNPC : Component
{
    /// <summary>So many of its own radii from a place of its way, it turns fast, and then is there.</summary>
    const float Near = 3, Reached = 2;
    const float MostSpeed = 1.2f;
    const float StandardFade = 0.3f;
    static readonly Vector3 Nowhere = new(float.PositiveInfinity);
    static readonly Dictionary<string, string[]> _btParamCache = [];

    [Names("marker")] public string MarkerName = "";
    /// <summary>Its row among the models.</summary>
    public int RoldID;
    public List<Vector3> PatrolPoints = [];
    public NpcPatrolType LoopType;
    public bool Run;
    public SmoothType Smooth = SmoothType.Slower;
    /// <summary>It is there only when a task parameter has a value: "name=value".</summary>
    public string BtControlCreate = "";
    public bool useCC = true;
    /// <summary>Gives way to others on its way.</summary>
    public bool useRVO = true;

    int _patrolPhase;
    bool _revertLoop;
    Vector3 _target = Nowhere;
    CrowdAgent? _agent;

    /// <summary>Its number among all people of the city, from 1.</summary>
    public int Serial { get; set; }
    public CommonModel? ActiveModel { get; private set; }
    public GameData_Model? ActiveModelData { get; private set; }
    public Vector3 Position => ActiveModel == null ? Vector3.Zero : ActiveModel!.CachedTrans.Position;

    MotionBody.MoveAction Action => Run ? MotionBody.MoveAction.Run : MotionBody.MoveAction.Walk;

    protected override void OnCreated()
    {
        CheckPatrolPoints();
        Signals.Find<Signal_CityNPC__Create>()?.Invoke(this);
    }

    protected override void OnDestroyed()
    {
        Signals.Find<Signal_CityNPC__Destroy>()?.Invoke(this);
        if (_agent is not null) Crowd.Active?.RemoveAgent(_agent);
    }

    protected override void OnEnabled()
    {
        if (ActiveModel != null) ActiveModel!.PlayDefault(false, StandardFade);
    }

    protected override void OnDisabled()
    {
        if (ActiveModel != null) ActiveModel!.StopMove(false);
    }

    protected override void Update() => Tick(Clock.Delta);

    public void Tick(float deltaTime)
    {
        if (ActiveModel == null) CreateModel();
        if (ActiveModel is not { } model || _agent is not { } agent) return;
        UpdateModel(model, agent, deltaTime);
        if (PatrolPoints.Count > 0) UpdateWayPoint(model, agent);
    }

    /// <summary>
    /// Sends it on another way, from its beginning. The points come down to the ground, also in the caller's list.
    /// </summary>
    public void SetPatrolPoints(List<Vector3>? patrolPoints)
    {
        if (patrolPoints is not { Count: > 0 }) Debug.LogError("Invalid patrol points: Empty");
        for (int i = 0; i < patrolPoints?.Count; i++)
            if (GLMisc.GetTerrainHeight(patrolPoints[i], out float height)) patrolPoints[i] = patrolPoints[i] with { Y = height };
        PatrolPoints = [.. patrolPoints ?? []];
        _target = Nowhere;
        _patrolPhase = 0;
        _revertLoop = false;
        CheckPatrolPoints();
    }

    /// <summary>An empty condition always holds.</summary>
    public static bool IsBtParamSuccess(string in_paramStr)
    {
        if (in_paramStr.Length == 0) return true;
        if (!_btParamCache.TryGetValue(in_paramStr, out string[]? parts))
            _btParamCache[in_paramStr] = parts = in_paramStr.Split('=');
        return parts.Length == 2
            && int.TryParse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value)
            && Singleton<TaskManager>.Valid() && Singleton<TaskManager>.Get().Param_get(parts[0]) == value;
    }

    void CheckPatrolPoints()
    {
        if (LoopType is NpcPatrolType.FadeNotLoop or NpcPatrolType.FadeLoop123123 && PatrolPoints.Count <= 1)
            PatrolPoints.Clear();
    }

    void CreateModel()
    {
        if (!IsBtParamSuccess(BtControlCreate) || Crowd.Active is null) return;
        if (Singleton<DataHub>.Get().GetData<GameData_Model>(RoldID) is not { resPath.Length: > 0 } row) return;
        if (SceneSingleton<ModelMgr>.Get()?.GetModel(row.resPath, ModelType.Default, true, null) is not { } model)
            return;
        Misc.SetParent(model.Transform, Transform, true);
        model.IsOn = false;  // stepped from here
        if (model.CC is { } body) body.IsOn = useCC;
        Misc.SetLayer(model.Object, Layers.Character1);
        ActiveModel = model;
        ActiveModelData = row;
        SceneSingleton<WorldSceneMgr>.Get()?.CurrentWorldMarkerArray?[MarkerName]?.Locate(model.CachedTrans);
        GLMisc.RectifyHeight(model);
        _agent = GLMisc.GetRVOAgent(model);
    }

    void UpdateModel(CommonModel model, CrowdAgent agent, float deltaTime)
    {
        if (PatrolPoints.Count > 0 && useRVO) FollowCrowd(model, agent);
        model.ModelUpdate(deltaTime);
        if (PatrolPoints.Count == 0) return;
        Vector3 place = model.CachedTrans.Position;
        agent.Position = new Vector2(place.X, place.Z);
        agent.Elevation = place.Y;
    }

    /// <summary>Goes where the crowd lets it.</summary>
    void FollowCrowd(CommonModel model, CrowdAgent agent)
    {
        float speed = agent.CalculatedSpeed;
        if (speed == 0) return;
        Vector3 place = model.CachedTrans.Position;
        Vector2 from = new(place.X, place.Z), way = agent.CalculatedTarget - from;
        if (way.Length() > speed) way *= speed / way.Length();
        Vector2 next = from + way;
        Vector3 goal = PatrolPoints[Math.Clamp(_patrolPhase, 0, PatrolPoints.Count - 1)];
        bool isNear = Vector2.Distance(next, new Vector2(goal.X, goal.Z)) < Near * agent.Radius;
        model.Move(new Vector3(next.X, place.Y, next.Y), speed, Action, (int)(isNear ? SmoothType.Faster : Smooth));
    }

    void UpdateWayPoint(CommonModel model, CrowdAgent agent)
    {
        int last = PatrolPoints.Count - 1;
        _patrolPhase = Math.Clamp(_patrolPhase, 0, last);
        Vector3 place = model.CachedTrans.Position, goal = PatrolPoints[_patrolPhase];
        if (Exact.Length((goal - place) with { Y = 0 }) < Reached * agent.Radius) ChooseNext(model, last);
        // A way of one point leads nowhere else.
        _patrolPhase = Math.Clamp(_patrolPhase, 0, last);
        goal = PatrolPoints[_patrolPhase];
        if (goal == _target) return;
        _target = goal;
        float speed = Run ? model.runSpeed : model.walkSpeed;
        if (useRVO) agent.SetTarget(new Vector2(goal.X, goal.Z), speed, speed * MostSpeed);
        else model.Move(goal, speed, Action, (int)Smooth);
    }

    void ChooseNext(CommonModel model, int last)
    {
        if (_patrolPhase == last && !_revertLoop)
        {
            if (LoopType is NpcPatrolType.Loop123123 or NpcPatrolType.FadeLoop123123)
            {
                model.Hop(PatrolPoints[0], true);
                _patrolPhase = 1;
            }
            else if (LoopType == NpcPatrolType.Loop12321)
            {
                _patrolPhase = last - 1;
                _revertLoop = true;
            }
        }
        else if (_revertLoop && _patrolPhase == 0)
        {
            _patrolPhase = 1;
            _revertLoop = false;
        }
        else _patrolPhase += _revertLoop ? -1 : 1;
    }
}
