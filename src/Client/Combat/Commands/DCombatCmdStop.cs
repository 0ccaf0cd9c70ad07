/*
 * Sends nothing beyond the envelope; Exec checks CanMove when the command runs, and a fighter who
 * can't move by then keeps whatever movement his model has.
 */
using Kazro.Protocol;

namespace Kazro.Client.Combat;

/// <summary>Ends a movement.</summary>
public sealed class DCombatCmdStop : DCombatCmd
{
    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Stop;
    public override int Priority => 1;

    public override void Parse(CombatAction protoAction) { }
    public override CombatAction Produce() => Envelope();

    public override void Exec()
    {
        if (Combater is { } combater && combater.CanMove()) combater.BindChar!.ActiveModel?.StopMove(true);
    }
}
