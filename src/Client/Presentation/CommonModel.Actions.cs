namespace Kazro.Client.Presentation;

// The model's clips: which run, how they fade into each other, what they tell, and how far they carry the model.
public partial class CommonModel
{
    const float StandardFade = 0.3f;

    /// <summary>An action whose way over the ground the model follows.</summary>
    [Authored]
    public sealed class CharacterActionAux
    {
        public string actionName = "";
        public bool rootMotion;
        /// <summary>The way along the model's own axes, in metres over the action's time.</summary>
        public Curve? rootCurveX, rootCurveZ;
    }

    /// <summary>One of the model's actions.</summary>
    public sealed class ActionContext
    {
        public string actionName = "";
        public bool rootMotion;
        public Curve? rootCurveX, rootCurveZ;
        public AnimationState state = null!;
        public float speed = 1;
        /// <summary>How far it carried the model in the last step.</summary>
        public Vector3 rootPosMotion;
        public Vector3 rootMotionRatio = Vector3.One;
        internal Vector3 _rootPos;
        internal float _fadeStep;

        internal void SetTime(float t)
        {
            state.Time = t;
            _rootPos = RootAt(t);
        }

        internal Vector3 RootAt(float t) => new(rootCurveX?.Evaluate(t) ?? 0, 0, rootCurveZ?.Evaluate(t) ?? 0);

        internal void Fade(float weight, float time)
        {
            if (time <= 0) state.Weight = weight;
            _fadeStep = time <= 0 ? 0 : (weight - state.Weight) / time;
        }
    }

    readonly record struct ActionParam(ActionContext context, bool loop, bool crossFade, float fadeLength, float startTime);

    public CharacterActionAux[] actionAuxData = [];

    readonly Dictionary<string, ActionContext> _actionContexts = [];
    readonly List<ActionParam> _actionQueue = [];
    List<ActionContext> _currentActions = [], _backedActions = [];
    ActionParam? _nextAction;
    AnimationPlayer? _actions;
    string _defaultActionName = "";
    bool _enableRootMotion = true;

    public string DefaultAction => _defaultActionName;
    /// <summary>It can play actions.</summary>
    public bool Valid => _actions != null;
    public bool EnableRootMotion { get => _enableRootMotion && rootBones.Length > 0; set => _enableRootMotion = value; }
    /// <summary>What follows a run or a walk, as the running clip says.</summary>
    public string RunStopAction { get; set; } = "";
    public string WalkStopAction { get; set; } = "";

    void ResetActions()
    {
        ResetDefaultActionName();
        _actionContexts.Clear();
        _currentActions.Clear();
        if (_actions is null) return;
        foreach (AnimationState state in _actions.States)
        {
            state.Speed = 0;
            _actionContexts[state.Name] = new ActionContext { actionName = state.Name, state = state };
        }
        foreach (CharacterActionAux aux in actionAuxData)
            if (_actionContexts.TryGetValue(aux.actionName, out ActionContext? context))
            {
                context.rootMotion = aux.rootMotion;
                context.rootCurveX = aux.rootCurveX;
                context.rootCurveZ = aux.rootCurveZ;
            }
    }

    ActionContext? Find(string? actionName) =>
        Valid && !string.IsNullOrEmpty(actionName) && _actionContexts.TryGetValue(actionName, out ActionContext? context)
            ? context
            : null;

    /// <summary>Replaces what waits; begins with the next step.</summary>
    public bool PlayActionNow(string actionName, bool loop, float fadeLength, float startTime)
    {
        _actionQueue.Clear();
        if (Find(actionName) is not { } context) return false;
        _nextAction = new ActionParam(context, loop, fadeLength != 0, fadeLength, startTime);
        return true;
    }

    /// <summary>Begins when what runs has played out.</summary>
    public void PlayActionQueue(string actionName, bool loop, float fadeLength, float startTime)
    {
        if (Find(actionName) is { } context)
            _actionQueue.Add(new ActionParam(context, loop, fadeLength != 0, fadeLength, startTime));
    }

