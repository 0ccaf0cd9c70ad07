using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.Combat;

/// <summary>
/// A change that somebody wants of a fighter or a team. It runs at the start of a later step; in a shared battle a player's
/// commands go to the server first, and run on all clients when they come back.
/// </summary>
public abstract class DCombatCmd : IDisposable
{
    /// <summary>No world is that large and nobody that fast; sums and squares of such numbers are still numbers.</summary>
    const float Largest = 1e6f;

    static readonly string[] Kinds = ["", .. Enum.GetNames<DCombatDefine.Cmd>()];

    /// <summary>None for the commands of teams.</summary>
    public DCombatCore? Core { get; set; }
    /// <summary>The server frame in which it was sent.</summary>
    public uint FrameNumber { get; set; }
    public bool CanSync { get; set; }
    public CmdState State { get; set; }

    public abstract DCombatDefine.Cmd Type { get; }
    public abstract int Priority { get; }

    /// <summary>None when it has left the battle.</summary>
    protected DCombater? Combater => Core == null ? null : Core!.Self;
    protected static DCombatManager Manager => Singleton<DCombatManager>.Get();

    /// <summary>One from the pool, with whatever its last use left in its own fields.</summary>
    public static DCombatCmd Create(DCombatDefine.Cmd type, DCombatCore? core, bool canSync)
    {
        DCombatCmd cmd = ObjectCache<DCombatCmd>.Get(Kinds[(int)type])!;
        cmd.Core = core;
        cmd.State = CmdState.Exec;
        cmd.CanSync = canSync;
        return cmd;
    }

    /// <summary>
    /// Whether what a peer has sent is a command at all. It looks at nothing else, so every client decides alike.
    /// </summary>
    public static bool IsSound(CombatAction action) => action.CmdType switch
    {
        CombatCmdType.Move => action.Move is { } move && IsWay(move.Dest, move.Speed, move.Smooth),
        CombatCmdType.Shift => action.Shift is { } shift && IsWay(shift.Dest, shift.Speed, shift.Smooth),
        CombatCmdType.Turn => action.Turn is { Smooth: >= 0 } turn && IsPoint(turn.Dir),
        CombatCmdType.Attack => action.Attack is { } attack && IsPoint(attack.RefDir),
        CombatCmdType.Switch => action.Switch is not null,
        CombatCmdType.Respawn => action.Respawn is not null,
        CombatCmdType.Stop or CombatCmdType.Fail => true,
        _ => false,
    };

    public abstract void Parse(CombatAction protoAction);
    public abstract CombatAction Produce();
    public abstract void Exec();

    public virtual void Dispose() => ObjectCache<DCombatCmd>.Recycle(this);

    /// <summary>Whether this one, which waits, keeps its place against a newer one.</summary>
    public virtual bool ComparePriority(DCombatCmd cmd) => cmd.Priority < Priority;

    public static Protocol.Vector3 Vector3ToProto(Vector3 src) => new() { X = src.X, Y = src.Y, Z = src.Z };
    public static Vector3 ProtoToVector3(Protocol.Vector3? src) => src is null ? Vector3.Zero : new Vector3(src.X, src.Y, src.Z);

    /// <summary>The message with all but the kind's own part.</summary>
    protected CombatAction Envelope() => new() { RemoteSerial = Core?.Self.RemoteSerial ?? 0, CmdType = (CombatCmdType)Type };

    /// <summary>It may steer: the state that made the command still runs, or the fighter is free to move.</summary>
    protected static bool CanSteer(DCombater combater, int bindStateNum) =>
        bindStateNum != 0 && bindStateNum == combater.StateNum || combater.CanMove();

    static bool IsPoint(Protocol.Vector3? p) =>
        p is null || MathF.Abs(p.X) < Largest && MathF.Abs(p.Y) < Largest && MathF.Abs(p.Z) < Largest;
    static bool IsWay(IEnumerable<Protocol.Vector3> points, float speed, int smooth) =>
        MathF.Abs(speed) < Largest && smooth >= 0 && points.All(IsPoint);
}
