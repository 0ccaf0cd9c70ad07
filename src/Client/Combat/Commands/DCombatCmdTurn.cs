/*
 * Carries a direction, its smoothing and the state number that CanSteer checks when the command
 * runs; if the check fails, the fighter neither stops nor turns.
 */
using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Combat;

/// <summary>Stops and looks along a direction.</summary>
public sealed class DCombatCmdTurn : DCombatCmd
{
    public Vector3 dir;
    public SmoothType smooth;
    public int bindStateNum;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Turn;
    public override int Priority => 0;

    public override void Parse(CombatAction protoAction)
    {
        dir = ProtoToVector3(protoAction.Turn.Dir);
        smooth = (SmoothType)protoAction.Turn.Smooth;
        bindStateNum = protoAction.Turn.BindStateNum;
    }

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Turn = new() { Dir = Vector3ToProto(dir), Smooth = (int)smooth, BindStateNum = bindStateNum };
        return action;
    }

    public override void Exec()
    {
        if (Combater is not { } combater || !CanSteer(combater, bindStateNum)) return;
        combater.BindChar!.ActiveModel?.StopMove(true);
        // Height is taken out, so (3, 2, 4) turns him along (3, 0, 4). The turn goes to the
        // character, not the model, and so is asked for even when there is no active model to
        // stop.
        combater.BindChar.Turn(dir with { Y = 0 }, (int)smooth);
    }
}
