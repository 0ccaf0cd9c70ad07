/*
 * Carries nothing but a team's ID, because the command is made without a fighter: Exec looks the
 * team up when the command runs, and does nothing if no team has that ID.
 */
using Kazro.Protocol;

namespace Kazro.Client.Combat;

/// <summary>Brings a team's fallen back.</summary>
public sealed class DCombatCmdRespawn : DCombatCmd
{
    public int teamID;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Respawn;
    public override int Priority => 5;

    public override void Parse(CombatAction protoAction) => teamID = protoAction.Respawn.TeamId;

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Respawn = new() { TeamId = teamID };
        return action;
    }

    public override void Exec() => Manager.GetCombatTeamByID(teamID)?.Respawn();
    public override void Dispose() { }
}
