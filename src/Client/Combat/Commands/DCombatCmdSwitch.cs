using Kazro.Protocol;

namespace Kazro.Client.Combat;

/// <summary>Puts another member of a team on stage.</summary>
public sealed class DCombatCmdSwitch : DCombatCmd
{
    public int teamID, teamIndex;
    /// <summary>Nobody has chosen him: he is the next in the team, and gives way to whom the player has called.</summary>
    public bool isNext;

    public override DCombatDefine.Cmd Type => DCombatDefine.Cmd.Switch;
    public override int Priority => 3;

    public override void Parse(CombatAction protoAction)
    {
        teamID = protoAction.Switch.TeamId;
        teamIndex = protoAction.Switch.TeamIndex;
    }

    public override CombatAction Produce()
    {
        CombatAction action = Envelope();
        action.Switch = new() { TeamId = teamID, TeamIndex = teamIndex };
        return action;
    }

    public override bool ComparePriority(DCombatCmd cmd) =>
        cmd is DCombatCmdSwitch { isNext: true } next && next.teamID == teamID || base.ComparePriority(cmd);

    public override void Exec() => Manager.GetCombatTeamByID(teamID)?.SwitchCombater(teamIndex);
    public override void Dispose() { }
}