    /// <summary>Goes into the action that the model stands in.</summary>
    public void PlayDefault(bool queued, float fadeLength)
    {
        if (_defaultActionName.Length == 0) return;
        if (queued) PlayActionQueue(_defaultActionName, true, fadeLength, 0);
        else PlayActionNow(_defaultActionName, true, fadeLength, 0);
    }

    /// <summary>The entrance once after each appearance, then the default.</summary>
    public bool PlayStageAction(string? actionName)
    {
        if (!StagePlayed)
        {
            StagePlayed = true;
            if (Find(actionName) is { } stage)
            {
                _nextAction = null;
                Begin(new ActionParam(stage, false, false, 0, 0));
                PlayDefault(true, StandardFade);
                _actions!.Sample();
                return true;
            }
        }
        return StandNow();
    }

    /// <summary>The default from this moment on: the next picture shows no pose of what ran before.</summary>
    public bool StandNow()
    {
        _actionQueue.Clear();
        _nextAction = null;
        if (Find(_defaultActionName) is not { } standing) return false;
        Begin(new ActionParam(standing, true, false, 0, 0));
        _actions!.Sample();
        return true;
    }

    /// <summary>Shows one moment of an action at once.</summary>
    public void SampleAction(string actionName, float time)
    {
        if (Find(actionName) is not { } context) return;
        Begin(new ActionParam(context, false, false, 0, 0));
        context.SetTime(time);
        _actions!.Sample();
    }

    public void RewindAction(string actionName) => Find(actionName)?.SetTime(0);

    public void ChangeDefaultActionName(string actionName)
    {
        if (Find(actionName) is not null) _defaultActionName = actionName;
    }

    public void ResetDefaultActionName()
    {
        if (_actions is { DefaultClip.Length: > 0 }) _defaultActionName = _actions.DefaultClip;
    }

    public void ChangeActionSpeed(string actionName, float speed)
    {
        if (Find(actionName) is { } context) context.speed = speed;
    }

    public void ChangeActionSpeed(ActionContext context, float speed) => context.speed = speed;

    public void ChangeActionMotionRatio(string actionName, Vector3 ratio)
    {
        if (Find(actionName) is { } context) context.rootMotionRatio = ratio;
    }

    public float GetActionLength(string action) => Find(action)?.state.Length ?? 0;

    /// <summary>It is about to begin, or it is the newest that runs and hasn't played out.</summary>
    public bool InAction(string actionName)
    {
        if (_nextAction is { } next) return next.context.actionName == actionName;
        return _currentActions.Count > 0 && _currentActions[^1].actionName == actionName && _currentActions[^1].state.IsEnabled;
    }

    public bool InAction() => _nextAction is not null || _currentActions.Count > 0;
    public bool InDefaultAction() => _defaultActionName.Length > 0 && InAction(_defaultActionName);
    public bool InReadyAction() => InAction(_defaultActionName);

    protected override void PlayRunAction() => PlayMoveAction(run);
    protected override void PlayWalkAction() => PlayMoveAction(walk);

    void PlayMoveAction(string action)
    {
        if (action.Length > 0 && !InAction(action)) PlayActionNow(action, true, StandardFade, 0);
    }

    protected override void PlayStopAction()
    {
        string stopping;
        if (run.Length > 0 && InAction(run)) stopping = RunStopAction;
        else if (walk.Length > 0 && InAction(walk)) stopping = WalkStopAction;
        else stopping = "";
        if (stopping.Length == 0) { PlayActionNow(_defaultActionName, true, StandardFade, 0); return; }
        PlayActionNow(stopping, false, StandardFade, 0);
        PlayActionQueue(_defaultActionName, true, StandardFade, 0);
    }

