using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Combat;

/// <summary>Begins an action of a skill. Its points are reserved until it runs or is dropped.</summary>
public sealed class DCombatCmdAttack : DCombatCmd
{
    /// <summary>None when a peer has named one that the fighter doesn't know.</summary>
    public SkillAction? skillAction;
    public DCombater? target;
    public Collider? targetHitBody;
    public Vector3 refDir;

    bool _executed;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Attack;
    public override int Priority => 2;

    Transform? TargetRoot => target?.BindChar?.ActiveModel?.CachedTrans;

    public override void Parse(CombatAction protoAction)
    {
        CombatCmdAttack attack = protoAction.Attack;
        skillAction = Combater?.FindSkillAction(attack.SkillActionId);
        target = attack.Target == 0 ? null : Manager.GetValidCombater(attack.Target);
        targetHitBody = (attack.HitBoxPath.Length == 0 ? TargetRoot : TargetRoot?.Find(attack.HitBoxPath))
            ?.Object.GetComponent<Collider>();
        refDir = ProtoToVector3(attack.RefDir);
    }

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Attack = new() { SkillActionId = skillAction?.Data.ID ?? 0, RefDir = Vector3ToProto(refDir) };
        if (target is null) return action;
        action.Attack.Target = target.RemoteSerial;
        action.Attack.HitBoxPath = Misc.FindTransformPath(TargetRoot, targetHitBody.OrNull()?.Transform) ?? "";
        return action;
    }

    public override void Exec()
    {
        if (skillAction is null || Combater is not { } combater || !combater.CanAttack(skillAction)) return;
        _executed = true;
        AttackParams attack = combater.Core.attackParams;
        attack.nextSkillAction = skillAction;
        attack.target = target;
        attack.targetHitBody = targetHitBody;
        attack.refDir = refDir;
        combater.ChangeState(DCombatDefine.State.Attack);
    }

    /// <summary>A guard holds against an ordinary attack; otherwise the actions' priorities decide.</summary>
    public override bool ComparePriority(DCombatCmd cmd)
    {
        if (skillAction is null || cmd is not DCombatCmdAttack { skillAction: { } newer }) return base.ComparePriority(cmd);
        return skillAction.Type == SkillType.Shield && newer.Type == SkillType.Attack
            || newer.Data.priority < skillAction.Data.priority;
    }

    // One that was sent keeps its reservation: the copy that comes back settles it.
    public override void Dispose()
    {
        if (State == CmdState.Exec && !_executed && skillAction is not null) Combater?.UnlockSkillPoint(skillAction);
        _executed = false;
        skillAction = null;
        target = null;
        targetHitBody = null;
        base.Dispose();
    }
}
