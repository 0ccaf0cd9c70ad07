using Kazro.Protocol;

namespace Kazro.Client.Combat;

/// <summary>Puts another member of a team on stage.</summary>
public sealed class DCombatCmdSwitch : DCombatCmd
{
    public int teamID, teamIndex;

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

    public override void Exec() => Manager.GetCombatTeamByID(teamID)?.SwitchCombater(teamIndex);
    public override void Dispose() { }
}
