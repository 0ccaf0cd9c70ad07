/*
 * Carries a path and its movement flags between the wire and a fighter's move state. Parse and
 * Produce mirror each other, so a field added to one belongs in the other too. Exec does nothing
 * unless the fighter is there and can move; otherwise it fills Core.moveParams first and only then
 * changes the state.
 */
using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Combat;

/// <summary>Walks or runs along a path.</summary>
public sealed class DCombatCmdMove : DCombatCmd
{
    public Vector3[] dest = [];
    public float speed;
    public bool withRunAction;
    public SmoothType smooth;
    public bool manual;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Move;
    public override int Priority => 0;

    public override void Parse(CombatAction protoAction)
    {
        CombatCmdMove move = protoAction.Move;
        dest = [.. move.Dest.Select(ProtoToVector3)];
        speed = move.Speed;
        withRunAction = move.WithRunAction;
        smooth = (SmoothType)move.Smooth;
        manual = move.Manual;
    }

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Move = new()
        {
            Dest = { dest.Select(Vector3ToProto) },
            Speed = speed,
            WithRunAction = withRunAction,
            Smooth = (int)smooth,
            Manual = manual,
        };
        return action;
    }

    public override void Exec()
    {
        if (Combater is not { } combater || !combater.CanMove()) return;
        MoveParams move = combater.Core.moveParams;
        move.moveDest = RefineDest(dest, combater.BindChar!.Position);
        move.moveSpeed = speed;
        move.withRunAction = withRunAction;
        move.smooth = smooth;
        move.manual = manual;
        combater.ChangeState(DCombatDefine.State.Move);
    }

    /// <summary>Without the corners that one at <paramref name="pos"/> has passed while the command was under way.</summary>
    public static Vector3[] RefineDest(Vector3[] rawDest, Vector3 pos)
    {
        // A corner is dropped once pos is level with it or beyond it along the leg to the next.
        // With corners at x = 0, 4, 8 and pos at x = 1 the products are 4 and -12, so 4 and 8
        // remain. The last corner always stays, and an empty path comes back as it is.
        int first = 0;
        while (first < rawDest.Length - 1 && Exact.Dot(rawDest[first + 1] - rawDest[first], pos - rawDest[first]) >= 0) first++;
        return first == 0 ? rawDest : rawDest[first..];
    }
}
