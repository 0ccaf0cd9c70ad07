namespace Kazro.Client.Combat;

/// <summary>
/// The fighter performs one action of a skill: aims, plays its timeline, lets the player steer where that allows, and chains the
/// next.
/// </summary>
public sealed class DCombaterStateAttack : DCombaterState
{
    /// <summary>A steered attack heads for where that many seconds would take it.</summary>
    const float AheadSeconds = 100;

    readonly List<DCombater> _candidates = [];
    readonly Signal_Input__LStickMove _steer;
    ActionData? _actionData;
    int _priorityOffset;
    DCombater? _target;
    Collider? _targetBody;
    float _shiftSpeed;
    SkillTurnScheme _turnScheme;
    bool _canFinish, _moveCanInterrupt, _steering;
    SkillAction? _nextSkillAction;

    public DCombaterStateAttack()
    {
        _steer = Steer;
        Hear<Combat_PlayAction>(PlayAction);
        Hear<Combat_AttackPause>((speed, length) => Self.ScaleTime(speed, length));
        Hear<Combat_FireBullet>((name, alias, point, endWithAction, followPos, followRot, id, type, effName, effAlias, effPoint,
            speed) => CreateBullet(name, alias, point, endWithAction, followPos, followRot, id, type, effName, effAlias, effPoint,
                _target, speed, Active.Owner));
        Hear<Combat_PlayEffect>(CreateEffect);
        Hear<Combat_RemoveEffect>(RemoveEffect);
        Hear<Combat_ActivateBuff>(
            (id, length, withinState, withUpgrade) => CreateBuff(withUpgrade ? id + Level : id, length, withinState));
        Hear<Combat_RemoveAllBuff>(RemoveAllBuff);
        Hear<Combat_ActionCanFinish>(CanFinish);
        Hear<Combat_EnableJoyStick>(EnableJoyStick);
        Hear<Combat_ComboAttack>(QueueCombo);
        Hear<Combat_FindTarget>(FindTarget);
        Hear<Combat_ChangeShiftSpeed>(ChangeShiftSpeed);
        Hear<Combat_ChangeTurnScheme>(ChangeTurnScheme);
        Hear<Combat_ChangePriority>(priority => _priorityOffset = priority);
        Hear<Combat_CustomScript>(RunScript);
    }

    /// <summary>The name of the timeline that plays.</summary>
    public string Action { get; private set; } = "";

    public override byte Priority => _canFinish ? Finishing(_moveCanInterrupt) : (byte)(_priorityOffset + StatePriority_Attack);
    public override State Type => State.Attack;

    SkillAction Active => _core.attackParams.activeSkillAction!;
    int Level => Active.Owner.GetLevel(_core.BindChar.OwnerBuddy);
    static DCombatManager Manager => Singleton<DCombatManager>.Get();

    protected override void Begin()
    {
        AttackParams attack = _core.attackParams;
        SkillAction action = attack.nextSkillAction!;
        attack.activeSkillAction = action;
        attack.nextSkillAction = null;
        Self.ResetSkillState(action);
        if (action.Entry) Announce((SkillType?)action.Owner.Data?.type);
        GameData_SkillAction row = action.Data;
        _priorityOffset = row.priority;
        SetSkillTarget(attack.target, attack.targetHitBody);
        _shiftSpeed = row.shiftSpeed;
        _turnScheme = (SkillTurnScheme)row.turnScheme;
        ExecOnceTurn(true);
        CreateAction(row.actionName.Length == 0 ? "" : row.actionName[Math.Clamp(Level, 0, row.actionName.Length - 1)]);
        if (_core.InManual) Signals.Find<Signal_Combat__AttackBegin>()?.Invoke(Self, row, _targetBody != null);
    }

    void Announce(SkillType? type)
    {
        if (type == SkillType.Ougi) Signals.Find<Signal_Combat__UseOugi>()?.Invoke(Self);
        else if (type == SkillType.QTE) Signals.Find<Signal_Combat__UseQte>()?.Invoke(Self);
    }

    public override State Update(float deltaTime)
    {
        if (_actionData is null)
        {
            Model?.PlayDefault(false, 0);
            return State.Think;
        }
        DCombater self = Self;
        if (!Advance(ref _actionData, deltaTime)) return self.State;
        if (_actionData is null) ActionFinish();
        if (_turnScheme == SkillTurnScheme.ContinualTarget && CanTurnToTarget()) TurnToTarget();
        return State.Attack;
    }

    protected override void End()
    {
        if (_core.InManual) Signals.Find<Signal_Combat__AttackEnd>()?.Invoke(Self, Active.Data);
        GiveBack(ref _actionData);
        _canFinish = false;
        _moveCanInterrupt = false;
        _nextSkillAction = null;
        _target = null;
        _targetBody = null;
        EnableJoyStick(false);
    }

    /// <summary>Plays another timeline in place of the one that runs.</summary>
    public void CreateAction(string action)
    {
        GiveBack(ref _actionData);
        _actionData = TakeTimeline(Action = action);
    }

    void PlayAction(string actionName)
    {
        if (Model is not { } model) return;
        model.StopMove(false);
        model.PlayActionNow(actionName, false, 0, 0);
        model.ChangeActionMotionRatio(actionName, new Vector3(1, 1, _targetBody != null ? 1 + Active.Data.motionRatio : 1));
    }

    public void ActionFinish()
    {
        GiveBack(ref _actionData);
        _moveCanInterrupt = true;
        if (!_canFinish) CanFinish(true);
    }