    void Begin(in ActionParam param)
    {
        ActionContext context = param.context;
        context.state.Loops = param.loop;
        CurveWrap wrap = param.loop ? CurveWrap.Loop : CurveWrap.Hold;
        if (context.rootCurveX is not null) context.rootCurveX.Wrap = wrap;
        if (context.rootCurveZ is not null) context.rootCurveZ.Wrap = wrap;
        context.SetTime(param.startTime);
        if (param.crossFade)
        {
            _actions!.CrossFade(context.state, param.fadeLength);
            if (_currentActions.Count > 0 && _currentActions[^1] != context) _currentActions[^1].Fade(0, param.fadeLength);
            context.Fade(1, param.fadeLength);
            _currentActions.Remove(context);
        }
        else
        {
            _actions!.Play(context.state);
            context.Fade(1, 0);
            _currentActions.Clear();
        }
        _currentActions.Add(context);
    }

    void ActionUpdate(float deltaTime, ref Vector3 position)
    {
        if (_actions is null) return;
        if (_nextAction is { } next)
        {
            _nextAction = null;
            Begin(next);
            return;
        }
        // An event may change the list: each action steps once, in the order in which they began.
        for (int i = 0; i < _currentActions.Count; i++) Step(_currentActions[i], deltaTime);
        _actions.Sample();
        if (EnableRootMotion) MoveRoot(ref position);
        Prune();
        if (_actionQueue.Count == 0 || _currentActions.Exists(static c => c.state.Loops || c.state.Time < c.state.Length)) return;
        ActionParam queued = _actionQueue[0];
        _actionQueue.RemoveAt(0);
        Begin(queued);
    }

    void Step(ActionContext context, float deltaTime)
    {
        AnimationState state = context.state;
        float length = state.Length, from = state.Time, to = from + context.speed * deltaTime;
        int firstCycle = state.Loops ? (int)MathF.Floor(from / length) : 0;
        int lastCycle = state.Loops ? (int)MathF.Floor(to / length) : 0;
        AnimationEvent[] events = state.Clip.Events;
        if (events.Length > 0)
            for (int cycle = firstCycle; cycle <= lastCycle; cycle++)
                foreach (AnimationEvent happening in events)
                    if (cycle * length + happening.Time is var at && from <= at && at < to) RunEvent(happening.Text);
        if (context.rootMotion)
        {
            Vector3 before = firstCycle < lastCycle ? context.RootAt(0) : context._rootPos;
            context.SetTime(to);
            context.rootPosMotion = (context._rootPos - before) * context.rootMotionRatio;
        }
        else state.Time = to;
        if (context._fadeStep != 0) state.Weight = Math.Clamp(state.Weight + context._fadeStep * deltaTime, 0, 1);
    }

    /// <summary>The skeleton's way over the ground becomes the model's own.</summary>
    void MoveRoot(ref Vector3 position)
    {
        Vector3 way = Vector3.Zero;
        // One that has played out still shapes the pose, with a way that the model has gone already.
        bool any = Find(_actions!.Left?.Name) is { rootMotion: true };
        foreach (ActionContext context in _currentActions)
        {
            if (!context.rootMotion) continue;
            way += _currentActions.Count == 1 ? context.rootPosMotion : context.rootPosMotion * context.state.Weight;
            any = true;
        }
        if (!any) return;
        position += Exact.Rotate(way, CachedTrans.Rotation);
        Vector3 first = rootBones[0].LocalPosition;
        for (int i = 1; i < rootBones.Length; i++)
        {
            Vector3 bone = rootBones[i].LocalPosition;
            rootBones[i].LocalPosition = new Vector3(bone.X - first.X, bone.Y, bone.Z - first.Z);
        }
        rootBones[0].LocalPosition = new Vector3(0, first.Y, 0);
    }

    void Prune()
    {
        (_currentActions, _backedActions) = (_backedActions, _currentActions);
        _currentActions.Clear();
        foreach (ActionContext context in _backedActions)
        {
            if (context.state.Weight == 0) context.state.IsEnabled = false;
            if (context.state.IsEnabled) _currentActions.Add(context);
            else context.rootMotionRatio = Vector3.One;
        }
    }
}
