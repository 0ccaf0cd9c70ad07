using Google.Protobuf;
using Kazro.Protocol;
using static Kazro.Protocol.Body.Types;

namespace Kazro.Server;

/// <summary>Players who stand in the same city world and on the same line see each other.</summary>
public sealed class Presence(Gate gate)
{
    const int MostInView = 50;

    IEnumerable<Visitor> Around(Visitor visitor) =>
        visitor.World == 0
            ? []
            : gate.Visitors.Where(other => other != visitor && other.World == visitor.World && other.Line == visitor.Line);

    public void Tell(Visitor visitor, Cmd cmd, IMessage message)
    {
        foreach (Visitor other in Around(visitor)) other.Send(cmd, message);
    }

    static AoiInfoData Describe(Visitor visitor) => new() { UserID = visitor.Id, MotionData = visitor.Motion };

    /// <summary>Answers with all who are there already; never with the player himself. World 0 means that he leaves.</summary>
    public void Enter(Visitor visitor, int world, AoiMotionData? motion)
    {
        Leave(visitor);
        if (world <= 0) return;
        visitor.World = world;
        visitor.Motion = IsSound(motion) ? motion! : new AoiMotionData();
        GATE_SC_AoiEnterWorldMsg answer = new() { UserID = visitor.Id, WorldID = world };
        answer.EnterUsers.AddRange(Around(visitor).Take(MostInView).Select(Describe));
        visitor.Send(Cmd.GateAoiScEnterWorld, answer);
        Tell(visitor, Cmd.GateAoiScEnter,
            new GATE_SC_AoiEnterMsg { UserID = visitor.Id, WorldID = world, EnterUserInfo = Describe(visitor) });
    }

    public void Leave(Visitor visitor)
    {
        Tell(visitor, Cmd.GateAoiScLeave,
            new GATE_SC_AoiLeaveMsg { UserID = visitor.Id, WorldID = visitor.World, LeaveUserID = visitor.Id });
        visitor.World = 0;
    }

    public void Move(Visitor visitor, int world, AoiMotionData? motion)
    {
        if (!IsSound(motion) || world == 0 || world != visitor.World) return;
        visitor.Motion = motion!;
        Tell(visitor, Cmd.GateAoiScMoveBroadcast,
            new GATE_SC_BroadCastAoiMoveMsg { UserID = visitor.Id, WorldID = world, MotionData = motion });
    }

    /// <summary>Others place a model there, and send it where "Dir" says.</summary>
    static bool IsSound(AoiMotionData? motion) =>
        motion?.CurPos != null && IsFinite(motion.CurPos) && (motion.Dir == null || IsFinite(motion.Dir));

    static bool IsFinite(Vector3 point) => float.IsFinite(point.X + point.Y + point.Z);
}