    void CanFinish(bool moveCanInterrupt)
    {
        _canFinish = true;
        _moveCanInterrupt = moveCanInterrupt;
        if (!ComboAttack() && moveCanInterrupt) Timelines.RefreshAxisLater();
    }

    /// <summary>A button that came too early is remembered.</summary>
    void QueueCombo(SkillAction skillAction)
    {
        _nextSkillAction = skillAction;
        if (_canFinish) ComboAttack();
    }

    public bool ComboAttack() => _nextSkillAction is not null && Self.RequestAttack(_nextSkillAction, SkillInvoke.State);

    /// <param name="hitBody">None takes the target's nearest.</param>
    public void SetSkillTarget(DCombater? target, Collider? hitBody)
    {
        _target = target;
        _targetBody = null;
        if (target is { Valid: true })
        {
            if (hitBody != null) _targetBody = hitBody;
            else Self.GetNearestHitBody(target, out _targetBody);
        }
        _core.SetSkillTarget(target);
    }

    void FindTarget(TargetScheme scheme, string alias)
    {
        DCombater? target = null;
        Collider? body = null;
        _candidates.Clear();
        switch (scheme)
        {
            case TargetScheme.Hostile or TargetScheme.Ally:
                if (scheme == TargetScheme.Hostile) Manager.GetValidHostileCombaters(_core.BindChar, true, _candidates);
                else Manager.GetValidAlliedCombaters(_core.BindChar, _candidates);
                target = _core.FindSkillTarget(Active, _candidates, Vector3.Zero, out body);
                break;
            case TargetScheme.Specific:
                Manager.GetValidCombatersByCharacterAlias(alias, _candidates);
                target = _candidates.Count > 0 ? _candidates[0] : null;
                break;
            case TargetScheme.Aide: target = NearestAide(); break;
            case TargetScheme.Self: target = Self; break;
            case TargetScheme.Lord: target = Self.Owner; break;
            case TargetScheme.None: break;
            default: return;
        }
        _candidates.Clear();
        SetSkillTarget(target, body);
    }

    DCombater? NearestAide()
    {
        Manager.GetValidCombatersByOwner(Self, _candidates);
        DCombater? nearest = null;
        float least = float.MaxValue;
        foreach (DCombater aide in _candidates)
            if (Self.GetNearestHitBody(aide, out _) is var distance && distance < least)
            {
                nearest = aide;
                least = distance;
            }
        return nearest;
    }

    public bool CanTurnToTarget() => _target is { Valid: true, Cloaking: false } && _targetBody != null;

    void TurnToTarget() => _core.BindChar.Face(_targetBody!.WorldBounds.Center, (int)SmoothType.Immediate);

    /// <param name="begin">The action begins: the stick counts as it was held when the button was pressed.</param>
    public void ExecOnceTurn(bool begin)
    {
        bool toTarget = _turnScheme is SkillTurnScheme.OnceTarget or SkillTurnScheme.ContinualTarget;
        bool byHand = _turnScheme is SkillTurnScheme.OnceManual or SkillTurnScheme.ContinualManual;
        if (toTarget && CanTurnToTarget()) TurnToTarget();
        else if (begin && (toTarget || byHand)) _core.BindChar.Turn(_core.attackParams.refDir, (int)SmoothType.Immediate);
        else if (byHand && Input?.GetPlayerAxis(ControlAxis.Left, _core.BindChar) is { } axis && axis != Vector2.Zero)
            Manager.CreateTurnCmd(Self, InWorld(axis), SmoothType.Still, Self.StateNum);
    }

    void ChangeTurnScheme(SkillTurnScheme turn)
    {
        _turnScheme = turn;
        if (turn == SkillTurnScheme.ContinualManual) Signals.Find<Signal_Input__RefreshAxis>()?.Invoke();
        else ExecOnceTurn(false);
    }

    void ChangeShiftSpeed(float speed)
    {
        _shiftSpeed = speed;
        Signals.Find<Signal_Input__RefreshAxis>()?.Invoke();
    }

    void EnableJoyStick(bool enable)
    {
        if (enable == _steering) return;
        _steering = enable;
        if (enable) Signals.Subscribe(_steer);
        else Signals.Unsubscribe(_steer);
    }

    /// <summary>Only makes commands, bound to this very attack: they are dropped when they arrive after it.</summary>
    void Steer(int index, ControlAxisDegree circle, Vector2 axis)
    {
        if (!_steering || !_core.InManual || Input?.GetPlayerTarget(index) != _core.BindChar) return;
        Vector3 dir = InWorld(axis);
        bool turns = _turnScheme == SkillTurnScheme.ContinualManual;
        if (_shiftSpeed != 0)
        {
            Vector3 dest = _core.BindChar.Position + dir * _shiftSpeed * AheadSeconds;
            Manager.CreateShiftCmd(Self, [dest], _shiftSpeed, turns ? SmoothType.Immediate : SmoothType.Still, Self.StateNum);
        }
        else if (turns) Manager.CreateTurnCmd(Self, dir, SmoothType.Immediate, Self.StateNum);
    }

    static WorldTargetInput? Input => SceneSingleton<WorldTargetInput>.Valid() ? SceneSingleton<WorldTargetInput>.Get() : null;
    static Vector3 InWorld(Vector2 axis) =>
        SceneSingleton<WorldCameraCradle>.Get()?.AxisToDirInWorld(axis) ?? Vector3.Zero;
}
