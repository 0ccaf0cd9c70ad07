/*
 * Moves the fighter's model directly, without the change of state that a move command asks for.
 * Parse and Produce mirror each other, and bindStateNum travels along so that CanSteer can judge
 * it when the command runs, not when it was made.
 */
using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Combat;

/// <summary>Slides along a path in whatever pose the fighter has: a player steers an attack.</summary>
public sealed class DCombatCmdShift : DCombatCmd
{
    public Vector3[] dest = [];
    public float speed;
    public SmoothType smooth;
    public int bindStateNum;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Shift;
    public override int Priority => 0;

    public override void Parse(CombatAction protoAction)
    {
        CombatCmdShift shift = protoAction.Shift;
        dest = [.. shift.Dest.Select(ProtoToVector3)];
        speed = shift.Speed;
        smooth = (SmoothType)shift.Smooth;
        bindStateNum = shift.BindStateNum;
    }

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Shift = new()
        {
            Dest = { dest.Select(Vector3ToProto) },
            Speed = speed,
            Smooth = (int)smooth,
            BindStateNum = bindStateNum,
        };
        return action;
    }

    public override void Exec()
    {
        // A speed of 0 drops the command. The path goes to the model whole, without passed corners
        // being cut off as in RefineDest.
        if (speed != 0 && Combater is { } combater && CanSteer(combater, bindStateNum))
            combater.BindChar!.ActiveModel?.Move(dest, speed, MotionBody.MoveAction.None, (int)smooth);
    }
}
