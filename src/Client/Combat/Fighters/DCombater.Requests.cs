namespace Kazro.Client.Combat;

// What a player, a tree or a script may ask of a fighter. A request changes nothing: it makes a command, which runs in a later
// step.
public sealed partial class DCombater
{
    /// <summary>A direction is gone along as far as that many seconds take.</summary>
    const float AheadSeconds = 100;

    readonly List<DCombater> _candidates = [];
    /// <summary>What a press (an action's id) or a release (its negative) means now.</summary>
    Dictionary<int, int>? _skillActionTransition;

    public void SetSkillActionTransition(Dictionary<int, int>? transition) => _skillActionTransition = transition;

    public bool CanMove() => Alive && Priority <= StatePriority_Move && !Cloaking;

    public bool RequestMove(Vector3[] corners, bool withRunAction, SmoothType smooth, bool manual)
    {
        if (!CanMove()) return false;
        float speed = SpeedOf(ref withRunAction);
        if (speed != 0) Manager.CreateMoveCmd(this, corners, speed, withRunAction, smooth, manual);
        return true;
    }

    public bool RequestMove(Vector3 dir, bool withRunAction, SmoothType smooth, bool manual) =>
        CanMove() && RequestMove([_bindChar.Position + dir * (SpeedOf(ref withRunAction) * AheadSeconds)],
            withRunAction, smooth, manual);

    public bool RequestTurn(Vector3 dir, SmoothType smooth)
    {
        if (!CanMove()) return false;
        Manager.CreateTurnCmd(this, dir, smooth, 0);
        return true;
    }

    public bool RequestStop()
    {
        if (!CanMove()) return false;
        Manager.CreateStopCmd(this);
        return true;
    }

    /// <summary>Stops, and runs a script's function again and again while it stands.</summary>
    public bool RequestWatchOn(string scriptName, string funcName, float timeInterval)
    {
        if (!CanMove()) return false;
        ThinkParams think = Core.thinkParams;
        think.watchOnScript = scriptName;
        think.watchOnFunc = funcName;
        think.watchOnTimeInterval = timeInterval;
        return RequestStop();
    }

    public void RequestFail() => Manager.CreateFailCmd(this);

    public bool CanAttack(SkillAction skillAction)
    {
        if (!Alive || Core.InWeaken() || Cloaking) return false;
        if (skillAction.Type == SkillType.Dodge && State == State.Hit && !InTheAir) return true;
        return Priority < skillAction.Data.priority + StatePriority_Attack;
    }

    public bool RequestAttack(SkillAction? skillAction, SkillInvoke invokeType)
    {
        skillAction = Translate(skillAction, invokeType);
        if (skillAction is null || !CheckSkillState(skillAction)) return false;
        if (!CanAttack(skillAction))
        {
            if (invokeType is SkillInvoke.Press or SkillInvoke.Release or SkillInvoke.AIPress or SkillInvoke.AIRelease)
                Find<Combat_ComboAttack>()?.Invoke(skillAction);
            return false;
        }
        if (!FindCandidates(skillAction)) return false;

        // Every client makes these by itself, and only one of them knows the stick.
        bool syncDenied = invokeType is SkillInvoke.Aux or SkillInvoke.AttackCombo or SkillInvoke.HitStrike;
        Vector3 dir = syncDenied ? Vector3.Zero : StickDirection();
        Collider? hitBody = null;
        DCombater? target = invokeType == SkillInvoke.HitStrike
            ? Core.Attacker
            : Core.FindSkillTarget(skillAction, _candidates, dir, out hitBody);
        if (invokeType == SkillInvoke.HitStrike && target is not null) GetNearestHitBody(target, out hitBody);
        _candidates.Clear();
        Manager.CreateAttackCmd(this, skillAction, target, hitBody, dir, syncDenied);
        return true;
    }

    /// <param name="index">Place in that team's standings.</param>
    public void RequestSwitch(int teamID, int index)
    {
        if (State == State.Attack
            && Core.attackParams.activeSkillAction?.Type is SkillType.Dodge or SkillType.QTE or SkillType.Ougi)
        {
            return;
        }
        if (InTheAir || Manager.GetCombatTeamByID(teamID) is not { } team) return;
        if (team.GetCombaterInQueue(index) is { Hp: > 0, CurCD: 0 }
            && team.GetTeamIndexInQueue(index) is not -1 and int teamIndex)
        {
            Manager.CreateSwitchCmd(teamID, teamIndex);
        }
    }

    /// <summary>Only what the player at this machine commands travels through the server.</summary>
    public DCombatCmd CreateCmd(DCombatDefine.Cmd type) => DCombatCmd.Create(type, Core, InManual);

    public SkillAction? FindSkillAction(int id)
    {
        if (BindChar?.SkillSystem.GetSkillAction(id) is { } own) return own;
        for (int i = _skillAuxPool.Count - 1; i >= 0; i--)
            if (_skillAuxPool[i].Data.ID == id) return _skillAuxPool[i];
        return null;
    }

    /// <summary>Where its player's stick points in the world; zero when nobody steers it here.</summary>
    public Vector3 StickDirection()
    {
        if (!InManual || SceneSingleton<WorldTargetInput>.Get() is not { } input) return Vector3.Zero;
        return SceneSingleton<WorldCameraCradle>.Get()
            ?.AxisToDirInWorld(input.GetPlayerAxis(ControlAxis.Left, _bindChar)) ?? Vector3.Zero;
    }

    bool InTheAir => State == State.Hit && (HitType?)Core.hitParams.hitAction?.type is HitType.Launch or HitType.Float;

    float SpeedOf(ref bool run)
    {
        run &= Core.forceWalk == 0;
        return _bindChar.ActiveModel is { } model ? (run ? model.runSpeed : model.walkSpeed) * Core.moveSpeedUpRatio : 0;
    }

    /// <summary>A release means something only while a timeline says what.</summary>
    SkillAction? Translate(SkillAction? action, SkillInvoke invokeType)
    {
        bool pressed = invokeType is SkillInvoke.Press or SkillInvoke.AIPress;
        bool released = invokeType is SkillInvoke.Release or SkillInvoke.AIRelease;
        int key = action is null ? 0 : pressed ? action.Data.ID : released ? -action.Data.ID : 0;
        if (key != 0 && _skillActionTransition is { } map && map.TryGetValue(key, out int id)
            && _bindChar.SkillSystem.GetSkillAction(id) is { } next)
        {
            return next;
        }
        return released ? null : action;
    }

    /// <summary>False for a player's quick answer when nobody is open to it.</summary>
    bool FindCandidates(SkillAction action)
    {
        bool isQte = InManual && action.Type == SkillType.QTE;
        _candidates.Clear();
        Manager.GetValidHostileCombaters(_bindChar, !isQte, _candidates);
        if (!isQte) return true;
        Core.ForgetSkillTarget();
        for (int i = _candidates.Count - 1; i >= 0; i--)
            if (!_candidates[i].Core.InQTEScope(this)) _candidates.RemoveAt(i);
        return _candidates.Count > 0;
    }
}
