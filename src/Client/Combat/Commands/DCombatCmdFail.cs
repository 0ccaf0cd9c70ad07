using Kazro.Protocol;

namespace Kazro.Client.Combat;

/// <summary>Takes a fighter that has fallen out of the battle.</summary>
public sealed class DCombatCmdFail : DCombatCmd
{
    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Fail;
    public override int Priority => 4;

    public override void Parse(CombatAction protoAction) { }
    public override CombatAction Produce() => Envelope();
    public override void Exec() => Manager.RemoveCombater(Combater?.BindChar);
}
